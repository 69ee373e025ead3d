import { Graphics } from 'pixi.js'
import { Component } from '../../engine/Component'
import { Node, type Point } from '../../engine/Node'

/** Lines and filled shapes of paper, drawn once. */
export class Cut extends Component {
  readonly shape = new Graphics()

  override onLoad(): void {
    this.node.attachView(this.shape)
  }

  override onDestroy(): void {
    this.node.detachView(this.shape)
    this.shape.destroy()
  }

  fill(outline: Point[], color: number): this {
    this.shape.poly(outline.map(flip)).fill(color)
    return this
  }

  line(points: Point[], width: number, color: number, alpha = 1): this {
    this.shape.poly(points.map(flip), false).stroke({ width, color, alpha, cap: 'round', join: 'round' })
    return this
  }
}

/** Graphics count y downwards, nodes upwards. */
const flip = ({ x, y }: Point): Point => ({ x, y: -y })

/** A new node with something cut out of paper. */
export function cutOf(name: string, parent: Node, position: Point): Cut {
  const node = new Node(name)
  node.setPosition(position.x, position.y)
  parent.addChild(node)
  return node.addComponent(Cut)
}
