import { StrengthManager } from '../data/StrengthManager'
import { UserManager } from '../data/UserManager'
import { Node } from '../engine/Node'
import { screen } from '../engine/screen'
import { AppUtils, type QQSettings } from '../framework/AppUtils'
import { log } from '../framework/log'
import { SettingUtils } from '../framework/SettingUtils'
import { StringUtils } from '../framework/StringUtils'
import { UIManager } from '../framework/UIManager'
import { WindowID } from '../framework/WindowID'
import { host } from '../host/Host'
import type { HostAd, PublisherExtension } from '../host/MiniGameRuntime'
import { Channal_Base, randomOf, type ShareCard } from './Channal_Base'
import { logAd, showQuietly } from './ChannelAds'
import type { AdVideoType } from './channels'

type Done<T> = (result: T) => void

interface SiblingLogin {
  openid: string
  token?: string
}

const roleReportMs = 4000
const bannerLifeMs = 60_000
const placementMs = 1000
/** Where the close button goes while a banner takes its place, above the lower edge. */
const closeButtonHeight = 50
/** Of so many ads in passing one is the box of other games. */
const appBoxEvery = 4
const desktopReward = 2
/** Windows whose banners may come in another way. */
const placedWindows = [WindowID.UINewSettingView, WindowID.UILevelTipView]

/** The game inside the QQ host: newer tables come from a server, the save stays on the device. */
export class Channal_QQ extends Channal_Base {
  /** The publisher's part of the host knows the player. */
  isInit = false
  /** When the banner was made; 0 when a new one is due. */
  bannerDate = 0
  m_blockAd: HostAd | null = null
  appbox: HostAd | null = null
  // So early that the first ad in passing waits for nothing.
  override m_interstitialCdTick = 35_000

  private get settings(): QQSettings {
    return AppUtils.qq
  }

  private get extension(): PublisherExtension | null {
    return (this.isInit && this.m_api?.extension) || null
  }

  override init(): void {
    this.m_api = host.runtime
    super.init()
    AppUtils.isLogin = false
    AppUtils.isEnableRemoteSave = false
    AppUtils.isEnableRemoteLoad = true
    this.m_bannerUnitIds = [this.settings.bannerUnitId]
    this.m_videoUnitId = this.settings.videoUnitId
    this.m_interstitialUnitId = this.settings.interstitialUnitId
    log.info('init Channal_QQ==================')
    this.m_api?.extension?.getPlayerInfo(() => {
      this.isInit = true
      log.info('getPlayerInfo')
      host.after(roleReportMs, () => this.reportRole())
    })
  }

  private reportRole(): void {
    const role = { serverId: 1, serverName: 'default', nickname: 'user' }
    this.extension?.reportRole(role, answer => log.info('roleData:', JSON.stringify(answer)))
  }

  /** The publisher's name for a level that is reached. */
  sendEvent(name: string, _properties?: object): void {
    const { chapterMarker } = this.settings
    if (!chapterMarker || !name.includes(chapterMarker)) return
    const level = Number.parseInt(name.slice(name.indexOf(chapterMarker) + chapterMarker.length), 10)
    if (Number.isNaN(level)) return
    this.extension?.reportLevel(level, answer => log.info('game_level:', JSON.stringify(answer)))
  }

  // Videos and shares

  /** Shows a rewarded video, of which there are only so many a day. */
  override showVideoAd(
    type: AdVideoType | undefined,
    done: Done<boolean> | null,
    fail?: Done<unknown>,
  ): void {
    const tell = (text: string) => UIManager.Instance.ShowTips(text)
    if (UserManager.Instance.getDayWatchAdCnt() >= (SettingUtils.videoAd_max ?? Number.POSITIVE_INFINITY)) {
      tell('今天视频次数已达上限，明天再试吧')
      done?.(false)
      return
    }
    const { extension } = this
    if (!extension) {
      super.showVideoAd(type, done, fail)
      return
    }
    let isAnswered = false
    extension.showRewardedVideo(this.m_videoUnitId, answer => {
      log.info('createRewardedVideoAd', JSON.stringify(answer))
      const isClosed = answer.state === 'close'
      if (isAnswered || (!isClosed && answer.state !== 'error')) return
      isAnswered = true
      const isWatched = isClosed && 'isEnded' in answer && answer.isEnded
      if (isWatched) {
        log.info('//视频完整看完，进行发送奖励')
        UserManager.Instance.watchAd()
      } else if (isClosed) {
        tell('视频未看完，无法获得奖励哦')
      } else if ('message' in answer && answer.message) {
        tell(answer.message)
      }
      done?.(isWatched)
    })
  }

  /** Shares through the publisher. Its cards say nothing about who has sent them. */
  override shareAppMessage(withReward: boolean, done: Done<boolean>): void {
    const { extension } = this
    if (!extension) return
    this.beginShare(withReward, ok => {
      if (!ok) UIManager.Instance.ShowTips('分享未成功，无法获得奖励哦')
      done(ok)
    })
    const { title, url } = this.getRandomShare()
    extension.share({ title, imageUrl: url })
  }

  /** One of the publisher's cards, where the build has them. */
  override getRandomShare(): ShareCard {
    const { contentServer, shareTitles } = this.settings
    const title = randomOf(shareTitles)
    if (!contentServer || !title) return super.getRandomShare()
    const picture = `share0${shareTitles.indexOf(title) + 1}.png`
    return { title, url: StringUtils.getUrlHead() + contentServer + picture }
  }

  // Banners

  /** Shows the banner for a window. A setting may let it, or an interstitial, take the place of the close button. */
  override showBannerAd(window: WindowID, _flag = false): void {
    this.hideBannerAd(WindowID.None)
    const show = () => {
      this.mShowBannerAd(window, () => {
        log.warn('showBlockAd')
        this.showBlockAd()
      })
    }
    if (placedWindows.includes(window)) {
      const { qqErrorBanner = 0, qqErrorInters = 0 } = SettingUtils
      const draw = host.random() * 100
      log.info('errBanner概率：', draw)
      if (draw < qqErrorBanner) {
        log.info('qqErrorBanner')
        this.showErrBannerAd(window, show)
        return
      }
      if (draw < qqErrorBanner + qqErrorInters) {
        log.info('qqInterstitialAd')
        this.setErrorInterstitialAd(window)
      }
    }
    show()
  }

  mShowBannerAd(window: WindowID, fail: () => void): void {
    if (!this.m_enableBannerAd) return
    this.mCreateBannerAd(this.m_bannerUnitIds[0] ?? '')
    log.info('调用showBannerAd：', WindowID[window])
    const banner = this.m_bannerAd
    if (!banner) {
      fail()
      log.warn('创建Banner广告失败!')
      return
    }
    log.info('Banner广告显示')
    const show = async () => banner.show()
    show().catch(error => {
      log.error('mCreateBannerAd', error)
      this.bannerDate = 0
    })
  }

  /** Makes a banner, unless there is one that is still fresh. */
  mCreateBannerAd(adUnitId: string): void {
    if (!this.m_api?.createBannerAd) return
    if (this.m_bannerAd && host.now() - this.bannerDate <= bannerLifeMs) return
    log.info('创建banner', this.bannerDate)
    this.m_bannerAd?.destroy()
    this.bannerDate = host.now()
    const { screenWidth, screenHeight } = this.screenSize
    const top = screenHeight / 2 + 0.55 * screenWidth
    const style = { left: (screenWidth - 280) / 2, top, width: 280 }
    const banner = this.m_api.createBannerAd({ adUnitId, adIntervals: 60, style })
    logAd('BannerAd', banner)
    banner.onResize(({ width, height }) => {
      log.info('BannerAd onResize event emit', width, height)
      // Its lowest pixels lie below the screen's edge.
      banner.style.top = screenHeight - height + 10
      banner.style.left = (screenWidth - width) / 2
    })
    this.m_bannerAd = banner
  }

  /** The banner stays, to be shown again. */
  override hideBannerAd(window: WindowID): void {
    log.info('调用hideBannerAd：', WindowID[window])
    this.m_bannerAd?.hide()
    this.hideBlockAd()
  }

  /** Moves the close button down for a moment, and then shows the banner there. */
  showErrBannerAd(window: WindowID, then: () => void): void {
    const button = closeButtonOf(window)
    if (!button) return
    const { y } = button
    button.y = closeButtonHeight - screen.height / 2
    host.after(placementMs, () => {
      if (button.isValid) button.y = y
      then()
    })
  }

  /** Lets the first tap on the close button open an interstitial. */
  setErrorInterstitialAd(window: WindowID): void {
    const button = closeButtonOf(window)
    if (!button?.parent) return
    const mask = new Node('mask')
    mask.setPosition(button.x, button.y)
    mask.setSize(button.width, button.height)
    const tapped = () => {
      mask.off('touchend', tapped)
      host.after(placementMs, () => this.mShowInterstitialAd())
    }
    mask.on('touchend', tapped)
    button.parent.addChild(mask, button.zIndex + 1)
  }

  // Block ads, which stand in for banners

  showBlockAd(): void {
    if (!this.m_enableGridAd) return
    log.info('开始显示格子广告。。。')
    this.hideBlockAd()
    this.m_blockAd = this.createBlockAd()
    if (this.m_blockAd) showQuietly(this.m_blockAd)
    else log.error('创建Grid广告失败!')
  }

  createBlockAd(): HostAd | null {
    log.info('createBlockAd=====================')
    if (!this.m_api?.createBlockAd) return null
    const { screenWidth, screenHeight } = this.screenSize
    const style = { left: 0, top: screenHeight / 2 + 0.58 * screenWidth, width: 330, opacity: 0.8 }
    const adUnitId = this.settings.blockUnitId
    const block = this.m_api.createBlockAd({ adUnitId, orientation: 'landscape', size: 5, style })
    logAd('BlockAd', block)
    block.onResize(() => {
      log.info('blockAd onResize event emit')
      const { realWidth = 0, realHeight = 0 } = block.style
      block.style.top = screenHeight - realHeight
      block.style.left = (screenWidth - realWidth) / 2
    })
    block.style.width = screenWidth - 1
    return block
  }

  hideBlockAd(): void {
    this.m_blockAd?.hide()
    this.m_blockAd = null
  }

  // Ads in passing

  override createInterstitialAd(): HostAd | null {
    this.m_interstitialAd ??= super.createInterstitialAd()
    return this.m_interstitialAd
  }

  mShowInterstitialAd(): void {
    const ad = this.createInterstitialAd()
    if (ad) showQuietly(ad)
  }

  /** Shows the box of other games or an interstitial, if the last one was some time ago. */
  showPassingAd(): void {
    const elapsed = host.now() - this.m_interstitialCdTick
    log.info('showPassingAd...', elapsed)
    if (elapsed < this.m_interstitialCd) {
      log.info('Interstitial广告冷却中。。。')
      return
    }
    this.m_interstitialCdTick = host.now()
    if ((SettingUtils.qqErrorInters ?? 0) > 0 || this.m_interstitialCnt % appBoxEvery === 0) this.showAppBox()
    else this.mShowInterstitialAd()
    this.m_interstitialCnt++
    this.saveData()
  }

  showAppBox(): void {
    if (this.appbox) {
      showQuietly(this.appbox)
      return
    }
    const box = this.m_api?.createAppBox?.({ adUnitId: this.settings.appBoxUnitId })
    if (!box) return
    this.appbox = box
    box.onClose(() => log.info('关闭盒子广告'))
    box.load().then(
      () => {
        log.info('展示盒子广告')
        showQuietly(box)
      },
      error => log.warn('An ad was not loaded:', error),
    )
  }

  // The desktop

  override hasDeskTop(): boolean {
    return true
  }

  checkDeskTopInstalled(done: () => void): void {
    if (this.m_api) done()
    else log.info('There is no host with a desktop')
  }

  /** Puts the game on the player's desktop, which pays energy the first time. */
  deskTopInstalled(done?: () => void): void {
    this.m_api?.saveAppToDesktop?.({
      success: () => {
        log.info('添加桌面成功')
        this.payForDesktop()
        done?.()
      },
      fail: error => log.info('添加桌面失败', error),
    })
  }

  private payForDesktop(): void {
    const extra = UserManager.Instance.getExtraData()
    if (extra.deskTop) {
      UIManager.Instance.ShowTips('体力已获取过了')
      return
    }
    StrengthManager.Instance.addStrength(desktopReward)
    UIManager.Instance.ShowTips('体力+2')
    UserManager.Instance.setExtraData({ ...extra, deskTop: 1 })
  }

  // Privacy

  /** Shows the privacy terms until the player has accepted them. */
  reportMonitor(): void {
    const { policy } = UserManager.Instance.getExtraData()
    log.info('policy...', policy)
    if (!policy) UIManager.Instance.ShowWindow(WindowID.UIPrivacyPolicyDesView2)
  }

  /** Shows the privacy terms only to be read. */
  privacyPolicyEvent(): void {
    UIManager.Instance.ShowWindow(WindowID.UIPrivacyPolicyDesView2, { hideBtn: 1 })
  }

  // Messages from the game

  subscribeMsg(): void {
    const { onceTemplateId } = this.settings
    this.extension?.subscribeOnce([onceTemplateId], answer =>
      log.info('subscribeMsg', JSON.stringify(answer)),
    )
  }

  /** Logs in at the server of the publisher's other game, if the build names one. */
  login(done: Done<SiblingLogin>): void {
    if (!this.settings.siblingServer) return
    this.m_api?.login?.({
      success: ({ code, errMsg }) => {
        if (!code) {
          log.warn('登录失败！', errMsg)
          return
        }
        this.postToSibling('/login', { code }, {}).then(
          answer => this.onSiblingLogin(answer, done),
          error => log.error('登录错误', error),
        )
      },
      fail: error => log.warn('登录失败！', error),
    })
  }

  private onSiblingLogin(answer: unknown, done: Done<SiblingLogin>): void {
    const login = answer as SiblingLogin | null
    if (!login?.openid) {
      log.error('登录错误3')
      return
    }
    log.info('登录成功')
    try {
      done(login)
    } catch (error) {
      log.error('登录错误2', error)
    }
  }

  /** Asks the player to let the game send messages, and tells the server. */
  sendSubscribeEvent(): void {
    this.login(({ openid, token }) => {
      if (!token) return
      this.m_api?.subscribeAppMsg?.({
        tmplIds: [this.settings.messageTemplateId],
        subscribe: true,
        success: () => {
          log.info('----subscribeAppMsg----success')
          this.postToSibling('/subscribe', { openid }, { token }).then(
            () => log.info('上传订阅成功'),
            error => log.error('上传订阅失败', error),
          )
        },
        fail: () => log.info('----subscribeAppMsg----fail'),
      })
    })
  }

  private postToSibling(path: string, data: object, header: Record<string, string>): Promise<unknown> {
    const url = StringUtils.getUrlHead() + this.settings.siblingServer + path
    return new Promise((done, fail) => {
      this.m_api?.request?.({
        url,
        method: 'POST',
        data,
        header,
        success: answer => done(answer.data),
        fail,
      })
    })
  }
}

function closeButtonOf(window: WindowID): Node | null {
  return UIManager.Instance.FindWindow(window)?.node.find('uiNode/closeBtn') ?? null
}
