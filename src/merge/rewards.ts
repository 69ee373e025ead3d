import type { RowId } from '../framework/tables/ConfigManager'
import type { AwardItemInfo } from '../framework/tables/ConfigUtils'
import { DropTpye } from '../framework/tables/LevelUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { amountOf, defineReward, type GrantParam } from '../rewards/kinds'
import { MergeManager } from './MergeManager'

/** Granted items wait beside their board. */
function addItems(id: RowId | undefined, award: AwardItemInfo, { isHead, activityId }: GrantParam): void {
  if (!id) return
  for (let count = amountOf(award); count > 0; count--) {
    MergeManager.Instance.createItemToCache(id, isHead, activityId)
  }
}

const items = { things: { table: 'prop', folder: 'merge/' }, flight: 'prop' } as const

defineReward(DropTpye.Prop, {
  ...items,
  grant: (award, param) => addItems(award.itemId, award, param),
  name: '道具',
  preview: propId => UIManager.Instance.ShowWindow(WindowID.UINewMergePathView, { propId }),
})

defineReward(DropTpye.choice, {
  things: items.things,
  grant: (award, param) => addItems(Number(award.replacePropId), award, param),
  name: '自选道具',
})

/** The rows of the table `house` that give slots. The first looks like energy, and flies to its counter. */
const slots = { ofEnergy: 1, given: 2 }

defineReward(DropTpye.DepotMax, {
  grant: ({ itemId = 0, Num }) => MergeManager.Instance.addFreeDepot(itemId, Num),
  name: '仓库格子',
  defaultId: slots.given,
  hasIds: true,
  picture: id =>
    id === slots.ofEnergy ? 'merge/shop/icon_tilishangxian2' : 'merge/shop/icon_cangkushangxian1',
  flight: id => ({ [slots.ofEnergy]: 'strength', [slots.given]: 'prop' })[id],
})
