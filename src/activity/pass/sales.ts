import type { RowId } from '../../framework/tables/ConfigManager'
import type { MLAGear } from '../../framework/tables/LevelUtils'
import { defineSale } from '../../rewards/purchase'
import { refundAsDiamonds } from '../../rewards/worth'
import { MLAManager } from '../MLAManager'

/** Players who have the card already, or whose save has no record of the pass, get a refund in diamonds. */
defineSale(
  'MLAPay',
  ({ MLAId, gearType, price = 0 }: { MLAId: RowId; gearType: MLAGear; price?: number }) => {
    const passes = MLAManager.Instance
    if (passes.RMBCostCallBack(MLAId, gearType)) return true
    return refundAsDiamonds(
      price,
      passes.judgeIsUnlock(MLAId, gearType) ? undefined : '通行证已经结束了，付的',
    )
  },
)
