import { completeRecord } from '../data/completeRecord'
import { deadlineOf, passLevel, passPhase, timeOf } from '../data/passPhase'
import { SavedSection } from '../data/SavedSection'
import { UserManager } from '../data/UserManager'
import { AppUtils } from '../framework/AppUtils'
import { gameNow } from '../framework/gameClock'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { RedManager } from '../framework/registers/RedManager'
import { ConfigManager, type RowId, type RowOf } from '../framework/tables/ConfigManager'
import { type AwardItemInfo, ConfigUtils } from '../framework/tables/ConfigUtils'
import type { Pair } from '../framework/tables/fields'
import {
  DropTpye,
  MLAGear,
  MLAType,
  type TaskStatus,
  type UseConditionType,
} from '../framework/tables/LevelUtils'
import { takesMoney } from '../framework/takesMoney'
import { UIManager } from '../framework/windows/UIManager'
import { instanceOf } from '../host/instances'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { returnDropArr } from '../rewards/lists'
import { isBeingPaid, oneTimeOrder, purchase } from '../rewards/purchase'
import { MailManager } from '../social/mail/MailManager'
import { PassDraw } from './pass/PassDraw'
import { PassTasks } from './pass/PassTasks'
import { freshPass, type PassRecord } from './pass/passRecord'

declare module '../framework/windows/payloads' {
  interface EventPayloads {
    [GameEvent.MLAAddExp]: [{ exp: number }]
    [GameEvent.MLARefreshRaffleCoin]: [amount: number]
    /** A card of a pass was bought. */
    [GameEvent.payCheck]: [{ type: MLAGear }]
  }
}

/** Passes of this type gain experience from the energy that players spend. */
export const energyPassType = 2
/** A single gain of this much is reported as unusual. */
const unusualGain = 100

/** For each tier of a pass, the fields that hold its rewards, its claims and its purchase. */
const tiers = {
  [MLAGear.Free]: { drop: 'awardFree', claims: 'freeReceived', bought: undefined },
  [MLAGear.Gear30]: { drop: 'awardPay1', claims: 'gear30Received', bought: 'gear30Recharge' },
  [MLAGear.Gear88]: { drop: 'awardPay2', claims: 'gear88Received', bought: 'gear88Recharge' },
} as const
const gears = [MLAGear.Free, MLAGear.Gear30, MLAGear.Gear88]
const orderFor = (MLAId: RowId, gearType: MLAGear) => oneTimeOrder('MLAPay', { MLAId, gearType })

/** The mails that bring what was left unclaimed: one for each card in `lateCards`, and one for all else. */
const gearOfMail = { MLA: undefined, MLAsilver: MLAGear.Gear30, MLAgold: MLAGear.Gear88 } as const
export type PassMail = keyof typeof gearOfMail
export const passMails = Object.keys(gearOfMail) as PassMail[]

interface Unclaimed {
  gear: MLAGear
  row: RowOf<'passAward'>
}

/** Season passes: experience from play, rewards for each level, daily tasks, and cards to turn. */
export class MLAManager extends SavedSection<Record<string, PassRecord>> {
  static get Instance(): MLAManager {
    return instanceOf(MLAManager)
  }

  protected readonly key = 'MLAData'
  /** Passes that were not closed at the start. */
  private living: RowId[] = []
  /** Items of passes that were over at the start. */
  private sellable = new Set<RowId>()
  private readonly records = {
    recordOf: (passId: RowId) => this.data[passId],
    living: () => this.living,
    save: () => this.saveData(),
  }
  /** What passes that are over for good still owe, mail by mail. Claiming one or paying late for a card changes it. */
  private readonly owed = new Map<RowId, [PassMail, Pair[]][]>()
  readonly tasks = new PassTasks(this.records)
  readonly draw = new PassDraw(this.records)

  protected fresh(): Record<string, PassRecord> {
    return {}
  }

  override init(stored: Record<string, PassRecord> | null | undefined): void {
    super.init(stored)
    const rows = ConfigManager.Instance.getDataByLimit('MainlineActivity', () => true)
    const isOver = (row: RowOf<'MainlineActivity'>) => gameNow() >= timeOf(row.endTime)
    this.owed.clear()
    this.living = rows.filter(row => gameNow() < deadlineOf(row)).map(({ id }) => id)
    this.sellable = new Set(rows.filter(isOver).flatMap(({ recoverId }) => recoverId))
    for (const id of this.living) this.data[id] = completeRecord(this.data[id], freshPass())
    this.saveData()
    EventMonitor.Instance.off(GameEvent.OnMainUpdate, this.everyDayRefreshData, this)
    EventMonitor.Instance.on(GameEvent.OnMainUpdate, this.everyDayRefreshData, this)
    this.everyDayRefreshData()
  }

  // Phases

  private rowOf(passId: RowId): RowOf<'MainlineActivity'> | undefined {
    return ConfigManager.Instance.getDataByID('MainlineActivity', passId)
  }

  judgePassOpen(passId: RowId): MLAType {
    return passPhase(passId)
  }

  /** The passes in a phase, or all that can be seen. One before its start shows once its preview has begun. */
  getActivity(phase?: MLAType): RowId[] {
    const inPhase = (wanted: MLAType) =>
      ConfigManager.Instance.getDataByLimit('MainlineActivity', row => {
        if (this.judgePassOpen(row.id) !== wanted) return false
        return wanted !== MLAType.Preview || (!!row.previewTime && gameNow() > timeOf(row.previewTime))
      }).map(row => row.id)
    return phase ? inPhase(phase) : [MLAType.Preview, MLAType.Open, MLAType.End].flatMap(inPhase)
  }

  getPreviewTime(passId: RowId): number {
    return secondsUntil(timeOf(this.rowOf(passId)?.startTime))
  }

  getSurplusTime(passId: RowId): number {
    return secondsUntil(timeOf(this.rowOf(passId)?.endTime))
  }

  getCanReceiveTime(passId: RowId): number {
    const row = this.rowOf(passId)
    return row ? secondsUntil(deadlineOf(row)) : 0
  }

  // Levels

  levelsOf(passId: RowId): RowOf<'passAward'>[] {
    return ConfigManager.Instance.getDataByField('passAward', 'passId', passId)
  }

  getLevel(passId: RowId, exp = this.data[passId]?.exp): number {
    const levels = this.levelsOf(passId)
    if (exp === undefined || levels.length === 0) return 0
    return levels.findLast(({ levelExp }) => levelExp <= exp)?.passLevel ?? 1
  }

  /** The experience gained in the current level, and what the level takes; both -1 at the last one. */
  getPassExp(passId: RowId): [exp: number, total: number] | undefined {
    const record = this.data[passId]
    if (!record) return undefined
    const levels = this.levelsOf(passId)
    const next = levels.find(({ levelExp }) => levelExp > record.exp)
    if (!next) return [-1, -1]
    const base = levels.findLast(({ levelExp }) => levelExp <= record.exp)?.levelExp ?? 0
    return [record.exp - base, next.levelExp - base]
  }

  getTotalExp(passId: RowId): number {
    return this.data[passId]?.exp ?? 0
  }

  addPassExp(passId: RowId, amount: number): void {
    const record = this.data[passId]
    if (!record || !amount || this.judgePassOpen(passId) !== MLAType.Open) return
    const before = this.getLevel(passId)
    record.exp += amount
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.MLAAddExp, { exp: record.exp })
    RedManager.Instance.RefreshCurRedShow('toggle_reward', { MLAId: passId })
    this.report(passId, record, before, amount)
  }

  private report(passId: RowId, record: PassRecord, before: number, addExpNum: number): void {
    const analytics = AnalyticsManager.Instance
    const level = this.getLevel(passId)
    const bought = [record.gear30Recharge && 'Gear30', record.gear88Recharge && 'Gear88'].filter(Boolean)
    if (level > before) RedManager.Instance.RefreshCurRedShow('MLA', { MLAId: passId })
    for (let reached = before + 1; reached <= level; reached++) {
      analytics.sendEvent('passLevel', { level: reached, goldLimit: bought.join('And') || 'None' })
    }
    if (addExpNum >= unusualGain) {
      analytics.sendEvent('addPassExpAbnormal', { level, addExpNum, totalExp: record.exp })
    }
    const beyond = record.exp - (this.levelsOf(passId).at(-1)?.levelExp ?? Number.POSITIVE_INFINITY)
    if (beyond > 0) analytics.sendEvent('extraPassExp', { exitExp: Math.floor(beyond / 1000) })
  }

  /** Experience that the leaderboard hasn't been told of yet. Only an `energyPassType` saves it up. */
  getUnreportedExp(passId: RowId): number {
    const record = this.data[passId]
    return record && this.rowOf(passId)?.type === energyPassType ? record.exp - record.reportedExp : 0
  }

  markReported(passId: RowId, exp: number): void {
    const record = this.data[passId]
    if (!record) return
    record.reportedExp += exp
    this.saveData()
  }

  /** The pass that takes an item as experience; 0 for none. */
  judgeIsPassExp(passId: RowId | null | undefined, itemId: RowId): RowId {
    const takes = (row?: RowOf<'MainlineActivity'>) =>
      !!row?.itemGroupId.includes(itemId) && !!this.data[row.id]
    if (passId) return takes(this.rowOf(passId)) ? passId : 0
    return ConfigManager.Instance.getDataByLimit('MainlineActivity', takes)[0]?.id ?? 0
  }

  /** What an item is worth to its pass. */
  checkActExp(passId: RowId, itemId: RowId): number {
    const row = this.rowOf(passId)
    return row?.gradeExp[row.itemGroupId.indexOf(itemId)] ?? 0
  }

  byGradeAddPassExp(passId: RowId, itemId: RowId): void {
    this.addPassExp(passId, this.checkActExp(passId, itemId))
  }

  /** Whether an item may be sold because its pass has ended. */
  judgeIsCanSell(itemId: RowId): boolean {
    return this.sellable.has(itemId)
  }

  // Draw coins

  getRaffleCoin(passId: RowId): number {
    return this.data[passId]?.raffleCoin ?? 0
  }

  addRaffleCoin(passId: RowId, amount: number): void {
    if (this.judgePassOpen(passId) !== MLAType.Open) {
      UIManager.Instance.ShowTips('活动已结束，抽奖券失效')
      return
    }
    this.changeCoins(passId, amount)
    RedManager.Instance.RefreshCurRedShow('toggle_luckyDraw', { MLAId: passId })
  }

  useRaffleCoin(passId: RowId, amount: number): boolean {
    if (this.getRaffleCoin(passId) < amount) return false
    this.changeCoins(passId, -amount)
    return !!this.data[passId]
  }

  private changeCoins(passId: RowId, by: number): void {
    const record = this.data[passId]
    if (!record) return
    record.raffleCoin += by
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.MLARefreshRaffleCoin, by)
  }

  judgeIsCanLuckDraw(passId: RowId): boolean {
    if (this.judgePassOpen(passId) !== MLAType.Open) return false
    return this.draw.canTurn(passId, this.getRaffleCoin(passId))
  }

  // Rewards

  judgeIsUnlock(passId: RowId, gear: MLAGear): boolean {
    const { bought } = tiers[gear]
    return !bought || !!this.data[passId]?.[bought]
  }

  judgeIfReceived(passId: RowId, gear: MLAGear, level: number): boolean {
    return !!this.data[passId]?.[tiers[gear].claims].includes(level)
  }

  /** Records a claim. Only the first one counts. */
  receiveRewards(passId: RowId, gear: MLAGear, level: number): boolean {
    const record = this.data[passId]
    if (!record || this.judgeIfReceived(passId, gear, level)) return false
    record[tiers[gear].claims].push(level)
    this.saveData()
    return true
  }

  /** What a level gives in this tier. Once the pass is over, diamonds take the place of draw coins. */
  rewardsOf(row: RowOf<'passAward'>, gear: MLAGear): AwardItemInfo[] {
    const awards = ConfigUtils.getItemInfoByDropId(row[tiers[gear].drop], 'drop')
    if (!this.isOver(row.passId)) return awards
    return awards.map(award =>
      award.itemType === DropTpye.LuckyDrawCoin ? { ...award, itemType: DropTpye.Diamonds } : award,
    )
  }

  private isOver(passId: RowId): boolean {
    const row = this.rowOf(passId)
    return !!row && gameNow() >= timeOf(row.endTime)
  }

  /** What was reached and not claimed, level by level. */
  private unclaimed(passId: RowId): Unclaimed[] {
    const level = this.getLevel(passId)
    const reached = this.levelsOf(passId).filter(({ passLevel }) => passLevel <= level)
    return reached.flatMap(row =>
      gears
        .filter(
          gear => this.judgeIsUnlock(passId, gear) && !this.judgeIfReceived(passId, gear, row.passLevel),
        )
        .map(gear => ({ gear, row })),
    )
  }

  /** Whether a reward waits to be claimed. `NoReward` in names: one that was not received yet. */
  judgeHaveNoReward(passId: RowId): boolean {
    const phase = this.judgePassOpen(passId)
    return (phase === MLAType.Open || phase === MLAType.End) && this.unclaimed(passId).length > 0
  }

  /** Rewards that were reached and not claimed, by pass. */
  getAllNoReward(passId?: RowId): Record<string, Pair[]> {
    const passes = passId ? [passId] : Object.keys(this.data).map(Number)
    const owed = passes.map((id): [RowId, Pair[]] => [id, this.listed(id, this.unclaimed(id))])
    return Object.fromEntries(owed.filter(([, rewards]) => rewards.length > 0))
  }

  private listed(passId: RowId, claims: Unclaimed[]): Pair[] {
    const rewards = claims.flatMap(
      ({ gear, row }) => (returnDropArr(row[tiers[gear].drop]) ?? []) as [number, number][],
    )
    if (!this.isOver(passId)) return rewards
    return rewards.map(([kind, count]) => [kind === DropTpye.LuckyDrawCoin ? DropTpye.Diamonds : kind, count])
  }

  /** What one of the mails about a pass brings. */
  private unclaimedIn(passId: RowId, mail: PassMail): Unclaimed[] {
    const late = this.data[passId]?.lateCards ?? []
    const card = gearOfMail[mail]
    return this.unclaimed(passId).filter(
      ({ gear }) => (card ? gear === card : true) && late.includes(gear) === !!card,
    )
  }

  /** Sends what was left unclaimed in passes that are over for good. */
  mailRewards(): void {
    if (UserManager.Instance.getLevel() < passLevel) return
    for (const id of Object.keys(this.data).map(Number)) {
      const row = this.rowOf(id)
      if (!row || gameNow() < deadlineOf(row)) continue
      if (!this.owed.has(id)) {
        this.owed.set(
          id,
          passMails.map(mail => [mail, this.listed(id, this.unclaimedIn(id, mail))]),
        )
      }
      // A mail that exists already stays as it is.
      for (const [mail, rewards] of this.owed.get(id)!) {
        if (rewards.length > 0) MailManager.Instance.createRewardMail(mail, id, rewards)
      }
    }
  }

  /** Marks what a mail about a pass has brought as received. */
  reviseRewardData(passId: RowId, mail: PassMail = 'MLA'): void {
    this.owed.delete(passId)
    for (const { gear, row } of this.unclaimedIn(passId, mail)) {
      this.data[passId]![tiers[gear].claims].push(row.passLevel)
    }
    this.saveData()
  }

  // The silver and the gold card

  get sellsCards(): boolean {
    return takesMoney()
  }

  hasCardToSell(passId: RowId): boolean {
    return this.sellsCards && gears.some(gear => !this.judgeIsUnlock(passId, gear))
  }

  /** Buys a card, once. */
  pay(passId: RowId, gear: MLAGear): void {
    if (!this.sellsCards || !this.data[passId] || this.judgeIsUnlock(passId, gear)) return
    if (AppUtils.isTest) {
      this.payGear(passId, gear)
      return
    }
    const product = this.rowOf(passId)?.payId[gear === MLAGear.Gear30 ? 0 : 1]
    if (!product) return
    const gives = orderFor(passId, gear)
    purchase({ price: { kind: 'money', product }, gives, reason: gives.sale })
  }

  /** Whether a payment for this card may still be waiting for its confirmation. */
  isBeingPaid(passId: RowId, gear: MLAGear): boolean {
    return !this.judgeIsUnlock(passId, gear) && isBeingPaid(orderFor(passId, gear))
  }

  /** False when the player has the card already, or the save has no record of the pass. */
  RMBCostCallBack(passId: RowId, gear: MLAGear): boolean {
    return this.payGear(passId, gear)
  }

  payGear(passId: RowId, gear: MLAGear): boolean {
    const { bought } = tiers[gear]
    const record = this.data[passId]
    if (!record || !bought || record[bought]) return false
    record[bought] = true
    const row = this.rowOf(passId)
    if (row && gameNow() >= deadlineOf(row)) {
      record.lateCards = [...(record.lateCards ?? []), gear]
      this.owed.delete(passId)
    }
    this.saveData()
    AnalyticsManager.Instance.sendEvent('passBuy', { level: this.getLevel(passId), gearType: MLAGear[gear] })
    EventMonitor.Instance.Dispach(GameEvent.payCheck, { type: gear })
    return true
  }

  // Daily tasks

  everyDayRefreshData(): void {
    this.tasks.refresh()
    this.tasks.countMinutes(this.living.filter(id => this.judgePassOpen(id) === MLAType.Open))
  }

  changeEveryDayData(passId: RowId, taskId: RowId, amount = 1): TaskStatus {
    return this.tasks.count(passId, taskId, amount)
  }

  /** Counts play for the daily tasks of the passes. */
  useConditionChangeEveryDayData(use: UseConditionType, amount = 1): void {
    for (const passId of this.living) {
      const phase = this.judgePassOpen(passId)
      if (phase === MLAType.Open || phase === MLAType.End) this.tasks.countUse(passId, use, amount)
    }
  }

  judgeHaveNoRewardTask(passId: RowId): boolean {
    return this.judgePassOpen(passId) === MLAType.Open && this.tasks.isDue(passId)
  }

  // The first visit shows all levels once

  /** Whether the player has been there before, despite the name. */
  judgeIsFirstEnter(passId: RowId): boolean {
    return this.data[passId]?.isFirstEnter ?? false
  }

  changeIsFirstEnter(passId: RowId): void {
    const record = this.data[passId]
    if (!record) return
    record.isFirstEnter = true
    this.saveData()
  }
}

const secondsUntil = (time: number) => (time ? Math.ceil((time - gameNow()) / 1000) : 0)
