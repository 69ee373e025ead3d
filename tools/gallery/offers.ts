import { ActivityManager } from '../../src/activity/ActivityManager'
import { IntegralManager } from '../../src/activity/IntegralManager'
import { UserManager } from '../../src/data/UserManager'
import { AppUtils } from '../../src/framework/AppUtils'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { UIManager } from '../../src/framework/windows/UIManager'
import { WindowID } from '../../src/framework/windows/WindowID'
import { ActiveShopManager } from '../../src/shop/ActiveShopManager'
import { GrowthfundManager } from '../../src/shop/GrowthfundManager'
import { LoopShopManager } from '../../src/shop/LoopShopManager'
import { WeeklyCardManager } from '../../src/shop/WeeklyCardManager'

const ui = () => UIManager.Instance

/** This week has a card of its own, which began three days ago. */
function beginCard(): string {
  const cards = WeeklyCardManager.Instance
  const [id, card] = Object.entries(ConfigManager.Instance.getDataList('weeklyCard')!)[0]!
  const start = new Date(Date.now() - 3.75 * 86_400_000)
  card.startTime = `${start.getFullYear()}/${start.getMonth() + 1}/${start.getDate()}_${start.getHours()}:00:00`
  cards.init(null)
  return id
}

const fund = (isBought: boolean) => () => {
  UserManager.Instance.getData().level = 12
  UserManager.Instance.getData().experience = ConfigManager.Instance.getDataByID('level', 12)!.experience - 60
  Object.assign(GrowthfundManager.Instance.getData()!, { isPay: isBought, reward: isBought ? { 1: 1 } : {} })
  ui().ShowWindow(WindowID.UIGrowthfundView)
}

const pedlar = (taken: number) => () => {
  const [alterId] = LoopShopManager.Instance.getAllCanShowConfig()
  LoopShopManager.Instance.init(null)
  LoopShopManager.Instance.getData()[alterId!]!.CurAwardId = taken
  ui().ShowWindow(WindowID.UILoopShopView, { alterId: alterId! })
}

/** Somebody who has bought all of the first goods, and has points for others. */
export function gatherPoints(festival: number): void {
  IntegralManager.Instance.addIntegral(festival, 88)
  const [goods] = ActiveShopManager.Instance.getShopDropIdList(festival).get(1)!
  for (let n = 0; n < goods!.saleNums; n++) ActiveShopManager.Instance.buyShop(festival, goods!.dropId)
}

const pointShop = (activeId: number) => () => {
  gatherPoints(activeId)
  ui().ShowWindow(WindowID.UIActiveShopView, { activeId })
}

/** What is sold beside the shop. */
export const offers = {
  UIMapView_entries: () => {
    Object.assign(UserManager.Instance.getData(), { level: 12, lastGuidStepID: 99 })
    AppUtils.isVideoVersion = false
    beginCard()
    const activities = ActivityManager.Instance
    activities.init(null)
    activities.startActivity({ id: 101 })
    activities.firstOpen = false
  },
  UIWeeklyCardView: () => {
    beginCard()
    ui().ShowWindow(WindowID.UIWeeklyCardView)
  },
  UIWeeklyCardView_bought: () => {
    const cardId = beginCard()
    const everyDayGet = [true, true, true, false, false, false, false]
    WeeklyCardManager.Instance.getData().buyCardArray.push({ cardId, everyDayGet })
    ui().ShowWindow(WindowID.UIWeeklyCardView)
  },
  UIGrowthfundView: fund(false),
  UIGrowthfundView_bought: fund(true),
  UILoopShopView: pedlar(2),
  UILoopShopView_empty: pedlar(-1),
  UIActiveShopView: pointShop(206),
  UIActiveShopView_201: pointShop(201),
  UIPayConversationView: () => ui().ShowWindow(WindowID.UIPayConversationView, { cb: () => {} }),
}
