import { Graphics } from 'pixi.js'
import { Component } from '../Component'
import type { ScrollView } from './ScrollView'

const thickness = 8
const minLength = 60
const restingOpacity = 90
const movingOpacity = 200

/** The thin bar at the right edge of a list that is longer than its window. Scroll views make their own. */
export class ScrollBar extends Component {
  /** Colour of all bars. */
  static color = 0x000000

  list!: ScrollView
  private readonly shape = new Graphics()
  private length = 0

  override onLoad(): void {
    this.node.attachView(this.shape)
  }

  override onDestroy(): void {
    this.node.detachView(this.shape)
    this.shape.destroy()
  }

  override update(dt: number): void {
    const { view, content, offset, maxOffset, isMoving } = this.list
    this.shape.visible = maxOffset.y > 0
    if (!this.shape.visible) return
    const { x, y, width, height } = view.rect
    const length = Math.max((height * height) / content.height, minLength)
    const share = Math.min(Math.max(offset.y / maxOffset.y, 0), 1)
    this.node.setPosition(x + width - thickness, y + height - (height - length) * share)
    const opacity = isMoving ? movingOpacity : restingOpacity
    this.node.opacity += (opacity - this.node.opacity) * Math.min(8 * dt, 1)
    if (length !== this.length) this.draw(length)
  }

  private draw(length: number): void {
    this.length = length
    this.shape
      .clear()
      .roundRect(-thickness / 2, 0, thickness, length, thickness / 2)
      .fill(ScrollBar.color)
  }
}
