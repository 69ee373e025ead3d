import { AppUtils } from '../framework/AppUtils'
import { log } from '../framework/log'
import { ConfigManager } from '../framework/tables/ConfigManager'
import type { CurrencyChangeType } from '../framework/tables/LevelUtils'
import { SettingUtils } from '../framework/tables/SettingUtils'
import { UIManager } from '../framework/windows/UIManager'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'
import { askServer } from './gameServer'
import { SavedSection } from './SavedSection'

/** One change of a currency. `channnal` is where it came from; passes and activities write `channal`. */
export interface CurrencyChangeRecord {
  type: CurrencyChangeType
  [field: string]: unknown
}

type DayLog = Record<string, CurrencyChangeRecord[]>

const keptDays = 30
const maxRetries = 3

/** A log of currency changes by days, kept on the device while the settings ask for it. It is no part of the save. */
export class CurrencyNumChangeManager extends SavedSection<DayLog> {
  static get Instance(): CurrencyNumChangeManager {
    return instanceOf(CurrencyNumChangeManager)
  }

  protected readonly key = 'currencyNumChangeData'
  /** Uploads that were sent again since the game started. */
  private reqUploadCount = 0

  protected fresh(): DayLog {
    return {}
  }

  /** Reads the log and drops what is too old. */
  override init(): void {
    const oldest = new Date(host.now())
    oldest.setDate(oldest.getDate() - keptDays)
    const days = Object.entries(ConfigManager.Instance.getLocalStorage<DayLog>(this.key))
    const kept = days.filter(([day, changes]) => Number(day) >= dayNumber(oldest) && Array.isArray(changes))
    super.init(Object.fromEntries(kept))
  }

  /** Sends the whole log to the game server. Nothing asks for it yet. */
  reqUploadData(): void {
    if (!AppUtils.isEnableRemoteSave) return
    askServer('/consume/upload', { data: { currencyChangeData: this.data } }, answer => {
      if (answer) return
      if (this.reqUploadCount < maxRetries) {
        this.reqUploadCount++
        this.reqUploadData()
      } else {
        UIManager.Instance.ShowTips('网络错误，请稍后再试')
      }
    })
  }

  recordChange(record: CurrencyChangeRecord): void {
    if (!SettingUtils.closeCurrency) return
    const day = dayNumber(new Date(host.now()))
    this.data[day] ??= []
    this.data[day].push(record)
    log.info('货币变化', day, record)
    this.saveData()
  }
}

/** A day as the number yyyymmdd. */
function dayNumber(date: Date): number {
  return date.getFullYear() * 10_000 + (date.getMonth() + 1) * 100 + date.getDate()
}
