import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { AdVideoType } from '../../framework/channels'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { type Price, purchase } from '../../rewards/purchase'
import { ClimbTowerManager, type TowerDescendResult, type TowerEntry, TowerType } from '../ClimbTowerManager'

/** How a floor is paid. */
enum CleanType {
  Free = 1,
  Coins = 2,
  Diamonds = 3,
  Money = 4,
  Video = 5,
}

const tower = () => ClimbTowerManager.Instance

/** What the current floor costs, or so many of the endless ones. */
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
  if (row?.cleantype === CleanType.Money) return { kind: 'money', product: row.payid ?? 0 }
  return { kind: 'free' }
}

/** Towers with a payment under way: their floor is sold once. */
const paying = new Set<RowId>()

/** Pays and sweeps in one step. A sweep for a video uses one of those of the day. */
export function buySweep(
  towerId: RowId,
  price: Price | 'video',
  count: 1 | 10,
  done: (result: TowerDescendResult) => void,
): void {
  if (paying.has(towerId)) return
  paying.add(towerId)
  const at = tower().getCurProgress(towerId)
  let result: TowerDescendResult | undefined
  const sweep = () => {
    // The tower has ended, or its floor was swept otherwise.
    if (tower().secondsLeft(towerId) <= 0 || tower().getCurProgress(towerId) !== at) return false
    if (price === 'video') tower().useFreeRewardCount(towerId)
    result = count === 10 ? tower().descendTenLayer(towerId) : tower().descendOneLayer(towerId)
    return true
  }
  const kind: Price = price === 'video' ? { kind: 'video', place: AdVideoType.ClimbTower } : price
  const gives =
    kind.kind === 'money' ? { sale: 'climbTower', about: { towerId, btntype: count === 10 ? 2 : 1 } } : sweep
  purchase({ price: kind, gives, reason: 'climbTowerPay' }, () => {
    paying.delete(towerId)
    if (result) done(result)
  })
  // An order for money answers when it is delivered, perhaps never.
  if (kind.kind === 'money') paying.delete(towerId)
}

const icons: Record<number, string> = {
  [CleanType.Coins]: 'ui/common/icon_coin',
  [CleanType.Diamonds]: 'ui/common/icon_diamond',
  [CleanType.Video]: 'atlas:common/adIcon',
}

/** Writes what a floor costs. */
export function floorPrice(floor: TowerEntry | null, icon: Sprite, label: Label): void {
  const row = floor && ConfigManager.Instance.getDataByID('towerlayer', floor.towerId)
  const kind = row?.cleantype ?? CleanType.Free
  icon.node.active = kind in icons
  icon.frame = icons[kind] ?? null
  const isFree = kind === CleanType.Free || kind === CleanType.Video
  label.text = isFree ? '免费' : kind === CleanType.Money ? `${row!.cleanworth}元` : `*${row!.cleanworth}`
}
