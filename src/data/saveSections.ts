import { AppUtils } from '../framework/AppUtils'
import { isRecord } from '../framework/isRecord'
import { log } from '../framework/log'
import { SectionStorage } from '../framework/save/SectionStorage'
import { writeStorage } from '../framework/save/storage'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { host } from '../host/Host'

/** Whoever keeps a section. Without a stored one it begins anew. */
export interface Owner {
  init(stored: never): void
  getData(): unknown
  resetData?(): void
  /** What a new player has. A record never loses the fields that it begins with. */
  newRecord?: unknown
}

export interface Section {
  /** Where it lies on the device. One that has several keys is an object with a field for each. */
  key: string | Readonly<Record<string, string>>
  owner(): Owner
  /** Never leaves the device. */
  isLocal?: true
  /** Gets entries with the first start, and never loses the last one. Without this mark an empty record is whole, too. */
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

/**
 * Starts every owner with its section. One that can't be used costs no more than itself: its text is kept aside, and
 * its owner begins anew.
 */
export function startSections(save: GameSaveData): void {
  for (const [name, { key, owner }] of Object.entries(sections)) {
    const section = save[name]
    try {
      if (typeof section === 'string' || Array.isArray(section)) throw new Error('It is no record')
      owner().init(section as never)
    } catch (error) {
      log.error('A section of the save is of no use:', name, error)
      SectionStorage.Instance.setAside(typeof key === 'string' ? key : name, JSON.stringify(section))
      owner().init(null as never)
    }
  }
}

/** Whether the device has lost a section of one save that the other still has. */
export function hasLost(save: GameSaveData, other: GameSaveData): boolean {
  return Object.entries(sections).some(([name, section]) => {
    if (section.isLocal) return false
    const [mine, theirs, begun] = [save[name], other[name], section.owner().newRecord]
    if (typeof section.key === 'string' || !isRecord(mine)) return isLost(mine, theirs, begun, section)
    if (!isRecord(theirs) || !isRecord(begun)) return false
    return Object.keys(section.key).some(part => isLost(mine[part], theirs[part], begun[part], section))
  })
}

/** Only what no owner writes is a loss: else a newer save would give way to an older one. */
function isLost(mine: unknown, theirs: unknown, begun: unknown, { isGrowing, isUsable }: Section): boolean {
  if (!isFilled(theirs) || isUsable?.(theirs as never) === false) return false
  if (!isRecord(mine) || isUsable?.(mine as never) === false) return true
  const lasting = isFilled(begun) ? begun : isGrowing ? theirs : {}
  return isFilled(lasting) && !Object.keys(lasting).some(field => field in mine)
}

function isFilled(value: unknown): value is Record<string, unknown> {
  return isRecord(value) && Object.keys(value).length > 0
}

export function clearSections(): void {
  for (const name of cleared) sections[name]?.owner().resetData?.()
}

// Sections are written one by one. Where another save takes the place of the one on the device, a page that is killed
// halfway leaves parts of both. So a mark lies beside them meanwhile, and the next start doesn't take them for a save.

type Replacement = 'other save' | 'other player' | 'reset'

const replacementKey = () => `${AppUtils.gameID}_replacement`

export function beginReplacement(replacement: Replacement): void {
  writeStorage(replacementKey(), replacement)
}

export function endReplacement(): void {
  host.storage.remove(replacementKey())
}

/** Whether the page was killed while another player came: what lies here is neither's save. */
export function isBetweenPlayers(): boolean {
  return host.storage.get(replacementKey()) === 'other player'
}

/** Reads all sections from the device, without those that were being replaced when the page was killed. */
export function readSections(): GameSaveData {
  const halfway = host.storage.get(replacementKey())
  const isReplaced = (name: string) => (halfway === 'reset' ? cleared.includes(name) : halfway !== null)
  const read = (key: string) => ConfigManager.Instance.getLocalStorage<unknown>(key, null)
  const readAll = (keys: Readonly<Record<string, string>>) =>
    Object.fromEntries(Object.entries(keys).map(([field, key]) => [field, read(key)]))
  return mapSections(({ key }, name) => {
    if (isReplaced(name)) return null
    return typeof key === 'string' ? read(key) : readAll(key)
  })
}

export function removeSections(): void {
  const keys = Object.values(sections).flatMap(({ key }) =>
    typeof key === 'string' ? key : Object.values(key),
  )
  for (const key of keys) host.storage.remove(`${AppUtils.gameID}_${key}`)
}

/** The sections as their owners have them now, without those that stay on the device. */
export function collectSections(): GameSaveData {
  return mapSections(({ owner, isLocal }) => (isLocal ? undefined : owner().getData()))
}

function mapSections(content: (section: Section, name: string) => unknown): GameSaveData {
  return Object.fromEntries(Object.entries(sections).map(([name, section]) => [name, content(section, name)]))
}
