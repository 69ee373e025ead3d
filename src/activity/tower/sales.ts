import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import type { RowId } from '../../framework/tables/ConfigManager'
import { giveAwards } from '../../rewards/awards'
import { defineSale } from '../../rewards/purchase'
import { ClimbTowerManager } from '../ClimbTowerManager'

/** A floor that was paid with money is swept whenever the payment is confirmed. */
defineSale('climbTower', ({ towerId, btntype }: { towerId: RowId; btntype: number }) => {
  const tower = ClimbTowerManager.Instance
  const getData = btntype === 2 ? tower.descendTenLayer(towerId) : tower.descendOneLayer(towerId)
  giveAwards({
    msg: 'climbTower',
    data: tower.awardsOf(getData.reward),
    isHead: true,
    getBtnCb: () => EventMonitor.Instance.Dispach(GameEvent.TowerMoneyPayFinish, { getData }),
  })
})
