import { beforeEach, expect, test, vi } from 'vitest'
import { type Player, rulesOnly } from '../../../tests/kit/rulesOnly'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { readTable } from '../../framework/tables/fields'
import { MoveManage } from './MoveManage'
import { NpcId } from './who'

const tables = {
  npcMove: {
    1: { actions: '11|12,21|22', loopState: 1, actArenas: '5|6,7' },
    2: { actions: '13', actArenas: '' },
    3: { actions: '11,12', loopState: 1, actArenas: '5,5' },
  },
  actionDetailTable: { 13: { progressNode: '1|2', npcDirect: 2 } },
  autoMove: { 2001: { monActId: 1, guiMiActId: 2 }, 2002: { monActId: 3 } },
}

let player: Player
const acts = () => MoveManage.Instance
const actionsOfMother = () =>
  acts().getDataByNpcActionId(acts().getNpcActionById(NpcId.MaMa), NpcId.MaMa)?.pos

beforeEach(async () => {
  player = await rulesOnly()
  const { getDataByID } = ConfigManager.Instance
  vi.spyOn(ConfigManager.Instance, 'getDataByID').mockImplementation((table, id) => {
    const rows = (tables as Record<string, Record<string, object>>)[table]
    return (
      rows ? readTable(table, rows)[String(id)] : getDataByID.call(ConfigManager.Instance, table, id)
    ) as never
  })
})

test('a finished building gives the family new acts, which follow the view and are saved', async () => {
  const restarts = vi.fn()
  EventMonitor.Instance.on(GameEvent.DialogOrTaskStart, (_, why) => restarts(why), restarts)
  acts().setNpcMoveId(2001)
  expect(actionsOfMother()).toEqual([11, 12])
  for (const arena of [7, 0, 6]) {
    acts().getCurArenaIdByPos(arena)
    expect(actionsOfMother(), `arena ${arena}`).toEqual(arena === 6 ? [11, 12] : [21, 22])
  }
  expect(restarts.mock.calls).toEqual([[2001], [1], [1]])
  // Only an act that ends can end mirrored.
  expect([1, 2, 9].map(id => acts().getActIdScale(id))).toEqual([0, 2, 0])

  acts().setNpcMoveId(2002)
  expect([2, 3, 4].map(npc => acts().getNpcActionById(npc))).toEqual([3, 0, 0])
  // Both variants play there: the second one wins.
  acts().getCurArenaIdByPos(5)
  expect(actionsOfMother()).toEqual([12])
  expect(acts().getDataByNpcActionId(77, NpcId.MaMa)).toBeUndefined()

  await rulesOnly(player.storage)
  expect([2, 3, 4].map(npc => acts().getNpcActionById(npc))).toEqual([3, 0, 0])
})
