import { type Container, Mesh, MeshGeometry, NineSliceSprite, Sprite as Picture, Rectangle } from 'pixi.js'
import { assets } from '../assets/assets'
import { loadForComponent } from '../assets/loadForComponent'
import { trackLoading } from '../assets/loading'
import { SpriteFrame } from '../assets/types'
import { engine } from '../Engine'
import { defineWidget, type WidgetProps } from '../jsx/elements'
import { stopTweens, tween } from '../Tween'
import { type Fill, fillShape } from './fillShape'
import { setGrey } from './grey'
import { markSeconds, PictureMark } from './PictureMark'
import { SizedWidget } from './SizedWidget'
import { addSettings } from './settings'

/**
 * A picture, tinted by its node's colour. A node without a size gets that of the picture; where only one side
 * is set, the other keeps the proportions. Pictures with a border stretch between their edges.
 */
export class Sprite extends SizedWidget {
  static override copied = [...SizedWidget.copied, 'frame']

  /** Shrinks the picture into a square with sides of this length, or a box of this width and height. */
  declare fit: number | readonly [number, number] | null
  declare grey: boolean
  /** Shows a part of the picture only: `fillRange` of the whole from `fillStart` on, both shares of 1. */
  declare fill: Fill | null
  declare fillStart: number
  declare fillRange: number

  private wanted: SpriteFrame | string | null = null
  private shown: SpriteFrame | null = null
  private view: Picture | NineSliceSprite | Mesh<MeshGeometry> | null = null
  /** True below the title while the node is hidden, since pictures of visible nodes are requested first. */
  private isHeldBack = false
  /** Stands in for a picture that loads slowly. */
  private mark: PictureMark | null = null

  /**
   * What to show: a loaded picture, or the path of one, which begins with its bundle unless that is
   * `resources`: "atlas:merge/shop/item_jinbi1". A soft mark stands in for a picture that loads slowly.
   */
  get frame(): SpriteFrame | string | null {
    return this.wanted
  }
  set frame(value: SpriteFrame | string | null) {
    if (value === this.wanted) return
    this.wanted = value
    this.isHeldBack = false
    if (typeof value !== 'string') {
      this.show(value)
      return
    }
    this.show(assets.loaded(value, SpriteFrame))
    if (!this.shown) this.bringFrame(value)
  }

  private bringFrame(path: string): void {
    // Below the title, only pictures of visible nodes are requested.
    this.isHeldBack = engine.title !== null && !this.isRunning
    if (this.isHeldBack) return
    const isWanted = () => this.wanted === path
    loadForComponent(this, path, SpriteFrame, frame => this.show(frame), isWanted)
    this.scheduleOnce(this.markPlace, markSeconds)
  }

  /** The picture that is shown now. */
  get spriteFrame(): SpriteFrame | null {
    return this.shown
  }
  set spriteFrame(value: SpriteFrame | null) {
    this.frame = value
  }

  private show(frame: SpriteFrame | null): void {
    this.shown = frame
    if (!this.isValid) return
    this.bringPixels()
    this.refresh()
  }

  private readonly markPlace = () => {
    const { coming } = this
    if (this.shown || !coming || !this.enabled || this.fill || this.mark) return
    this.mark = new PictureMark(coming.border !== null)
    this.node.attachView(this.mark)
    this.refresh()
  }

  /** The picture that is still loading. Its size is known before its pixels have come. */
  private get coming(): SpriteFrame | null {
    return typeof this.wanted === 'string' ? assets.picture(this.wanted) : null
  }

  override onEnable(): void {
    if (this.isHeldBack) {
      const path = this.wanted as string
      this.wanted = null
      this.frame = path
    }
    this.bringPixels()
  }

  /** Loads the pixels again if they have been freed. */
  private bringPixels(): void {
    const { shown } = this
    if (!this.isRunning || shown?.isReady !== false) return
    shown
      .load()
      .catch(() => {})
      .finally(trackLoading(this, () => this.shown === shown))
  }

  override onDestroy(): void {
    this.removeView()
    this.removeMark()
  }

  refresh(): void {
    const frame = this.shown
    if (!frame) {
      this.removeView()
      const { coming } = this
      if (coming) {
        this.readSize()
        this.writeSize(...this.sizeOf(coming))
        this.mark?.fit(this.node.rect)
      } else {
        this.removeMark()
      }
      return
    }
    this.readSize()
    this.writeSize(...this.sizeOf(frame))
    const { x, y, width, height } = this.node.rect
    const view = this.viewFor(frame)
    view.position.set(x, -y - height)
    if (view instanceof NineSliceSprite) {
      this.stretch(view, frame)
    } else {
      view.texture = frame.texture
      view.scale.set(width / frame.width, height / frame.height)
    }
    if (view instanceof Mesh) this.showPart(view.geometry, frame)
    view.tint = this.node.color
    view.renderable = this.enabled
    if (this.mark) this.fadeIn(view)
    setGrey(view, this.grey)
  }

  private sizeOf({ width, height }: SpriteFrame): [number, number] {
    const { givenWidth, givenHeight, fit } = this
    if (givenWidth !== null) return [givenWidth, givenHeight ?? (height * givenWidth) / width]
    if (givenHeight !== null) return [(width * givenHeight) / height, givenHeight]
    if (fit === null) return [width, height]
    const [maxWidth, maxHeight] = typeof fit === 'number' ? [fit, fit] : fit
    const scale = Math.min(maxWidth / width, maxHeight / height, 1)
    return [width * scale, height * scale]
  }

  /** The PixiJS object that can show this picture in the way that is wanted. */
  private viewFor(frame: SpriteFrame): Picture | NineSliceSprite | Mesh<MeshGeometry> {
    const Kind = this.fill ? Mesh : frame.border ? NineSliceSprite : Picture
    if (this.view instanceof Kind) return this.view
    this.removeView()
    const { texture } = frame
    if (this.fill) this.view = new Mesh({ texture, geometry: new MeshGeometry({}) })
    else this.view = frame.border ? new NineSliceSprite(texture) : new Picture(texture)
    this.node.attachView(this.view)
    return this.view
  }

  /** Stretches the picture between its edges. Its shadow reaches out of the node, as it does in the picture. */
  private stretch(view: NineSliceSprite, { texture, visiblePart, border, width, height }: SpriteFrame): void {
    const [left, top, right, bottom] = border!
    const part = texture.trim ?? texture.orig
    const outsideX = part.width - width
    const outsideY = part.height - height
    const room = this.node.width / (left + right - outsideX)
    // Without edges above and below it only stretches sideways, and its height decides the scale.
    const edgesAboveAndBelow = top + bottom - outsideY
    const scale =
      edgesAboveAndBelow < 0.01
        ? Math.min(room, this.node.height / height)
        : // Where there is no room for the edges, the whole picture is smaller.
          Math.min(room, this.node.height / edgesAboveAndBelow, 1)
    view.texture = visiblePart
    Object.assign(view, { leftWidth: left, topHeight: top, rightWidth: right, bottomHeight: bottom })
    view.setSize(this.node.width / scale + outsideX, this.node.height / scale + outsideY)
    view.scale.set(scale)
    view.x += (texture.trim?.x ?? 0) * scale
    view.y += (texture.trim?.y ?? 0) * scale
  }

  /** Cuts the picture down to the part that `fill` wants; transparent edges don't count. */
  private showPart(geometry: MeshGeometry, { texture, width, height }: SpriteFrame): void {
    const shape = fillShape(this.fill!, this.fillStart, this.fillRange)
    const area = texture.trim ?? new Rectangle(0, 0, width, height)
    geometry.positions = Float32Array.from(shape, (share, i) =>
      i % 2 === 0 ? area.x + share * area.width : area.y + share * area.height,
    )
    geometry.uvs = geometry.positions.map((position, i) => position / (i % 2 === 0 ? width : height))
    const triangles = shape.length / 2 - 2
    // All triangles share the first corner.
    geometry.indices = Uint32Array.from({ length: triangles * 3 }, (_, i) =>
      i % 3 === 0 ? 0 : Math.floor(i / 3) + (i % 3),
    )
  }

  private fadeIn(view: Container): void {
    this.removeMark()
    view.alpha = 0
    tween(view).to(0.2, { alpha: 1 }).start()
  }

  private removeMark(): void {
    if (!this.mark) return
    this.node.detachView(this.mark)
    this.mark.destroy()
    this.mark = null
  }

  private removeView(): void {
    if (!this.view) return
    stopTweens(this.view)
    this.node.detachView(this.view)
    this.view.destroy()
    this.view = null
  }
}

addSettings(Sprite, { fit: null, grey: false, fill: null, fillStart: 0, fillRange: 1 })

defineWidget('sprite', Sprite)
declare module '../jsx/elements' {
  interface Elements {
    sprite: WidgetProps<Sprite>
  }
}
