import { IntegralManager } from '../activity/IntegralManager'
import { SavedSection } from '../data/SavedSection'
import { gameNow } from '../framework/gameClock'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { SectionStorage } from '../framework/save/SectionStorage'
import { ConfigManager, type RowId, type RowOf } from '../framework/tables/ConfigManager'
import { ConfigUtils } from '../framework/tables/ConfigUtils'
import { instanceOf } from '../host/instances'
import { grantAndShowAwards } from '../rewards/awards'
import { isOwned } from '../rewards/kinds'

export interface PointShopGoods {
  /** The row of `shopDrop` that holds what the player gets. */
  dropId: number
  /** How often it can be bought. */
  saleNums: number
  /** The price in points. */
  scalePrice: number
}

interface PointShopBuyEntry {
  /** The goods' row in `shopDrop`. */
  id: number
  buyTimes: number
  /** The player has seen that it can be bought. */
  isWatchRed: boolean
}

interface PointShops {
  /** The tiers of each activity, by their `order`, which counts from 1. */
  activeBuydata: Record<string, Tiers>
  /** For each festival, the year of these purchases. The next year its shop is full again. */
  seasons: Record<string, string>
}

type Tiers = (PointShopBuyEntry[] | null | undefined)[]

type Badge = { isHaveRed: boolean; levelId: number; dataIndex: number }
const noBadge: Badge = { isHaveRed: false, levelId: 0, dataIndex: 0 }

/**
 * The shops where points of activities are spent. Their goods stand in tiers, each of which opens when all before it
 * are sold out.
 */
export class ActiveShopManager extends SavedSection<PointShops> {
  static get Instance(): ActiveShopManager {
    return instanceOf(ActiveShopManager)
  }

  protected readonly key = 'activeShopData'

  protected fresh(): PointShops {
    return { activeBuydata: {}, seasons: {} }
  }

  /** Whether the shop of an activity is open now. */
  isActiveShopTime(activityId: RowId): boolean {
    const now = gameNow()
    const time = ConfigUtils.getTimeWithFormatString
    return ConfigManager.Instance.getDataByField('pointShopSetting', 'activeId', activityId).some(
      ({ startTime, endTime }) => time(startTime) <= now && now < time(endTime),
    )
  }

  // Goods

  getShopDataList(activityId: RowId): RowOf<'pointShop'>[] {
    return ConfigManager.Instance.getDataByField('pointShop', 'activityId', activityId)
  }

  /** The goods of each tier, by the tier's order. */
  getShopDropIdList(activityId: RowId): Map<number, PointShopGoods[]> {
    return new Map(this.getShopDataList(activityId).map(tier => [tier.order, goodsOf(tier)]))
  }

  levelIdByLevelIndex(activityId: RowId, position: number): number {
    return this.getShopDataList(activityId)[position]?.order ?? 0
  }

  /** The first tier that has these goods. */
  getLevelIdFromDropId(activityId: RowId, dropId: RowId): number | null {
    const tiers = [...this.getShopDropIdList(activityId)].sort(([a], [b]) => a - b)
    const tier = tiers.find(([, goods]) => goods.some(one => one.dropId === dropId))
    return tier?.[0] ?? null
  }

  // Purchases

  /** What was bought in this season. */
  private tiersOf(activityId: RowId): Tiers {
    const { activeBuydata, seasons } = this.data
    const season = seasonOf(activityId)
    return (seasons[activityId] ?? season) === season ? (activeBuydata[activityId] ?? []) : []
  }

  private entriesOf(activityId: RowId, order: number): PointShopBuyEntry[] | undefined {
    return this.tiersOf(activityId)[order] ?? undefined
  }

  private keep(activityId: RowId, order: number, entries: PointShopBuyEntry[]): void {
    const tiers = this.tiersOf(activityId)
    tiers[order] = entries
    this.data.activeBuydata[activityId] = tiers
    this.data.seasons[activityId] = seasonOf(activityId)
    this.saveData()
  }

  getPlayerBuyTimes(activityId: RowId, order: number, dropId: RowId): number {
    const entry = this.entriesOf(activityId, order)?.find(({ id }) => id === dropId)
    return entry?.buyTimes ?? 0
  }

  /** How often goods can still be bought. What nobody can have twice is sold out once the player has it. */
  getLeftBuyTimes(activityId: RowId, order: number, dropId: RowId): number {
    const goods = this.getShopDropIdList(activityId).get(order)
    const one = goods?.find(each => each.dropId === dropId)
    const things = ConfigUtils.getItemInfoByDropId(dropId)
    if (things.length > 0 && things.every(isOwned)) return 0
    return one ? Math.max(one.saleNums - this.getPlayerBuyTimes(activityId, order, dropId), 0) : 0
  }

  /** Whether goods are left. */
  checkShop(activityId: RowId, dropId: RowId): boolean {
    const order = this.getLevelIdFromDropId(activityId, dropId)
    return order !== null && this.getLeftBuyTimes(activityId, order, dropId) > 0
  }

  /** Counts a purchase. */
  buyShop(activityId: RowId, dropId: RowId): void {
    const order = this.getLevelIdFromDropId(activityId, dropId)
    if (order === null) return
    const entries = this.entriesOf(activityId, order) ?? []
    const entry = entries.find(({ id }) => id === dropId)
    if (entry) entry.buyTimes++
    else entries.push({ id: dropId, buyTimes: 1, isWatchRed: true })
    this.keep(activityId, order, entries)
  }

  /** Takes the price, counts the purchase and gives the goods, or does none of this. */
  buy(activityId: RowId, dropId: RowId): 'paid' | 'short' | 'soldOut' | 'locked' {
    const order = this.getLevelIdFromDropId(activityId, dropId)
    const goods = this.getShopDropIdList(activityId).get(order ?? 0)
    const price = goods?.find(one => one.dropId === dropId)?.scalePrice
    const data = ConfigUtils.getItemInfoByDropId(dropId)
    if (order === null || !price || data.length === 0) return 'soldOut'
    if (order - 1 > this.getCurrentUnLockLevel(activityId)) return 'locked'
    if (!this.checkShop(activityId, dropId)) return 'soldOut'
    return SectionStorage.Instance.inOneSave(() => {
      if (!IntegralManager.Instance.useIntegral(activityId, -price)) return 'short'
      this.buyShop(activityId, dropId)
      grantAndShowAwards({ msg: 'pointShop', data })
      return 'paid'
    })
  }

  /** How many tiers are sold out, which is also the index of the last open one. */
  getCurrentUnLockLevel(activityId: RowId): number {
    const isSoldOut = ([order, goods]: [number, PointShopGoods[]]) =>
      goods.every(({ dropId }) => this.getLeftBuyTimes(activityId, order, dropId) === 0)
    return [...this.getShopDropIdList(activityId)].filter(isSoldOut).length
  }

  /** How much is sold, of how much there is in all. */
  getProgressData(activityId: RowId): [sold: number, total: number] {
    let [sold, total] = [0, 0]
    for (const [order, goods] of this.getShopDropIdList(activityId)) {
      for (const { dropId, saleNums } of goods) {
        total += saleNums
        sold += saleNums - this.getLeftBuyTimes(activityId, order, dropId)
      }
    }
    return [sold, total]
  }

  // The badge

  /** Whether something of the open tier can be afforded that was neither bought nor seen. */
  getIsShowRed(activityId: RowId): Badge {
    const position = this.getCurrentUnLockLevel(activityId)
    const order = this.levelIdByLevelIndex(activityId, position)
    const goods = this.getShopDropIdList(activityId).get(order)
    if (!goods) return noBadge
    const entries = this.entriesOf(activityId, order) ?? []
    const unknown = goods.filter(({ dropId }) => entries.every(({ id }) => id !== dropId))
    if (unknown.length > 0) {
      const unseen = unknown.map(({ dropId: id }) => ({ id, buyTimes: 0, isWatchRed: false }))
      this.keep(activityId, order, [...entries, ...unseen])
      return noBadge
    }
    const points = IntegralManager.Instance.getIntegral(activityId)
    for (const { dropId, scalePrice } of goods) {
      const isNew = ({ id, buyTimes, isWatchRed }: PointShopBuyEntry) =>
        id === dropId && buyTimes === 0 && !isWatchRed
      const dataIndex = entries.findLastIndex(isNew)
      const isLeft = this.getLeftBuyTimes(activityId, order, dropId) > 0
      if (dataIndex >= 0 && isLeft && points >= scalePrice)
        return { isHaveRed: true, levelId: order, dataIndex }
    }
    return noBadge
  }

  /** The player has seen the goods that the badge was about. */
  watchRed(activityId: RowId): void {
    const { isHaveRed, levelId, dataIndex } = this.getIsShowRed(activityId)
    const entry = this.entriesOf(activityId, levelId)?.[dataIndex]
    if (!isHaveRed || !entry) return
    entry.isWatchRed = true
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.RefreshIntegral)
  }
}

/** The year of a festival. Without a date all years are the same. */
function seasonOf(activityId: RowId): string {
  const date = ConfigManager.Instance.getDataByID('actCatalog', activityId)?.previewValue
  return String(date ?? '').split('|')[0]!
}

function goodsOf({ dropId, saleNums, salePrice }: RowOf<'pointShop'>): PointShopGoods[] {
  return dropId.map((id, n) => ({
    dropId: id,
    saleNums: saleNums[n] || 0,
    scalePrice: salePrice[n] || 0,
  }))
}
