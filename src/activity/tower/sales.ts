import type { RowId } from '../../framework/tables/ConfigManager'
import { defineSale } from '../../rewards/purchase'
import { sweep } from './sweeps'

/** A floor that was paid for with money is swept whenever the payment is confirmed. */
defineSale('climbTower', ({ towerId, btntype }: { towerId: RowId; btntype: number }) =>
  sweep(towerId, btntype === 2 ? 10 : 1),
)
