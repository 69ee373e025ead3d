import { UserManager } from '../../data/UserManager'
import { AdVideoType } from '../../framework/channels'
import { CurrencyChangeChannel, CurrencyChangeType } from '../../framework/tables/LevelUtils'
import { type Price, purchase } from '../../rewards/purchase'
import { ShopManager } from '../ShopManager'
import { ShopType } from './types'

/** Two ways to have a shelf filled before its time. */
export enum Refresh {
  Video = 0,
  Diamonds = 1,
}

export const refreshPrice = 20

/** Where the player record counts refreshes, and how many a day allows. Looks have counters of their own. */
const defaultRules = { first: 0, maxPerDay: 3 }
const lookRules = { first: 2, maxPerDay: 1001 }
const rulesFor = (shopType: number) => (shopType === ShopType.LimitTimeSkinGift ? lookRules : defaultRules)

/** How often each way was taken today. */
function counts(): number[] {
  const { shopRefCount } = UserManager.Instance.getExtraData()
  return Array.isArray(shopRefCount) ? [...shopRefCount] : []
}

/** Whether a way is still open today. */
export function canRefresh(shopType: number, way: Refresh): boolean {
  const { first, maxPerDay } = rulesFor(shopType)
  return (counts()[first + way] ?? 0) < maxPerDay
}

export function buyRefresh(shopType: number, way: Refresh): void {
  const gives = () => {
    if (!canRefresh(shopType, way)) return false
    const used = counts()
    const index = rulesFor(shopType).first + way
    used[index] = (used[index] ?? 0) + 1
    const user = UserManager.Instance
    user.setExtraData({ ...user.getExtraData(), shopRefCount: used })
    ShopManager.Instance.refreshShopInfo(shopType)
    return true
  }
  if (way === Refresh.Video) {
    ShopManager.Instance.subDataToSrever(shopType)
    purchase({ price: { kind: 'video', place: AdVideoType.Shop }, gives, reason: 'shopBag' })
    return
  }
  const price: Price = { kind: 'diamond', amount: refreshPrice }
  const spent = { type: CurrencyChangeType.UseDiamond, channnal: CurrencyChangeChannel.RefreshShop }
  purchase({ price, gives, reason: 'shopBag', inShop: true, log: [{ ...spent, count: refreshPrice }] })
}
