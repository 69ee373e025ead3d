import { blackFrame } from '../engine/assets/types'
import { clone } from '../engine/clone'
import { Node, type Point } from '../engine/Node'
import { Polygon } from '../engine/widgets/Polygon'
import { Sprite } from '../engine/widgets/Sprite'

/** Whether points and nodes overlap. */
export class NodeUtils {
  /**
   * The corners of a node, rotated or not, in its parent's space: lower left, upper left, upper right, lower
   * right. Takes the anchor as the centre and ignores scales. Null for a negative angle. `draw` also shows
   * them as a filled shape, for debugging.
   */
  static calculateBoundaryPoint(node: Node, draw = false): Point[] | null {
    const { x, y, width, height, angle } = node
    if (angle < 0) return null
    const turn = (angle * Math.PI) / 180
    const [sin, cos] = [Math.sin(turn), Math.cos(turn)]
    const around = [
      [-1, -1],
      [-1, 1],
      [1, 1],
      [1, -1],
    ].map(([right, up]) => {
      const dx = (right! * width) / 2
      const dy = (up! * height) / 2
      return { x: dx * cos - dy * sin, y: dy * cos + dx * sin }
    })
    if (draw) showCorners(node, around)
    return around.map(corner => ({ x: x + corner.x, y: y + corner.y }))
  }

  /** Whether a point lies in a parallelogram or on its edge. The corners come in order around it. */
  static IsPointInMatrix(p1: Point, p2: Point, p3: Point, p4: Point, p: Point): boolean {
    const cross = (a: Point, b: Point) => (b.x - a.x) * (p.y - a.y) - (p.x - a.x) * (b.y - a.y)
    return cross(p1, p2) * cross(p3, p4) >= 0 && cross(p2, p3) * cross(p4, p1) >= 0
  }

  /** Whether the direction from the centre to a point lies between two angles, in degrees from 0 to 360. */
  static judgePosInCircular(p: Point, center: Point, lower: number, upper: number): boolean {
    const angle = (Math.atan2(p.y - center.y, p.x - center.x) * 180) / Math.PI
    const direction = angle < 0 ? angle + 360 : angle
    return lower <= direction && direction <= upper
  }

  /** Whether two upright nodes overlap, each taken as centred on its anchor. Touching edges don't. */
  static twoNodeIsIntersect(a: Node, b: Node): boolean {
    const world = a.toWorld()
    const q = b.parent ? b.parent.toLocal(world.x, world.y) : world
    const scaleA = NodeUtils.getNodeRealScale(a)
    const scaleB = NodeUtils.getNodeRealScale(b)
    const reachX = (b.width * Math.abs(scaleB.scaleX) + a.width * Math.abs(scaleA.scaleX)) / 2
    const reachY = (b.height * Math.abs(scaleB.scaleY) + a.height * Math.abs(scaleA.scaleY)) / 2
    return Math.abs(q.x - b.x) < reachX && Math.abs(q.y - b.y) < reachY
  }

  /** A node's scale as it is seen: its own times those of all above it. */
  static getNodeRealScale(node: Node): { scaleX: number; scaleY: number } {
    let [scaleX, scaleY] = [1, 1]
    for (let one: Node | null = node; one; one = one.parent) {
      scaleX *= one.scaleX
      scaleY *= one.scaleY
    }
    return { scaleX, scaleY }
  }

  /** Where a node stands, in the space of another. */
  static getRelativePosition(node: Node, target: Node): Point {
    const world = (node.parent ?? node).toWorld(node.x, node.y)
    return target.toLocal(world.x, world.y)
  }

  /** Whether a point of the world lies in the upright rectangle around a node, or on its edge. */
  static isPosOnNodeRect(point: Point, node: Node): boolean {
    const { x, y, width, height } = node.worldRect
    return point.x >= x && point.x <= x + width && point.y >= y && point.y <= y + height
  }

  /** Makes a black area. Its ancestors don't receive the "touchend" of a touch that ends on it. */
  static async getBlackBg(
    parent: Node | null = null,
    color: number,
    width: number,
    height: number,
  ): Promise<Node> {
    const node = new Node('modelbg')
    node.color = color
    node.setSize(width, height)
    node.addComponent(Sprite).spriteFrame = blackFrame
    node.on('touchend', touch => touch.stop())
    parent?.addChild(node)
    return node
  }
}

/** Draws corners, which are given around the node's anchor, on an upright copy beside the node. */
function showCorners(node: Node, corners: Point[]): void {
  const copy = clone(node)
  copy.angle = 0
  const polygon = copy.getComponent(Polygon) ?? copy.addComponent(Polygon)
  polygon.points = corners
  node.parent?.addChild(copy)
}
