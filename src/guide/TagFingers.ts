import type { Node } from '../engine/Node'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { instanceOf } from '../host/instances'
import { UIFingerShow } from './UIFingerShow'

declare module '../framework/windows/payloads' {
  interface EventPayloads {
    [GameEvent.RefreshRedState]: [{ redTag: string; isShow: boolean }]
  }
}

/** Lets fingers point at what can be done. There is one for each tag, made when it is first needed. */
export class TagFingers {
  static get Instance(): TagFingers {
    return instanceOf(TagFingers)
  }

  /** The fingers by their tags; null while one is being loaded. */
  private readonly fingers = new Map<string, Node | null>()

  /**
   * Shows a finger at a node, or hides it. If it has gone with its parent, a new one is made. `isFromAbove`
   * is for nodes where something would cover it below.
   */
  showFinger(parent: Node, tag: string, isShow = true, isFromAbove = false): void {
    const known = this.fingers.get(tag)
    if (known === null || known?.isValid) {
      point(tag, isShow)
      return
    }
    this.fingers.set(tag, null)
    LoaderManager.Instance.loadPrefab('prefabs/ui/UIFingerShow', node => {
      if (!node) return
      this.fingers.set(tag, node)
      if (!parent.isValid) {
        node.destroy()
        return
      }
      if (isFromAbove) node.angle = 180
      parent.addChild(node)
      node.getComponent(UIFingerShow)!.setFingler(tag, isShow)
    })
  }

  hideFinger(tag: string): void {
    point(tag, false)
  }
}

function point(redTag: string, isShow: boolean): void {
  EventMonitor.Instance.Dispach(GameEvent.RefreshRedState, { redTag, isShow })
}
