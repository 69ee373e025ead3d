import type { Point } from '../../engine/Node'

const [width, depth] = [75, 62]
/** How far its middle lies in front of the feet: behind somebody, people may pass closer. */
const before = 18
/** People who are this near to its middle, in radii, have come up to its edge. */
const atEdge = 1.08

/** The room that somebody takes on the ground, an ellipse, which others walk around. */
export class Room {
  constructor(
    private readonly feet: Point,
    private readonly size = 1,
  ) {}

  /** Whether a point lies in it, or within this share of the way from its middle to its edge. */
  has(point: Point, share = 1): boolean {
    const { x, y } = this.seen(point)
    return Math.hypot(x, y) < share
  }

  /** Whether a way ends at the edge, since its goal lies in the room. */
  endsWay(from: Point, to: Point): boolean {
    return this.has(to) && this.has(from, atEdge)
  }

  /** The next point of a way past it: the goal itself if that lies in it, null if it isn't in the way. */
  wayPast(from: Point, to: Point): Point | null {
    const [start, end] = [this.seen(from), this.seen(to)]
    const [x, y] = [end.x - start.x, end.y - start.y]
    const length = Math.hypot(x, y) || 1
    // The share of the way at which its middle is nearest.
    const share = -(start.x * x + start.y * y) / length ** 2
    if (share <= 0) return null
    if (this.has(to)) return to
    const nearest = { x: start.x + x * share, y: start.y + y * share }
    const gap = Math.hypot(nearest.x, nearest.y)
    if (share >= 1 || gap >= 1) return null
    // Whoever comes straight at somebody passes on the left.
    const [aside, far] = gap > 0.01 ? [nearest, gap] : [{ x: -y, y: x }, length]
    // The nearer they are, the more they go to the side: along a line that only touches the edge.
    const apart = Math.max(Math.hypot(start.x, start.y), 1.01)
    const wide = apart / Math.sqrt(apart ** 2 - 1) / far
    return {
      x: this.feet.x + aside.x * wide * width * this.size,
      y: this.feet.y + (aside.y * wide * depth - before) * this.size,
    }
  }

  /** Transforms a place so that the room becomes a circle with a radius of 1. */
  private seen({ x, y }: Point): Point {
    const { feet, size } = this
    return { x: (x - feet.x) / (width * size), y: ((y - feet.y) / size + before) / depth }
  }
}
