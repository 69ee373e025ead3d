// What this part gives to the house: its counters, red dots, rewards and screens. It imports managers, never views.
import { defineRedDot } from '../framework/RedManager'
import { GrowthfundManager } from './GrowthfundManager'
import { LoopShopManager } from './LoopShopManager'

defineRedDot('ShopRed', (_, isSeen) => !isSeen)
defineRedDot('growthfund', (_, isSeen) => GrowthfundManager.Instance.judgeShowRed(!isSeen))
defineRedDot(
  'loopShop',
  ({ alterId }, isSeen) => !!alterId && !isSeen && LoopShopManager.Instance.judgeCurAwardIfShowRed(alterId),
)
