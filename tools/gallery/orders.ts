import { UserManager } from '../../src/data/UserManager'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { readTable } from '../../src/framework/tables/fields'
import { UIManager } from '../../src/framework/windows/UIManager'
import { WindowID } from '../../src/framework/windows/WindowID'
import { MergeManager } from '../../src/merge/MergeManager'
import { TaskManager } from '../../src/tasks/TaskManager'

/** Orders of all sizes. The first ones can be handed in once the items of `board` lie there. */
const orders = {
  9001: { type: 2, itemList: '1103|1,1104|2', ticket: 12, who: 'cook' },
  9002: { type: 2, itemList: '1102|1', ticket: 3, who: 'girl' },
  9003: { type: 1, itemList: '1101|2,1002|1', rewardExp: 15, who: 'farmer' },
  9004: { type: 2, itemList: '1403|1,1205|1', ticket: 6, who: 'grandpa' },
  9006: { type: 2, needId: 9001, itemList: '1104|1', ticket: 5, who: 'grandma' },
  9007: { type: 5, itemList: '1303|1,1205|1', ticket: 3, ticket2: 1, rewardList: '1204|1,2|50', mlaId: 102 },
  9005: { type: 2, itemList: '1302|1,1206|1,1104|4', ticket: 24, who: 'painter' },
}
const board = { 9: 1103, 10: 1104, 16: 1104, 17: 1104, 18: 1102, 23: 1101, 45: 1101 }

/** The main board with this many complete orders. */
export const showOrders =
  (complete: number, level = 12) =>
  () => {
    const ready = Object.keys(orders).slice(0, complete)
    const table = ConfigManager.Instance.getDataList('task')!
    for (const id of Object.keys(table)) delete table[id]
    for (const [id, row] of Object.entries(orders)) {
      const itemList =
        ready.includes(id) || Number(id) > 9003 ? row.itemList : row.itemList.replace(/110/g, '120')
      Object.assign(table, readTable('task', { [id]: { ...row, itemList } }))
    }
    Object.assign(UserManager.Instance.getData(), { level, ticket: 15, lastGuidStepID: 99 })
    MergeManager.Instance.init(null)
    const { mergeMain, mergeDepot, mergeCache } = MergeManager.Instance.getData()
    for (const id of [1303, 1205, 1402]) mergeDepot.push({ id, timeStamp: 0 })
    mergeCache.push(4801, 1101)
    for (const [cell, id] of Object.entries(board)) mergeMain[Number(cell)] = { id, timeStamp: 0 }
    MergeManager.Instance.init(MergeManager.Instance.getData())
    TaskManager.Instance.init(null)
    UIManager.Instance.ShowWindow(WindowID.UITopView)
    UIManager.Instance.ShowWindow(WindowID.UIMergeView)
  }
