import { ActivityManager } from '../activity/ActivityManager'
import { log } from '../framework/log'
import { tell } from '../framework/registers/deeds'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../framework/tables/ConfigManager'
import type { Pair } from '../framework/tables/fields'
import { DropTpye, MergeItemStatus, RewardType } from '../framework/tables/LevelUtils'
import { instanceOf } from '../host/instances'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { grantAndShowAwards } from '../rewards/awards'
import { PayManager } from '../shop/payment/PayManager'
import { PayOrderState } from '../shop/payment/PayOrder'
import { Board, emptyBoard, findItem, isConsumable, removeOne } from './Board'
import { MergeBoard } from './MergeBoard'
import { MergeManager, openingState } from './MergeManager'
import { capStartTimes } from './rules/capStartTimes'
import { propOf } from './rules/kinds'
import { fromSave, toSave } from './rules/olderLevels'
import type { ConsumeInfo, MergeCellData, MergeData } from './types'

/** An item, its count, and 1 when it is only given for a limited time. */
type ActReward = readonly [itemId: number, count: number, isLimited?: 1]

/** The boards of activities. One of them is in use while its screen is open. */
export class ActivityMergeManager extends MergeBoard {
  static get Instance(): ActivityMergeManager {
    return instanceOf(ActivityMergeManager)
  }

  private m_allData: Record<string, MergeData> = {}
  private curActId: number | null = null
  private current: Board | undefined

  get board(): Board {
    if (this.current) return this.current
    log.warn('活动id为空')
    return new Board(emptyBoard())
  }

  protected get main(): MergeManager {
    return MergeManager.Instance
  }

  protected write(): void {
    ConfigManager.Instance.setLocalStorage('actMergeData', this.boardsToSave())
  }

  // The records

  /** Loads the stored boards, and leaves the one in use. */
  init(data?: Record<string, MergeData> | null): void {
    this.quit()
    this.m_allData = data ?? {}
    capStartTimes(this.m_allData, this.now)
    for (const [actId, record] of Object.entries(this.m_allData)) {
      fromSave(record, levelsOf(Number(actId)))
      for (const [, item] of new Board(record).items()) {
        if (item.storgeCount && item.storgeCount < 0) item.storgeCount = 0
      }
    }
    EventMonitor.Instance.off(GameEvent.ActivityCreateItem, this.createItemToCacheInActivity, this)
    EventMonitor.Instance.on(GameEvent.ActivityCreateItem, this.createItemToCacheInActivity, this)
    this.saveData()
  }

  boardsToSave(): Record<string, MergeData> {
    const boards = Object.entries(this.m_allData)
    return Object.fromEntries(boards.map(([actId, board]) => [actId, toSave(board, levelsOf(Number(actId)))]))
  }

  /** Resets the board of one activity, or deletes all boards. */
  resetData(actId?: RowId): void {
    if (actId) this.resetActData(actId)
    else {
      this.m_allData = {}
      this.current = undefined
    }
    log.info('重置活动道具背包数据......................', this.m_allData)
    this.saveData()
  }

  /** Resets the board of the activity in use, and gives back what the player has bought for it. */
  resetActData(actId: RowId): void {
    log.info('重置活动数据', actId)
    const data: MergeData = { ...emptyBoard(), actLevel: 1, actExp: 0 }
    this.m_allData[actId] = data
    this.current = new Board(data)
    for (const row of ConfigManager.Instance.getDataByField('actefaultItem', 'PlayerLevelType', actId)) {
      if (!row.ItemId) continue
      const extra = { itemStatus: row.ItemStatus ?? '' }
      this.pushItemToMain(row.ItemId, row.index, openingState(row.ItemState), true, extra)
    }
    for (const item of boughtItems(actId)) this.createItemToCache(item, false, actId)
  }

  enter(actId: RowId): void {
    if (!ConfigManager.Instance.getDataByID('act', actId)) {
      log.error('actId错误', actId)
      return
    }
    this.inOneSave(() => {
      this.curActId = actId
      const data = this.m_allData[actId]
      if (data) this.current = new Board(data)
      else this.resetData(actId)
      tell('openActivity', 1, actId)
      this.updateFixedItemList()
      this.initItemMap()
      this.initFixedItem()
      this.saveData()
    })
  }

  /** Leaves the board, which doesn't change from then on. */
  quit(): void {
    this.curActId = null
    this.current = undefined
  }

  /** Forgets the board of an activity that is over. */
  endById(actId: RowId): void {
    delete this.m_allData[actId]
    if (this.curActId === actId) this.current = undefined
    this.saveData()
  }

  get actId(): number | null {
    return this.curActId
  }

  get isInActivity(): boolean {
    return this.curActId !== null
  }

  override getData(): MergeData | undefined {
    return this.current?.data
  }

  getDataById(actId: RowId): MergeData | null {
    return this.m_allData[actId] ?? null
  }

  getAllData(): Record<string, MergeData> {
    return this.m_allData
  }

  verifyData(): void {}

  // Granted items

  /** Without `actId` the item waits at the board in use. */
  override createItemToCache(id: RowId, isHead = false, actId: RowId | null = this.curActId): void {
    if (actId) super.createItemToCache(id, isHead, actId)
    else MergeManager.Instance.createItemToCache(id, isHead)
  }

  /** Lets an item wait at the board of any activity, or at the main one where that activity has no board now. */
  createItemToCacheInActivity(_event: string, itemId: number, isHead: boolean, actId: RowId): void {
    const queue = this.m_allData[actId]?.mergeCache
    if (!queue) {
      MergeManager.Instance.createItemToCache(itemId, isHead)
      return
    }
    if (isHead) queue.unshift(itemId)
    else queue.push(itemId)
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.CreateItemToCache, { itemId, isHead, actId })
  }

  // Level and experience

  getActLevel(): number | undefined {
    return this.getData()?.actLevel
  }

  getTotalActExp(): number {
    return this.getData()?.actExp ?? 0
  }

  /** The experience gained in this level, and what the level takes. */
  getActExp(): [exp: number, total: number] {
    const level = this.getActLevel() ?? 0
    const row = this.levelRow(level)
    if (!row) return [0, 1]
    const before = this.levelRow(level - 1)?.experience || 0
    return [this.getTotalActExp() - before, row.experience - before]
  }

  private levelRow(level: number) {
    return levelsOf(this.curActId ?? 0).find(row => row.level === level)
  }

  /** Adds the experience that a piece of this level is worth. */
  addActExp(pieceLevel: number): void {
    const data = this.getData()
    if (!data) return
    data.actExp = (data.actExp ?? 0) + this.checkActExp(pieceLevel)
    EventMonitor.Instance.Dispach(GameEvent.UpdateActivityExp)
    this.saveData()
  }

  checkActExp(pieceLevel: number): number {
    const row = ConfigManager.Instance.getDataByID('act', this.curActId)
    return row?.gradeExp[pieceLevel - 1] || 0
  }

  /** Whether the items of a chain give experience here. */
  judgeIsActivityXp(itemGroup: number | string): boolean {
    const row = ConfigManager.Instance.getDataByID('act', this.curActId)
    return !!this.current && !!row?.itemGroup && row.itemGroup === Number(itemGroup)
  }

  /** Goes up one level and hands out its rewards. Returns false while experience is lacking. */
  addActLevel(): boolean | undefined {
    const data = this.getData()
    if (!data) return undefined
    const [exp, total] = this.getActExp()
    if (exp < total) return false
    const level = data.actLevel ?? 1
    const rewards = this.getRewardItems().map(([itemId, Num]) => ({
      itemId,
      Num,
      itemType: DropTpye.Prop,
    }))
    this.inOneSave(() => {
      data.actLevel = level + 1
      this.saveData()
      grantAndShowAwards({ msg: 'actReward', data: rewards, isHead: true })
    })
    AnalyticsManager.Instance.sendEvent('activity_level', { actId: this.curActId!, level })
    return true
  }

  /** The rewards of this level. */
  getRewardItems(): ActReward[] {
    const row = this.levelRow(this.getActLevel() ?? 0)
    if (!row) return []
    return [...row.limitRewardList.map(([id, count]): ActReward => [id, count, 1]), ...row.rewardItemList]
  }

  /**
   * What the player is owed when the activity ends: the rewards of unclaimed levels, money left on the board,
   * and items of use in the town, on the board or in its queue.
   */
  getAllRewardItemsById(actId: RowId): [itemId: RowId, count: number][] | undefined {
    const data = this.getDataById(actId)
    if (!data) return undefined
    const levels = levelsOf(actId)
    const from = levels.findIndex(({ level }) => level === data.actLevel)
    const reached = levels.filter((row, n) => from >= 0 && n >= from && row.experience <= (data.actExp ?? 0))
    const earned = reached.flatMap(row => [...row.rewardItemList, ...row.limitRewardList])
    const left = data.mergeMain.flatMap(item => (item && staysWithPlayer(item) ? [item.id] : []))
    const waiting = data.mergeCache.filter(isOfTown)
    return [...sumUp(earned), ...sumUp([...left, ...waiting].map(id => [id, 1]))]
  }

  /** Gives a board more experience than anybody needs, to try out its levels. */
  oneKeyFullLevel(): void {
    const data = this.getData()
    if (!data) return
    data.actExp = 10_000_000
    EventMonitor.Instance.Dispach(GameEvent.UpdateActivityExp)
    this.saveData()
  }

  // What others ask of the boards

  /** Hands items in for the photo album, even from a board that is not in use. */
  photoUnlockConsumeItems(ids: RowId[], info: ConsumeInfo, actId: RowId): void {
    if (this.curActId === actId) {
      this.consumeItems(ids, info)
      return
    }
    const data = this.getDataById(actId)
    if (!data || !ActivityManager.Instance.checkActIsOpen(actId)) return
    const board = new Board(data)
    for (const cell of this.findConsumable(ids, board)) removeOne(ids, board.take(cell)!.id)
    this.saveData()
  }

  /** How many items of a kind could be handed in on the board of an open activity. */
  getSpecifyPropById(actId: RowId, itemId: RowId): number {
    const data = this.getDataById(actId)
    if (!data || !ActivityManager.Instance.checkActIsOpen(actId)) return 0
    return data.mergeMain.filter(item => item?.id === itemId && isConsumable(item)).length
  }

  override getItemIndex(itemId: RowId, actId: RowId | null = this.curActId): number {
    return findItem(this.getDataById(actId ?? 0)?.mergeMain ?? [], itemId)
  }

  // There is no warehouse here

  pushItemToDepot = refuse
  pushItemToMainFromDepot = refuse
  checkDepotIsFilled = refuse
  getRealDepotNum = refuse
  createItemFromDepot = refuse
}

/** The board of the activity that was entered, or the main one. */
export function boardOf(isActivity: boolean): MergeBoard {
  return isActivity ? ActivityMergeManager.Instance : MergeManager.Instance
}

function refuse(): null {
  log.warn('活动无仓库')
  return null
}

function levelsOf(actId: RowId) {
  return ConfigManager.Instance.getDataByField('actLevel', 'actId', actId)
}

function isMoney(id: number): boolean {
  const group = propOf(id)?.itemGroup
  return group === RewardType.Coin || group === RewardType.Diamonds
}

/** Whether an item is of use beyond the activity. */
const isOfTown = (id: number) => !!propOf(id) && !propOf(id)!.activity

/** Money always does. Other items must be free of boxes and cobwebs, and time machines not yet started. */
function staysWithPlayer({ id, state, accelerateStartTime }: MergeCellData): boolean {
  if (isMoney(id)) return true
  const isFree = !state || state === MergeItemStatus.Lock
  return isFree && !accelerateStartTime && isOfTown(id)
}

/** Adds up the counts of each item. */
function sumUp(rewards: readonly Pair[]): [itemId: RowId, count: number][] {
  const sums = new Map<number, number>()
  for (const [id, count] of rewards) sums.set(id, (sums.get(id) ?? 0) + count)
  return [...sums]
}

/** What the shop has sold for the board of an activity, up to its limits. Orders that nobody paid for don't count. */
function boughtItems(actId: RowId): RowId[] {
  const orders = Object.values(PayManager.Instance.getData())
  const delivered = orders.filter(({ state }) => state === PayOrderState.Delivered)
  return ConfigManager.Instance.getDataByField('shop', 'activityId', actId).flatMap(row => {
    return row.activityResetItem.flatMap((items, n) => {
      const bought = delivered.filter(({ goodid }) => Number(goodid) === row.goodid[n]).length
      const times = Math.min(bought, row.shopNums[n] || 0)
      return Array<readonly RowId[]>(times).fill(items).flat()
    })
  })
}
