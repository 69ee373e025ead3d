import { host } from '../../host/Host'
import { instanceOf } from '../../host/instances'
import { AppUtils } from '../AppUtils'
import { log } from '../log'
import { decodeBase64, encodeBase64 } from './base64'
import { writeStorage } from './storage'

/** Keys that hold a bare number, which is never encoded in Base64. */
const dontBase64 = ['saveCount', 'isGetFirstGift', 'testTime']

/** Suffixes of the keys that keep unreadable strings. Once all are taken, the oldest strings stay. */
const unreadable = ['_unreadable', '_unreadable2', '_unreadable3']

/** Holds the sections of one change while they are being written. */
const halfWritten = 'halfWritten'

/** What older versions wrote for a section without a value. */
const nothing = ['null', 'undefined']

interface Change {
  /** The count of writes before it. */
  count: number
  sections: [key: string, value: unknown][]
}

/**
 * Reads and writes the player's saved sections. It knows no other part of the game, so that managers can be built on
 * it; others reach it through `ConfigManager`.
 */
export class SectionStorage {
  static get Instance(): SectionStorage {
    return instanceOf(SectionStorage)
  }

  /** The count as this page last saw it on the device. */
  private storedCount = host.storage.get(keyOf('saveCount'))
  /** Starts from the stored count, so that a write before `init` doesn't make the save look like an old one. */
  private m_saveCount = Number(this.storedCount) || 0
  private isCounting = true
  private isOvertaken = false
  /** How many calls of `inOneSave` are running, and the sections that they have changed so far. */
  private openChanges = 0
  private changed = new Map<string, unknown>()
  private whenOvertaken?: () => void
  /** Sections that the device has refused to store. They are retried with each change. */
  private owed = new Map<string, unknown>()
  /** Called at the first refusal: the device is full, or forbids it. */
  onRefused?: () => void

  constructor() {
    this.endChange()
  }

  /** Called at each write after another page has taken over the game. This one then writes nothing more. */
  set onOvertaken(callback: () => void) {
    this.whenOvertaken = callback
    if (this.isOvertaken) callback()
  }

  /** The number of writes to the save, by which its newest copy is found. */
  get saveCount(): number {
    return this.m_saveCount
  }

  /** Continues from the count of the save that was loaded. */
  init(saveCount?: number): void {
    this.m_saveCount = saveCount ?? 0
    log.info('当前数据saveCount：', this.m_saveCount)
  }

  setSaveCount(count: number): void {
    this.m_saveCount = count
    if (writeStorage(keyOf('saveCount'), String(count))) this.storedCount = String(count)
  }

  clearSaveCount(): void {
    this.setSaveCount(0)
  }

  /** Runs changes that don't come from playing: however many sections they write, they count once. */
  countAsOneChange(changes: () => void): void {
    this.isCounting = false
    changes()
    this.isCounting = true
    // The count on the device must match the sections stored there.
    if (this.isFull) this.m_saveCount++
    else this.setSaveCount(this.m_saveCount + 1)
  }

  /** Runs changes that belong together, and then writes each section they touched, just once. */
  inOneSave<T>(changes: () => T): T {
    this.openChanges++
    try {
      return changes()
    } finally {
      this.openChanges--
      if (this.openChanges === 0) this.writeChanged()
    }
  }

  /** Whether the changes under way have touched any section yet. */
  get hasChanges(): boolean {
    return this.changed.size > 0
  }

  private writeChanged(): void {
    const { changed, owed } = this
    this.changed = new Map()
    if (changed.size === 0 || this.checkOvertaken()) return
    this.owed = new Map([...owed, ...changed])
    if (!this.writeOwed() && owed.size === 0) this.onRefused?.()
  }

  /**
   * Several sections are first written together, under `halfWritten`. If the page is killed or the device is
   * full before each has reached its own key, the next start finds them there.
   */
  private writeOwed(): boolean {
    const sections = [...this.owed]
    const count = this.m_saveCount
    const isTogether = sections.length > 1 || host.storage.get(keyOf(halfWritten)) !== null
    if (
      isTogether &&
      !writeStorage(keyOf(halfWritten), JSON.stringify({ count, sections } satisfies Change))
    ) {
      if (this.isCounting) this.m_saveCount += sections.length
      return false
    }
    const refused = sections.filter(([key, value]) => !this.write(key, value))
    this.owed = new Map(refused)
    // The sections just written drop out of the record, which makes room to try the others again.
    if (refused.length > 0) return refused.length < sections.length && this.writeOwed()
    if (isTogether) host.storage.remove(keyOf(halfWritten))
    return true
  }

  /** Completes a change that an earlier page has left half written. */
  private endChange(): void {
    const text = host.storage.get(keyOf(halfWritten))
    if (!text) return
    try {
      const { count, sections } = JSON.parse(text) as Change
      // A higher count means that something newer has been written since.
      if (this.m_saveCount <= count + sections.length) {
        // Counts these writes from the same number again: this page may be killed in the middle, too.
        this.m_saveCount = count
        this.owed = new Map(sections)
        this.writeOwed()
        return
      }
    } catch (error) {
      log.error('A change that was half written can not be read', error)
    }
    host.storage.remove(keyOf(halfWritten))
  }

  /** Whether the device has refused some of what the game wants to keep. */
  get isFull(): boolean {
    return this.owed.size > 0
  }

  /** Whether there is such a section, even one that can't be read. */
  has(key: string): boolean {
    return this.owed.has(key) || host.storage.get(keyOf(key)) !== null
  }

  /** Saves a section, or removes one without a value. */
  setLocalStorage(key: string, value: unknown): void {
    this.changed.set(key, value)
    if (this.openChanges === 0) this.writeChanged()
  }

  /** Removes sections in this order, which works even on a full device. */
  removeSections(keys: readonly string[]): void {
    if (this.checkOvertaken()) return
    for (const key of keys) {
      this.owed.delete(key)
      host.storage.remove(keyOf(key))
    }
    host.storage.remove(keyOf(halfWritten))
  }

  /** Each write counts, even a refused one: the server's copy is then newer than the one on the device. */
  private write(key: string, value: unknown): boolean {
    const json = JSON.stringify(value ?? undefined)
    if (json === undefined) {
      host.storage.remove(keyOf(key))
    } else {
      const text = AppUtils.isBase64 && !dontBase64.includes(key) ? encodeBase64(json) : json
      if (!writeStorage(keyOf(key), text)) {
        if (this.isCounting) this.m_saveCount++
        return false
      }
    }
    if (this.isCounting) this.setSaveCount(this.m_saveCount + 1)
    return true
  }

  /** Whether another page has taken over the game: nothing else changes the stored count. */
  private checkOvertaken(): boolean {
    const stored = host.storage.get(keyOf('saveCount'))
    if (!this.isOvertaken && stored !== null && stored !== this.storedCount) {
      this.isOvertaken = true
      log.warn('The game goes on in another page')
    }
    if (this.isOvertaken) this.whenOvertaken?.()
    return this.isOvertaken
  }

  /**
   * Reads a saved section, or returns the fallback if it is missing or unreadable. A value without a quote or
   * a brace, such as a bare number, can only be read under the keys in `dontBase64`: elsewhere it is taken
   * for Base64.
   */
  getLocalStorage<T>(key: string, fallback: T = {} as T): T {
    if (this.changed.has(key)) this.writeChanged()
    const stored = this.owed.has(key)
      ? JSON.stringify(this.owed.get(key) ?? null)
      : host.storage.get(keyOf(key))
    // The count is read together with the whole save, after which this page is up to date.
    if (key === 'saveCount') {
      this.storedCount = stored
      if (this.isFull) return this.m_saveCount as T
    }
    if (!stored || nothing.includes(stored)) return fallback
    try {
      const isPlain = dontBase64.includes(key) || /["{]/.test(stored)
      const text = isPlain ? stored : decodeBase64(stored)
      return nothing.includes(text) ? fallback : JSON.parse(text)
    } catch (error) {
      log.error('A saved section can not be read:', key, error)
      this.backUpUnreadable(key, stored)
      return fallback
    }
  }

  /** Keeps a copy of a section that can't be used, since the next write would destroy it. */
  backUpUnreadable(key: string, text: string): void {
    for (const ending of unreadable) {
      const kept = host.storage.get(keyOf(key) + ending)
      if (kept === text) return
      if (kept === null) {
        writeStorage(keyOf(key) + ending, text)
        return
      }
    }
  }
}

function keyOf(key: string): string {
  return `${AppUtils.gameID}_${key}`
}
