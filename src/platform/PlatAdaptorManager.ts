import type { Sprite } from '../engine/widgets/Sprite'
import { AppUtils } from '../framework/AppUtils'
import { provideChannel } from '../framework/channel'
import { type AdVideoType, ChannalID, type CommerceType } from '../framework/channels'
import { provideGameClock } from '../framework/gameClock'
import { log } from '../framework/log'
import { tell } from '../framework/registers/deeds'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'
import { commerceTypeOf, dailyShareLimit } from './AdapterUtils'
import type { ChannelOperations, OperationName, PhotoRecord, ShareOptions } from './ChannelOperations'
import { writeShareLink } from './ShareLink'

/** How long the game waits for a video to begin. */
const videoGuardMs = 5000

type Channel = Partial<ChannelOperations> & { init(): void }
const channels = new Map<ChannalID, () => Channel>()

/** Registers a channel. Each build contains only its own. */
export function defineChannel(id: ChannalID, make: () => Channel): void {
  channels.set(id, make)
}

interface Forwarding {
  /** What the game gets where the channel lacks the operation. */
  answer?: unknown
  /** Not logged when it is missing, because that is common or hardly matters. */
  isQuiet?: boolean
  /** Each call is logged. */
  isLogged?: boolean
}

/** Operations that are passed on to the channel unchanged. */
const forwarded = {
  resetData: {},
  setKeepScreenOn: {},
  request: {},
  showToast: {},
  startGameRecorder: {},
  stopGameRecorder: {},
  shareGameRecorder: {},
  navigateToMiniProgram: {},
  reportMonitor: {},
  checkDeskTopInstalled: {},
  deskTopInstalled: {},
  saveScreenshot: {},
  shareScreenshot: {},
  setUserCloudStorage: {},
  nextShowVideoAd: {},
  showBannerAd: {},
  hideBannerAd: {},
  showNativeAd: {},
  hideNativeAd: {},
  seeNativeAd: {},
  showInterstitialAd: {},
  showInterstitialVideoAd: {},
  showGamePortalAd: {},
  mistakeTriggerAd: {},
  openAwemeUserProfile: {},
  showFullAd: {},
  sendEvent: { isLogged: true },
  clickBtnShowAd: {},
  saveGameArchive: {},
  showFeedback: { isLogged: true },
  showGetUserInfo: { isLogged: true },
  openCustomerServiceConversation: {},
  getGameArchive: { answer: '' },
  httpsPos: { answer: false },
  getLaunchOptionsSync: { answer: false },
  hasDeskTop: { answer: false },
  hasMoreGame: { answer: false },
  hasScreenshot: { answer: false },
  hasRank: { answer: false },
  hasShare: { answer: false },
  hasRecorder: { answer: false },
  IsVideoPlaying: { answer: false },
  getModel: { answer: 'dev', isQuiet: true },
  getBrand: { answer: 'dev', isQuiet: true },
  isUseAgreement: { isQuiet: true },
  getVideoType: { isQuiet: true },
  getPlayerClubPic: { isQuiet: true },
  dealShareInfo: { isQuiet: true },
  dealNewUserShareInfo: { isQuiet: true },
  getUserInfo: { isQuiet: true },
  shareInvite: { isQuiet: true },
  shareGift: { isQuiet: true },
  shareFriendsList: { isQuiet: true },
  shareDepot: { isQuiet: true },
} satisfies Partial<Record<OperationName, Forwarding>>

type Forwarded = Pick<ChannelOperations, keyof typeof forwarded>

/** Gives a class one method for each forwarded operation. */
class Forwarder {
  channalApi: Partial<ChannelOperations> | null = null
  platId = ChannalID.None

  /** Calls an operation of the channel, or warns and answers with the neutral value where there is none. */
  protected forward(name: string, args: unknown[], answer?: unknown, isQuiet = false): unknown {
    const api = this.channalApi as Record<string, unknown> | null
    const operation = api?.[name]
    if (typeof operation === 'function') return operation.apply(api, args)
    if (!isQuiet) this.warnOf(name)
    return answer
  }

  /** Whether the channel has this operation. If not, the game shows no button for it. */
  offers(name: OperationName): boolean {
    return typeof this.channalApi?.[name] === 'function'
  }

  protected warnOf(name: string): void {
    log.warn(`${ChannalID[this.platId]}平台暂无接口${name}`)
  }
}
for (const [name, { answer, isQuiet, isLogged }] of Object.entries<Forwarding>(forwarded)) {
  Object.defineProperty(Forwarder.prototype, name, {
    value(this: Forwarder, ...args: unknown[]) {
      if (isLogged) log.info(name, ChannalID[this.platId], ...args)
      return this.forward(name, args, answer, isQuiet)
    },
    writable: true,
  })
}

/**
 * The only way to the channel that the game runs in. Where the channel lacks an operation, the game gets a
 * neutral answer. Also provides the game's clock.
 */
export class PlatAdaptorManager extends (Forwarder as new () => Forwarder & Forwarded) {
  static get Instance(): PlatAdaptorManager {
    return instanceOf(PlatAdaptorManager)
  }

  /** True from the request for a video until it has ended, but for 5 s at most. */
  private showVideoCd = false

  /** The build's channel. */
  get AppPlatform(): ChannalID {
    return this.platId
  }

  /** Creates the channel, which sets the build's switches. Must be called before anything else here. */
  setAppPlatAdaptor(): void {
    this.platId = AppUtils.channalID
    const channel = channels.get(this.platId)?.()
    if (!channel) {
      log.error('未定义渠道，请检查代码！')
      return
    }
    this.channalApi = channel
    channel.init()
    log.info('当前平台配置：', ChannalID[this.platId])
  }

  // Device and app

  /** The game's time in ms, which decides days, cooldowns and activities. With a callback, syncs it first. */
  getDateNow(done?: (now: number) => void): number {
    if (this.channalApi?.getDateNow) return this.channalApi.getDateNow(done)
    const now = host.now()
    done?.(now)
    return now
  }

  /** The app id, which signs the requests to the game server. */
  getAppid(): string {
    return this.channalApi?.getAppid?.() ?? AppUtils.placeholderAppId
  }

  getAndroidChannal(): number {
    return this.forward('channelFlag', [], 0) as number
  }

  getChannelOpenId(done: (id: string | null) => void): void {
    if (!this.offers('getChannelOpenId')) done(null)
    this.forward('getChannelOpenId', [done])
  }

  exit(): void {
    if (!this.offers('exit')) host.exit()
    this.forward('exit', [])
  }

  restartGame(): void {
    if (this.channalApi?.restartGame) this.channalApi.restartGame()
    else host.restart()
  }

  isOpen(): boolean | undefined {
    if (this.channalApi?.isOpen) return this.channalApi.isOpen()
    this.warnOf('isopen')
    return undefined
  }

  /** Copies a text; without one it only tells whether the channel can. */
  setClipboardData(text?: string): true | undefined {
    if (this.offers('setClipboardData') && !text) return true
    this.forward('setClipboardData', [text])
    return undefined
  }

  hideFeedback(): void {
    log.info('hideFeedback', ChannalID[this.platId])
    if (this.offers('showFeedback')) this.channalApi?.hideBtn?.()
    else this.warnOf('hideFeedback')
  }

  customServer(): void {
    const nothing = () => {}
    this.forward('customServer', [{ success: nothing, fail: nothing, complete: nothing }])
  }

  /** Asks for something that only one channel knows. */
  channelExtraFunc(name: string, ...args: unknown[]): unknown {
    const operation = (this.channalApi as Record<string, unknown> | null)?.[name]
    if (typeof operation === 'function') return operation.apply(this.channalApi, args)
    this.warnOf(`channelExtraFunc-${name}`)
    return undefined
  }

  hasFollow(): boolean {
    return false
  }

  // Shares

  shareAppMessage(withReward: boolean, done: (ok: boolean) => void): void {
    this.forward('shareAppMessage', [withReward, done, this.shareOptions])
  }

  showPhotoAppMessage(withReward: boolean, photo: PhotoRecord, done: (ok: boolean) => void): void {
    this.forward('showPhotoAppMessage', [withReward, done, this.shareOptions, photo])
  }

  /** Names this player in the link of a card, so that those who open it count as friends. */
  private get shareOptions(): ShareOptions {
    return { query: writeShareLink('other') }
  }

  /** Decides whether a button is paid by a share or by a video, and shows that on its icon. */
  getCommerceTypeById(id: number, icon: Sprite): CommerceType {
    return commerceTypeOf(id, icon, dailyShareLimit, 'main')
  }

  // Ads

  /**
   * Shows a rewarded video and tells whether it was watched to its end. The screen takes no touches until it
   * has an answer, 5 s at most; meanwhile further requests are refused.
   */
  showVideoAd(type: AdVideoType, done: (watched: boolean) => void): void {
    if (this.showVideoCd) {
      done(false)
      return
    }
    this.showVideoCd = true
    maskScreen(true)
    let isGuarded = true
    // A late result must not end the guard of the next video.
    const endGuard = () => {
      if (!isGuarded) return
      isGuarded = false
      host.cancelTimer(guard)
      this.showVideoCd = false
      maskScreen(false)
    }
    const guard = host.after(videoGuardMs, endGuard)
    const onResult = (watched: boolean) => {
      endGuard()
      done(watched)
    }
    if (!this.offers('showVideoAd')) onResult(false)
    this.forward('showVideoAd', [type, onResult])
  }

  /** Offers the channel's reward box, and then its usual advertising. */
  showbox(): void {
    if (host.sdk.hasRewardBox) {
      host.sdk.showRewardBox({}, phase => {
        if (phase !== 'showRewardBoxFinish') return
        log.info('激励盒子下发奖励')
        tell('finishRewardBox')
      })
    }
    this.showbannerinter()
  }

  showbannerinter(): void {
    host.sdk.showBanner()
    if (host.sdk.hasInterstitial) host.sdk.showInterstitial()
  }
}

provideChannel(() => PlatAdaptorManager.Instance)
provideGameClock(() => PlatAdaptorManager.Instance.getDateNow())

function maskScreen(isShow: boolean): void {
  EventMonitor.Instance.Dispach(GameEvent.ChangeGameMaskState, { isShow, pos: 'showVideo' })
}
