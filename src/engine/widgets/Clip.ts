import { Graphics } from 'pixi.js'
import { Component } from '../Component'
import { defineWidget, type WidgetProps } from '../jsx/elements'
import { addSettings } from './settings'

/** Hides what its node and the children show outside the node's rectangle, and takes no touches there. */
export class Clip extends Component {
  /** Radius of the corners. */
  declare round: number
  private readonly shape = new Graphics()

  override onLoad(): void {
    this.node.clipsTouches = true
    this.node.attachView(this.shape)
    this.node.view.mask = this.shape
    this.refresh()
  }

  override onDestroy(): void {
    this.node.clipsTouches = false
    this.node.view.mask = null
    this.node.detachView(this.shape)
    this.shape.destroy()
  }

  override onNodeChange(): void {
    this.refresh()
  }

  refresh(): void {
    const { x, y, width, height } = this.node.rect
    this.shape
      .clear()
      .roundRect(x, -y - height, width, height, this.round)
      .fill(0xffffff)
  }
}

addSettings(Clip, { round: 0 })

defineWidget('clip', Clip)
declare module '../jsx/elements' {
  interface Elements {
    clip: WidgetProps<Clip>
  }
}
