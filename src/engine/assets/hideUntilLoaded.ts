import { Component } from '../Component'
import type { Node } from '../Node'
import { isLoading, LoadingGate } from './loading'

/** Hides its node until everything on it has been loaded. */
class Unseen extends Component {
  private gate!: LoadingGate

  override onLoad(): void {
    this.gate = new LoadingGate(this.node)
    this.node.view.renderable = false
  }

  override update(dt: number): void {
    if (!this.gate.isOpen(dt)) return
    this.node.view.renderable = true
    this.destroy()
  }
}

/** For a part that appears in something that is open already, such as a page or a list. */
export function hideUntilLoaded(part: Node): void {
  if (isLoading(part) && !part.getComponent(Unseen)) part.addComponent(Unseen)
}
