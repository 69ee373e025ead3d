import { SavedSection } from '../data/SavedSection'
import type { SpriteFrame } from '../engine/assets/types'
import { AppUtils } from '../framework/AppUtils'
import { ConfigManager, type RowId, type RowOf } from '../framework/ConfigManager'
import { type AwardItemInfo, ConfigUtils } from '../framework/ConfigUtils'
import { EventMonitor } from '../framework/EventMonitor'
import { GameEvent } from '../framework/GameEvent'
import { gameNow } from '../framework/gameClock'
import type { Offer } from '../framework/start'
import { UIManager } from '../framework/UIManager'
import { WindowID } from '../framework/WindowID'
import { instanceOf } from '../host/instances'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { giveAwards } from '../rewards/awards'

declare module '../framework/payloads' {
  interface EventPayloads {
    [GameEvent.RefreshShopInfoIndx]: [shopType?: number]
  }
  interface WindowPayloads {
    [WindowID.UINewShopPanelView]: number
    [WindowID.UIOpenScreenGiftView]: { shopType: number; isInStrength?: boolean }
    [WindowID.UIBalloonGiftView]: { callFunc?: () => void }
    [WindowID.UIActivityEnterView]: { callFunc?: () => void } | undefined
  }
}

const hourMs = 3_600_000

export enum ShopType {
  /** Energy. */
  VitalityGift = 6,
  DiamondGift = 7,
  GoldGift = 8,
}

/** The shop's records, and the keys under which they are stored. */
export const shopKeys = {
  shopRef: 'RefshopInfoData',
  randomGift: 'shopRandomInfoData',
  shop: 'shopInfoData',
  selectBuy: 'm_SelectBuyData',
  shopVedioTime: 'shopVedioTime',
  isGetFirstGift: 'isGetFirstGift',
  screenGift: 'screenGift',
  balloonGift: 'balloonGiftData',
} as const

interface ShopData extends Record<keyof typeof shopKeys, unknown> {
  /** When the period of each shop ends. */
  shopRef: Record<string, number>
  /** How often each offer of a shop was taken. */
  shop: Record<string, number[]>
}

/** The shop. Nothing is for sale yet, and no gift is on offer. */
export class ShopManager extends SavedSection<ShopData> {
  static get Instance(): ShopManager {
    return instanceOf(ShopManager)
  }

  protected readonly key = 'shopData'
  private playerClubPic: SpriteFrame | null = null

  protected fresh(): ShopData {
    return {
      shopRef: {},
      randomGift: {},
      shop: {},
      selectBuy: {},
      shopVedioTime: {},
      isGetFirstGift: 0,
      screenGift: {},
      balloonGift: {},
    }
  }

  /** Each of the shop's records lies under a key of its own. */
  override saveData(): void {
    for (const [field, key] of Object.entries(shopKeys)) {
      ConfigManager.Instance.setLocalStorage(key, this.data[field as keyof ShopData])
    }
  }

  /** Opens the shop at a place; a build without its window says so. */
  open(place: number): void {
    UIManager.Instance.ShowWindow(WindowID.UINewShopPanelView, place, undefined, () =>
      UIManager.Instance.ShowTips('小店还在装修，过些天再来吧'),
    )
  }

  /** The row of a shop, and what is left of its goods. */
  getShopInfo(shopType: ShopType): RowOf<'shop'> | undefined {
    return ConfigManager.Instance.getDataByID(AppUtils.isVideoVersion ? 'shopFree' : 'shop', shopType)
  }

  getShopInfoByType(shopType: ShopType): { ShopItems: AwardItemInfo[] } | null {
    const row = this.getShopInfo(shopType)
    if (!row) return null
    const dropIds = String(row.dropIds ?? '').split('|')
    return { ShopItems: dropIds.flatMap(id => ConfigUtils.getItemInfoByDropId(id)) }
  }

  /** Fills a shop again when its period is over. Periods are counted from midnight in China. */
  private refresh(shopType: ShopType): void {
    const period = (this.getShopInfo(shopType)?.resetTime1 ?? 0) * 60_000
    const now = gameNow()
    if (!period || now <= (this.data.shopRef[shopType] ?? 0)) return
    const sinceMidnight = (now + 8 * hourMs) % (24 * hourMs)
    this.data.shopRef[shopType] = now + period - (sinceMidnight % period)
    delete this.data.shop[shopType]
    this.saveData()
  }

  /** How often an offer was taken since the shop was last refilled. */
  getCurShopItemBuyTime(shopType: ShopType, index: number): number {
    this.refresh(shopType)
    return this.data.shop[shopType]?.[index] ?? 0
  }

  BuyShopItem(shopType: ShopType, index: number): void {
    this.data.shop[shopType] ??= []
    const bought = this.data.shop[shopType]
    bought[index] = (bought[index] ?? 0) + 1
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.RefreshShopInfo)
    AnalyticsManager.Instance.sendEvent('shop_buy', { shopType, index })
  }

  getCurScreenShopType(_place: number): number {
    return 0
  }

  /** Seconds until an offer ends. */
  getShopRefreshTimeByType(_shopType: number): number {
    return 0
  }

  /** The gifts that open by themselves today. */
  getSreenShowQueue(_place: number): Offer[] {
    return []
  }

  /** Buys something for money. Only the goods of tests are handed out yet. */
  rmbCost(_product: number, tag: string, { awardData }: { awardData: AwardItemInfo[] }): void {
    if (tag !== 'test') return
    giveAwards({ data: awardData, isHead: true })
  }

  /** The picture of the players' club, once it has been loaded. */
  getPlayerClubPic(): SpriteFrame | null {
    return this.playerClubPic
  }

  setPlayerClubPic(picture: SpriteFrame): void {
    this.playerClubPic = picture
  }

  getBalloonLevel(balloonId: RowId): number {
    const [lowest, highest] = String(
      ConfigManager.Instance.getDataByID('showLB', balloonId)?.level ?? '',
    ).split(',')
    return highest === undefined ? 999 : Number(lowest)
  }

  checkBalloonTodayShow(_balloonId: RowId): boolean {
    return false
  }

  checkIsBalloonTime(_balloonId: RowId): boolean {
    return false
  }
}
