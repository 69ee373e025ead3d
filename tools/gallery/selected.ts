import { UserManager } from '../../src/data/UserManager'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { MergeItemStatus } from '../../src/framework/tables/LevelUtils'
import { UIManager } from '../../src/framework/windows/UIManager'
import { WindowID } from '../../src/framework/windows/WindowID'
import { host } from '../../src/host/Host'
import { MergeManager } from '../../src/merge/MergeManager'
import { producerOf } from '../../src/merge/rules/kinds'
import type { UIMergeView } from '../../src/merge/screen/UIMergeView'
import type { MergeCellData } from '../../src/merge/types'
import { PlatAdaptorManager } from '../../src/platform/PlatAdaptorManager'

const cell = 31

/** The main board with this item selected, this many minutes after its last change. */
const select =
  (id: number, minutes = 0, more: (since: number) => Partial<MergeCellData> = () => ({})) =>
  () => {
    const since = host.now() - 60_000 * minutes
    Object.assign(UserManager.Instance.getData(), { level: 12, lastGuidStepID: 99, unlockFree: 0 })
    UserManager.Instance.setActivityGuidStep(1, 2)
    MergeManager.Instance.init(null)
    const data = MergeManager.Instance.getData()
    data.mergeMain[cell] = { id, timeStamp: since, ...more(since) }
    data.mergeMain[cell + 1] = { id: 1005, timeStamp: since }
    MergeManager.Instance.init(data)
    UIManager.Instance.ShowWindow(WindowID.UITopView)
    UIManager.Instance.ShowWindow<UIMergeView>(
      WindowID.UIMergeView,
      undefined,
      ({ checkerboardView: board }) => host.after(700, () => board.selectCell(cell)),
    )
  }

const needs =
  (...needs: [number, number, number][]) =>
  () => ({
    state: MergeItemStatus.Activity,
    extra: { pack: [1, needs, 5802] } as MergeCellData['extra'],
  })

/** Guests and other containers side by side, who want one, two and three things. */
const containers = () => {
  Object.assign(UserManager.Instance.getData(), { level: 12, lastGuidStepID: 99 })
  MergeManager.Instance.init(null)
  const data = MergeManager.Instance.getData()
  const [one, two, three] = [
    needs([1103, 1, 0]),
    needs([1202, 1, 0], [1102, 2, 1]),
    needs([3104, 1, 0], [3304, 1, 1], [1405, 1, 0]),
  ]
  const rows = [
    [5601, two],
    [5602, two],
    [5603, three],
    [5604, two],
    [5605, three],
    [32401, two],
    [36201, one],
  ] as const
  for (const [n, [id, more]] of rows.entries()) {
    data.mergeMain[n] = { id, timeStamp: 0, ...more() }
    data.mergeMain[22 + n] = { id, timeStamp: 0, ...more() }
  }
  MergeManager.Instance.init(data)
  UIManager.Instance.ShowWindow(WindowID.UITopView)
  UIManager.Instance.ShowWindow(WindowID.UIMergeView)
}

/** The warehouse with some things in it, bought slots, and slots that were given for a while or for good. */
const depot = (depotNum: number) => () => {
  Object.assign(UserManager.Instance.getData(), { level: 12, lastGuidStepID: 99 })
  const data = MergeManager.Instance.getData()
  data.mergeDepot = [1303, 1205, 1402, 1104, 4801, 3104, 1005].map(id => ({ id, timeStamp: 0 }))
  data.depotNum = depotNum
  data.freeDepotNum = {
    1: { id: 1, depotNum: 1, depotTime: -1, startTime: 0 },
    2: { id: 2, depotNum: 1, depotTime: 10, startTime: 0 },
  }
  UIManager.Instance.ShowWindow(WindowID.UIMergeDepotView)
}

/**
 * A board without a free cell: 27 pairs that can merge, each side by side, and a last column with an effect over
 * every cell.
 */
const fillBoard = () => {
  const now = host.now()
  Object.assign(UserManager.Instance.getData(), { level: 12, lastGuidStepID: 99 })
  MergeManager.Instance.init(null)
  const data = MergeManager.Instance.getData()
  const plain = Object.values(ConfigManager.Instance.getDataList('prop')!)
    .filter(({ id, mergeDropId, itemGroup }) => mergeDropId && itemGroup < 40 && !producerOf(id))
    .map(({ id }) => id)
  const machine = { id: 21401, accelerateStartTime: now }
  const bubble = { id: 1206, state: MergeItemStatus.Bubble, bubbleTime: now }
  const busy = [{ id: 1005, storgeCount: 20, storgeTime: now }, machine, bubble]
  data.mergeMain = data.mergeMain.map((_, cell) => {
    const [row, column] = [Math.floor(cell / 7), cell % 7]
    const item = column < 6 ? { id: plain[3 * row + (column >> 1)]! } : busy[row % busy.length]!
    return { timeStamp: now, ...item }
  })
  MergeManager.Instance.init(data)
  UIManager.Instance.ShowWindow(WindowID.UITopView)
}

/** The info bar in all its states. */
export const selected = {
  UIMergeView_full: () => {
    fillBoard()
    UIManager.Instance.ShowWindow(WindowID.UIMergeView)
  },
  /** The town, with that board behind its button. */
  UIMapView_full: fillBoard,
  UIMergeDepotView: depot(5),
  UIMergeDepotView_all: depot(30),
  UIMergeDepotView_friends: () => {
    Object.assign(PlatAdaptorManager.Instance, { offers: () => true })
    depot(12)()
  },
  UIMergeView_item: select(1104),
  UIMergeView_cooling: select(1005, 3, since => ({ storgeCount: 0, storgeTime: since })),
  UIMergeView_chest: select(4802, 0, () => ({ state: MergeItemStatus.Lock })),
  UIMergeView_opening: select(4805, 3, since => ({ lockTime: since })),
  UIMergeView_bubble: select(1206, 0, since => ({ state: MergeItemStatus.Bubble, bubbleTime: since })),
  UIMergeView_containers: containers,
  UIMergeView_container: select(5605, 0, needs([1405, 1, 1], [3104, 1, 0], [3304, 2, 1])),
}
