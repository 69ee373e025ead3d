import { AppUtils } from '../framework/AppUtils'
import type { AdVideoType } from '../framework/channels'
import { ChannalID } from '../framework/channels'
import { log } from '../framework/log'
import { tell } from '../framework/registers/deeds'
import { SettingUtils } from '../framework/tables/SettingUtils'
import { StringUtils } from '../framework/text/StringUtils'
import { showForemost } from '../framework/windows/showForemost'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { host } from '../host/Host'
import type { PublisherExtension } from '../host/MiniGameRuntime'
import { randomOf, type ShareCard } from './HostChannel'
import { defineChannel } from './PlatAdaptorManager'
import { player } from './player'
import { QQAds } from './QQAds'

type Done<T> = (result: T) => void

interface SiblingLogin {
  openid: string
  token?: string
}

const roleReportMs = 4000

/** The game inside the QQ host: newer tables come from a server, the save stays on the device. */
export class Channal_QQ extends QQAds {
  /** The publisher's extension of the host has identified the player. */
  isInit = false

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

  /** Tells the publisher which level was reached, and nothing else. */
  sendEvent(name: string, _properties?: object): void {
    const { chapterMarker } = this.settings
    if (!chapterMarker || !name.includes(chapterMarker)) return
    const level = Number.parseInt(name.slice(name.indexOf(chapterMarker) + chapterMarker.length), 10)
    if (Number.isNaN(level)) return
    this.extension?.reportLevel(level, answer => log.info('game_level:', JSON.stringify(answer)))
  }

  // Videos and shares

  /** Shows a rewarded video, unless the player has reached the daily limit. */
  override showVideoAd(
    type: AdVideoType | undefined,
    done: Done<boolean> | null,
    fail?: Done<unknown>,
  ): void {
    const say = (text: string) => UIManager.Instance.ShowTips(text)
    if (player().getDayWatchAdCnt() >= (SettingUtils.videoAd_max ?? Number.POSITIVE_INFINITY)) {
      say('今天视频次数已达上限，明天再试吧')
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
        tell('watchVideo')
      } else if (isClosed) {
        say('视频未看完，无法获得奖励哦')
      } else if ('message' in answer && answer.message) {
        say(answer.message)
      }
      done?.(isWatched)
    })
  }

  /** Shares through the publisher's extension, whose cards don't say who has sent them. */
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
        tell('putOnDesktop')
        done?.()
      },
      fail: error => log.info('添加桌面失败', error),
    })
  }

  // Privacy

  /** Shows the privacy terms until the player has accepted them. */
  reportMonitor(): void {
    const { policy } = player().getExtraData()
    log.info('policy...', policy)
    if (!policy) showForemost(WindowID.UIPrivacyPolicyDesView2)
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

defineChannel(ChannalID.QQ, () => new Channal_QQ())
