import { Component } from '../../engine/Component'

/** Turns its node for ever, clockwise, in eight steps a turn: its picture has eight petals. */
export class Spin extends Component {
  override onEnable(): void {
    this.schedule(() => {
      this.node.angle -= 45
    }, 0.1)
  }
}
