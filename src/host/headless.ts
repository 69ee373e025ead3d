import './node'
import type {
  ChannelSdk,
  Host,
  HttpAnswer,
  KeyValueStore,
  RequestOptions,
  SdkPhase,
  TimerHandle,
} from './Host'
import { KeptEvents } from './KeptEvents'
import type { MiniGameRuntime } from './MiniGameRuntime'

interface Timer {
  handle: TimerHandle
  due: number
  every: number | null
  callback: () => void
}

/** Storage in memory. It can be full, or forbidden, as a device's may be. */
export class MemoryStorage implements KeyValueStore {
  readonly texts: Map<string, string>
  isFull = false

  constructor(texts: Iterable<readonly [string, string]> = []) {
    this.texts = new Map(texts)
  }

  get(key: string): string | null {
    return this.texts.get(key) ?? null
  }

  set(key: string, value: string): void {
    if (this.isFull) throw new Error('The storage is full')
    this.texts.set(key, value)
  }

  remove(key: string): void {
    this.texts.delete(key)
  }
}

/** An SDK that does as it is told, after the time that a real one would take. */
export class ScriptedSdk implements ChannelSdk {
  /** Whether the player agrees to the privacy terms. */
  agrees = true
  hasVideo = true
  /** What a video ends with, and how long it takes. */
  videoPhase = 'videoPlayFinish'
  videoMs = 3000
  hasRewardBox = false
  hasInterstitial = false
  hasPrivacyPage = false
  banners = 0

  constructor(private readonly host: Host) {}

  initSDK(_options: object, onPhase: SdkPhase): void {
    if (this.agrees) this.host.after(0, () => onPhase('agreePrivacy'))
  }

  showVideo(_options: object, onPhase: SdkPhase): void {
    this.host.after(this.videoMs, () => onPhase(this.videoPhase))
  }

  showRewardBox(_options: object, onPhase: SdkPhase): void {
    this.host.after(0, () => onPhase('showRewardBoxFinish'))
  }

  showBanner(): void {
    this.banners++
  }

  showInterstitial(): void {}
  showPrivacy(): void {}
}

/** A world for the game without a screen. Its time stands still until `advance` moves it. */
export class HeadlessHost implements Host {
  readonly sdk: ScriptedSdk = new ScriptedSdk(this)
  readonly analytics = new KeptEvents()
  runtime: MiniGameRuntime | null = null
  restarts = 0
  exits = 0
  /** Every request that was made, as "GET https://…". */
  readonly requests: string[] = []

  private timers: Timer[] = []
  private handles = 0
  private readonly answers: { url: RegExp; answer: (body: string) => HttpAnswer }[] = []
  private readonly visibility: ((visible: boolean) => void)[] = []

  constructor(
    readonly storage = new MemoryStorage(),
    private time = Date.UTC(2026, 0, 5, 4),
    private seed = 1,
  ) {}

  now(): number {
    return this.time
  }

  /** Small and fast; the same seed gives the same numbers. */
  random(): number {
    this.seed = (this.seed + 0x6d2b79f5) | 0
    let mixed = Math.imul(this.seed ^ (this.seed >>> 15), 1 | this.seed)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }

  /** Moves time on and runs the timers that fall due, each at its own moment. */
  advance(ms: number): void {
    const end = this.time + ms
    for (;;) {
      const next = this.timers.reduce<Timer | null>((a, b) => (a && a.due <= b.due ? a : b), null)
      if (!next || next.due > end) break
      this.time = Math.max(this.time, next.due)
      if (next.every === null) this.cancelTimer(next.handle)
      else next.due += next.every
      next.callback()
    }
    this.time = end
  }

  after(ms: number, callback: () => void): TimerHandle {
    return this.addTimer(ms, null, callback)
  }

  every(ms: number, callback: () => void): TimerHandle {
    return this.addTimer(ms, Math.max(ms, 1), callback)
  }

  private addTimer(ms: number, every: number | null, callback: () => void): TimerHandle {
    const handle = ++this.handles
    this.timers.push({ handle, due: this.time + ms, every, callback })
    return handle
  }

  cancelTimer(handle: TimerHandle): void {
    this.timers = this.timers.filter(timer => timer.handle !== handle)
  }

  /** Answers requests to matching addresses. Without an answer a request fails, as without a network. */
  answer(url: RegExp, answer: (body: string) => unknown, status = 200): void {
    this.answers.unshift({ url, answer: body => ({ status, text: JSON.stringify(answer(body)) }) })
  }

  async request(url: string, { method = 'GET', body = '' }: RequestOptions = {}): Promise<HttpAnswer> {
    this.requests.push(`${method} ${url}`)
    const found = this.answers.find(one => one.url.test(url))
    if (!found) throw new Error(`Nobody answers at ${url}`)
    return found.answer(body)
  }

  onVisibility(callback: (visible: boolean) => void): void {
    this.visibility.push(callback)
  }

  /** Sends the game to the background, or brings it back. */
  show(visible: boolean): void {
    for (const callback of this.visibility) callback(visible)
  }

  restart(): void {
    this.restarts++
  }

  exit(): void {
    this.exits++
  }
}
