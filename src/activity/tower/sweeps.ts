import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { AppUtils } from '../../framework/AppUtils'
import { AdVideoType } from '../../framework/channels'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { SectionStorage } from '../../framework/save/SectionStorage'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import { grantAndShowAwards, grantAwards } from '../../rewards/awards'
import { isBeingPaid, type Order, type Price, purchase } from '../../rewards/purchase'
import { yuanFor } from '../../rewards/worth'
import { ClimbTowerManager, type TowerDescendResult, type TowerEntry, TowerType } from '../ClimbTowerManager'

declare module '../../framework/windows/payloads' {
  interface EventPayloads {
    /** The player has collected what lay on the floors that were swept. */
    [GameEvent.TowerMoneyPayFinish]: [{ getData: TowerDescendResult }]
  }
}

/** How a floor is paid for. */
enum CleanType {
  Free = 1,
  Coins = 2,
  Diamonds = 3,
  Money = 4,
  Video = 5,
}

const tower = () => ClimbTowerManager.Instance

/** What the current floor costs, or `count` of the endless ones. */
export function priceOf(towerId: RowId, count: 1 | 10): Price {
  const floor = tower().getCurTowerData(towerId)
  if (floor?.towerType !== TowerType.Common) {
    const { mugenonedrop = 0, mugentendrop = 0 } =
      ConfigManager.Instance.getDataByID('toweract', towerId) ?? {}
    return { kind: 'diamond', amount: count === 10 ? mugentendrop : mugenonedrop }
  }
  const row = ConfigManager.Instance.getDataByID('towerlayer', floor.towerId)
  const amount = row?.cleanworth ?? 0
  if (row?.cleantype === CleanType.Coins) return { kind: 'coin', amount }
  if (row?.cleantype === CleanType.Diamonds) return { kind: 'diamond', amount }
  if (row?.cleantype === CleanType.Video) return { kind: 'video', place: AdVideoType.ClimbTower }
  if (row?.cleantype === CleanType.Money && !AppUtils.isTest)
    return { kind: 'money', product: row.payid ?? 0 }
  return { kind: 'free' }
}

/** Sweeps floors that were paid for, and gives what lies on them. The screen lets them sink once that is collected. */
export function sweep(towerId: RowId, count: 1 | 10, collected = () => {}): void {
  SectionStorage.Instance.inOneSave(() => {
    const getData = count === 10 ? tower().descendTenLayer(towerId) : tower().descendOneLayer(towerId)
    grantAndShowAwards({
      msg: 'climbTower',
      data: tower().awardsOf(getData.reward),
      isHead: true,
      getBtnCb: () => {
        EventMonitor.Instance.Dispach(GameEvent.TowerMoneyPayFinish, { getData })
        collected()
      },
    })
  })
}

/** The order for a floor that costs money. The player can't go past it before it is swept. */
const orderFor = (towerId: RowId, count: 1 | 10): Order => ({
  sale: 'climbTower',
  about: { towerId, btntype: count === 10 ? 2 : 1 },
  limit: { of: { towerId }, left: 1 },
})

/** Whether a payment for the current floor may still be waiting for its confirmation. */
export const isFloorBeingPaid = (towerId: RowId) => isBeingPaid(orderFor(towerId, 1))

/** Towers with a payment under way: their floor is sold once. */
const paying = new Set<RowId>()

/** Pays and sweeps in one step. A sweep for a video uses up one of the day's. */
export function buySweep(towerId: RowId, price: Price | 'video', count: 1 | 10): void {
  if (paying.has(towerId)) return
  paying.add(towerId)
  const at = tower().getCurProgress(towerId)
  const gives = () => {
    // The tower has ended, or its floor was swept some other way.
    if (tower().secondsLeft(towerId) <= 0 || tower().getCurProgress(towerId) !== at) return false
    if (price === 'video') tower().useFreeRewardCount(towerId)
    sweep(towerId, count)
    return true
  }
  const kind: Price = price === 'video' ? { kind: 'video', place: AdVideoType.ClimbTower } : price
  const order = orderFor(towerId, count)
  const isMoney = kind.kind === 'money'
  if (isMoney && !isBeingPaid(order)) {
    AnalyticsManager.Instance.sendEvent('towerpay', { towerId, payid: kind.product })
  }
  purchase({ price: kind, gives: isMoney ? order : gives, reason: 'climbTowerPay' }, () =>
    paying.delete(towerId),
  )
  // For money, the callback above comes only if nothing was paid.
  if (isMoney) paying.delete(towerId)
}

/** The price of the coins that come with sweeps, and how many coins these are. */
export function coinOffer(towerId: RowId, count: 1 | 10): { cost: number; coins: number } {
  const row = ConfigManager.Instance.getDataByID('toweract', towerId)
  const cost = (count === 1 ? row?.mugenonedrop : row?.mugentendrop) ?? 0
  return { cost, coins: (row?.towerbuygold ?? 0) * count }
}

/** Sells these coins, and sweeps. `done` is called once they are paid for, to let them fly. */
export function buyCoinsAndSweep(towerId: RowId, count: 1 | 10, done: () => void): void {
  const { cost, coins } = coinOffer(towerId, count)
  const gives = () => {
    if (tower().secondsLeft(towerId) <= 0) return false
    grantAwards({ msg: 'payClearCount', data: [{ itemType: DropTpye.Coin, Num: coins }], inAni: true })
    const countSweeps = () => tower().changeLoopPayGetDrawsCount(towerId, count)
    countSweeps()
    sweep(towerId, count, countSweeps)
    return true
  }
  purchase({ price: { kind: 'diamond', amount: cost }, gives, reason: 'payClearCount' }, outcome => {
    if (outcome === 'paid') done()
  })
}

const icons: Record<number, string> = {
  [CleanType.Coins]: 'ui/common/icon_coin',
  [CleanType.Diamonds]: 'ui/common/icon_diamond',
  [CleanType.Video]: 'atlas:common/adIcon',
}

/** Writes what a floor costs. */
export function showFloorPrice(floor: TowerEntry | null, icon: Sprite, label: Label): void {
  const row = floor && ConfigManager.Instance.getDataByID('towerlayer', floor.towerId)
  const kind = row?.cleantype ?? CleanType.Free
  icon.node.active = kind in icons
  icon.frame = icons[kind] ?? null
  const isFree = kind === CleanType.Free || kind === CleanType.Video
  const price = row?.cleanworth ?? 0
  label.text = isFree ? '免费' : kind === CleanType.Money ? `${yuanFor(row!.payid)}元` : `*${price}`
}
