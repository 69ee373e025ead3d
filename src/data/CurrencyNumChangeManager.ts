import { ConfigManager } from '../framework/ConfigManager'
import { CurrencyChangeChannel, CurrencyChangeType, DropTpye } from '../framework/LevelUtils'
import { log } from '../framework/log'
import { SettingUtils } from '../framework/SettingUtils'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'

/** One change of a currency. `channnal` is where it came from; passes and activities write `channal`. */
export interface CurrencyChangeRecord {
  type: CurrencyChangeType
  [field: string]: unknown
}

type DayLog = Record<string, CurrencyChangeRecord[]>

const keptDays = 30

const types: Partial<Record<DropTpye, CurrencyChangeType>> = {
  [DropTpye.Xp]: CurrencyChangeType.GetXp,
  [DropTpye.Coin]: CurrencyChangeType.GetGoldCoin,
  [DropTpye.Diamonds]: CurrencyChangeType.GetDiamond,
  [DropTpye.Strength]: CurrencyChangeType.GetHp,
  [DropTpye.MainLineActivityCoin]: CurrencyChangeType.GetMainLineXp,
}

/** A log of currency changes by days, kept on the device while the settings ask for it. */
export class CurrencyNumChangeManager {
  static get Instance(): CurrencyNumChangeManager {
    return instanceOf(CurrencyNumChangeManager)
  }

  private data: DayLog = {}

  /** Reads the log and drops what is too old. */
  init(): void {
    this.data = ConfigManager.Instance.getLocalStorage<DayLog>('currencyNumChangeData')
    const oldest = new Date(host.now())
    oldest.setDate(oldest.getDate() - keptDays)
    for (const day of Object.keys(this.data)) {
      if (Number(day) < dayNumber(oldest)) delete this.data[day]
    }
    this.saveData()
  }

  getData(): DayLog {
    return this.data
  }

  resetData(): void {
    this.data = {}
    this.saveData()
  }

  saveData(): void {
    ConfigManager.Instance.setLocalStorage('currencyNumChangeData', this.data)
  }

  recordChange(record: CurrencyChangeRecord): void {
    if (!SettingUtils.closeCurrency) return
    const day = dayNumber(new Date(host.now()))
    this.data[day] ??= []
    this.data[day].push(record)
    log.info('货币变化', day, record)
    this.saveData()
  }

  getType(reward: DropTpye): CurrencyChangeType | undefined {
    return types[reward]
  }

  mlaGetRecord(reward: DropTpye, gear: number, index: number): void {
    this.recordReward(reward, CurrencyChangeChannel.MLAGet, { index, gear })
  }

  inviteGetRecord(reward: DropTpye, num: number): void {
    this.recordReward(reward, CurrencyChangeChannel.InviteGet, { num })
  }

  mailRecord(reward: DropTpye, num: number): void {
    this.recordReward(reward, CurrencyChangeChannel.mailGet, { num })
  }

  private recordReward(reward: DropTpye, channnal: CurrencyChangeChannel, fields: object): void {
    const type = this.getType(reward)
    if (type !== undefined) this.recordChange({ type, channnal, ...fields })
  }
}

/** A day as the number yyyymmdd. */
function dayNumber(date: Date): number {
  return date.getFullYear() * 10_000 + (date.getMonth() + 1) * 100 + date.getDate()
}
