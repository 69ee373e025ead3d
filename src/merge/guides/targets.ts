import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import { MergeItemStatus } from '../../framework/tables/LevelUtils'
import { WindowID } from '../../framework/windows/WindowID'
import { lightAround } from '../../guide/drawing'
import type { Area } from '../../guide/shape'
import { findOpenWindow, node, type Target } from '../../guide/targets'
import type { MergePropDes } from '../screen/MergePropDes'
import type { MergeTaskCtrl } from '../screen/MergeTaskCtrl'
import { MergeTaskItemCtrl } from '../screen/MergeTaskItemCtrl'
import type { MergeBase } from '../view/MergeBase'

// What the guides of the boards point at

/** A screen with a board, its orders and its info bar. */
export type BoardScreen = MergeBase & { propDes: MergePropDes; mergeTaskCtrl: MergeTaskCtrl }

const boards = [WindowID.UIMergeView, WindowID.UIMergeActivityView, WindowID.UIMergeIntegralActivityView]

export function boardScreen(): BoardScreen | undefined {
  for (const id of boards) {
    const window = findOpenWindow<BoardScreen>(id)
    if (window) return window
  }
  return undefined
}

/** The first of these items that lies on the board in this state. */
export const item =
  (ids: number | readonly number[], state = MergeItemStatus.Normal): Target =>
  overlay => {
    for (const id of [ids].flat()) {
      const point = boardScreen()?.getAppointidGetPos(id, state)
      if (point && (point.x !== 0 || point.y !== 0)) return overlay.toLocal(point.x, point.y)
    }
    return undefined
  }

export const cell =
  (index: number): Target =>
  overlay => {
    const point = boardScreen()?.getAppointidPosByIndex(index)
    return point && overlay.toLocal(point.x, point.y)
  }

export const infoBar = node(() => boardScreen()?.propDes.node)
/** What the chosen container wants. */
export const containerNeeds = node(() => boardScreen()?.propDes.inputPropTipView)
export const holdingArea = node(() => boardScreen()?.mergeCacheCtrl)
export const orderCard = (order: number) =>
  boardScreen()?.mergeTaskCtrl.getNodeByTaskId(order)?.getComponent(MergeTaskItemCtrl)

/** The cell that was reported when the step began. */
export const reportedCell: Target = (overlay, param) => cell(param.index ?? -1)(overlay, param)

/** Where the board of an activity shows its level, with the button that claims the next one. */
interface LevelPanel {
  node: Node
  /** The time left, on the panel's upper edge. */
  time: Label
  receiveBtn: Node
}
const panel = () => (boardScreen() as (BoardScreen & { packView?: LevelPanel }) | undefined)?.packView
export const levelPanel = {
  middle: node(() => panel()?.node),
  /** The whole panel, with the time. */
  light(overlay: Node): Area {
    const { node, time } = panel()!
    const [card, sign] = [lightAround(overlay, node, 24), lightAround(overlay, time.node.parent!, 0)]
    const [top, bottom] = [sign.y + sign.height / 2, card.y - card.height / 2]
    return { ...card, y: (top + bottom) / 2, height: top - bottom }
  },
  button: (overlay: Node): Area => lightAround(overlay, panel()!.receiveBtn, 0),
}
