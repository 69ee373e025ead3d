import type { RowId } from '../../framework/tables/ConfigManager'
import type { MLAGear } from '../../framework/tables/LevelUtils'
import { defineSale } from '../../rewards/purchase'
import { MLAManager } from '../MLAManager'

defineSale('MLAPay', ({ MLAId, gearType }: { MLAId: RowId; gearType: MLAGear }) =>
  MLAManager.Instance.RMBCostCallBack(MLAId, gearType),
)
