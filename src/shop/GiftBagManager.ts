import { SavedSection } from '../data/SavedSection'
import { UserManager } from '../data/UserManager'
import { AppUtils } from '../framework/AppUtils'
import { AdVideoType } from '../framework/channels'
import { gameNow, hourMs } from '../framework/gameClock'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { SectionStorage } from '../framework/save/SectionStorage'
import { ConfigManager, type RowId, type RowOf } from '../framework/tables/ConfigManager'
import { type AwardItemInfo, ConfigUtils } from '../framework/tables/ConfigUtils'
import { TimeUtils } from '../framework/text/TimeUtils'
import { onceClosed } from '../framework/windows/onceClosed'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { isBoardFree, offerInTown } from '../guide/townFree'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { grantAndShowAwards } from '../rewards/awards'
import { type Order, purchase } from '../rewards/purchase'
import { yuanFor } from '../rewards/worth'
import { TaskManager } from '../tasks/TaskManager'
import { BuyState } from './model/types'

declare module '../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UILevelGiftBagView]: GiftParam
  }
}

/** Gifts for players who run short of something, by the names under which they are saved. */
const bagIds = { moneyBag: 1001, diamondBag: 1002, strengthBag: 1003 } as const
export type BagName = keyof typeof bagIds
export type GiftName = BagName | 'levelBag'

export interface GiftParam {
  giftName: GiftName
  giftId: number
  /** Called when the player closes the window by its button. */
  callFunc?: () => void
}

/** Larger values are the time in ms since which a gift is on offer. */
export enum LevelGiftState {
  /** Taken, or over. */
  HasGet = 1,
  /** Waits for a task, or for the gift before it. */
  Locked = 2,
}

interface GiftRecord extends Record<BagName, number> {
  levelBag: Record<string, number>
  /** Videos watched for what is on offer. */
  recordVedios: Record<BagName, number> & { levelBag: Record<string, number> }
  /** When each of the gifts that come again begins anew. */
  refreshTimes: Record<string, number>
}

/** What is offered now, and what it costs. */
export interface GiftDeal {
  title: string
  awards: AwardItemInfo[]
  isMoney: boolean
  /** In yuan, and the text beside it. */
  price: number
  textPrice?: string
  product: number
  videos: number
  watched: number
}

/** Marks the offer that an order was for: by the time its payment has come there may be another. */
interface Offered {
  step: number
  round: number
}

export interface GiftOrder extends Offered {
  giftName: GiftName
  giftId: number
  recordAwardData: AwardItemInfo[]
}

const [defaultHours, defaultPrice] = [2, 2]
/** Rows up to this one are gifts of a level; those after it come again and again. */
const lastLevelGift = 1000
/** The pause between a purchase and the offer that follows it. */
const pauseMs = 1000

const freshCounts = () => ({ moneyBag: 0, diamondBag: 0, strengthBag: 0 })
const isBag = (name: string): name is BagName => name in bagIds

/** Gifts that come with levels and tasks, and those that help out players who run short. */
export class GiftBagManager extends SavedSection<GiftRecord> {
  static get Instance(): GiftBagManager {
    return instanceOf(GiftBagManager)
  }

  protected readonly key = 'typeGiftBagData'
  /** False until the record is loaded: no gift opens before that. */
  private isShowPanel = false

  protected fresh(): GiftRecord {
    return {
      levelBag: {},
      ...freshCounts(),
      recordVedios: { ...freshCounts(), levelBag: {} },
      refreshTimes: {},
    }
  }

  override init(stored: GiftRecord | null | undefined): void {
    super.init(stored)
    this.checkOldLvGift()
    this.recordRefCdTimes()
    this.isShowPanel = true
  }

  /** Takes over a complete record. Anything else resets the gifts. */
  setData(record?: Partial<GiftRecord>): void {
    if (!record?.levelBag || !record.recordVedios) {
      this.resetData()
      return
    }
    this.data = this.completed(record)
    this.refreshLevelGiftByLv()
    this.saveData()
  }

  getTableName(): 'HBLack' | 'HBLackFree' {
    return AppUtils.isVideoVersion ? 'HBLackFree' : 'HBLack'
  }

  private rowOf(giftId: RowId): RowOf<'HBLack'> | undefined {
    return ConfigManager.Instance.getDataByID(this.getTableName(), giftId)
  }

  private levelGifts(test: (row: RowOf<'HBLack'>) => boolean): number[] {
    const rows = ConfigManager.Instance.getDataByLimit(
      this.getTableName(),
      row => row.id <= lastLevelGift && test(row),
    )
    return rows.map(({ id }) => id)
  }

  // Gifts of levels and tasks

  /** Closes gifts of earlier levels that were missed. Those that wait for a task or a gift may still come. */
  private checkOldLvGift(): void {
    const { levelBag } = this.data
    const level = UserManager.Instance.getLevel()
    for (const id of this.levelGifts(row => (row.lvLimit ?? 0) < level && !levelBag[row.id])) {
      levelBag[id] = this.isUnlocked(id) ? LevelGiftState.HasGet : LevelGiftState.Locked
    }
    this.saveData()
  }

  /** Offers what the player's new level has brought. */
  refreshLevelGiftByLv(): void {
    const { levelBag } = this.data
    for (const id of Object.keys(levelBag).map(Number))
      if (!this.rowOf(id)) levelBag[id] = LevelGiftState.HasGet
    this.saveData()
    this.recordRefCdTimes()
    const level = UserManager.Instance.getLevel()
    for (const id of this.levelGifts(row => (row.lvLimit ?? 1) <= level && !levelBag[row.id])) {
      this.changetypeGiftBagData('levelBag', id)
    }
  }

  /** Offers gifts whose task is finished now. Without any, `done` is called at once. */
  refreshLvGiftByTask(done?: () => void): void {
    const gifts = this.waitingGifts(() => true)
    for (const id of gifts) this.goLive(id)
    for (const id of gifts) this.showLevelGift(id, done)
    if (gifts.length === 0) done?.()
  }

  private waitingGifts(test: (row: RowOf<'HBLack'>) => boolean): number[] {
    const isWaiting = (id: RowId) => this.data.levelBag[id] === LevelGiftState.Locked && this.isUnlocked(id)
    return this.levelGifts(row => isWaiting(row.id) && test(row))
  }

  private isUnlocked(giftId: RowId): boolean {
    return this.dealLvTaskIsFinish(giftId) && this.dealLvNeedGiftIsFinish(giftId)
  }

  /** Whether a gift's task is finished. A `taskLimit` of 1 needs none; without one a gift never comes. */
  dealLvTaskIsFinish(giftId: RowId): boolean {
    const task = this.rowOf(giftId)?.taskLimit
    return !!task && (task === 1 || TaskManager.Instance.getFinishTaskList().includes(task))
  }

  dealLvNeedGiftIsFinish(giftId: RowId): boolean {
    const row = this.rowOf(giftId)
    if (!row) return false
    return !row.needGiftlimit || this.data.levelBag[row.needGiftlimit] === LevelGiftState.HasGet
  }

  private goLive(giftId: number): void {
    this.data.levelBag[giftId] = gameNow()
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.RefreshLevelGiftBtn)
  }

  showLevelGift(giftId = 0, callFunc?: () => void): void {
    const ui = UIManager.Instance
    if (!this.isShowPanel || ui.FindWindow(WindowID.UILoading)) return
    ui.ShowWindow(WindowID.UILevelGiftBagView, { giftName: 'levelBag', giftId, callFunc })
  }

  /** Offers the gift for a new level after its celebration. Players who go elsewhere find its button there. */
  private offerForLevel(giftId: number): void {
    const ui = UIManager.Instance
    if (!ui.FindWindow(WindowID.UILevelInfoView)?.isOpen) {
      this.showLevelGift(giftId)
      return
    }
    onceClosed(WindowID.UILevelInfoView, () => {
      const gift: GiftParam = { giftName: 'levelBag', giftId }
      if (isBoardFree()) this.showLevelGift(giftId)
      else offerInTown(WindowID.UILevelGiftBagView, gift, () => this.isLive(giftId))
    })
  }

  /** Seconds until a gift ends. One whose time is up is marked as over. */
  getCurLeftTime(giftId: RowId): number | undefined {
    const row = this.rowOf(giftId)
    const state = this.data.levelBag[giftId]
    if (!row || !state) return undefined
    if (state === LevelGiftState.HasGet) return 0
    const left = state + (row.leftTime || defaultHours) * hourMs - gameNow()
    if (left > 0) return left / 1000
    this.data.levelBag[giftId] = LevelGiftState.HasGet
    this.saveData()
    return 0
  }

  private isLive(giftId: RowId): boolean {
    return (this.data.levelBag[giftId] ?? 0) > LevelGiftState.Locked
  }

  /** The gifts that can be opened from a button now. */
  getMainViewBtns(): number[] {
    return this.levelGifts(({ id }) => this.isLive(id))
  }

  /** Goes on after a gift: to the next of its kind, or to those that have waited for it. */
  changetypeGiftBagData(giftName: GiftName, giftId: number): void {
    if (isBag(giftName)) {
      this.data[giftName]++
      this.data.recordVedios[giftName] = 0
      this.saveData()
      return
    }
    const { levelBag } = this.data
    if (levelBag[giftId]) {
      levelBag[giftId] = LevelGiftState.HasGet
      for (const next of this.waitingGifts(({ needGiftlimit }) => needGiftlimit === giftId)) {
        this.goLive(next)
        host.after(pauseMs, () => this.showLevelGift(next))
      }
    } else if (this.isUnlocked(giftId)) {
      this.goLive(giftId)
      this.offerForLevel(giftId)
    } else {
      levelBag[giftId] = LevelGiftState.Locked
    }
    this.saveData()
  }

  // For those who run short

  /** Offers the gift for what is missing. `then` is called if none is left, or when the player closes it. */
  isShowTypeGiftPanel(giftName: string, then: () => void): void {
    if (!isBag(giftName) || this.dealGiftIsEnd(giftName, bagIds[giftName])) {
      then()
      return
    }
    const gift: GiftParam = { giftName, giftId: bagIds[giftName], callFunc: then }
    UIManager.Instance.ShowWindow(WindowID.UILevelGiftBagView, gift)
  }

  dealGiftIsEnd(giftName: GiftName, giftId: RowId): boolean {
    return !this.rowOf(giftId)?.dropIds[this.getCurGiftData(giftName)]
  }

  /** How many gifts of this kind were taken. */
  getCurGiftData(giftName: GiftName): number {
    return isBag(giftName) ? this.data[giftName] : 0
  }

  /** Resets the gifts that are due to begin anew. */
  private recordRefCdTimes(): void {
    const { refreshTimes, recordVedios } = this.data
    for (const name of Object.keys(bagIds) as BagName[]) {
      const id = bagIds[name]
      const hours = this.rowOf(id)?.refreshTime
      if (!hours || (refreshTimes[id] ?? 0) >= gameNow()) continue
      refreshTimes[id] = nextStart(hours)
      this.data[name] = 0
      recordVedios[name] = 0
    }
    this.saveData()
  }

  // Paying

  /** What a gift holds and costs now. */
  dealOf(giftName: GiftName, giftId: number): GiftDeal | undefined {
    const row = this.rowOf(giftId)
    if (!row) return undefined
    const step = this.getCurGiftData(giftName)
    const isMoney = row.btnType[step] === BuyState.RMB
    const price = row.giftPrice[step] || defaultPrice
    return {
      title: row.giftTitle,
      awards: ConfigUtils.getItemInfoByDropId(row.dropIds[step] ?? 0),
      isMoney,
      price: isMoney ? yuanFor(row.goodid[step]) : price,
      textPrice: isBag(giftName) ? undefined : row.textPrice,
      product: row.goodid[step] || 0,
      videos: row.vedioNum[step] || 1,
      watched: this.getGiftBagVedioTime(giftName, giftId),
    }
  }

  getGiftBagVedioTime(giftName: GiftName, giftId = 1): number {
    const { recordVedios } = this.data
    return (isBag(giftName) ? recordVedios[giftName] : recordVedios.levelBag[giftId]) ?? 0
  }

  recordGiftBagVedioData(giftName: GiftName, giftId: number): void {
    const { recordVedios } = this.data
    if (isBag(giftName)) recordVedios[giftName]++
    else recordVedios.levelBag[giftId] = this.getGiftBagVedioTime(giftName, giftId) + 1
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.RefreshLevelGift)
  }

  /** Shows a video for a gift. With `awards`, this video is enough, and they are given after it. */
  playVedioShow(giftName: GiftName, giftId: number, awards?: AwardItemInfo[]): void {
    const offered = this.offered(giftName, giftId)
    const gives = () => {
      if (awards) this.hand('giftBagVideo', { giftName, giftId, recordAwardData: awards, ...offered })
      else this.recordGiftBagVedioData(giftName, giftId)
    }
    const price = { kind: 'video', place: AdVideoType.LevelGift } as const
    purchase({ price, gives, reason: 'giftBagVideo' }, outcome => {
      const end = outcome === 'paid' ? 'suc' : 'click'
      AnalyticsManager.Instance.sendEvent(giftName + end, { type: giftName })
    })
  }

  /** Hands out a gift for which all videos were watched. */
  claim(giftName: GiftName, giftId: number): void {
    const deal = this.dealOf(giftName, giftId)
    const isOffered = isBag(giftName) ? !this.dealGiftIsEnd(giftName, giftId) : this.isLive(giftId)
    if (!deal || deal.isMoney || deal.watched < deal.videos || !isOffered) return
    const order = { giftName, giftId, recordAwardData: deal.awards, ...this.offered(giftName, giftId) }
    this.hand('giftBagVideo', order)
  }

  /** The order for a gift that is sold for money. */
  orderFor(giftName: GiftName, giftId: number): Order {
    const recordAwardData = this.dealOf(giftName, giftId)?.awards ?? []
    const gift = { giftName, giftId, ...this.offered(giftName, giftId) }
    return { sale: 'levelGiftBag', about: { ...gift, recordAwardData }, limit: { of: gift, left: 1 } }
  }

  /** Delivers a gift that was paid for with money. False when its contents are missing. */
  RMBCostCallBack(
    giftName: GiftName,
    giftId: number,
    items: AwardItemInfo[] | undefined,
    offered?: Partial<Offered>,
  ): boolean {
    if (!items) return false
    const order = { giftName, giftId, recordAwardData: items, ...this.offered(giftName, giftId), ...offered }
    this.hand('giftBagRmb', order)
    return true
  }

  private offered(giftName: GiftName, giftId: number): Offered {
    return { step: this.getCurGiftData(giftName), round: this.data.refreshTimes[giftId] ?? 0 }
  }

  private hand(msg: string, { giftName, giftId, recordAwardData, step, round }: GiftOrder): void {
    const now = this.offered(giftName, giftId)
    SectionStorage.Instance.inOneSave(() => {
      grantAndShowAwards({ msg, data: recordAwardData })
      // Another gift may be on offer by now: that stays.
      if (now.step !== step || now.round !== round) return
      this.changetypeGiftBagData(giftName, giftId)
      UIManager.Instance.DestroyWindow(WindowID.UILevelGiftBagView)
    })
  }
}

/** The next time of day that is a multiple of this many hours, midnight at the latest. */
function nextStart(hours: number): number {
  const now = new Date(gameNow())
  const midnight = new Date(now.getFullYear(), now.getMonth(), now.getDate() + 1).getTime()
  const today = TimeUtils.normalTime(now.getTime())
  const period = hours * hourMs
  const next = today + (Math.floor((now.getTime() - today) / period) + 1) * period
  return Math.min(next, midnight)
}
