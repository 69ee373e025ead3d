import type { MiniGameRuntime } from './MiniGameRuntime'

/**
 * Everything around the game that it can't make itself: the clock, random numbers, storage, the network,
 * timers and the channel's own services. The rest of the code uses `host` for them, so a test can provide its
 * own.
 */
export interface Host {
  /** Device time in ms since the epoch. */
  now(): number
  /** A number from 0 up to, but not including, 1. */
  random(): number
  /** Runs `callback` once after `ms`, even while the frame loop is paused. Returns a handle for `cancelTimer`. */
  after(ms: number, callback: () => void): TimerHandle
  /** Runs `callback` every `ms`, even while the frame loop is paused. */
  every(ms: number, callback: () => void): TimerHandle
  cancelTimer(handle: TimerHandle): void
  storage: KeyValueStore
  /** One HTTP request; rejects on a network error or after the time-out. */
  request(url: string, options?: RequestOptions): Promise<HttpAnswer>
  /** Called when one of the game's own files could not be loaded. Absent where nothing can be done then. */
  reportMissingFile?(): void
  /** Downloads a picture; rejects whatever isn't one. Absent where nothing is drawn. */
  picture?(url: string): Promise<ImageBitmap | HTMLImageElement>
  sdk: ChannelSdk
  /** The mini-game runtime of a hosted build; none in the browser. */
  runtime: MiniGameRuntime | null
  /** Where analytics events go. */
  analytics: AnalyticsSink
  /** Calls back with false when the page goes to the background and with true when it returns. */
  onVisibility(callback: (visible: boolean) => void): void
  restart(): void
  exit(): void
}

export type TimerHandle = number

/** Synchronous storage of strings. `set` may throw when the storage is full or forbidden. */
export interface KeyValueStore {
  get(key: string): string | null
  set(key: string, value: string): void
  remove(key: string): void
}

export interface RequestOptions {
  method?: 'GET' | 'POST'
  headers?: Record<string, string>
  body?: string
  /** Time-out in ms. */
  timeout?: number
}

export interface HttpAnswer {
  status: number
  text: string
}

/** The channel's SDK: consent at the start, rewarded videos and the channel's own advertising. */
export interface ChannelSdk {
  /** Reports the phase "agreePrivacy" once the player has agreed to the privacy terms. */
  initSDK(options: { gameChannelCodeNo: string; group: string }, onPhase: SdkPhase): void
  readonly hasVideo: boolean
  /** Reports exactly one phase a video: "videoPlayFinish" when it ran to its end. */
  showVideo(options: object, onPhase: SdkPhase): void
  readonly hasRewardBox: boolean
  showRewardBox(options: object, onPhase: SdkPhase): void
  showBanner(): void
  readonly hasInterstitial: boolean
  showInterstitial(): void
  /** Whether the SDK has a page of its own with the privacy terms. */
  readonly hasPrivacyPage: boolean
  showPrivacy(): void
}
export type SdkPhase = (phase: string, result?: unknown) => void

export interface AnalyticsSink {
  /** `source` tells which client sent it, such as "game" or "ta". Never throws. */
  send(source: string, name: string, properties: Record<string, unknown>): void
}

/** The host in use. Set once, before anything of the game runs. */
export let host: Host

export function setHost(next: Host): void {
  host = next
}
