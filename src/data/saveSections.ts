import { AppUtils } from '../framework/AppUtils'
import { isRecord } from '../framework/isRecord'
import { log } from '../framework/log'
import { SectionStorage } from '../framework/save/SectionStorage'
import { writeStorage } from '../framework/save/storage'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { host } from '../host/Host'
import { ResetCounter } from './ResetCounter'

/** What manages a section of the save. Without a stored section it begins anew. */
export interface Owner {
  init(stored: never): void
  getData(): unknown
  resetData?(): void
  /** What a new player has. A record never loses the fields that it begins with. */
  newRecord?: unknown
}

export interface Section {
  /** The key under which it is stored. A section with several keys has an object with a field for each. */
  key: string | Readonly<Record<string, string>>
  owner(): Owner
  /** Never leaves the device. */
  isLocal?: true
  /** Has entries from the first start on and never loses the last one, so that an empty record is damaged. */
  isGrowing?: true
  /** Whether a stored record is more than an empty shell. */
  isUsable?(stored: never): boolean
}

/** The whole save. Each section is its owner's business; any of them can be missing. */
export interface GameSaveData {
  [section: string]: unknown
  /** How often the save was written, and how often the player has cleared it. */
  saveCnt?: number
  resetCnt?: number
}

let sections: Readonly<Record<string, Section>> = {}
let cleared: readonly string[] = []

/** Tells what the save consists of, in the order in which the owners start, and what a reset clears. */
export function defineSections(all: Readonly<Record<string, Section>>, clearedOnes: readonly string[]): void {
  sections = all
  cleared = clearedOnes
}

/** Starts every owner with its section. One that can't be used is backed up, and its owner begins anew. */
export function startSections(save: GameSaveData): void {
  for (const [name, { key, owner }] of Object.entries(sections)) {
    const section = save[name]
    try {
      if (typeof section === 'string' || Array.isArray(section)) throw new Error('It is no record')
      owner().init(section as never)
    } catch (error) {
      log.error('A section of the save is of no use:', name, error)
      SectionStorage.Instance.backUpUnreadable(typeof key === 'string' ? key : name, JSON.stringify(section))
      owner().init(null as never)
    }
  }
}

/** Whether the device has lost a section of `save` that `other` still has. */
export function hasLostSections(save: GameSaveData, other: GameSaveData): boolean {
  return Object.entries(sections).some(([name, section]) => {
    if (section.isLocal) return false
    const [mine, theirs, begun] = [save[name], other[name], section.owner().newRecord]
    if (typeof section.key === 'string' || !isRecord(mine)) return isLost(mine, theirs, begun, section)
    if (!isRecord(theirs) || !isRecord(begun)) return false
    return Object.keys(section.key).some(part => isLost(mine[part], theirs[part], begun[part], section))
  })
}

/** Only what no owner would write counts as lost: otherwise a newer save would give way to an older one. */
function isLost(mine: unknown, theirs: unknown, begun: unknown, { isGrowing, isUsable }: Section): boolean {
  if (!isFilled(theirs) || isUsable?.(theirs as never) === false) return false
  if (!isRecord(mine) || isUsable?.(mine as never) === false) return true
  const lasting = isFilled(begun) ? begun : isGrowing ? theirs : {}
  return isFilled(lasting) && !Object.keys(lasting).some(field => field in mine)
}

function isFilled(value: unknown): value is Record<string, unknown> {
  return isRecord(value) && Object.keys(value).length > 0
}

// Sections are written one by one, so a page that is killed while one save replaces another leaves parts of
// both. They count as a save only with the account, which is removed first and written last.

/** Removes the save from this device for another one. What a killed page leaves of it belongs to nobody. */
export function removeSave(): void {
  SectionStorage.Instance.removeSections(keysOf(['account']))
  ResetCounter.Instance.forget()
  SectionStorage.Instance.removeSections(keysOf(Object.keys(sections)))
}

/** Whether this device has stored a save completely. Later damage to the account doesn't change that. */
export function hasWholeSave(): boolean {
  return keysOf(['account']).every(key => SectionStorage.Instance.has(key))
}

const resetKey = () => `${AppUtils.gameID}_reset`

/** Clears the save for good. If the page is killed halfway, a mark lets the next start finish this. */
export function clearSections(): void {
  const resets = ResetCounter.Instance.count + 1
  writeStorage(resetKey(), String(resets))
  endReset(resets)
  for (const name of cleared) sections[name]?.owner().resetData?.()
}

/** Finishes a reset, even one that a killed page has begun: the mark holds the new number of resets. */
function endReset(resets = Number(host.storage.get(resetKey()))): void {
  if (!resets) return
  ResetCounter.Instance.set(resets)
  SectionStorage.Instance.removeSections(keysOf(cleared))
  host.storage.remove(resetKey())
}

function keysOf(names: readonly string[]): string[] {
  return names.flatMap(name => {
    const key = sections[name]?.key ?? []
    return typeof key === 'string' ? key : Object.values(key)
  })
}

/** Reads the save from the device, after finishing a reset that a killed page has begun. */
export function readSections(): GameSaveData {
  endReset()
  const read = (key: string) => ConfigManager.Instance.getLocalStorage<unknown>(key, null)
  const readAll = (keys: Readonly<Record<string, string>>) =>
    Object.fromEntries(Object.entries(keys).map(([field, key]) => [field, read(key)]))
  return mapSections(({ key }) => (typeof key === 'string' ? read(key) : readAll(key)))
}

/** The sections as their owners have them now, without those that stay on the device. */
export function collectSections(): GameSaveData {
  return mapSections(({ owner, isLocal }) => (isLocal ? undefined : owner().getData()))
}

function mapSections(content: (section: Section, name: string) => unknown): GameSaveData {
  return Object.fromEntries(Object.entries(sections).map(([name, section]) => [name, content(section, name)]))
}
