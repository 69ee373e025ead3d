import type { Node } from './Node'
import { stopTweens } from './Tween'

/** Nodes that wait, off the screen, to be used again. */
export class NodePool {
  private readonly nodes: Node[] = []

  get size(): number {
    return this.nodes.length
  }

  /** Takes a node out; null when none is left. */
  get(): Node | null {
    return this.nodes.pop() ?? null
  }

  /** Takes a node off its parent, ends its tweens and keeps it. */
  put(node: Node): void {
    if (!node.isValid || this.nodes.includes(node)) return
    node.removeFromParent()
    stopTweens(node)
    this.nodes.push(node)
  }

  /** Destroys all that wait. */
  clear(): void {
    for (const node of this.nodes) node.destroy()
    this.nodes.length = 0
  }
}
