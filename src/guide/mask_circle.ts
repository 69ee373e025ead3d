import type { Point } from '../engine/Node'
import { screen } from '../engine/screen'
import { tween } from '../engine/Tween'
import { CutOut } from '../engine/widgets/CutOut'

const openRadius = 700

/** Dims the screen, except for a hole that moves from one target to the next. */
export class mask_circle extends CutOut {
  private center: Point = { x: 0, y: 0 }
  private size = { width: 300, height: 300 }
  private radius = 200
  isCircle = false
  /** The hole is as large as the screen. */
  isFullScreen = true

  override onLoad(): void {
    super.onLoad()
    this.onRestore()
  }

  /** Moves the hole to a rectangle. Its soft edge is at most as wide as the radius of its corners. */
  rectTo(
    seconds: number,
    center: Point,
    width: number,
    height: number,
    round = 0,
    feather = 0,
    done?: () => void,
  ): void {
    this.isCircle = false
    this.round = Math.min(round, width / 2, height / 2)
    this.feather = Math.min(feather, this.round)
    const [from, old] = [this.center, this.size]
    const isThere = isSame(from, center) && old.width === width && old.height === height
    this.move(
      isThere ? 0 : seconds,
      share => {
        this.center = mix(from, center, share)
        this.size = {
          width: old.width + share * (width - old.width),
          height: old.height + share * (height - old.height),
        }
      },
      done,
    )
  }

  circleTo(seconds: number, center: Point, radius: number, feather = 0, done?: () => void): void {
    this.isCircle = true
    this.feather = feather
    const [from, old] = [this.center, this.radius]
    this.move(
      isSame(from, center) && old === radius ? 0 : seconds,
      share => {
        this.center = mix(from, center, share)
        this.radius = old + share * (radius - old)
      },
      done,
    )
  }

  /** Opens the hole to just the node. */
  setNodeSize(): void {
    const { x, y, width, height } = this.node
    this.radius = Math.hypot(width, height) / 2
    this.rectTo(0, { x, y }, width, height)
  }

  /** Opens the hole to the whole screen. */
  onRestore(): void {
    this.center = { x: 0, y: 0 }
    this.size = { width: screen.width, height: screen.height }
    this.radius = openRadius
    this.isFullScreen = true
    this.show()
  }

  /** Moves may overlap: the one that was started last places the hole, and each calls `done` at its end. */
  private move(seconds: number, go: (share: number) => void, done = () => {}): void {
    this.isFullScreen = false
    const step = (share: number) => {
      go(share)
      this.show()
    }
    if (seconds > 0) tween(this.node).run(seconds, step).call(done).start()
    else {
      step(1)
      done()
    }
  }

  private show(): void {
    const { x, y } = this.center
    const width = this.isCircle ? 2 * this.radius : this.size.width
    const height = this.isCircle ? width : this.size.height
    if (this.isCircle) this.round = this.radius
    this.hole = { x: x - width / 2, y: y - height / 2, width, height }
  }
}

const isSame = (one: Point, other: Point) => one.x === other.x && one.y === other.y

const mix = (from: Point, to: Point, share: number): Point => ({
  x: from.x + share * (to.x - from.x),
  y: from.y + share * (to.y - from.y),
})
