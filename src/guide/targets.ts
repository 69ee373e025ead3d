import type { Node, Point } from '../engine/Node'
import type { UIBase } from '../framework/windows/UIBase'
import { UIManager } from '../framework/windows/UIManager'
import type { WindowID } from '../framework/windows/WindowID'
import type { GuideStepParam } from './GuideManager'

/** Finds what a step is about, in the space of the guide's window; nothing while it isn't on the screen. */
export type Target = (overlay: Node, param: GuideStepParam) => Point | undefined

export function findOpenWindow<T extends UIBase>(id: WindowID): T | undefined {
  const window = UIManager.Instance.FindWindow<T>(id)
  return window?.isOpen ? window : undefined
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

/** A window's paper. */
export const paperOf = (id: WindowID): Target => node(() => findOpenWindow(id)?.node.child('uiNode'))

/** This far to the right of something, and this far above it. */
export const shifted =
  (target: Target, right: number, up: number): Target =>
  (overlay, param) => {
    const point = target(overlay, param)
    return point && { x: point.x + right, y: point.y + up }
  }
