import type { RowId } from '../../framework/tables/ConfigManager'
import type { MLAGear } from '../../framework/tables/LevelUtils'
import { defineSale } from '../../rewards/purchase'
import { giveWorth } from '../../rewards/worth'
import { MLAManager } from '../MLAManager'

/** Who has the card already gets what the money is worth. */
defineSale('MLAPay', ({ MLAId, gearType, price = 0 }: { MLAId: RowId; gearType: MLAGear; price?: number }) =>
  MLAManager.Instance.judgeIsUnlock(MLAId, gearType)
    ? giveWorth(price)
    : MLAManager.Instance.RMBCostCallBack(MLAId, gearType),
)
