import { Component } from '../../engine/Component'
import { defineWidget, type WidgetProps } from '../../engine/jsx/elements'
import { Node } from '../../engine/Node'
import { Sprite } from '../../engine/widgets/Sprite'

const colours = [0xffc83d, 0xff6b5a, 0x5ac8f5, 0x7bd957, 0xc58bff, 0xffffff]

interface Scrap {
  node: Node
  speed: number
  /** How far it swings to the side, and how fast. */
  swing: number
  pace: number
  x: number
}

/** Scraps of coloured paper that fall through the height of its node, for ever. */
export class Confetti extends Component {
  count = 40

  private scraps: Scrap[] = []
  private time = 0

  override onLoad(): void {
    const { width, height } = this.node
    for (let index = 0; index < this.count; index++) {
      const node = new Node('scrap')
      const size = 10 + 8 * Math.random()
      const sprite = node.addComponent(Sprite)
      sprite.frame = 'ui/common/white'
      node.setSize(size, size * (0.5 + Math.random()))
      node.color = colours[index % colours.length]!
      node.y = (Math.random() - 0.5) * height
      this.node.addChild(node)
      this.scraps.push({
        node,
        x: (Math.random() - 0.5) * width,
        speed: 90 + 110 * Math.random(),
        swing: 14 + 26 * Math.random(),
        pace: 1 + 2 * Math.random(),
      })
    }
  }

  override update(dt: number): void {
    this.time += dt
    const { height } = this.node
    for (const { node, x, speed, swing, pace } of this.scraps) {
      const turn = this.time * pace
      const y = node.y - speed * dt
      node.setPosition(x + swing * Math.sin(turn), y < -height / 2 ? y + height : y)
      node.angle = turn * 57
      node.scaleY = Math.cos(turn * 1.7)
    }
  }
}

defineWidget('confetti', Confetti)
declare module '../../engine/jsx/elements' {
  interface Elements {
    confetti: WidgetProps<Confetti>
  }
}
