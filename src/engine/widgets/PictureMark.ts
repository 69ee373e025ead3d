import { BufferImageSource, NineSliceSprite, Texture } from 'pixi.js'
import { ease } from '../ease'
import type { Rect } from '../Node'
import { screen } from '../screen'
import { stopTweens, tween } from '../Tween'

/** Pictures that load within this many seconds get no mark. */
export const markSeconds = 0.3
const fadeSeconds = 0.25

/** Of the disc, in pixels; corners are half as large. */
const radius = 32
const edge = 4
/** The edge is darker than what is inside. */
const [inside, outline] = [255, 216]
/** A picture's mark has to be seen on paper and on wood. A panel's is paper, and hides what is behind it. */
const [ofPicture, ofPanel] = [
  { tint: 0xead5b0, alpha: 0.6 },
  { tint: 0xfff6e2, alpha: 1 },
]

/** A soft placeholder for a picture that is still loading. */
export class PictureMark extends NineSliceSprite {
  constructor(private readonly isPanel: boolean) {
    super({ texture, leftWidth: radius, rightWidth: radius, topHeight: radius, bottomHeight: radius })
    const { tint, alpha } = isPanel ? ofPanel : ofPicture
    this.tint = tint
    this.alpha = 0
    tween<PictureMark>(this).to(fadeSeconds, { alpha }, ease.sineOut).start()
  }

  /** Pictures about as high as wide get a round mark, those much wider than the screen none. */
  fit({ x, y, width, height }: Rect): void {
    const [shorter, longer] = [Math.min(width, height), Math.max(width, height)]
    const isRound = !this.isPanel && longer < 1.3 * shorter
    const scale = Math.min(isRound ? Number.POSITIVE_INFINITY : 0.5, shorter / (2 * radius))
    this.scale.set(scale)
    this.setSize(width / scale, height / scale)
    this.position.set(x, -y - height)
    this.renderable = width <= 1.2 * screen.width
  }

  override destroy(): void {
    stopTweens(this)
    super.destroy()
  }
}

/** A disc with an edge, whose middle stretches. */
function drawDisc(): BufferImageSource {
  const size = 2 * radius
  const resource = new Uint8Array(4 * size * size)
  for (let pixel = 0; pixel < size * size; pixel++) {
    const [x, y] = [(pixel % size) + 0.5 - radius, Math.floor(pixel / size) + 0.5 - radius]
    const depth = radius - Math.hypot(x, y)
    const light = depth < edge ? outline : inside
    const alpha = Math.min(Math.max(depth, 0), 1)
    resource.set([light * alpha, light * alpha, light * alpha, 255 * alpha], 4 * pixel)
  }
  return new BufferImageSource({ resource, width: size, height: size, alphaMode: 'premultiplied-alpha' })
}

const texture = new Texture({ source: drawDisc() })
