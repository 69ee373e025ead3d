import { engine } from '../engine/Engine'
import { AppUtils } from '../framework/AppUtils'
import { AudioManager } from '../framework/assets/AudioManager'
import type { AdVideoType } from '../framework/channels'
import { ChannalID } from '../framework/channels'
import { log } from '../framework/log'
import { tell } from '../framework/registers/deeds'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { SettingUtils } from '../framework/tables/SettingUtils'
import { StringUtils } from '../framework/text/StringUtils'
import { UIManager } from '../framework/windows/UIManager'
import { host } from '../host/Host'
import type { CustomerServiceOptions, LaunchOptions, ModalOptions } from '../host/MiniGameRuntime'
import type { PaymentCard } from './ChannelOperations'
import { resourceUrl } from './HostChannel'
import { defineChannel } from './PlatAdaptorManager'
import { readShareLink, type ShareLinkQuery } from './ShareLink'
import { TAManager } from './TAManager'
import { TurboManager } from './TurboManager'
import { WeChatShares } from './WeChatShares'

type Done<T> = (result: T) => void

const loginAttempts = 5
const loginPauseMs = 10_000
/** How many failed requests for the time are retried before the player is told. */
const quietTimeFailures = 3
const timeTimeoutMs = 20_000
/** Launches from a card in a chat: with one friend, or with a group. */
const cardScenes = [1007, 1008]

declare module '../framework/registers/deeds' {
  interface Deeds {
    /** Opened a friend's card with a gift; deferred when that was noticed only after the start. */
    openGiftCard: { link: ShareLinkQuery; isDeferred: boolean }
    /** Came to the game through a friend's card. */
    beInvited: ShareLinkQuery
  }
}

/** The game inside the WeChat host, with a server behind it that keeps the time and knows the players. */
export class Channal_WeChat extends WeChatShares {
  /** The player's id, once the login has told it. */
  openid = ''
  /** The session token for the game server. It is kept in memory only. */
  private token = ''
  /** Failed logins of this run. */
  loginCount = 0
  /** The server's time minus the device's, in ms. */
  offestTime = 0
  /** The time in the server's last answer; 0 before the first one. */
  curTime = 0
  /** The time is being requested, after the player has come back. */
  updatingTime = false
  /** Failed requests for the time in this run. */
  updateDateFailCount = 0

  override init(): void {
    this.m_api = host.runtime
    super.init()
    AppUtils.isLogin = false
    AppUtils.isBase64 = true
    AppUtils.isEnableRemoteLoad = true
    AppUtils.isEnableRemoteSave = true
    this.m_enableInterstitialAd = false
    this.checkUpdate()
    this.m_api?.setPreferredFramesPerSecond?.(60)
    this.m_videoUnitId = AppUtils.wxVideoUnitId
    this.initVideoAd()
    EventMonitor.Instance.on(GameEvent.LoadingFinish, this.reportRegistration, this)
    this.chooseVersion()
  }

  private reportRegistration(): void {
    const { openid } = this
    if (openid) TurboManager.Instance.userRegistrationReport(openid, this.getClueToken(), openid)
  }

  /** On iOS a setting decides whether anything is sold for money. */
  private chooseVersion(): void {
    if (this.m_api?.getSystemInfoSync?.().platform !== 'ios') {
      AppUtils.isVideoVersion = false
      log.info('初始判断非ios isVideoVersion: ', AppUtils.isVideoVersion)
      return
    }
    const choose = () => {
      AppUtils.isVideoVersion = Boolean(SettingUtils.iosNoRMB)
      log.info('初始判断ios isVideoVersion: ', AppUtils.isVideoVersion)
    }
    EventMonitor.Instance.on(GameEvent.LoadingConfigFinish, choose, this)
  }

  /** A player who comes back finds the game as they left it: it goes on once the time is known again. */
  protected override onShow(options: LaunchOptions): void {
    log.info('更新时间前', this.offestTime)
    this.updatingTime = true
    engine.isPaused = true
    this.updateDate(() => {
      log.info('更新时间后', this.offestTime)
      this.updatingTime = false
      engine.isPaused = false
      log.info('onShow options')
      EventMonitor.Instance.Dispach(GameEvent.AppEnterForeground)
      this.dealShareInfo(options)
      this.checkShare()
      this.checkFollow()
    })
  }

  // Login

  /** Logs in at the host, and with its one-time code at the game server, which knows the player's id. */
  getChannelOpenId(done: Done<string | null>): void {
    const retry = (what: string, error: unknown) => {
      log.warn(what, error)
      this.loginCount++
      if (this.loginCount < loginAttempts) host.after(loginPauseMs, () => this.getChannelOpenId(done))
      else done(null)
    }
    if (!this.m_api?.login) {
      done(null)
      return
    }
    this.m_api.login({
      fail: error => retry('login fail', error),
      success: login => {
        this.m_api?.request?.({
          url: `${StringUtils.getUrlHead()}${AppUtils.HttpServerUrl}/WX/login`,
          method: 'POST',
          data: login,
          header: {},
          dataType: 'json',
          fail: error => retry('login request fail', error),
          success: ({ data }) => {
            const { openid, token } = (data ?? {}) as { openid?: unknown; token?: unknown }
            // Nothing may be saved or reported under a missing id.
            if (typeof openid !== 'string' || !openid) retry('login request fail', 'no player id')
            else {
              this.token = typeof token === 'string' ? token : ''
              this.onLogin(openid, done)
            }
          },
        })
      },
    })
  }

  private onLogin(openid: string, done: Done<string>): void {
    log.info('登录成功')
    this.openid = openid
    TurboManager.Instance.init(openid)
    TAManager.Instance.initTASDK(openid)
    TAManager.Instance.setIdSuperProperties()
    done(openid)
  }

  // The clock

  /**
   * The server's time in ms. With a callback the server is asked again, and its answer taken as the time at
   * which the request was sent.
   */
  getDateNow(done?: Done<number>): number {
    if (AppUtils.dontUseServerTime || (this.updatingTime && this.curTime)) {
      const now = AppUtils.dontUseServerTime ? host.now() : this.curTime
      done?.(now)
      return now
    }
    const now = host.now() + this.offestTime
    if (done) this.updateDate(() => done(host.now() + this.offestTime))
    return now
  }

  /**
   * Asks the time service. Errors are retried, at first silently and then when the player agrees. After a
   * time-out the game must be restarted.
   */
  updateDate(done: () => void): void {
    const start = host.now()
    log.info('updateDate...')
    askTime().then(
      time => {
        if (time === 0) log.error('服务器返回时间错误')
        else this.curTime = time
        this.offestTime = time === 0 ? 0 : time - start
        log.info('getDateNow======================', new Date(host.now() + this.offestTime))
        done()
      },
      error => this.onTimeFailure(error, done),
    )
  }

  private onTimeFailure(error: Error, done: () => void): void {
    log.warn('The server does not tell the time:', error)
    if (error.name === 'TimeoutError') {
      this.insist('网络错误，请重新启动游戏试试！', '重新启动', () => this.restartGame())
    } else if (this.updateDateFailCount < quietTimeFailures) {
      this.updateDateFailCount++
      this.updateDate(done)
    } else {
      engine.isPaused = false
      this.insist('网络错误，请稍候再试！', '重试', () => this.updateDate(done))
    }
  }

  // Launch links

  /** Hands a friend's link to a gift to the gift board. */
  override dealShareInfo(options?: LaunchOptions | null, isDeferred = false): void {
    if (!this.m_api) return
    const link = readShareLink(this.launched(options).query)
    log.info('getShareData======================', link?.sharetype)
    if (link?.sharetype !== 'sharegift' || link.share_key !== 'sharegift') return
    tell('openGiftCard', 1, { link, isDeferred })
  }

  /** Remembers who has invited a new player. */
  dealNewUserShareInfo(options?: LaunchOptions | null): void {
    const link = readShareLink(this.launched(options).query)
    if (link) tell('beInvited', 1, link)
  }

  /** Whether the game was opened from a card in a chat. */
  getLaunchOptionsSync(): boolean {
    return cardScenes.includes(this.launched().scene ?? 0)
  }

  /** Whose ad has brought the player. */
  getClueToken(): 'bytedance' | 'tencent' {
    return this.launched().query?.clue_token ? 'bytedance' : 'tencent'
  }

  private launched(options?: LaunchOptions | null): LaunchOptions {
    return options ?? this.m_api?.getLaunchOptionsSync?.() ?? {}
  }

  // Updates, restart and exit

  /** Watches for a new version. */
  checkUpdate(): void {
    const updates = this.m_api?.getUpdateManager?.()
    updates?.onCheckForUpdate(result => {
      log.info('检查更新版本', JSON.stringify(result))
      if (!result.hasUpdate) return
      updates.onUpdateReady(() => {
        this.ask({ title: '更新提示', content: '新版本已经准备好，是否重启应用？' }, () =>
          updates.applyUpdate(),
        )
      })
      updates.onUpdateFailed(() => {
        this.ask({
          title: '已经有新版本了哟~',
          content: '新版本已经上线啦~，请您删除当前小程序，重新搜索打开哟~',
        })
      })
    })
  }

  restartGame(): void {
    if (this.m_api?.restartMiniProgram) this.m_api.restartMiniProgram({})
    else host.restart()
  }

  restartModel(text?: string): void {
    this.insist(text || '网络错误，重启进入游戏试试', '重新进入', () => this.restartGame())
  }

  exit(): void {
    if (!this.m_api) return
    if (this.m_api.getUpdateManager && this.m_api.exitMiniProgram) this.m_api.exitMiniProgram({})
    else host.exit()
  }

  /** Asks something that the player can only agree to. */
  private insist(content: string, confirmText: string, confirmed: () => void): void {
    this.ask({ title: '', content, showCancel: false, confirmText }, confirmed)
  }

  private ask(question: ModalOptions, confirmed?: () => void): void {
    this.m_api?.showModal?.({ ...question, success: ({ confirm }) => confirm && confirmed?.() })
  }

  // Device and host

  getAppid(): string {
    return AppUtils.wxAppId
  }

  getModel(): string {
    return this.m_api?.getSystemInfoSync?.().model ?? 'model'
  }

  getBrand(): string {
    return this.m_api?.getSystemInfoSync?.().brand ?? 'brand'
  }

  /** Sends a request to the game server. Its answer comes as text, whatever its status. */
  httpsPos(
    url: string,
    path: string,
    query: string | null,
    body: string,
    done: (error: unknown, answer?: string) => void,
  ): boolean {
    if (!this.m_api?.request) return false
    this.m_api.request({
      url: url + path + (query ? `?${query}` : ''),
      method: 'POST',
      data: body,
      header: this.token ? { Authorization: `Bearer ${this.token}` } : {},
      dataType: 'json',
      success: ({ data }) => done(null, JSON.stringify(data)),
      fail: error => done(error),
    })
    return true
  }

  /** Opens the conversation in which the player pays with a card. */
  openCustomerServiceConversation({ amount, orderTitle, orderDesc, game_order_id }: PaymentCard): void {
    const [title, desc] = [orderTitle, orderDesc].map(encodeURIComponent)
    const order = `amount=${amount}&orderTitle=${title}&orderDesc=${desc}`
    this.m_api?.openCustomerServiceConversation?.({
      sessionFrom: 'pay',
      showMessageCard: true,
      sendMessageTitle: `充值${orderTitle}`,
      sendMessagePath: `?type=pay&${order}&game_order_id=${game_order_id}`,
      sendMessageImg: resourceUrl('/share/csc.jpg'),
      success: () => log.info('打开客服会话'),
    })
  }

  customServer(options: CustomerServiceOptions): void {
    const success = () => log.info('设置打开客服会话')
    Object.assign(options, { sessionFrom: 'setting', showMessageCard: false, success })
    this.m_api?.openCustomerServiceConversation?.(options)
  }

  setClipboardData(text: string): void {
    this.m_api?.setClipboardData?.({
      data: String(text),
      success: () => this.m_api?.getClipboardData?.({ success: () => log.info('设置剪贴板成功：') }),
    })
  }

  hasScreenshot(): boolean {
    return true
  }

  /** Saves what the screen shows to the player's photos. */
  saveScreenshot(saved?: () => void, failed?: () => void, done?: () => void): void {
    const fail = (error: unknown) => {
      log.warn('保存本地失败', error)
      failed?.()
    }
    host.after(100, () => {
      const { windowWidth = 0, windowHeight = 0, pixelRatio = 1 } = this.m_api?.getSystemInfoSync?.() ?? {}
      const [width, height] = [windowWidth * pixelRatio, windowHeight * pixelRatio]
      this.m_api?.canvas?.toTempFilePath({
        canvasId: 'myCanvas',
        x: 0,
        y: 0,
        width,
        height,
        destWidth: width,
        destHeight: height,
        success: ({ tempFilePath: filePath }) => {
          const success = () => {
            log.info('保存本地成功')
            saved?.()
          }
          this.m_api?.saveImageToPhotosAlbum?.({ filePath, success, fail })
        },
        fail,
        complete: () => done?.(),
      })
    })
  }

  hasRank(): boolean {
    return false
  }

  /** There is no leaderboard at this host to write to. */
  setUserCloudStorage(): void {}
  getVideoType(): void {}
  getPlayerClubPic(): null {
    return null
  }
  checkDeskTopInstalled(): void {}
  deskTopInstalled(): void {}

  /** Hands an event to the analytics that the host may carry. */
  sendEvent(name: string, properties: object): void {
    this.m_api?.analytics?.sendEvent(name, properties)
  }

  // Ads

  override showVideoAd(type: AdVideoType | undefined, done: Done<boolean> | null): void {
    AudioManager.Instance.pauseAll()
    const finish = (watched: boolean) => {
      AudioManager.Instance.resume()
      done?.(watched)
    }
    super.showVideoAd(type, finish, () => UIManager.Instance.ShowTips('暂无视频，请稍候再试！'))
  }

  /** This host's build shows no banners. */
  override showBannerAd(): void {}
}

defineChannel(ChannalID.WX, () => new Channal_WeChat())

/** The server's time in ms, or 0 when it knows none. Whatever isn't a time counts as no answer. */
async function askTime(): Promise<number> {
  const url = `${StringUtils.getUrlHead()}${AppUtils.TimeServerUrl}timestamp`
  const { status, text } = await host.request(url, { timeout: timeTimeoutMs })
  const answer: unknown = JSON.parse(text)
  const time = typeof answer === 'number' || /^\d+$/.test(String(answer)) ? Number(answer) : Number.NaN
  if (status !== 200 || !Number.isFinite(time) || time < 0) throw new Error(`No time, but status ${status}`)
  return time
}
