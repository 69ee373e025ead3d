import { Graphics } from 'pixi.js'
import { Component } from '../Component'
import type { Point } from '../Node'
import { addSettings } from './settings'

/** Fills the shape between some points of its node's space with the node's colour. */
export class Polygon extends Component {
  declare points: readonly Point[]
  private readonly shape = new Graphics()

  override onLoad(): void {
    this.node.attachView(this.shape)
    this.refresh()
  }

  override onDestroy(): void {
    this.node.detachView(this.shape)
    this.shape.destroy()
  }

  override onNodeChange(): void {
    this.refresh()
  }

  refresh(): void {
    this.shape.clear()
    this.shape.renderable = this.enabled
    if (this.points.length > 2) {
      this.shape.poly(this.points.map(({ x, y }) => ({ x, y: -y }))).fill(this.node.color)
    }
  }
}

addSettings(Polygon, { points: [] })
