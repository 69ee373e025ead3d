/** Callbacks for the result of a call to the host, which are passed with its options. */
export interface Answers<Result = unknown> {
  success?(result: Result): void
  fail?(error: unknown): void
  complete?(result?: unknown): void
}

export interface LaunchOptions {
  /** Where the game was opened from. */
  scene?: number
  /** The query of the card or link that it was opened with. */
  query?: Record<string, unknown>
}

export interface SystemInfo {
  platform: string
  model: string
  brand: string
  /** In the host's pixels, as all its positions are. */
  windowWidth: number
  windowHeight: number
  screenWidth: number
  screenHeight: number
  pixelRatio: number
}

export interface HttpOptions extends Answers<{ data: unknown; statusCode: number }> {
  url: string
  method?: 'GET' | 'POST'
  data?: unknown
  header?: Record<string, string>
  dataType?: 'json'
}

export interface ModalOptions extends Answers<{ confirm: boolean; cancel: boolean }> {
  title?: string
  content?: string
  showCancel?: boolean
  cancelText?: string
  confirmText?: string
}

/** What friends see of a share, and what the game learns when they open it. */
export interface HostShare {
  title: string
  imageUrl?: string
  imageUrlId?: string
  query?: string
}

/** Buys the host's virtual currency: ten units for one yuan. */
export interface CurrencyPurchase extends Answers {
  mode: 'game'
  offerId: string
  buyQuantity: number
  zoneId: number
  env: number
  currencyType: 'CNY'
  platform: 'android'
}

export interface MiniProgramOptions extends Answers {
  appId: string
  path?: string
  /** Data for the other mini program. */
  extraData?: object
}

export interface HostUser {
  nickName: string
  avatarUrl: string
}

export interface CustomerServiceOptions extends Answers {
  /** Tells customer service what the conversation is about. */
  sessionFrom?: string
  showMessageCard?: boolean
  sendMessageTitle?: string
  sendMessagePath?: string
  sendMessageImg?: string
}

/** Where something of the host's lies, in its pixels from the upper left corner. */
export interface HostRect {
  left: number
  top: number
  width: number
  height?: number
}

export interface HostAdOptions {
  adUnitId: string
  adIntervals?: number
  orientation?: 'landscape' | 'vertical'
  size?: number
  style?: HostRect & { opacity?: number }
}

/** An ad of any kind. Which members exist depends on the kind. */
export interface HostAd {
  style: HostRect & { realWidth?: number; realHeight?: number }
  show(): Promise<unknown> | undefined
  hide(): void
  load(): Promise<unknown>
  destroy(): void
  onLoad(heard: () => void): void
  onError(heard: (error: unknown) => void): void
  /** A rewarded video tells whether it ran to its end. */
  onClose(heard: (result?: { isEnded?: boolean }) => void): void
  onResize(heard: (size: { width: number; height: number }) => void): void
}

/** An invisible button of the host's: only a tap on it lets the host show or tell certain things. */
export interface HostButton {
  show(): void
  hide(): void
  onTap(heard: (answer: unknown) => void): void
}

export interface HostButtonOptions {
  type: 'text'
  text: string
  style: HostRect & {
    lineHeight: number
    backgroundColor: string
    color: string
    textAlign: string
    fontSize: number
    borderRadius: number
  }
}

export interface CanvasFileOptions extends Answers<{ tempFilePath: string }> {
  canvasId: string
  x: number
  y: number
  width: number
  height: number
  destWidth: number
  destHeight: number
}

export interface HostCanvas {
  width: number
  height: number
  getContext(kind: '2d'): Pick<CanvasRenderingContext2D, 'clearRect' | 'drawImage'> | null
  toTempFilePath(options: CanvasFileOptions): void
}

export interface UpdateManager {
  onCheckForUpdate(heard: (result: { hasUpdate: boolean }) => void): void
  onUpdateReady(heard: () => void): void
  onUpdateFailed(heard: () => void): void
  applyUpdate(): void
}

/** Analytics that a host may carry. */
export interface HostAnalytics {
  /** Returns the share with what the analytics need to track it. */
  trackShare(share: HostShare): HostShare
  sendEvent(name: string, properties: object): void
}

export type PublisherVideoAnswer =
  { state: 'close'; isEnded: boolean } | { state: 'error'; message?: string } | { state: string }

/** What a game's publisher adds to a host. */
export interface PublisherExtension {
  getPlayerInfo(answer: (info: unknown) => void): void
  reportRole(role: { serverId: number; serverName: string; nickname: string }, answer: Heard): void
  reportLevel(level: number, answer: Heard): void
  share(card: HostShare): void
  showRewardedVideo(adUnitId: string, answer: (answer: PublisherVideoAnswer) => void): void
  subscribeOnce(templateIds: string[], answer: Heard): void
}
type Heard = (answer: unknown) => void

/**
 * What a mini-game host offers to its games. Which members exist depends on the host and its version, so
 * callers test first.
 */
export interface MiniGameRuntime {
  // The player
  login?(options: Answers<{ code?: string; errMsg?: string }>): void
  getUserInfo?(options: Answers<{ userInfo: HostUser }>): void
  createUserInfoButton?(options: HostButtonOptions): HostButton
  createFeedbackButton?(options: HostButtonOptions): HostButton
  openCustomerServiceConversation?(options: CustomerServiceOptions): void
  subscribeAppMsg?(options: Answers & { tmplIds: string[]; subscribe: boolean }): void

  // Launch and life cycle
  getLaunchOptionsSync?(): LaunchOptions
  onShow?(heard: (options: LaunchOptions) => void): void
  onHide?(heard: (options?: unknown) => void): void
  getUpdateManager?(): UpdateManager
  restartMiniProgram?(options: Answers): void
  exitMiniProgram?(options: Answers): void
  saveAppToDesktop?(options: Answers): void

  // The device
  getSystemInfoSync?(): SystemInfo
  getSystemInfo?(options: Answers<SystemInfo>): void
  setPreferredFramesPerSecond?(fps: number): void
  setKeepScreenOn?(options: Answers & { keepScreenOn: boolean }): void
  onMemoryWarning?(heard: () => void): void
  setClipboardData?(options: Answers & { data: string }): void
  getClipboardData?(options: Answers<{ data: string }>): void
  saveImageToPhotosAlbum?(options: Answers & { filePath: string }): void
  request?(options: HttpOptions): void

  // Money
  requestMidasPayment?(options: CurrencyPurchase): void
  navigateToMiniProgram?(options: MiniProgramOptions): void

  // On the screen
  showToast?(options: Answers & { title: string; icon?: string; duration?: number }): void
  showModal?(options: ModalOptions): void
  /** What the game draws on. */
  canvas?: Pick<HostCanvas, 'toTempFilePath'>
  /** Makes a canvas that is not shown. */
  createCanvas?(): HostCanvas

  // Shares
  showShareMenu?(options: Answers): void
  /** The host's own menu shares the card that the handler returns. */
  onShareAppMessage?(card: () => HostShare): void
  shareAppMessage?(share: HostShare & Answers): void

  // Ads
  createRewardedVideoAd?(options: HostAdOptions): HostAd
  createBannerAd?(options: HostAdOptions): HostAd
  createInterstitialAd?(options: HostAdOptions): HostAd
  createBlockAd?(options: HostAdOptions): HostAd
  createAppBox?(options: HostAdOptions): HostAd

  // Only at some hosts
  analytics?: HostAnalytics
  extension?: PublisherExtension
}
