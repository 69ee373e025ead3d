import type { AwardItemInfo } from '../../framework/tables/ConfigUtils'
import type { DropTpye } from '../../framework/tables/LevelUtils'

/** The blocks of the shop that the code knows; the others are driven by their rows alone. */
export enum ShopType {
  /** Gifts in groups, which follow the player's tasks. */
  SelectGift = 1,
  DailyBuy = 2,
  /** Six items drawn for some hours. */
  LimitTimeGift = 3,
  SupriseGift = 4,
  SpecialGift = 5,
  /** Energy, which its own window sells, too. */
  VitalityGift = 6,
  DiamondGift = 7,
  GoldGift = 8,
  SelectGift1 = 9,
  TreasureChest = 10,
  TreasureTrial = 11,
  BestSellingGift = 12,
  BestSellingHpAndDiamond = 13,
  FoodGift = 14,
  HpAndAccGift = 15,
  DeliverVegetablesHome = 16,
  FoodOverproduction = 17,
  FoodSupermarket = 18,
  ActivityProp = 19,
  SuperpowerProp = 20,
  /** Clothes and furniture, three of them behind locks. */
  LimitTimeSkinGift = 501,
}

/** The gift that comes by balloon. */
export const balloonGift = 11001

/** How something is paid for. The tables hold these numbers. */
export enum BuyState {
  GetFree = 0,
  /** Coins: 10, 15 or 20 more with each purchase. */
  GlodType1 = 1,
  GlodType2 = 2,
  GlodType3 = 3,
  /** Diamonds, twice as many with each purchase. */
  DiamondType = 4,
  GetByAd = 5,
  Diamond = 6,
  RMB = 7,
  Glod = 8,
  GlodOrDiamond = 9,
  SkinTicket = 10,
}

/** One of the goods. */
export interface ShopItemInfo extends AwardItemInfo {
  Goldprices?: number
  Diamondprices?: number
  /** How a look is paid for, and what it costs. */
  pricetype?: BuyState
  prices?: number
}

/** A block as it is sold now: single goods, or groups that are bought whole. */
export interface ShopRecord {
  ShopItems: ShopItemInfo[] | ShopItemInfo[][]
  sortId: number
  shopType: number
}

/** What was drawn for the shelf of limited time. */
export interface LimitedGoods {
  itemId: number
  /** 1 for coins, 0 for diamonds. */
  isGold: number
}

/** A look that was drawn; without an id a slot that is still locked. */
export type DrawnLook = Pick<ShopItemInfo, 'itemId' | 'pricetype'> & { itemType?: DropTpye }

export interface ShopSaveData {
  /** When the period of each block ends; 1 for one that never does. */
  shopRef: Record<string, number>
  randomGift: { 1: number; 3: LimitedGoods[]; 501: DrawnLook[] }
  /** How often each of the goods was bought in this period. */
  shop: Record<string, (number | null)[]>
  selectBuy: { curTaskId: number; hasBuyGiftId: number[] }
  /** Videos watched for goods that take several. */
  shopVedioTime: Record<string, (number | null)[]>
  isGetFirstGift: number
  screenGift: {
    /** What each place of the screen shows, and until when. */
    lbData: Record<string, { ts: number; shopType: number }>
    /** Purchases in the player's whole life, by contents. */
    slifeTimes: Record<string, number>
  }
  balloonGift: { lastShowTime: Record<string, number> }
}

/** The parts of the save, and the keys under which they are stored, in the order in which all are written. */
export const shopKeys = {
  shop: 'shopInfoData',
  randomGift: 'shopRandomInfoData',
  selectBuy: 'm_SelectBuyData',
  shopRef: 'RefshopInfoData',
  screenGift: 'screenGift',
  shopVedioTime: 'shopVedioTime',
  balloonGift: 'balloonGiftData',
  isGetFirstGift: 'isGetFirstGift',
} as const satisfies Record<keyof ShopSaveData, string>

/** What a field says about one of the goods. It holds a value for each of them, or one for all. */
export function valueFor<Value>(field: readonly Value[] | undefined, index: number): Value | undefined {
  return field && field.length > 1 ? field[index] : field?.[0]
}

export function numberFor(field: readonly number[] | undefined, index: number): number {
  return valueFor(field, index) || 0
}
