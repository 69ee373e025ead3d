import type { Node, Point } from '../engine/Node'
import { MergeItemStatus } from '../framework/tables/LevelUtils'
import type { UIBase } from '../framework/windows/UIBase'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import type { MergePropDes } from '../merge/screen/MergePropDes'
import type { MergeTaskCtrl } from '../merge/screen/MergeTaskCtrl'
import type { MergeBase } from '../merge/view/MergeBase'
import type { GuideStepParam } from './GuideManager'

/** Finds what a step is about, in the space of the guide's window; nothing while it isn't on the screen. */
export type Target = (overlay: Node, param: GuideStepParam) => Point | undefined

/** A screen with a board, its orders and its info bar. */
export type BoardScreen = MergeBase & { propDes: MergePropDes; mergeTaskCtrl: MergeTaskCtrl }

const boards = [WindowID.UIMergeView, WindowID.UIMergeActivityView, WindowID.UIMergeIntegralActivityView]

export function openWindow<T extends UIBase>(id: WindowID): T | undefined {
  const window = UIManager.Instance.FindWindow<T>(id)
  return window?.isOpen ? window : undefined
}

export function board(): BoardScreen | undefined {
  for (const id of boards) {
    const window = openWindow<BoardScreen>(id)
    if (window) return window
  }
  return undefined
}

/** The middle of a node. */
export const node =
  (find: () => Node | null | undefined): Target =>
  overlay => {
    const found = find()
    if (!found?.isValid) return undefined
    const { x, y } = found.toWorld()
    return overlay.toLocal(x, y)
  }

/** The first of these items that lies on the board in this state. */
export const item =
  (ids: number | readonly number[], state = MergeItemStatus.Normal): Target =>
  overlay => {
    for (const id of [ids].flat() as number[]) {
      const place = board()?.getAppointidGetPos(id, state)
      if (place && (place.x !== 0 || place.y !== 0)) return overlay.toLocal(place.x, place.y)
    }
    return undefined
  }

export const cell =
  (index: number): Target =>
  overlay => {
    const place = board()?.getAppointidPosByIndex(index)
    return place && overlay.toLocal(place.x, place.y)
  }

export const infoBar = node(() => board()?.propDes.node)
/** What the chosen container wants. */
export const wishes = node(() => board()?.propDes.inputPropTipView)
export const holdingArea = node(() => board()?.mergeCacheCtrl)
export const orders = node(() => board()?.mergeTaskCtrl.node)

/** A window's paper. */
export const dialog = (id: WindowID): Target => node(() => openWindow(id)?.node.child('uiNode'))

/** The cell that the guide was told of. */
export const toldCell: Target = (overlay, param) => cell(param.index ?? -1)(overlay, param)

/** So far to the right and up of something. */
export const off =
  (target: Target, right: number, up: number): Target =>
  (overlay, param) => {
    const place = target(overlay, param)
    return place && { x: place.x + right, y: place.y + up }
  }

/** Where the board of an activity shows its level, as large as it is, with the button that claims the next one. */
interface LevelPanel {
  node: Node
  receiveBtn: Node
}
const panel = () => (board() as (BoardScreen & { packView?: LevelPanel }) | undefined)?.packView
export const levelPanel = {
  middle: node(() => panel()?.node),
  button: node(() => panel()?.receiveBtn),
  size: (): [width: number, height: number] => [panel()?.node.width ?? 0, panel()?.node.height ?? 0],
}
