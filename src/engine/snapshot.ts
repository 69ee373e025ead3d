import { Rectangle } from 'pixi.js'
import { SpriteFrame } from './assets/types'
import { engine } from './Engine'
import type { Node } from './Node'
import { screen } from './screen'

/**
 * A still picture of a node and all below it: of its rectangle, or of another one in its own space. Null where
 * nothing is drawn. The caller frees it with `texture.destroy(true)`.
 */
export function snapshot(node: Node, { x, y, width, height } = node.rect): SpriteFrame | null {
  if (!engine.drawer) return null
  const area = new Rectangle(x, -y - height, width, height)
  const texture = engine.drawer.snapshot(node.view, area, screen.pixelWidth / screen.width)
  return new SpriteFrame(node.name, texture, texture.width, texture.height)
}
