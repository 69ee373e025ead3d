import type { Prefab } from '../../engine/jsx/build'
import { Node, type Point } from '../../engine/Node'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { FurnitureSkinManager } from '../../looks/FurnitureSkinManager'
import { MapManager } from '../../world/MapManager'
import type { UIMapView } from '../view/UIMapView'
import { MapFurnitureStar } from './MapFurnitureStar'
import { zoomInOn } from './showNewFurniture'

/** Above all that stands on the map. */
const order = 99_999
const [dimmed, bright] = [150, 255]

/** The bubbles over all furniture for which the player has a choice. */
export class FurnitureStars {
  private readonly layer = new Node('furnitureStars')
  private readonly stars = new Map<RowId, Node>()

  constructor(
    private readonly map: UIMapView,
    prefab: Prefab,
    groups: RowId[],
    onTap: (group: RowId) => void,
  ) {
    map.mapNode!.addChild(this.layer, order)
    for (const group of groups) {
      const point = this.pointOver(group)
      if (!point) continue
      const star = prefab.create()
      star.name = `furnitureStar${group}`
      star.setPosition(point.x, point.y)
      this.layer.addChild(star)
      star.getComponent(MapFurnitureStar)!.init(group, onTap)
      this.stars.set(group, star)
    }
    this.refreshFurnitureStarScale()
    EventMonitor.Instance.on(GameEvent.ViewChangeScale, this.refreshFurnitureStarScale, this)
  }

  /** The smaller the map is shown, the larger they stand on it. */
  private refreshFurnitureStarScale(): void {
    for (const star of this.stars.values()) star.scale = 2 - this.map.camera.scale
  }

  /** Over the middle of what players build first there; nowhere on a map that doesn't have it. */
  private pointOver(group: RowId): Point | undefined {
    const points = nodesOf(group).map(node => {
      const world = node.toWorld()
      return this.layer.toLocal(world.x, world.y)
    })
    if (!points.length) return undefined
    const middle = (axis: 'x' | 'y') => points.reduce((sum, one) => sum + one[axis], 0) / points.length
    const [x = 0, y = 0] = ConfigManager.Instance.getDataByID('skinGroup', group)?.offset ?? []
    return { x: middle('x') + x, y: middle('y') + y }
  }

  /** Goes to the one of these groups that is nearest to what the player sees. */
  moveToClosest(groups: RowId[]): void {
    const { map } = this
    const middle = map.viewPoint.toWorld()
    const distanceOf = (group: RowId) => {
      const world = this.stars.get(group)!.toWorld()
      return Math.hypot(world.x - middle.x, world.y - middle.y)
    }
    const [closest] = groups
      .filter(group => this.stars.has(group))
      .sort((a, b) => distanceOf(a) - distanceOf(b))
    if (closest) this.moveTo(closest)
  }

  moveTo(group: RowId): void {
    const prop = FurnitureSkinManager.Instance.getOneMapIdFormGroup(group)
    if (prop) zoomInOn(this.map, prop, () => {})
  }

  /** Dims all others. */
  choose(group: RowId): void {
    for (const [of, star] of this.stars) star.opacity = of === group ? bright : dimmed
  }

  destroy(): void {
    EventMonitor.Instance.ClearTarget(this)
    this.layer.destroy()
  }
}

function nodesOf(group: RowId): Node[] {
  const furniture = FurnitureSkinManager.Instance
  const [first] = furniture.getFntListByGroup(group)
  const props = first ? furniture.getMapIdByFntId(first) : []
  return props.flatMap(id => MapManager.Instance.getPropNode(id) ?? [])
}
