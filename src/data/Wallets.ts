import { AppUtils } from '../framework/AppUtils'
import { dayMs } from '../framework/gameClock'
import { log } from '../framework/log'
import { tell } from '../framework/registers/deeds'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { SectionStorage } from '../framework/save/SectionStorage'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { CurrencyChangeChannel, CurrencyChangeType, guideEnd } from '../framework/tables/LevelUtils'
import { SettingUtils } from '../framework/tables/SettingUtils'
import { TimeUtils } from '../framework/text/TimeUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { TAManager } from '../platform/TAManager'
import { type Amount, numberOf, wholeOf } from './amounts'
import { CousumeManager } from './CousumeManager'
import { CurrencyNumChangeManager } from './CurrencyNumChangeManager'
import { DataRequestUtils } from './DataRequestUtils'
import { PlayerRecord } from './PlayerRecord'

/** The y of the tip that is shown together with the level dialog, below it. */
const belowLevelView = -420

export interface WalletChange {
  /** 1 for diamonds, whose counter reads the wallet itself. */
  type: number
  oldValue?: number
  /** The change. */
  value?: number
  /** 1 for a gain. */
  flag?: number
  /** Icons fly to the counter, which waits for them. */
  inAni?: boolean
}

export interface LevelProgress {
  /** How much of this level's experience the player has. */
  exp: number
  totalExp: number
  level: number
}

declare module '../framework/windows/payloads' {
  interface EventPayloads {
    [GameEvent.OnUpdateCoin]: [WalletChange]
    [GameEvent.OnUpdateTicket]: [WalletChange]
    [GameEvent.OnUpdateDiamond]: [WalletChange]
    [GameEvent.OnUpdateExp]: [LevelProgress]
    [GameEvent.OnUpdateLevel]: [level: number]
    [GameEvent.CruxBehaviors]: [behaviour: string]
  }
}

type OnDone = (ok: boolean) => void

/** The last level from which a player can rise. */
const lastLevel = 999

/** Coins, diamonds, stars and skin tickets; experience and level. */
export abstract class Wallets extends PlayerRecord {
  /** The experience has reached the end of a level since the level dialog last opened by itself. */
  private hasNewLevel = false

  abstract getGuidStepID(): number

  // Coins and stars

  getCoin(): number {
    return this.data.coin
  }

  addCoin(amount: Amount, inAni = false): void {
    this.change('coin', wholeOf(amount), { inAni, flag: 1 })
  }

  /** Spends coins; with too few, leads to the shop (or shows its coins when it is open) and answers false. */
  useCoin(amount: Amount, inShop = false): boolean {
    const cost = wholeOf(amount)
    if (!this.canSpend('coin', cost)) {
      tell('runShort', 1, { of: 'coins', inShop })
      return false
    }
    this.change('coin', -cost, { flag: 0 })
    return true
  }

  getTicket(): number {
    return this.data.ticket
  }

  addTicket(amount: Amount, inAni = false): void {
    const count = wholeOf(amount)
    this.change('ticket', count, { inAni, flag: 1 })
    CurrencyNumChangeManager.Instance.recordChange({ type: CurrencyChangeType.GetTicket, count })
    tell('earnStars', count)
  }

  useTicket(amount: Amount): boolean {
    const cost = wholeOf(amount)
    if (!this.canSpend('ticket', cost)) return false
    this.change('ticket', -cost, { flag: 0 })
    return true
  }

  private change(wallet: 'coin' | 'ticket', by: number, more: { inAni?: boolean; flag: 0 | 1 }): void {
    const oldValue = this.data[wallet]
    this.data[wallet] += by
    this.saveData()
    const event = wallet === 'coin' ? GameEvent.OnUpdateCoin : GameEvent.OnUpdateTicket
    EventMonitor.Instance.Dispach(event, { type: 0, oldValue, value: Math.abs(by), ...more })
  }

  getSkinTicket(): number {
    return this.data.skinTicket ?? 0
  }

  addSkinTicket(amount: Amount): void {
    this.data.skinTicket = this.getSkinTicket() + wholeOf(amount)
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.OnUpdateSkinTicket)
  }

  useSkinTicket(amount: Amount): boolean {
    const cost = wholeOf(amount)
    if (!this.canSpend('skinTicket', cost)) return false
    this.addSkinTicket(-cost)
    return true
  }

  private canSpend(wallet: 'coin' | 'ticket' | 'skinTicket' | 'diamond', cost: number): boolean {
    if ((this.data[wallet] ?? 0) >= cost) return true
    // What testers lack is put in first, so that they owe nothing once the switch is off again.
    if (AppUtils.infiniteCurrency) this.data[wallet] = cost
    return AppUtils.infiniteCurrency
  }

  // Diamonds. The game server keeps them where the settings say so; then its answer is the new balance.

  private get areDiamondsOnServer(): boolean {
    return !!SettingUtils.serverCurrency && AppUtils.isEnableRemoteSave
  }

  getDiamond(): number {
    return this.data.diamond
  }

  addDiamond(amount: Amount, inAni = false, reason = 'default', deliverLater = false, done?: OnDone): void {
    const count = numberOf(amount)
    if (!this.areDiamondsOnServer) {
      this.changeDiamondsHere(count, { inAni, type: 1 })
      done?.(true)
      return
    }
    const before = this.data.diamond
    const mask = raiseMask('addDiamond')
    DataRequestUtils.Instance.addDiamond(count, reason, before, deliverLater, balance => {
      const isDone = typeof balance === 'number'
      if (isDone) this.takeBalance(balance, 'addDiamond', count, { inAni, type: 1 })
      done?.(isDone)
      if (reason === 'default') {
        const type = CurrencyChangeType.GetDiamond
        CurrencyNumChangeManager.Instance.recordChange({ type, channnal: CurrencyChangeChannel.None, count })
      }
      mask.lower()
      this.trackDiamonds('token_get', before, count, reason)
    })
  }

  /** Spends diamonds; with too few, leads to the shop. `done` learns whether they were spent. */
  useDiamond(amount: Amount, inShop = false, reason = 'default', done?: OnDone): void {
    const cost = numberOf(amount)
    if (cost <= 0) {
      log.error('useDiamond useCount不存在')
      done?.(false)
      return
    }
    if (!this.canSpend('diamond', cost)) {
      tell('runShort', 1, { of: 'diamonds', inShop })
      done?.(false)
      return
    }
    if (!this.areDiamondsOnServer || AppUtils.infiniteCurrency) {
      this.changeDiamondsHere(-cost, { type: 1 })
      done?.(true)
      return
    }
    const before = this.data.diamond
    const mask = raiseMask('useDiamond')
    DataRequestUtils.Instance.useDiamond(cost, before, balance => {
      const isDone = typeof balance === 'number' && balance !== -1
      if (balance === -1) tell('runShort', 1, { of: 'diamonds', inShop })
      else if (!isDone) UIManager.Instance.ShowTips('网络错误，请稍候再试！')
      // What was paid for is saved with the payment.
      SectionStorage.Instance.inOneSave(() => {
        if (isDone) this.takeBalance(balance, 'useDiamond', cost, { type: 1 })
        done?.(isDone)
      })
      if (isDone) this.trackDiamonds('token_consume', before, cost, reason)
      mask.lower()
    })
  }

  private changeDiamondsHere(by: number, payload: WalletChange): void {
    this.data.extra.localDiamond = 1
    this.takeBalance(this.data.diamond + by, by < 0 ? 'useDiamond' : 'addDiamond', Math.abs(by), payload)
  }

  private takeBalance(
    balance: number,
    kind: 'addDiamond' | 'useDiamond',
    count: number,
    payload: WalletChange,
  ): void {
    this.data.diamond = balance
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.OnUpdateDiamond, payload)
    CousumeManager.Instance.recordConsume(kind, count)
  }

  private trackDiamonds(event: string, before: number, count: number, reason: string): void {
    TAManager.Instance.track(event, {
      token_id: 3,
      change_before_num: before,
      change_num: count,
      change_after_num: this.data.diamond,
      change_reason: reason,
    })
  }

  // Experience and level

  /** The total experience with which a level is complete; none for a level without a row. */
  private endOf(level: number): number | undefined {
    if (level < 1) return 0
    const [row] = ConfigManager.Instance.getDataByField('level', 'level', level)
    return row ? row.experience : undefined
  }

  /** What this level takes, how much of it the player has, and the total experience. */
  getExperience(): { curExp: number; totalExp: number; experience: number } {
    const { experience, level } = this.data
    const start = this.endOf(level - 1) ?? 0
    const totalExp = (this.endOf(level) ?? start) - start
    // An update may have made earlier levels longer, by buildings that this player hasn't built yet.
    const curExp = Math.max(0, Math.min(experience - start, totalExp))
    return { curExp, totalExp, experience }
  }

  /** Adds experience and announces the progress; with 0 it only announces it. */
  addExperience(amount: Amount): void {
    const count = numberOf(amount)
    const end = this.endOf(this.data.level) ?? Number.POSITIVE_INFINITY
    const wasBeyond = this.data.experience > end
    this.data.experience += count
    if (!wasBeyond && this.data.experience >= end) this.hasNewLevel = true
    log.info('增加经验:', count)
    this.saveData()
    const { curExp: exp, totalExp } = this.getExperience()
    EventMonitor.Instance.Dispach(GameEvent.OnUpdateExp, { totalExp, exp, level: this.data.level })
    CurrencyNumChangeManager.Instance.recordChange({ type: CurrencyChangeType.GetXp, count })
  }

  getLevel(): number {
    return this.data.level
  }

  /** Whether there is experience enough for the next level. */
  checkUpgrade(): boolean {
    const end = this.endOf(this.data.level)
    return end !== undefined && this.data.experience >= end && this.data.level <= lastLevel
  }

  /** Rises by one level. */
  upgrade(): boolean {
    if (!this.checkUpgrade()) return false
    const before = this.data.level
    const level = before + 1
    this.data.level = level
    if (level <= (SettingUtils.freeAccLv ?? 0)) this.data.unlockFree = 3
    if (level === 5 || level === 10) EventMonitor.Instance.Dispach(GameEvent.CruxBehaviors, `level_${level}`)
    AnalyticsManager.Instance.sendEvent('level', { num: level })
    EventMonitor.Instance.Dispach(GameEvent.OnUpdateLevel, level)
    this.addExperience(0)
    if (this.checkUpgrade()) this.hasNewLevel = true
    tell('reachLevel', 1, level)
    TAManager.Instance.track('level_change', { level_before: before, level_after: level })
    return true
  }

  /**
   * Opens the level dialog when the player can rise. With a key, it opens at most once a day for that key, or
   * again as soon as another level is reached.
   */
  checkAutoLevelView(key?: string | number): void {
    if (this.getGuidStepID() < guideEnd || !this.checkUpgrade()) return
    if (key !== undefined) {
      const last = this.data.autoLevelTag[key]
      if (!this.hasNewLevel && last !== undefined && this.now - last < dayMs) return
      this.hasNewLevel = false
      this.data.autoLevelTag[key] = TimeUtils.normalTime(this.now)
      this.saveData()
    }
    UIManager.Instance.ShowWindow(WindowID.UILevelInfoView)
    UIManager.Instance.ShowTips('可以升级领奖励啦！', 1, belowLevelView)
  }
}

/** Blocks touches while the server is asked. */
function raiseMask(pos: string): { lower(): void } {
  const show = (isShow: boolean) =>
    EventMonitor.Instance.Dispach(GameEvent.ChangeGameMaskState, { isShow, pos })
  show(true)
  return { lower: () => show(false) }
}
