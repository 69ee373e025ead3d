import { BlurFilter, Container, Rectangle, Sprite, Texture } from 'pixi.js'
import { isFullyLoaded } from '../assets/loading'
import { Component } from '../Component'
import { type Drawer, engine } from '../Engine'
import { defineWidget, type WidgetProps } from '../jsx/elements'
import type { Node } from '../Node'
import { screen } from '../screen'
import { screenRectIn } from './screenRectIn'

/** Pixels for a design unit: a blurred picture needs few. */
const resolution = 0.25
const blurWidth = 10
const shade = 0xa39f92
const fadeSeconds = 0.2

/** Windows that are closing, such as the dialog before this one. In the picture they would seem frozen. */
export const closingNodes = new WeakSet<Node>()

/**
 * A blurred, darker picture of all that stays below this node, over the whole screen. It is taken when the node
 * is shown and stands still from then on. Each dialog may have its own.
 */
export class Backdrop extends Component {
  private readonly view = new Sprite()
  private isStale = true
  /** The drawer's `restoreCount` when this picture was taken. */
  private restoreCount = 0
  /** Some of the scene's pictures were still missing when this one was taken. */
  private isBare = false
  private readonly redo = () => {
    this.isStale = true
  }

  override onLoad(): void {
    this.view.tint = shade
    this.node.attachView(this.view)
    screen.onChange(this.redo)
  }

  override onEnable(): void {
    this.isStale = true
    this.restoreCount = engine.drawer?.restoreCount ?? 0
    this.view.alpha = 0
  }

  override onDisable(): void {
    this.free()
  }

  override onDestroy(): void {
    screen.offChange(this.redo)
    this.node.detachView(this.view)
    this.view.destroy()
  }

  override update(dt: number): void {
    // Not before the first frame: a new window gets its z-order only after this node is enabled.
    if (this.isStale || this.isLost()) this.take()
    this.view.alpha = Math.min(this.view.alpha + dt / fadeSeconds, 1)
  }

  /** Whether a new picture is needed: the graphics card has lost it, or the scene has been completed. */
  private isLost(): boolean {
    const { drawer } = engine
    if (!drawer || drawer.isLost) return false
    const isBack = this.isBare && this.isSceneWhole
    if (drawer.restoreCount === this.restoreCount && !isBack) return false
    this.restoreCount = drawer.restoreCount
    return true
  }

  /** What the dialog itself is still loading doesn't count: it isn't seen behind the dialog. */
  private get isSceneWhole(): boolean {
    return isFullyLoaded(engine.root, this.node.parent)
  }

  private take(): void {
    this.isStale = false
    this.free()
    if (!engine.drawer) return
    const hidden = otherThanScene(this.node).filter(node => node.view.visible)
    for (const node of hidden) node.view.visible = false
    const area = new Rectangle(0, -screen.height, screen.width, screen.height)
    const sharp = new Sprite(engine.drawer.snapshot(engine.root.view, area, resolution))
    for (const node of hidden) node.view.visible = true
    this.isBare = !this.isSceneWhole

    area.y = 0
    this.view.texture = blurred(sharp, area, engine.drawer)
    sharp.destroy({ texture: true, textureSource: true })
    const { x, y, width, height } = screenRectIn(this.node)
    this.view.position.set(x, -y - height)
    this.view.setSize(width, height)
  }

  private free(): void {
    if (this.view.texture !== Texture.EMPTY) this.view.texture.destroy(true)
    this.view.texture = Texture.EMPTY
  }
}

export function compileBlurShader(drawer: Drawer): void {
  blurred(new Sprite(Texture.WHITE), new Rectangle(0, 0, 4, 4), drawer).destroy(true)
}

function blurred(sharp: Sprite, area: Rectangle, drawer: Drawer): Texture {
  // Blurring mixes the edges with whatever lies beyond them, so a larger copy lies below.
  const margin = 2.5 * blurWidth
  const larger = new Sprite({ texture: sharp.texture, x: -margin, y: -margin })
  larger.setSize(area.width + 2 * margin, area.height + 2 * margin)
  const both = new Container({ children: [larger, sharp] })
  both.filters = [new BlurFilter({ strength: blurWidth, quality: 4, resolution })]
  const texture = drawer.snapshot(both, area, resolution)
  larger.destroy()
  both.destroy()
  return texture
}

/** This node, all nodes that are drawn after it, and those before it that are closing. */
function otherThanScene(node: Node): Node[] {
  const found = [node]
  for (let one = node; one.parent; one = one.parent) {
    const { siblingIndex, parent } = one
    found.push(...parent.children.filter((other, index) => index > siblingIndex || closingNodes.has(other)))
  }
  return found
}

defineWidget('backdrop', Backdrop)
declare module '../jsx/elements' {
  interface Elements {
    backdrop: WidgetProps<Backdrop>
  }
}
