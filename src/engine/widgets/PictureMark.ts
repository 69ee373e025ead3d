import { BufferImageSource, NineSliceSprite, Texture } from 'pixi.js'
import { ease } from '../ease'
import type { Rect } from '../Node'
import { stopTweens, tween } from '../Tween'

/** What comes sooner leaves no mark. */
export const markSeconds = 0.3
const fadeSeconds = 0.25

const radius = 16
const edge = 3
/** Red, green and blue. The edge is seen on paper, the light inside on wood. */
const inside = [255, 246, 226]
const outline = [214, 178, 134]
const opacity = 0.55

/** A soft, rounded place for a picture that is still on its way. */
export class PictureMark extends NineSliceSprite {
  /** What others lie on hides what is behind it. */
  constructor(isPanel: boolean) {
    super({ texture, leftWidth: radius, rightWidth: radius, topHeight: radius, bottomHeight: radius })
    this.alpha = 0
    const alpha = isPanel ? 1 : opacity
    tween<PictureMark>(this).to(fadeSeconds, { alpha }, ease.sineOut).start()
  }

  fit({ x, y, width, height }: Rect): void {
    const scale = Math.min(1, width / (2 * radius), height / (2 * radius))
    this.scale.set(scale)
    this.setSize(width / scale, height / scale)
    this.position.set(x, -y - height)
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
    const colour = depth < edge ? outline : inside
    const alpha = Math.min(Math.max(depth, 0), 1)
    resource.set(
      [...colour, 255].map(value => value * alpha),
      4 * pixel,
    )
  }
  return new BufferImageSource({ resource, width: size, height: size, alphaMode: 'premultiplied-alpha' })
}

const texture = new Texture({ source: drawDisc() })
