import { SavedSection } from '../data/SavedSection'
import { AppUtils } from '../framework/AppUtils'
import { AdVideoType } from '../framework/channels'
import { dayMs, gameNow, hourMs } from '../framework/gameClock'
import { log } from '../framework/log'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { SectionStorage } from '../framework/save/SectionStorage'
import { ConfigManager, type RowId, type RowOf } from '../framework/tables/ConfigManager'
import { type AwardItemInfo, ConfigUtils } from '../framework/tables/ConfigUtils'
import { TimeUtils } from '../framework/text/TimeUtils'
import { UIManager } from '../framework/windows/UIManager'
import { instanceOf } from '../host/instances'
import { grantAndShowAwards } from '../rewards/awards'
import { deliver, isBeingPaid, type Outcome, oneTimeOrder, purchase } from '../rewards/purchase'
import { yuanFor } from '../rewards/worth'
import { BuyState } from './model/types'

declare module '../framework/windows/payloads' {
  interface EventPayloads {
    [GameEvent.ResetLoopShopList]: [{ alterId: RowId }]
    [GameEvent.LoopShopEnd]: [{ alterId: RowId }]
    [GameEvent.PayLoopShopSuc]: [{ awardId: RowId }]
  }
}

interface LoopShopEntry {
  /** The reward that can be taken now. */
  CurAwardId: number
  /** When the chain of a daily shop last began anew. */
  ResetTime: number
  /** `showAdCount`: videos that were watched for the current reward. */
  extra?: { showAdCount?: number }
}

/** What the button of a reward asks for. */
export type LoopPrice = { kind: 'free' | 'coin' | 'video' | 'diamond' | 'money'; amount: number }

/** Stands for the current reward of a chain that has ended. */
const finished = -1
/** After this many videos that weren't watched to their end, diamonds take their place. */
const maxFailedVideos = 10
const diamondsForVideo = 10
/** A reward shows two things, and gives no more. */
const maxItems = 2

const orderFor = (alterId: RowId, awardId: RowId) =>
  oneTimeOrder('loopShop', { alterId: String(alterId), alterAwardid: awardId })

/** Shops that sell one thing after the other. Some begin again every day, some repeat a part of their chain for ever. */
export class LoopShopManager extends SavedSection<Record<string, LoopShopEntry>> {
  static get Instance(): LoopShopManager {
    return instanceOf(LoopShopManager)
  }

  protected readonly key = 'loopShopData'
  /** Videos that weren't watched to their end, since the last reward or since the shop was opened. */
  showAdFailCount = 0
  private shownShops: RowId[] = []

  protected fresh(): Record<string, LoopShopEntry> {
    return {}
  }

  override init(stored: Record<string, LoopShopEntry> | null | undefined): void {
    super.init(stored)
    for (const { id } of Object.values(this.shops)) if (!this.hasEnded(id)) this.resetCurAwardId(id)
  }

  // Shops

  private get shops(): Record<string, RowOf<'alter'>> {
    return ConfigManager.Instance.getDataList('alter') ?? {}
  }

  /** When a shop closes. One without an end stays open for ever. */
  endOf(alterId: RowId): number {
    return TimeUtils.stringConvertToTimeStamp(this.shops[alterId]?.alterEnd) || Number.POSITIVE_INFINITY
  }

  /** The picture that stands for a shop on the map. */
  iconOf(alterId: RowId): string {
    return this.shops[alterId]?.enterImg ?? ''
  }

  hasEnded(alterId: RowId): boolean {
    return this.endOf(alterId) <= gameNow()
  }

  /** The shops that are open now. */
  getAllCanShowConfig(): RowId[] {
    const hasBegun = (row: RowOf<'alter'>) => TimeUtils.stringConvertToTimeStamp(row.alterStart) <= gameNow()
    return Object.values(this.shops)
      .filter(row => hasBegun(row) && !this.hasEnded(row.id))
      .map(({ id }) => id)
  }

  /** Keeps the shops on the map up to date: a day may have passed, and one of them may have ended. */
  refreshOpenShops(): RowId[] {
    const open = this.getAllCanShowConfig()
    for (const alterId of this.shownShops.filter(id => !open.includes(id))) {
      UIManager.Instance.ShowTips('本期活动已结束，下次再来看看吧~')
      EventMonitor.Instance.Dispach(GameEvent.LoopShopEnd, { alterId })
    }
    for (const alterId of open) {
      if (!this.data[alterId] || this.getResetCoolDown(alterId) <= 0) this.resetCurAwardId(alterId)
    }
    this.shownShops = open
    return open
  }

  /** Whether a shop begins anew every day. */
  isDaily(alterId: RowId): boolean {
    const { resetType, resetTime } = this.shops[alterId] ?? {}
    return resetType === 1 && resetTime !== 0
  }

  /** Seconds until a daily shop begins anew, or until another one ends, which may be never. */
  getResetCoolDown(alterId: RowId): number {
    const next = this.isDaily(alterId) ? (this.data[alterId]?.ResetTime ?? 0) + dayMs : this.endOf(alterId)
    return Math.ceil((next - gameNow()) / 1000)
  }

  /** Makes the record of a shop, and begins its chain anew when a day has passed. */
  resetCurAwardId(alterId: RowId): void {
    const [first] = this.chainOf(alterId)
    if (!first) return
    const now = gameNow()
    const reset = (this.shops[alterId]?.resetTime || 0) * hourMs
    /** The last time that the clock has shown the hour of the reset. */
    const lastReset = TimeUtils.normalTime(now - reset) + reset
    this.data[alterId] ??= { CurAwardId: first.id, ResetTime: TimeUtils.normalTime(now) + 4 * hourMs }
    const entry = this.data[alterId]
    if (entry.ResetTime > now) entry.ResetTime = lastReset
    if (this.isDaily(alterId) && now - entry.ResetTime >= dayMs) {
      this.resetAwardData(alterId, first.id, lastReset)
      EventMonitor.Instance.Dispach(GameEvent.ResetLoopShopList, { alterId })
    }
    this.saveData()
  }

  private resetAwardData(alterId: RowId, awardId: number, resetTime?: number): void {
    const entry = this.data[alterId]
    if (!entry) return
    entry.CurAwardId = awardId
    entry.extra = {}
    if (resetTime) entry.ResetTime = resetTime
  }

  // The chain

  private chainOf(alterId: RowId): RowOf<'alterAward'>[] {
    return ConfigManager.Instance.getDataByField('alterAward', 'alterId', alterId)
  }

  rewardOf(awardId: RowId): RowOf<'alterAward'> | undefined {
    return ConfigManager.Instance.getDataByID('alterAward', awardId)
  }

  /** The reward that can be taken now; -1 when all have been. */
  getCurAwardId(alterId: RowId): number | undefined {
    return this.data[alterId]?.CurAwardId ?? this.chainOf(alterId)[0]?.id
  }

  /** Up to `count` rewards that follow one. A range that goes to the end of the chain repeats the whole chain. */
  getNextAwardid(alterId: RowId, awardId: RowId, count: number): number[] {
    const ids = this.chainOf(alterId).map(({ id }) => id)
    const range = this.shops[alterId]?.cycleRange ?? []
    const last = ids.length - 1
    const [from = 0, to = 0] = range
    const hasRange = range.length > 0
    const start = hasRange
      ? Math.max(
          ids.findIndex(id => id >= from),
          0,
        )
      : 0
    const found = hasRange && ids[start]! >= from ? ids.findLastIndex(id => id <= to) : last
    const end = found > start ? found : last
    let index = Math.max(ids.indexOf(awardId), 0)
    const isCycling = hasRange && index >= start && index <= end
    const next: number[] = []
    while (next.length < count) {
      index++
      if (isCycling && index > end) index = end === last ? 0 : start
      const id = ids[index]
      if (id === undefined || index > end || next.includes(id)) break
      next.push(id)
    }
    return next
  }

  /** Goes on to the next reward after one was taken. */
  enterNextAward(alterId: RowId, awardId: RowId): void {
    const [next] = this.getNextAwardid(alterId, awardId, 1)
    if (next !== undefined) this.resetAwardData(alterId, next)
    else if (this.data[alterId]) this.data[alterId].CurAwardId = finished
    this.saveData()
  }

  // Taking rewards

  itemsOf(awardId: RowId): AwardItemInfo[] {
    return ConfigUtils.getItemInfoByDropId(this.rewardOf(awardId)?.shopDropId ?? 0).slice(0, maxItems)
  }

  /** Undefined for a kind of price that these shops don't know. */
  priceOf(awardId: RowId): LoopPrice | undefined {
    const { btnType: type, value = 0, payId } = this.rewardOf(awardId) ?? {}
    switch (type) {
      case BuyState.GetFree:
        return { kind: 'free', amount: 0 }
      case BuyState.GlodType1:
      case BuyState.GlodType2:
      case BuyState.GlodType3:
        return { kind: 'coin', amount: value + 5 * type + 5 }
      case BuyState.Glod:
        return { kind: 'coin', amount: value }
      case BuyState.GetByAd:
        if (this.judgeIsUseDiamondBtn()) return { kind: 'diamond', amount: diamondsForVideo }
        return { kind: 'video', amount: value || 1 }
      case BuyState.DiamondType:
        return { kind: 'diamond', amount: 2 * value || 2 }
      case BuyState.Diamond:
        return { kind: 'diamond', amount: value }
      case BuyState.RMB:
        return { kind: 'money', amount: yuanFor(payId) }
      default:
        return undefined
    }
  }

  /**
   * Buys the current reward. `done` gets the outcome, but for money only when nothing was paid: a payment may
   * take long. Two events tell when the reward is given and when the player has seen it.
   */
  buy(alterId: RowId, awardId: RowId, done: (outcome: Outcome) => void): void {
    const price = this.priceOf(awardId)
    const gives = () => this.take(alterId, awardId)
    const reason = 'loopPay'
    if (!price || this.getCurAwardId(alterId) !== awardId) done('failed')
    else if (price.kind === 'money') this.order(alterId, awardId, done)
    else if (price.kind === 'free') purchase({ price: { kind: 'free' }, gives, reason }, done)
    else if (price.kind !== 'video') purchase({ price: { ...price, kind: price.kind }, gives, reason }, done)
    else {
      const watch = () => !this.addShowVideoAdCount(alterId, awardId) || gives()
      purchase({ price: { kind: 'video', place: AdVideoType.LoopShop }, gives: watch, reason }, outcome => {
        if (outcome === 'failed') this.showAdFailCount++
        done(outcome)
      })
    }
  }

  private order(alterId: RowId, awardId: RowId, done: (outcome: Outcome) => void): void {
    const product = this.rewardOf(awardId)?.payId
    const gives = orderFor(alterId, awardId)
    if (!product) {
      log.warn('支付id不存在', awardId)
      done('failed')
    } else if (AppUtils.isTest) done(deliver({ gives, reason: gives.sale }) ? 'paid' : 'failed')
    else purchase({ price: { kind: 'money', product }, gives, reason: gives.sale }, done)
  }

  /** Whether a payment for this reward may still be waiting for its confirmation. */
  isBeingPaid(alterId: RowId, awardId: RowId): boolean {
    return isBeingPaid(orderFor(alterId, awardId))
  }

  /** Gives the current reward and goes on to the next one. False when another one's turn has come meanwhile. */
  private take(alterId: RowId, awardId: RowId): boolean {
    if (this.getCurAwardId(alterId) !== awardId || this.itemsOf(awardId).length === 0) return false
    this.showAdFailCount = 0
    this.give(alterId, awardId)
    return true
  }

  /** Delivers a reward that was paid for with money. The chain goes on only if it waits for this one. */
  deliverOrder(alterId: RowId, awardId: RowId): boolean {
    if (this.itemsOf(awardId).length === 0) return false
    this.give(alterId, awardId)
    EventMonitor.Instance.Dispach(GameEvent.PayLoopShopSuc, { awardId })
    return true
  }

  private give(alterId: RowId, awardId: RowId): void {
    const getBtnCb = () => EventMonitor.Instance.Dispach(GameEvent.LoopShopGetAwardEnd)
    SectionStorage.Instance.inOneSave(() => {
      if (this.getCurAwardId(alterId) === awardId) this.enterNextAward(alterId, awardId)
      grantAndShowAwards({ msg: 'loopShop', data: this.itemsOf(awardId), getBtnCb })
    })
    EventMonitor.Instance.Dispach(GameEvent.LoopShopGetAwardStart)
  }

  // Videos

  getShowVideoAdCount(alterId: RowId, awardId: RowId): number {
    if (!this.isForVideos(awardId)) return 0
    return this.data[alterId]?.extra?.showAdCount ?? 0
  }

  /** Counts a video for the current reward. True when it was the last one needed. */
  addShowVideoAdCount(alterId: RowId, awardId: RowId): boolean {
    const entry = this.data[alterId]
    if (!this.isForVideos(awardId) || !entry) return false
    const watched = this.getShowVideoAdCount(alterId, awardId) + 1
    entry.extra = { ...entry.extra, showAdCount: watched }
    this.saveData()
    return watched >= (this.rewardOf(awardId)?.value || 1)
  }

  private isForVideos(awardId: RowId): boolean {
    const isForVideos = this.rewardOf(awardId)?.btnType === BuyState.GetByAd
    if (!isForVideos) log.info('这个奖励不需要看视频', awardId)
    return isForVideos
  }

  judgeIsUseDiamondBtn(): boolean {
    return this.showAdFailCount >= maxFailedVideos
  }

  /** Whether the current reward is free. */
  isCurrentFree(alterId: RowId): boolean {
    return this.rewardOf(this.data[alterId]?.CurAwardId ?? finished)?.btnType === BuyState.GetFree
  }

  /** Whether the current reward can be had without diamonds or money. */
  judgeCurAwardIfShowRed(alterId: RowId): boolean {
    const reward = this.rewardOf(this.data[alterId]?.CurAwardId ?? finished)
    return !!reward && ![BuyState.Diamond, BuyState.RMB].includes(reward.btnType)
  }
}
