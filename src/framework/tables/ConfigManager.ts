import { JsonAsset } from '../../engine/assets/types'
import { instanceOf } from '../../host/instances'
import { AppUtils } from '../AppUtils'
import { LoaderManager } from '../assets/LoaderManager'
import { channel } from '../channel'
import { ChannalID } from '../channels'
import { isRecord } from '../isRecord'
import { log } from '../log'
import { SectionStorage } from '../save/SectionStorage'
import { StringUtils } from '../text/StringUtils'
import { type ReadRow, readTable } from './fields'
import { SettingUtils } from './SettingUtils'
import { type Table, type Tables, taskTables } from './Tables'

export type TableName = keyof Tables
/** The id of a row. Keys of objects and ids from outside are converted by `Number` where they come in. */
export type RowId = number
/** An id as saves and servers hold it: some of them write it as a string. */
export type SavedId = number | string
/** A few tables have strings as ids. */
export type IdOf<Name extends TableName> = Name extends 'setting' | 'system' ? string : RowId
/** A row as it is handed out, with its id. */
export type RowOf<Name extends TableName> = ReadRow<Name> & { id: IdOf<Name> }

/** Holds the tables that designers write, and reads and writes the player's saved sections. */
export class ConfigManager {
  static get Instance(): ConfigManager {
    return instanceOf(ConfigManager)
  }

  readonly localConfig = 'GameJsonCfg'
  /** The tables as they were loaded, and those that have been parsed since. */
  private readonly written = new Map<string, Table<object>>()
  private readonly m_cacheData = new Map<string, Table<object>>()
  private m_isLoaded = false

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
          channel().channelExtraFunc('restartModel', advice)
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
    const channelName = ChannalID[AppUtils.channalID]
    const address = `${StringUtils.getUrlHead()}${AppUtils.CfgServerUrl}/${channelName}/${AppUtils.VersionCode}.json`
    LoaderManager.Instance.loadRemoteJson(address, tables => {
      if (areTables(tables)) {
        log.debug('remote config =========================', tables)
        this.onLoadConfig(tables)
      }
      done()
    })
  }

  /**
   * Adds tables, which replace older ones of the same name. A task that newer tables lack stays in `task`,
   * since other tasks may wait for it, until `task` itself is replaced.
   */
  private onLoadConfig(tables: Record<string, Table<object>>): void {
    for (const [name, table] of Object.entries(tables)) this.written.set(name, table)
    const tasks = ['task', ...taskTables].map(name => this.written.get(name))
    this.written.set('task', Object.assign({}, ...tasks))
    this.m_cacheData.clear()
    SettingUtils.Init(this.getDataList('setting'))
  }

  // Tables. Rows are shared: nobody may write into them.

  /** The row with this id. There is none for 0, which many fields use for "nothing". */
  getDataByID<Name extends TableName>(
    table: Name,
    id: IdOf<Name> | null | undefined,
  ): RowOf<Name> | undefined {
    const rows = this.rowsOf(table)
    const key: RowId | string | null | undefined = id
    return key && Object.hasOwn(rows, key) ? rows[key] : undefined
  }

  /** The rows whose field equals the wanted value, be it a number or a string. An empty field equals 0. */
  getDataByField<Name extends TableName>(
    table: Name,
    field: keyof RowOf<Name>,
    wanted: unknown,
  ): RowOf<Name>[] {
    // biome-ignore lint/suspicious/noDoubleEquals: callers have ids as numbers and as texts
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
    if (!this.m_cacheData.has(table)) this.read(table)
    return this.m_cacheData.get(table) as Table<RowOf<Name>> | undefined
  }

  /** Parses a table when it is first needed. */
  private read(table: TableName): void {
    const written = this.written.get(table)
    if (written) this.m_cacheData.set(table, readTable(table, written))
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

  /** The number of writes to the save, by which its newest copy is found. */
  get saveCount(): number {
    return SectionStorage.Instance.saveCount
  }

  /** Continues from the count of the save that was loaded. */
  init(saveCount?: number): void {
    SectionStorage.Instance.init(saveCount)
  }

  setSaveCount(count: number): void {
    SectionStorage.Instance.setSaveCount(count)
  }

  clearSaveCount(): void {
    SectionStorage.Instance.clearSaveCount()
  }

  setLocalStorage(key: string, value: unknown): void {
    SectionStorage.Instance.setLocalStorage(key, value)
  }

  getLocalStorage<T>(key: string, fallback?: T): T {
    return SectionStorage.Instance.getLocalStorage(key, fallback)
  }
}

function areTables(value: unknown): value is Record<string, Table<object>> {
  return (
    isRecord(value) &&
    Object.values(value).every(table => isRecord(table) && Object.values(table).every(isRecord))
  )
}
