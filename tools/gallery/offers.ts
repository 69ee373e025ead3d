import { IntegralManager } from '../../src/activity/IntegralManager'
import { UserManager } from '../../src/data/UserManager'
import { AppUtils } from '../../src/framework/AppUtils'
import { ConfigManager } from '../../src/framework/ConfigManager'
import { UIManager } from '../../src/framework/UIManager'
import { WindowID } from '../../src/framework/WindowID'
import { ActiveShopManager } from '../../src/shop/ActiveShopManager'
import { GrowthfundManager } from '../../src/shop/GrowthfundManager'
import { LoopShopManager } from '../../src/shop/LoopShopManager'
import { WeeklyCardManager } from '../../src/shop/WeeklyCardManager'

const ui = () => UIManager.Instance
const activity = 206

/** The week of this day has a card of its own, which began three days ago. */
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

/** Goods of several kinds, since no festival with a shop runs yet. */
function stockPoints(): void {
  const tiers = [
    ['4801|5803|20901|4901|5302|21001', '第一阶段'],
    ['4802|5804|20902|21401', '第二阶段'],
  ]
  const rows = tiers.map(([ids, saleTitle], n) => ({
    id: n + 1,
    activityId: activity,
    order: n + 1,
    saleTitle,
    dropId: ids!,
    saleNums: '1|1|2|1|1|1',
    salePrice: '60|80|120|360|480|680',
  }))
  const config = ConfigManager.Instance as unknown as { m_cacheData: Map<string, object> }
  config.m_cacheData.set('pointShop', Object.fromEntries(rows.map(row => [row.id, row])))
  const items = tiers.flatMap(([ids]) => ids!.split('|'))
  const drops = ConfigManager.Instance.getDataList('shopDrop')!
  for (const id of items) Object.assign(drops, { [id]: { id, type: 5, propId: Number(id), num: 1 } })
}

/** What is sold beside the shop. */
export const offers = {
  UIMapView_entries: () => {
    Object.assign(UserManager.Instance.getData(), { level: 12, lastGuidStepID: 99 })
    AppUtils.isVideoVersion = false
    beginCard()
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
  UIActiveShopView: () => {
    stockPoints()
    IntegralManager.Instance.addIntegral(activity, 568)
    ActiveShopManager.Instance.buyShop(activity, 4801)
    ui().ShowWindow(WindowID.UIActiveShopView, { activeId: activity })
  },
  UIPayConversationView: () => ui().ShowWindow(WindowID.UIPayConversationView, { cb: () => {} }),
}
