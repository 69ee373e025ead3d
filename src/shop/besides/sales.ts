import { GameEvent } from '../../framework/registers/GameEvent'
import { defineRedDot } from '../../framework/registers/RedManager'
import { defineSale } from '../../rewards/purchase'
import { GrowthfundManager } from '../GrowthfundManager'
import { LoopShopManager } from '../LoopShopManager'
import { WeeklyCardManager } from '../WeeklyCardManager'

// Sales outside the shop: what is delivered after a payment, and when there is a red dot.

defineSale('weeklyCard', ({ weeklyCardId }: { weeklyCardId: string }) =>
  WeeklyCardManager.Instance.RMBCostCallBack(Number(weeklyCardId)),
)
defineSale('growthFund', ({ price = 0 }: { price?: number }) =>
  GrowthfundManager.Instance.deliverOrder(price),
)
defineSale('loopShop', ({ alterId, alterAwardid }: { alterId: string; alterAwardid: number }) =>
  LoopShopManager.Instance.deliverOrder(Number(alterId), alterAwardid),
)

defineRedDot('growthfund', (_, isSeen) => GrowthfundManager.Instance.judgeShowRed(!isSeen), [
  GameEvent.OnUpdateLevel,
  GameEvent.PayGrowthFund,
])
defineRedDot(
  'loopShop',
  ({ alterId }, isSeen) => !!alterId && !isSeen && LoopShopManager.Instance.judgeCurAwardIfShowRed(alterId),
)
