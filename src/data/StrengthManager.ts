import { gameNow } from '../framework/gameClock'
import { log } from '../framework/log'
import { tell } from '../framework/registers/deeds'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { SettingUtils } from '../framework/tables/SettingUtils'
import { UIManager } from '../framework/windows/UIManager'
import { instanceOf } from '../host/instances'
import { wholeOf } from './amounts'
import { CousumeManager } from './CousumeManager'
import { SavedSection } from './SavedSection'

export interface StrengthChange {
  oldValue: number
  /** The change. */
  value: number
  /** 1 for a gain. */
  isAdd?: number
  flag?: number
  /** Icons fly to the counter, which waits for them. */
  inAni?: boolean
}

declare module '../framework/windows/payloads' {
  interface EventPayloads {
    [GameEvent.OnUpdateStrength]: [StrengthChange]
  }
}

interface StrengthData {
  strength: number
  /** Seconds until the next point comes back; 0 while no countdown runs. */
  autoRestoreTick: number
  /** When the countdown last ticked, in ms. */
  autoRestoreTimeStamp: number
  /** Added to the usual cap, up to which energy comes back by itself. */
  extraAutoStrength?: number
}

const ticksBetweenSaves = 10
/** A page that stood still for this long counts as away: no event tells that the device has slept. */
export const asleepSeconds = 60

/** The player's energy. Below its cap it comes back by itself, even while the game is away. */
export class StrengthManager extends SavedSection<StrengthData> {
  static get Instance(): StrengthManager {
    return instanceOf(StrengthManager)
  }

  protected readonly key = 'strengthData'
  private unsavedTicks = 0

  private get now(): number {
    return gameNow()
  }

  private get maximum(): number {
    return SettingUtils.max_strength ?? 100
  }

  /** Seconds in which one point comes back. */
  private get period(): number {
    return SettingUtils.auto_strength_time || 120
  }

  protected fresh(): StrengthData {
    return {
      strength: SettingUtils.init_strength || 20,
      autoRestoreTick: 0,
      autoRestoreTimeStamp: this.now,
      extraAutoStrength: 0,
    }
  }

  override init(stored: StrengthData | null | undefined): void {
    super.init(stored)
    this.updateStrength()
    EventMonitor.Instance.on(GameEvent.AppEnterForeground, this.updateStrength, this)
    this.saveData()
  }

  setData(record: StrengthData): void {
    this.data = this.completed(record)
    this.updateStrength()
    this.saveData()
  }

  resetErrData(): void {
    this.data.strength = 0
    this.saveData()
  }

  getStrength(): number {
    return this.data.strength
  }

  /** The cap up to which energy comes back by itself. */
  getAutoStrength(): number {
    return (SettingUtils.auto_strength ?? 0) + (this.data.extraAutoStrength ?? 0)
  }

  canAutoStrength(): boolean {
    return this.data.strength < this.getAutoStrength()
  }

  /** Seconds until the next point. */
  getStrengthAutoTime(): number {
    return this.data.autoRestoreTick
  }

  addExtraAutoStrength(amount: number | string): void {
    this.startClock()
    this.data.extraAutoStrength = (this.data.extraAutoStrength ?? 0) + wholeOf(amount)
    this.saveData()
  }

  addStrength(amount: number | string, inAni = false): void {
    log.info('增加体力', amount)
    const oldValue = this.data.strength
    let value = wholeOf(amount)
    if (oldValue + value > this.maximum) {
      UIManager.Instance.ShowTips('体力达到上限!')
      value = this.maximum - oldValue
    }
    this.data.strength = oldValue + value
    CousumeManager.Instance.recordConsume('addStrength', value)
    this.saveData()
    this.announce({ oldValue, value, isAdd: 1, inAni })
  }

  /** Spends energy; with too little, offers more and answers false. */
  useStrength(amount: number, done?: () => void): boolean {
    const oldValue = this.data.strength
    if (!(oldValue >= amount)) {
      tell('runShort', 1, { of: 'energy' })
      return false
    }
    const value = wholeOf(amount)
    this.startClock()
    this.data.strength = oldValue - value
    CousumeManager.Instance.recordConsume('useStrength', value)
    this.saveData()
    tell('spendEnergy', value)
    this.announce({ oldValue, value, isAdd: 0 })
    done?.()
    return true
  }

  /** Nothing is counted at the cap, so the countdown starts with whatever makes room below it. */
  private startClock(): void {
    if (this.canAutoStrength()) return
    this.data.autoRestoreTick = 0
    this.data.autoRestoreTimeStamp = this.now
  }

  /** One second of play, or all the time for which the page stood still. */
  checkStrength(): void {
    const { data } = this
    if (!this.canAutoStrength()) {
      data.autoRestoreTick = 0
      return
    }
    if (this.now - data.autoRestoreTimeStamp > 1000 * asleepSeconds) {
      this.updateStrength()
      return
    }
    if (data.autoRestoreTick === 0) data.autoRestoreTick = this.period
    data.autoRestoreTimeStamp = this.now
    data.autoRestoreTick--
    if (data.autoRestoreTick <= 0) {
      this.addStrength(SettingUtils.auto_strength_unit ?? 1)
      data.autoRestoreTick = 0
    }
    this.unsavedTicks++
    if (this.unsavedTicks < ticksBetweenSaves) return
    this.unsavedTicks = 0
    this.saveData()
  }

  /** Gives what has come back while the game was away. */
  private updateStrength(): void {
    const { data, now, period } = this
    log.info('体力', data)
    if (data.strength > this.maximum) {
      log.info('触发超出体力重置')
      data.strength = this.maximum
    }
    if (!this.canAutoStrength()) return
    const away = Math.max(0, now - data.autoRestoreTimeStamp) / 1000
    const counted = data.autoRestoreTick > 0 ? period - data.autoRestoreTick : 0
    const steps = Math.floor((away + counted) / period)
    const cap = this.getAutoStrength()
    data.autoRestoreTimeStamp = now
    if (data.strength + steps >= cap) {
      const oldValue = data.strength
      data.strength = cap
      data.autoRestoreTick = 0
      this.saveData()
      this.announce({ oldValue, value: cap - oldValue, flag: 1 })
      return
    }
    const rest = Math.floor(away + counted - steps * period)
    data.autoRestoreTick = period - rest
    if (steps > 0) this.addStrength(steps)
    else this.saveData()
    log.info('离线恢复体力', away, steps, rest)
  }

  private announce(payload: StrengthChange): void {
    EventMonitor.Instance.Dispach(GameEvent.OnUpdateStrength, payload)
  }
}
