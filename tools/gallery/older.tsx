import { UserManager } from '../../src/data/UserManager'
import { build } from '../../src/engine/jsx/build'
import type { Node } from '../../src/engine/Node'
import { EffectType, MergeItemStatus } from '../../src/framework/tables/LevelUtils'
import { UIManager } from '../../src/framework/windows/UIManager'
import { WindowID } from '../../src/framework/windows/WindowID'
import { host } from '../../src/host/Host'
import { MergeManager } from '../../src/merge/MergeManager'
import { MergeInfoCtrl } from '../../src/merge/older/MergeInfoCtrl'
import { MergeItem } from '../../src/merge/older/MergeItem'
import { Cell, Light, Panel } from '../../src/merge/older/parts'
import { UIMergeEffItem } from '../../src/merge/older/UIMergeEffItem'
import type { UIMergeView } from '../../src/merge/screen/UIMergeView'
import type { MergeCellData } from '../../src/merge/types'
import { centreOf } from '../../src/merge/view/boardPoints'
import { MergeMarks } from '../../src/merge/view/MergeMarks'

/** What older cells can hold: by kind, each in a cell of its own. */
const things = (now: number): Partial<MergeCellData>[] => [
  { id: 1204 },
  { id: 1005, storgeCount: 20, storgeTime: now },
  { id: 1005, storgeCount: 0, storgeTime: now - 180_000 },
  { id: 4802, state: MergeItemStatus.Lock },
  { id: 4805, state: MergeItemStatus.Lock, lockTime: now - 180_000 },
  { id: 1206, state: MergeItemStatus.Bubble, bubbleTime: now },
]
const firstCell = 21

/** Lays them on an empty tray, each with its light. */
function layCells(): MergeItem[] {
  Object.assign(UserManager.Instance.getData(), { level: 12, lastGuidStepID: 99, unlockFree: 0 })
  const { data } = MergeManager.Instance.board
  data.mergeMain = []
  const tray = build(
    <sprite frame="atlas:merge/board/meadow" width={750} height={1700}>
      <sprite name="tray" frame="atlas:merge/board/tray" y={-80} />
    </sprite>,
  )
  UIManager.Instance.CanvasNode!.addChild(tray, 4000)
  return things(host.now()).map((thing, n) => {
    const cell = firstCell + n
    MergeManager.Instance.board.set(cell, { id: 0, timeStamp: host.now(), ...thing })
    return showCell(tray.child('tray')!, cell)
  })
}

function showCell(tray: Node, cell: number): MergeItem {
  const { x, y } = centreOf(cell)
  const [node, light] = [build(<Cell />), build(<Light />)]
  tray.addChild(node)
  tray.addChild(light, 1)
  node.setPosition(x, y)
  light.setPosition(x, y - 88)
  light.getComponent(UIMergeEffItem)!.setData(cell, EffectType.CanProduction)
  const item = node.getComponent(MergeItem)!
  item.init(cell)
  item.show()
  return item
}

function showPanel(y: number, item?: MergeItem): MergeInfoCtrl {
  const node = build(<Panel />)
  UIManager.Instance.CanvasNode!.addChild(node, 4001)
  node.y = y
  const panel = node.getComponent(MergeInfoCtrl)!
  panel.init()
  if (item) panel.setInfo(item.dataIdx, item)
  return panel
}

/** The older cells of the board with their panel, and the marks that no cell shows by itself. */
export const older = {
  MergeItem: () => {
    const cells = layCells()
    cells[2]!.selectEvent(true)
    showPanel(-630, cells[2])
  },
  /** The panel in all its states, one below the other. */
  MergeInfoCtrl: () => {
    const [sold, ...cells] = layCells()
    for (const [n, cell] of cells.entries()) showPanel(680 - 100 * n, cell)
    showPanel(-400)
    showPanel(-500, sold).onSell()
  },
  UIMergeView_marks: () => {
    Object.assign(UserManager.Instance.getData(), { level: 12, lastGuidStepID: 99 })
    MergeManager.Instance.init(null)
    UIManager.Instance.ShowWindow(WindowID.UITopView)
    UIManager.Instance.ShowWindow<UIMergeView>(
      WindowID.UIMergeView,
      undefined,
      ({ checkerboardView: board }) => {
        const mark = () => {
          if (!board.at(62)) return host.after(100, mark)
          board.unLockItem(24)
          const marks = [24, 25].map(cell => board.at(cell)!.node.addComponent(MergeMarks))
          marks[0]!.showCanSelectEffect()
          marks[1]!.showPreSelectEffect()
        }
        mark()
      },
    )
  },
}
