import { SpriteFrame } from '../engine/assets/types'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { log } from '../framework/log'
import { tell } from '../framework/registers/deeds'
import { ConfigUtils } from '../framework/tables/ConfigUtils'
import { DropTpye, firstItemId, guideEnd } from '../framework/tables/LevelUtils'
import type { HostButtonArea } from '../framework/windows/hostArea'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import type { HostButton, HostCanvas, HostShare, HostUser, LaunchOptions } from '../host/MiniGameRuntime'
import { AccountManager } from './AccountManager'
import type { PhotoRecord, ShareCallbacks, ShareOptions } from './ChannelOperations'
import { HostChannel, randomOf, resourceUrl, type ShareCard } from './HostChannel'
import { player } from './player'
import { type ShareKind, writeShareLink } from './ShareLink'
import { TAManager } from './TAManager'

declare module '../framework/registers/deeds' {
  interface Deeds {
    /** Let the host tell name and picture. */
    showProfile: HostUser
    hideProfile: undefined
  }
}

/** An item or a kind of reward, and 1 while no friend has taken it. */
type GiftEntry = [key: number, open: number]

/** Stands for the avatar of a player who doesn't want to show it. */
const noAvatar = 'normalAvatar'

// The gift card, in pixels
const card = { width: 500, height: 400 }
const slots = [
  [250, 175],
  [395, 175],
  [103, 320],
  [250, 320],
  [395, 320],
] as const
const markSize = 132
/** Pictures of rewards that aren't items, by the last digit of the key. */
const rewardPictures: Partial<Record<DropTpye, string>> = {
  [DropTpye.Coin]: 'merge/newest/item_jinbi4',
  [DropTpye.Diamonds]: 'merge/shop/item_zuanshi1',
  [DropTpye.Strength]: 'merge/shop/item_tilibox',
}
const otherReward = 'merge/shop/icon_zuanshi'

/** Shares and the player's profile at the WeChat host. */
export abstract class WeChatShares extends HostChannel {
  /** The player's name at the host, once it is known. */
  playerName = ''
  avatarUrl = ''
  /** The player has been asked for the permission in this run. */
  isGetInfo = false
  userInfoBtn: HostButton | null = null
  feedBcakBtn: HostButton | null = null
  giftCanvas: HostCanvas | null = null
  shareBg: SpriteFrame | null = null
  shareSelect: SpriteFrame | null = null

  /** Follows a friend's link to a gift, if the game was opened with one. */
  abstract dealShareInfo(options?: LaunchOptions | null, isDeferred?: boolean): void

  /** Called once the game is loaded. This host keeps its screen as the player has set it. */
  override setKeepScreenOn(_on: boolean): void {
    this.initShareEvent()
    this.getUserInfo(null)
  }

  // Cards

  override getRandomShare(): ShareCard {
    const picture = randomOf(['share01', 'share02'])
    return { title: '合成拯救破产小镇，过上躺平生活！', url: resourceUrl(`/share/${picture}.jpg`) }
  }

  getPhotoShare(groupId: number, photoId: number): ShareCard {
    return {
      title: '我解锁了一张我们的故事，快来看看吧~',
      url: resourceUrl(`/share/photo/${groupId}/photo${photoId}.jpg`),
    }
  }

  override shareAppMessage(
    withReward: boolean,
    done: (ok: boolean) => void,
    options: ShareOptions = { query: '' },
  ): void {
    this.beginShare(withReward, done)
    this.sendCard(this.getRandomShare(), options)
  }

  showPhotoAppMessage(
    withReward: boolean,
    done: (ok: boolean) => void,
    options: ShareOptions,
    { groupId, photoId }: PhotoRecord,
  ): void {
    this.beginShare(withReward, done)
    this.sendCard(this.getPhotoShare(groupId, photoId), options)
  }

  /** The host's answer says nothing about whether it was shared, so nobody waits for it. */
  private sendCard(shared: ShareCard, options: ShareOptions): void {
    this.m_api?.shareAppMessage?.(this.trackShare({ ...this.hostShare(shared), ...options }))
  }

  protected override trackShare(share: HostShare): HostShare {
    return this.m_api?.analytics?.trackShare(share) ?? share
  }

  /** Tells the player, who must share again. Until that is confirmed, a longer absence still counts. */
  protected override onShortShare(desc: string): void {
    const { m_shareStartDate: start } = this
    const okCb = () => {
      if (this.m_shareStartDate === start) this.endShare(false)
    }
    UIManager.Instance.ShowWindow(WindowID.UIComTipsView, { desc, isSingleBtn: true, sureDes: '确认', okCb })
  }

  // Shares that the host itself answers

  /** Sends friends a picture of the gift board. */
  shareGift(entries: GiftEntry[], callbacks: ShareCallbacks): void {
    const { url } = this.getRandomShare()
    TAManager.Instance.track('game_share', { share_type: '微信' })
    this.getShareGiftImgPath(entries, callbacks, path => {
      const sender = { name: this.playerName, avatar: this.avatarUrl }
      const query = writeShareLink('sharegift', sender)
      this.sendAnswered(
        { title: '送你一个礼物，在澜屿过上躺平生活！', imageUrl: path ?? url, query },
        callbacks,
      )
    })
  }

  shareFriendsList(callbacks: ShareCallbacks): void {
    this.sendInvitation('friendsList', '邀请你来我的澜屿坐坐~围观我的躺平生活！', callbacks)
  }

  shareDepot(callbacks: ShareCallbacks): void {
    this.sendInvitation('depot', '帮我点一下，邀请你来我的澜屿~~', callbacks)
  }

  private sendInvitation(kind: ShareKind, title: string, callbacks: ShareCallbacks): void {
    TAManager.Instance.track('game_share', { share_type: '微信' })
    this.sendAnswered({ title, imageUrl: this.getRandomShare().url, query: writeShareLink(kind) }, callbacks)
  }

  private sendAnswered(share: HostShare, callbacks: ShareCallbacks): void {
    const { suc, fail, complete } = handlersOf(callbacks)
    this.m_api?.shareAppMessage?.({
      ...share,
      success: answer => {
        suc?.()
        log.info('分享成功', JSON.stringify(answer))
      },
      fail: error => {
        fail?.(error)
        log.warn('分享失败', JSON.stringify(error))
      },
      complete: () => complete?.(),
    })
  }

  // The gift card

  initShareEvent(): void {
    const { Instance: loader } = LoaderManager
    loader.loadAsset('atlas', 'platform/share/shareBg', SpriteFrame, picture => {
      this.shareBg = picture
    })
    loader.loadAsset('atlas', 'platform/share/shareSelect', SpriteFrame, picture => {
      this.shareSelect = picture
    })
  }

  /** Draws the gift board for friends. Hands over the picture's path, or null when it could not be written. */
  async getShareGiftImgPath(
    entries: GiftEntry[],
    callbacks: ShareCallbacks,
    done: (path: string | null) => void,
  ): Promise<void> {
    const { shareBg, shareSelect } = this
    const { fail } = handlersOf(callbacks)
    log.info('=====bg1data', shareBg?.name)
    this.giftCanvas ??= this.m_api?.createCanvas?.() ?? null
    const canvas = this.giftCanvas
    const pen = canvas?.getContext('2d')
    if (!shareBg || !shareSelect || !canvas || !pen) {
      UIManager.Instance.HideLoading()
      fail?.('未初始化')
      return
    }
    const pictures = await Promise.all(entries.slice(0, slots.length).map(([key]) => pictureOf(key)))
    Object.assign(canvas, card)
    pen.clearRect(0, 0, card.width, card.height)
    const draw = async (picture: SpriteFrame, x: number, y: number, width?: number, height?: number) => {
      const { frame, source } = picture.texture
      const { resolution } = source
      const [w, h] = [width ?? frame.width, height ?? frame.height]
      const part = [frame.x, frame.y, frame.width, frame.height].map(side => side * resolution)
      const [left, top, partWidth, partHeight] = part as [number, number, number, number]
      const place = [x - w / 2, y - h / 2, w, h] as const
      pen.drawImage(await picture.image(), left, top, partWidth, partHeight, ...place)
    }
    await draw(shareBg, card.width / 2, card.height / 2, card.width, card.height)
    for (const [index, picture] of pictures.entries()) {
      const isOpen = entries[index]![1] === 1
      const [x, y] = slots[index]!
      if (isOpen) await draw(picture, x, y)
      else await draw(shareSelect, x, y, markSize, markSize)
    }
    UIManager.Instance.HideLoading()
    canvas.toTempFilePath({
      canvasId: 'myCanvas',
      x: 0,
      y: 0,
      ...card,
      destWidth: card.width,
      destHeight: card.height,
      success: ({ tempFilePath }) => done(tempFilePath),
      fail: error => {
        log.warn('截图失败', error)
        done(null)
        fail?.('截图失败')
      },
    })
  }

  // The player's profile

  /** Fetches name and avatar. A player who has refused is asked again once a run, or whenever it is forced. */
  getUserInfo(done: (() => void) | null, force = false): void {
    if (!this.m_api?.getUserInfo) {
      done?.()
      return
    }
    this.m_api.getUserInfo({
      success: ({ userInfo }) => {
        const { nickName, avatarUrl } = userInfo
        this.useProfile(userInfo)
        AccountManager.Instance.NickName = nickName
        AccountManager.Instance.Avatar = avatarUrl
        TAManager.Instance.enterUserSet()
        done?.()
        this.dealShareInfo(null, true)
      },
      fail: error => {
        TAManager.Instance.enterUserSet()
        this.hideProfile(error)
        if (player().getGuidStepID() < guideEnd) {
          done?.()
          return
        }
        this.dealShareInfo(null, true)
        if (!this.isGetInfo || force) this.askForProfile(done)
      },
    })
  }

  private useProfile(profile: HostUser): void {
    log.info('userinfo ================  ')
    this.playerName = profile.nickName
    this.avatarUrl = profile.avatarUrl
    tell('showProfile', 1, profile)
  }

  private hideProfile(error: unknown): void {
    log.warn('getuserinfo error================  ', error)
    this.avatarUrl = noAvatar
    tell('hideProfile')
  }

  private askForProfile(done: (() => void) | null): void {
    this.isGetInfo = true
    UIManager.Instance.ShowWindow(WindowID.UIComTipsView2, {
      desc: '是否同意开启用户权限',
      isLockType: 10,
      isGetUserInfo: true,
      okCb: () => this.userInfoBtn?.hide(),
      cancelCb: () => {
        this.userInfoBtn?.hide()
        done?.()
      },
    })
  }

  /** Lays the host's invisible button over a place: only a tap on it lets the host ask the player. */
  showGetUserInfo(area: HostButtonArea): void {
    this.userInfoBtn ??= this.createUserInfoButton(area)
    this.userInfoBtn?.show()
  }

  private createUserInfoButton(area: HostButtonArea): HostButton | null {
    const button = this.m_api?.createUserInfoButton?.(hostButton('', area))
    button?.onTap(() => {
      log.info('return  infos===========')
      button.hide()
      UIManager.Instance.DestroyWindow(WindowID.UIComTipsView2)
      this.m_api?.getUserInfo?.({
        success: ({ userInfo }) => this.useProfile(userInfo),
        fail: error => this.hideProfile(error),
      })
    })
    return button ?? null
  }

  /** Lays the host's invisible feedback button over the game's own. */
  showFeedback(area: HostButtonArea): void {
    this.showBtn(area)
  }

  showBtn(area: HostButtonArea): void {
    this.feedBcakBtn ??= this.m_api?.createFeedbackButton?.(hostButton('2313213', area)) ?? null
    this.feedBcakBtn?.show()
  }

  hideBtn(): void {
    this.feedBcakBtn?.hide()
  }
}

function handlersOf(callbacks: ShareCallbacks): Exclude<ShareCallbacks, () => void> {
  return typeof callbacks === 'function' ? { suc: callbacks } : callbacks
}

function pictureOf(key: number): Promise<SpriteFrame> {
  return new Promise(done => {
    if (key >= firstItemId) {
      ConfigUtils.setImg(key, done)
      return
    }
    const path = rewardPictures[(key % 10) as DropTpye] ?? otherReward
    LoaderManager.Instance.loadAsset('atlas', path, SpriteFrame, picture => picture && done(picture))
  })
}

function hostButton(text: string, { posx, posy, width, height }: HostButtonArea) {
  const colours = { backgroundColor: '#ff000000', color: '#ffffff00' }
  const form = { lineHeight: 40, textAlign: 'center', fontSize: 16, borderRadius: 4 }
  return { type: 'text' as const, text, style: { left: posx, top: posy, width, height, ...form, ...colours } }
}
