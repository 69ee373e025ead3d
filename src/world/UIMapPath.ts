import { Component } from '../engine/Component'
import type { Node, Point } from '../engine/Node'
import type { RowId } from '../framework/tables/ConfigManager'
import { FlashMap } from './FlashMap'
import { MapManager } from './MapManager'
import type { MapLayoutData } from './mapData'

/** Farther than this, nothing is near. */
const [farFromStar, farFromPoint, farFromView] = [100_000, 10_000, 1000]
/** Directions are smaller numbers than this; larger ones name a point. */
const lastDirection = 5

/** What is around somebody at a point. */
export interface Insert {
  name: string
  isExit: string | undefined
  /** Nobody stops there. */
  isPassed: boolean
}

/** Where people walk on a map. */
export class UIMapPath extends Component {
  /** What the map file says. */
  data: MapLayoutData | null = null
  readonly recordPath = new Map<number, Point>()
  /** The thing under which somebody is drawn at a point. */
  readonly recordInsert = new Map<number, string>()
  readonly recordIsAllExit = new Map<number, string | undefined>()
  /** The points at which nobody stops. */
  private readonly passed = new Set<RowId>()
  /** The stretches of the map by their keys. */
  arena = new Map<string, FlashMap>()

  override onLoad(): void {
    this.init()
  }

  init(): void {
    if (this.recordPath.size > 0) return
    for (const { i, x, y, r = '', m, isPassed } of this.data?.mapPath.mapPathItem ?? []) {
      this.recordPath.set(i, { x: x || 1, y: y || 1 })
      this.recordInsert.set(i, r)
      this.recordIsAllExit.set(i, m)
      if (isPassed) this.passed.add(i)
    }
    const stretches = this.node.children.map(
      child => [child.name.replace('arena', ''), child.getComponent(FlashMap)!] as const,
    )
    // An object lists numeric keys first, in ascending order.
    this.arena = new Map(Object.entries(Object.fromEntries(stretches)))
  }

  getPosByIndex(id: RowId): Point | null {
    return this.recordPath.get(id) ?? null
  }

  getIndexArry(ids: readonly RowId[]): Point[] {
    return ids.flatMap(id => this.getPosByIndex(id) ?? [])
  }

  /** Under which thing somebody is drawn at each point, and for which directions that holds. */
  getInsertNodeArry(ids: readonly RowId[]): Insert[] {
    return ids
      .map(Number)
      .filter(id => this.recordPath.has(id))
      .map(id => ({
        name: this.recordInsert.get(id)!,
        isExit: this.recordIsAllExit.get(id),
        isPassed: this.passed.has(id),
      }))
  }

  /**
   * The way to the first of these stars, as the ids of its first and its last point. The flag says that it
   * ends to the right of the star. Null when there is no room to stand.
   */
  getNearPathInPos(path: string, stars: Point[], from: Point): [path: string, isRight: boolean] | null {
    const ids = idsIn(path)
    const [star] = stars
    const isFree = (id: number) => {
      if (this.passed.has(id)) return false
      const { x, y } = this.recordPath.get(id)!
      return !stars.some(one => Math.abs(one.x - x) < 30 && one.y - y > -15 && one.y - y < 85)
    }
    const target =
      star &&
      this.nearest(
        ids.filter(id => this.recordPath.has(id) && isFree(id)),
        star,
        farFromStar,
      )
    if (!target) return null
    const goal = this.recordPath.get(target)!
    const side = this.getDirectionWithNpcLine(ids, from, target)
    const others = ids.filter(id => id !== target)
    const start = side === '0' ? this.nearest(others, goal, farFromStar) : side
    return start ? [`${start}|${target}`, goal.x > star.x] : null
  }

  /** A short way that ends near a point of the map, wherever people walk there. */
  getWayNear(point: Point, from: Point): [path: string, isRight: boolean] | null {
    const ways = [...this.arena.values()].map(({ path }) => path)
    return this.getNearPathInPos(ways.join('|'), [point], from)
  }

  /** The point next to another one on the side from which somebody comes; "0" for none. */
  getDirectionWithNpcLine(ids: RowId[], from: Point, pointId: RowId): string {
    const [fixed] = (this.recordIsAllExit.get(pointId) ?? '').split('|')
    if (Number(fixed) > lastDirection) return fixed!
    const goal = this.getPosByIndex(pointId)
    if (!goal) return '0'
    const isOnSide = (id: number) => {
      const other = this.recordPath.get(id)
      return (
        !!other &&
        id !== pointId &&
        other.x > goal.x === from.x > goal.x &&
        other.y > goal.y === from.y > goal.y
      )
    }
    return String(this.nearest(ids.map(Number).filter(isOnSide), goal, farFromPoint) ?? 0)
  }

  /** The points of the stretch that shows a thing. */
  getArenaInView(propId: RowId): string | null {
    const key = MapManager.Instance.getCurrentMapData(propId)?.arenaView
    return this.arena.get(String(key))?.path ?? null
  }

  /** The stretch around a point of `content`, the node that scrolls with the map; 0 when there is none. */
  getArenaInViewPoint(point: Point, content: Node, scale: number): string | 0 {
    let [best, distance]: [string | 0, number] = [0, farFromView]
    for (const { node, propIds } of this.arena.values()) {
      const world = node.toWorld()
      const position = content.toLocal(world.x, world.y)
      const [x, y] = [Math.abs(position.x - point.x), Math.abs(position.y - point.y)]
      const isNear = x < 200 + 300 * scale && y < 400 + 100 * scale
      if (isNear && Math.hypot(x, y) < distance) [best, distance] = [propIds, Math.hypot(x, y)]
    }
    return best
  }

  private nearest(ids: number[], to: Point, limit: number): number | undefined {
    let [best, distance]: [number | undefined, number] = [undefined, limit]
    for (const id of ids) {
      const point = this.recordPath.get(id)
      const far = point ? Math.hypot(point.x - to.x, point.y - to.y) : limit
      if (far < distance) [best, distance] = [id, far]
    }
    return best
  }
}

const idsIn = (path: string): number[] => path.split('|').map(Number)
