import { Component } from '../Component'
import type { Node } from '../Node'
import { awaitsSome, Opening } from './awaited'

/** Keeps its node out of sight until that is whole. */
class Unseen extends Component {
  private opening!: Opening

  override onLoad(): void {
    this.opening = new Opening(this.node)
    this.node.view.renderable = false
  }

  override update(dt: number): void {
    if (!this.opening.isReady(dt)) return
    this.node.view.renderable = true
    this.destroy()
  }
}

/** For a part that shows up in what is open already, such as a page or a list. */
export function hideUntilWhole(part: Node): void {
  if (awaitsSome(part) && !part.getComponent(Unseen)) part.addComponent(Unseen)
}
