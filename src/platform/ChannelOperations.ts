import type { Node } from '../engine/Node'
import type { AdInterstitialType, AdVideoType } from '../framework/channels'
import type { HostButtonArea } from '../framework/windows/hostArea'
import type { WindowID } from '../framework/windows/WindowID'

type Done<T = void> = (result: T) => void

/** A single function is only called on success. */
export type ShareCallbacks =
  | (() => void)
  | {
      suc?: () => void
      fail?: (reason?: unknown) => void
      complete?: () => void
    }

export interface ShareOptions {
  /** The launch query of whoever opens the card. */
  query: string
}

export interface PhotoRecord {
  groupId: number
  photoId: number
}

export interface PaymentCard {
  amount: number
  orderTitle: string
  orderDesc: string
  game_order_id: string
}

export interface RecorderOptions {
  /** In seconds. */
  duration: number
  lastTime?: number
  onStart(): void
  onStop(path: string): void
}

/** What the game may ask of the place where it runs. Each channel offers some of it. */
export interface ChannelOperations {
  // Device and app
  getDateNow(done?: Done<number>): number
  getAppid(): string
  getModel(): string
  getBrand(): string
  getChannelOpenId(done: Done<string | null>): void
  setKeepScreenOn(on: boolean): void
  exit(): void
  restartGame(): void
  resetData(): void
  request(url: string, done: Done<unknown>): void
  httpsPos(
    url: string,
    path: string,
    query: string | null,
    body: string,
    done: (error: unknown, answer?: string) => void,
  ): boolean
  showToast(text: string): void
  setClipboardData(text: string): void
  getLaunchOptionsSync(): boolean
  channelFlag(): number
  isOpen(): boolean
  isUseAgreement(): boolean
  getVideoType(): unknown
  getPlayerClubPic(): string | null
  checkDeskTopInstalled(done: () => void, value?: unknown): void
  deskTopInstalled(done?: () => void, value?: unknown): void
  navigateToMiniProgram(...values: unknown[]): void
  openCustomerServiceConversation(card: PaymentCard): void
  customServer(callbacks: { success: () => void; fail: () => void; complete: () => void }): void
  saveGameArchive(data: unknown): void
  getGameArchive(): string
  setUserCloudStorage(pairs: { key: string; value: string }[]): void

  // What the channel has
  hasDeskTop(): boolean
  hasMoreGame(): boolean
  hasScreenshot(): boolean
  hasRank(): boolean
  hasShare(): boolean
  hasRecorder(): boolean

  // The player
  getUserInfo(done: Done | null, force?: boolean): void
  showGetUserInfo(area: HostButtonArea): void
  showFeedback(area: HostButtonArea): void
  hideBtn(): void

  // Ads
  IsVideoPlaying(): boolean
  showVideoAd(type: AdVideoType | undefined, done: Done<boolean>): void
  nextShowVideoAd(): void
  showBannerAd(window: WindowID, flag?: boolean): void
  hideBannerAd(window: WindowID): void
  showNativeAd(node: Node | null, window: WindowID, isIcon?: boolean, shown?: Done<boolean>): void
  hideNativeAd(window: WindowID): void
  seeNativeAd(): void
  showInterstitialAd(type: AdInterstitialType, done?: Done): void
  showInterstitialVideoAd(...values: unknown[]): void
  showGamePortalAd(value: unknown): void
  mistakeTriggerAd(value: unknown): void
  openAwemeUserProfile(value: unknown): void
  showFullAd(): void
  clickBtnShowAd(value: unknown, done: Done): void

  // Shares
  shareAppMessage(withReward: boolean, done: Done<boolean>, options?: ShareOptions): void
  showPhotoAppMessage(
    withReward: boolean,
    done: Done<boolean>,
    options: ShareOptions,
    photo: PhotoRecord,
  ): void
  shareInvite(value: unknown, done: Done<boolean>): void
  shareGift(items: [key: number, open: number][], callbacks: ShareCallbacks): void
  shareFriendsList(callbacks: ShareCallbacks): void
  shareDepot(callbacks: ShareCallbacks): void
  dealShareInfo(options?: object | null): void
  dealNewUserShareInfo(options?: object | null): void
  saveScreenshot(...values: unknown[]): void
  shareScreenshot(...values: unknown[]): void

  // Recording and reports
  startGameRecorder(options: RecorderOptions): void
  stopGameRecorder(): void
  shareGameRecorder(path: string, done: (isShared: boolean, error?: number) => void): void
  reportMonitor(): void
  sendEvent(name: string, properties: object): void
}

export type OperationName = keyof ChannelOperations
