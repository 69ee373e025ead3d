import { Component } from '../../../engine/Component'
import type { Node } from '../../../engine/Node'
import { tween } from '../../../engine/Tween'

/** A coin that turns over and over while it flies. */
export class coinItem extends Component {
  face!: Node

  override start(): void {
    tween(this.face).to(0.12, { scaleX: 0.3 }).to(0.12, { scaleX: 1 }).repeat().start()
  }
}
