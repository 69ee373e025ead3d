import { JsonAsset } from '../engine/assets/types'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'
import { ChannalID } from '../platform/channels'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { AppUtils } from './AppUtils'
import { decodeBase64, encodeBase64 } from './base64'
import { type Table, type Tables, taskTables } from './config/Tables'
import { LoaderManager } from './LoaderManager'
import { log } from './log'
import { SettingUtils } from './SettingUtils'
import { StringUtils } from './StringUtils'
import { writeStorage } from './storage'

export type TableName = keyof Tables
export type RowId = number | string
/** A row as it is handed out, with its id. */
export type RowOf<Name extends TableName> = Tables[Name][string] & { id: RowId }

/** Keys that hold a bare number, which is never wrapped. */
const dontBase64 = ['saveCount', 'isGetFirstGift', 'testTime']

/** Where texts that can't be read are kept, behind their key. With all places taken the oldest ones stay. */
const unreadable = ['_unreadable', '_unreadable2', '_unreadable3']

/** Holds the tables that designers write, and reads and writes the player's saved sections. */
export class ConfigManager {
  static get Instance(): ConfigManager {
    return instanceOf(ConfigManager)
  }

  readonly localConfig = 'GameJsonCfg'
  private readonly m_cacheData = new Map<string, Table<object>>()
  private m_isLoaded = false
  /** Starts from the stored count, so that a write before `init` doesn't make the save look like an old one. */
  private m_saveCount = Number(host.storage.get(keyOf('saveCount'))) || 0

  get IsLoaded(): boolean {
    return this.m_isLoaded
  }

  // Loading

  /** Loads the tables, and newer ones over them where the build fetches those. Calls back once they are there. */
  preload(done: (loaded: true) => void, progress?: (share: number) => void): void {
    const finish = () => {
      this.m_isLoaded = true
      done(true)
    }
    LoaderManager.Instance.loadAsset(
      'configs',
      this.localConfig,
      JsonAsset,
      asset => {
        if (!asset) {
          log.error('加载资源出现错误:', this.localConfig)
          const advice = '加载出现错误~点右上角三个点，重启进入游戏试试'
          PlatAdaptorManager.Instance.channelExtraFunc('restartModel', advice)
          return
        }
        this.onLoadConfig(asset.json as Record<string, Table<object>>)
        if (AppUtils.isEnableRemoteLoad) this.loadCfgFromServer(finish)
        else finish()
      },
      (finished, total) => progress?.(finished / total),
    )
  }

  private loadCfgFromServer(done: () => void): void {
    const channel = ChannalID[PlatAdaptorManager.Instance.AppPlatform]
    const address = `${StringUtils.getUrlHead()}${AppUtils.CfgServerUrl}/${channel}/${AppUtils.VersionCode}.json`
    LoaderManager.Instance.loadRemoteJson(address, tables => {
      if (areTables(tables)) {
        log.debug('remote config =========================', tables)
        this.onLoadConfig(tables)
      }
      done()
    })
  }

  /** Takes tables over, each in place of an older one of its name. */
  private onLoadConfig(tables: Record<string, Table<object>>): void {
    for (const [name, table] of Object.entries(tables)) {
      for (const [key, row] of Object.entries(table)) Object.assign(row, { id: idOf(key) })
      this.m_cacheData.set(name, table)
    }
    SettingUtils.Init(this.getDataList('setting'))
    this.calcTask()
  }

  private calcTask(): void {
    const task = this.m_cacheData.get('task') ?? {}
    for (const name of taskTables) Object.assign(task, this.m_cacheData.get(name))
    this.m_cacheData.set('task', task)
  }

  // Tables. Rows are shared: nobody may write into them.

  /** The row with this id. There is none for 0, which many fields use for "nothing". */
  getDataByID<Name extends TableName>(table: Name, id: RowId | null | undefined): RowOf<Name> | undefined {
    const rows = this.rowsOf(table)
    return id && Object.hasOwn(rows, id) ? rows[id] : undefined
  }

  /** The rows whose field holds the wanted value, be it as a number or as a text. An empty field counts as 0. */
  getDataByField<Name extends TableName>(
    table: Name,
    field: keyof RowOf<Name>,
    wanted: unknown,
  ): RowOf<Name>[] {
    // biome-ignore lint/suspicious/noDoubleEquals: the tables hold one value now as a number, now as a text
    return this.getDataByLimit(table, row => row[field] == wanted)
  }

  /** The rows that the test accepts. A test that throws refuses the row. */
  getDataByLimit<Name extends TableName>(table: Name, test: (row: RowOf<Name>) => boolean): RowOf<Name>[] {
    return Object.values(this.rowsOf(table)).filter(row => {
      try {
        return test(row)
      } catch {
        return false
      }
    })
  }

  /** A whole table: its rows by their ids. */
  getDataList<Name extends TableName>(table: Name): Table<RowOf<Name>> | undefined {
    return this.m_cacheData.get(table) as Table<RowOf<Name>> | undefined
  }

  getDataCount(table: TableName): number {
    return Object.keys(this.rowsOf(table)).length
  }

  private rowsOf<Name extends TableName>(table: Name): Table<RowOf<Name>> {
    return this.getDataList(table) ?? {}
  }

  /** A text of the table `words`. */
  getWord(id: RowId): string {
    return this.getDataByID('words', id)?.zh ?? ''
  }

  // Saved sections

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
    writeStorage(keyOf('saveCount'), String(count))
  }

  clearSaveCount(): void {
    this.setSaveCount(0)
  }

  /** Saves a section. One that the device refuses to keep is logged and doesn't count. */
  setLocalStorage(key: string, value: unknown): void {
    const json = JSON.stringify(value) ?? ''
    const text = AppUtils.isBase64 && !dontBase64.includes(key) ? encodeBase64(json) : json
    if (writeStorage(keyOf(key), text)) this.setSaveCount(this.m_saveCount + 1)
  }

  /**
   * Reads a saved section; the fallback stands in for one that is missing or can't be read. A value without a
   * quote or a brace, such as a bare number, comes back only under the keys that are never wrapped.
   */
  getLocalStorage<T>(key: string, fallback: T = {} as T): T {
    const text = host.storage.get(keyOf(key))
    if (!text) return fallback
    try {
      const isPlain = dontBase64.includes(key) || /["{]/.test(text)
      return JSON.parse(isPlain ? text : decodeBase64(text))
    } catch (error) {
      log.error('A saved section can not be read:', key, error)
      setAside(keyOf(key), text)
      return fallback
    }
  }
}

function keyOf(key: string): string {
  return `${AppUtils.gameID}_${key}`
}

/** Keeps a text that can't be read, since the next write of its section would destroy it. */
function setAside(key: string, text: string): void {
  for (const ending of unreadable) {
    const kept = host.storage.get(key + ending)
    if (kept === text) return
    if (kept === null) {
      writeStorage(key + ending, text)
      return
    }
  }
}

function idOf(key: string): RowId {
  const id = Number(key)
  return Number.isInteger(id) && id !== 0 ? id : key
}

function areTables(value: unknown): value is Record<string, Table<object>> {
  return (
    isRecord(value) &&
    Object.values(value).every(table => isRecord(table) && Object.values(table).every(isRecord))
  )
}

function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}
