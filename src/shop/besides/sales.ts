import { GameEvent } from '../../framework/registers/GameEvent'
import { defineRedDot } from '../../framework/registers/RedManager'
import { defineSale } from '../../rewards/purchase'
import { GrowthfundManager } from '../GrowthfundManager'
import { LoopShopManager } from '../LoopShopManager'
import { WeeklyCardManager } from '../WeeklyCardManager'

// What is sold beside the shop: what is delivered once it has been paid for, and when there is something to be had.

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
