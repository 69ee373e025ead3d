import { IntegralManager } from '../../activity/IntegralManager'
import { UserManager } from '../../data/UserManager'
import { AppUtils } from '../../framework/AppUtils'
import { defineMapEntries, type MapEntry, shortTime } from '../../framework/registers/entries'
import { RedManager } from '../../framework/registers/RedManager'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { SettingUtils } from '../../framework/tables/SettingUtils'
import { takesMoney } from '../../framework/takesMoney'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { ActiveShopManager } from '../ActiveShopManager'
import { GrowthfundManager } from '../GrowthfundManager'
import { LoopShopManager } from '../LoopShopManager'
import { minSecondsForSale, WeeklyCardManager } from '../WeeklyCardManager'

// The map's buttons for what is sold outside the shop.

const isOpen = (system: string) => UserManager.Instance.checkSystemIsOpen(system)
const ui = () => UIManager.Instance
/** Free things get a red dot, others a quiet mark. */
const markOf = (isMarked: boolean, isFree: boolean) => ({
  isDue: isMarked && isFree,
  isNew: isMarked && !isFree,
})

defineMapEntries('left', 10, () => {
  const isBought = GrowthfundManager.Instance.judgeIsPay()
  if (SettingUtils.iosNoRMB || !isOpen('growthfund') || !(isBought || takesMoney())) return []
  const open = () => ui().ShowWindow(WindowID.UIGrowthfundView)
  const mark = markOf(RedManager.Instance.updateRedTag('growthfund'), isBought)
  return [{ key: 'fund', picture: 'entry/fund', text: '成长基金', ...mark, open }]
})

defineMapEntries('left', 20, () => {
  const shop = LoopShopManager.Instance
  return shop.refreshOpenShops().map((alterId): MapEntry => {
    const seconds = shop.getResetCoolDown(alterId)
    return {
      key: `loopShop${alterId}`,
      picture: `loopShopIcon/${shop.iconOf(alterId)}`,
      text: Number.isFinite(seconds) ? shortTime(seconds) : '连环好礼',
      ...markOf(RedManager.Instance.updateRedTag('loopShop', { alterId }), shop.isCurrentFree(alterId)),
      open: () => ui().ShowWindow(WindowID.UILoopShopView, { alterId }),
    }
  })
})

defineMapEntries('left', 40, () => {
  const cards = WeeklyCardManager.Instance
  const id = cards.getCurrentWeeklyId()
  const card = cards.cardOf(id)
  if (!card) return []
  const seconds = cards.secondsLeft(id)
  const isOnSale = !AppUtils.isVideoVersion && isOpen('weeklyCard')
  if (seconds >= minSecondsForSale ? !isOnSale : !cards.getPlayerWeeklyById(id)) return []
  const open = () => ui().ShowWindow(WindowID.UIWeeklyCardView)
  const isDue = cards.getMapRedPoint()
  return [{ key: 'weeklyCard', picture: card.enterButtonImg, text: shortTime(seconds), isDue, open }]
})

/** The shop of a festival that is open from the map. */
defineMapEntries('right', 20, () => {
  if (!isOpen('activity')) return []
  const shop = ActiveShopManager.Instance
  const all = ConfigManager.Instance.getDataByLimit('pointShopSetting', () => true)
  const activeId = all.map(row => row.activeId).find(id => shop.isActiveShopTime(id))
  if (!activeId) return []
  const open = () => {
    PlatAdaptorManager.Instance.showbannerinter()
    ui().ShowWindow(WindowID.UIActiveShopView, { activeId })
  }
  const text = String(IntegralManager.Instance.getIntegral(activeId))
  const { isHaveRed: isDue } = shop.getIsShowRed(activeId)
  return [{ key: 'pointShop', picture: 'entry/pointShop', text, isDue, open }]
})
