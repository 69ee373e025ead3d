import { host } from '../../host/Host'
import { instanceOf } from '../../host/instances'
import { AppUtils } from '../AppUtils'
import { log } from '../log'
import { decodeBase64, encodeBase64 } from './base64'
import { writeStorage } from './storage'

/** Keys that hold a bare number, which is never wrapped. */
const dontBase64 = ['saveCount', 'isGetFirstGift', 'testTime']

/** What is added to a key to keep a text that can't be read. Once all places are taken, the oldest texts stay. */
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
  /** Changes under way that belong together, and the sections that they have changed so far. */
  private openChanges = 0
  private changed = new Map<string, unknown>()
  private whenOvertaken?: () => void
  /** What the device has refused to keep. It is asked again with each change. */
  private owed = new Map<string, unknown>()
  /** Called at the first refusal: the device is full, or forbids it. */
  onRefused?: () => void

  constructor() {
    this.endChange()
  }

  /** Called at each write once the game goes on in another page. What this one knows is old, so it writes no more. */
  set onOvertaken(callback: () => void) {
    this.whenOvertaken = callback
    if (this.isOvertaken) callback()
  }

  /** Counts the writes of the save, by which its newest copy is known. */
  get saveCount(): number {
    return this.m_saveCount
  }

  /** Goes on from the count of the save that was loaded. */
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
    // The count on the device belongs to what lies there.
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
   * Several sections are first kept together. Until all of them are written, they are read from there, whether the page
   * was killed or the device is full.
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
    // Without what is written now the record is shorter, which makes room.
    if (refused.length > 0) return refused.length < sections.length && this.writeOwed()
    if (isTogether) host.storage.remove(keyOf(halfWritten))
    return true
  }

  /** Goes on with a change that a page has left half written. */
  private endChange(): void {
    const text = host.storage.get(keyOf(halfWritten))
    if (!text) return
    try {
      const { count, sections } = JSON.parse(text) as Change
      // Whatever was written after it is newer.
      if (this.m_saveCount <= count + sections.length) {
        // The writes count as they did at first: this page may be killed in the middle, too.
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

  /** Removes sections in this order. That needs no room. */
  removeSections(keys: readonly string[]): void {
    if (this.checkOvertaken()) return
    for (const key of keys) {
      this.owed.delete(key)
      host.storage.remove(keyOf(key))
    }
    host.storage.remove(keyOf(halfWritten))
  }

  /** Each write counts, even one that the device refuses: the copy on the server is then newer than what lies here. */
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

  /** Only another page can have moved the count. */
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
   * Reads a saved section; the fallback stands in for one that is missing or can't be read. A value without a
   * quote or a brace, such as a bare number, comes back only under the keys that are never wrapped.
   */
  getLocalStorage<T>(key: string, fallback: T = {} as T): T {
    if (this.changed.has(key)) this.writeChanged()
    const stored = this.owed.has(key)
      ? JSON.stringify(this.owed.get(key) ?? null)
      : host.storage.get(keyOf(key))
    // The count is read along with the whole save, which is then as new as can be.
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

  /** Keeps the text of a section that is of no use, since the next write of the section would destroy it. */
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
