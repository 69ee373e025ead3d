import { trackLoading } from '../../engine/assets/loading'
import { Prefab as PrefabAsset } from '../../engine/assets/types'
import { Component } from '../../engine/Component'
import type { Prefab } from '../../engine/jsx/build'
import { Node } from '../../engine/Node'
import { Sprite } from '../../engine/widgets/Sprite'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import { log } from '../../framework/log'
import { FlashMap } from '../../world/FlashMap'
import { type ActionCodeName, EnterAniType } from '../../world/GameConstant'
import { MapManager } from '../../world/MapManager'
import {
  type MapArenaData,
  type MapElementData,
  type MapLayoutData,
  type Moving,
  movingParts,
} from '../../world/mapData'
import { UIMapPath } from '../../world/UIMapPath'
import { WorldMapManager } from '../../world/WorldMapManager'
import { Resident } from '../people/Resident'
import { House } from './House'
import { item, tapReach } from './item'
import { MapCarCtrl } from './MapCarCtrl'
import { MapCloudCtrl } from './MapCloudCtrl'
import { MapDrifing } from './MapDrifing'
import { MapEffectBase } from './MapEffectBase'
import { MapMoving } from './MapMoving'
import { MapSpine } from './MapSpine'
import { MapSprite } from './MapSprite'
import { MapSpriteCloud } from './MapSpriteCloud'

/** What lies above everything on a map. */
const foregroundOrder = 99_999
/** Clouds come in two shapes by turns, in the colours of what they hide. */
const cloudFrame = (id: string, index: number) => `map/cover/${id}${index % 2}`
const cloudSize = [620, 354] as const

const isOnCloud = (x: number, y: number) => Math.hypot(x / cloudSize[0], y / cloudSize[1]) < 0.45

const isMoving = (name: string): name is Moving => (movingParts as readonly string[]).includes(name)

interface Grounds {
  background: Prefab
  foreground?: Prefab
}

/** A whole map, built from its file. Windows come and go around it. */
export class MapScene extends Component {
  static readonly typeName = 'MapScene'

  private mapId = 1
  private standing = new Set<number>()
  private readonly houses = new Map<string, House>()
  /** Pictures that may be in the first view. */
  private preloaded: MapSprite[] = []

  build(mapId: number, data: MapLayoutData, { background, foreground }: Grounds): void {
    const { node } = this
    const manager = MapManager.Instance
    this.mapId = mapId
    this.standing = new Set(manager.getPropList())
    node.name = 'mapNode'
    const size = WorldMapManager.Instance.getMapSize(mapId)
    node.setSize(size.x, size.y)

    const ground = background.create()
    for (const piece of ground.children) if (!piece.getComponent(MapSprite)) piece.addComponent(MapSprite)
    node.addChild(ground)
    if (foreground) node.addChild(foreground.create(), foregroundOrder)
    this.addElement(node, data.layer, false).active = true
    this.addPaths(data)
    this.addPart('npc')
    this.addPart('car')
      .addComponent(MapCarCtrl)
      .setPath(data.car ?? [])
    // Clouds sway, and never over a star.
    this.addPart('star').zIndex = 1
    for (const sprite of this.preloaded) sprite.preLoadSf(manager.getViewPos(), manager.getViewScale())
    this.fetchAround([...ground.getComponentsInChildren(MapSprite), ...this.preloaded])
    this.preloaded = []
    this.addClouds(data)
  }

  /** Fetches these pictures one by one, the nearest first, so that they are there wherever players look. */
  private fetchAround(pictures: MapSprite[]): void {
    const manager = MapManager.Instance
    const [view, scale] = [manager.getViewPos(), manager.getViewScale()]
    const farOf = ({ node }: MapSprite) => {
      const { x, y } = node.toWorld()
      return Math.hypot(x * scale + view.x, y * scale + view.y)
    }
    const byDistance = pictures
      .map(picture => ({ picture, far: farOf(picture) }))
      .sort((a, b) => a.far - b.far)
    for (const { picture } of byDistance) {
      manager.preloadQueue(done => void picture.fetch().then(done, done))
    }
  }

  private addPart(name: string, parent = this.node): Node {
    const node = new Node(name)
    parent.addChild(node)
    return node
  }

  // What stands there

  private addElement(parent: Node, element: MapElementData, isPreloaded: boolean): Node {
    const { name, x, y, width, height, achorX = 0.5, achorY = 0.5, scaleX = 1, scaleY = 1 } = element
    const node = new Node(name)
    node.setSize(width, height)
    node.setAnchor(achorX, achorY)
    Object.assign(node, { x, y, scaleX, scaleY, angle: -(element.rotation ?? 0) })
    if (element.isItem) {
      const id = MapManager.Instance.propId2Id(name, this.mapId)
      if (id === null) {
        log.error('item配置有问题！', name)
        node.destroy()
        return node
      }
      isPreloaded = this.addItem(node, element, id)
    }
    parent.addChild(node, element.isItem && element.zOrder > 0 ? element.zOrder : 0)
    if (element.drifingGroup && element.drifingGroup !== -1) {
      node.addComponent(MapDrifing).drifingGroup = element.drifingGroup
    }
    this.addLooks(node, parent, element, isPreloaded)
    for (const child of element.children ?? []) this.addElement(node, child, isPreloaded)
    return node
  }

  /** Adds a thing. Returns whether its pictures may be in the first view. */
  private addItem(node: Node, element: MapElementData, id: number): boolean {
    const thing = node.addComponent(item)
    thing.mapzOrder = element.zOrder
    thing.mapId = id
    thing.registerFurniture()
    MapManager.Instance.propCache[id] = node
    Object.assign(thing, enterAnimationOf(element.enter))
    thing.isNeedShieldExitAnim = element.isNeedShieldExitAnim ?? false
    thing.itemType = element.houseType ?? 0
    thing.hasClickAni = element.hasClickAni ?? false
    thing.isInside = element.isInside ?? false
    if (element.house) this.addToHouse(thing, element.house)
    node.active = this.standing.has(id)
    return node.active && thing.isSeenAt(MapManager.Instance.getViewScale())
  }

  private addToHouse(thing: item, name: string): void {
    const isOpen = MapManager.Instance.getViewScale() >= thing.houseSplitNum
    const house = this.houses.get(name) ?? new House(name, isOpen)
    this.houses.set(name, house)
    house.parts.push(thing)
    thing.house = house
  }

  private addLooks(node: Node, parent: Node, element: MapElementData, isPreloaded: boolean): void {
    const { name, spriteframe, spineUuid, spineAni = '', prefabUuid, isEffect, says } = element
    if (spriteframe) {
      node.addComponent(Sprite)
      const sprite = node.addComponent(MapSprite)
      sprite.sfUuid = spriteframe
      const pictures = MapManager.Instance.spriteCache[this.mapId]!
      pictures[parent.name] ??= spriteframe
      if (isPreloaded) this.preloaded.push(sprite)
    }
    if (isMoving(name)) node.addComponent(MapMoving).how = name
    if (says) node.addComponent(Resident).says = says
    if (spineUuid) Object.assign(node.addComponent(MapSpine), { spineUuid, spineName: spineAni })
    if (prefabUuid) this.addEffect(node, prefabUuid, !!isEffect)
  }

  private addEffect(node: Node, id: string, isEffect: boolean): void {
    if (isEffect) node.addComponent(MapEffectBase).effectPrefab = id
    const settled = trackLoading(this)
    LoaderManager.Instance.loadAssetByUuid('prefabs', id.replace('??', ''), PrefabAsset, prefab => {
      settled()
      if (!prefab) {
        log.error('加载场景预制体失败..', id)
        return
      }
      node.addChild(prefab.create())
    })
  }

  // Around it

  private addPaths(data: MapLayoutData): void {
    const path = this.addPart('path')
    path.addComponent(UIMapPath).data = data
    for (const { i, p, x, y } of data.mapPath.flashMap satisfies MapArenaData[]) {
      const stretch = this.addPart(i, path)
      stretch.setPosition(x, y)
      Object.assign(stretch.addComponent(FlashMap), { path: p, propIds: i })
    }
  }

  private addClouds({ cloud }: MapLayoutData): void {
    const clouds = this.addPart('cloud')
    const controller = clouds.addComponent(MapCloudCtrl)
    for (const [id, { transfrom, children }] of Object.entries(cloud)) {
      const group = this.addPart(id, clouds)
      group.active = false
      group.setPosition(transfrom.x, transfrom.y)
      for (const [index, { x, y, s }] of children.entries()) {
        const piece = this.addPart(id, group)
        piece.setPosition(x, y)
        piece.scale = s
        piece.setSize(...cloudSize)
        piece.addComponent(Sprite)
        piece.addComponent(MapSpriteCloud).sfUuid = cloudFrame(id, index)
        // Clouds without a badge let touches through to what is below them.
        piece.touchTest = (x, y) => isOnCloud(x, y) && !!controller.tapActionOfGroup(group)
        piece.on('touchend', ({ distance }) => distance <= tapReach && controller.tapActionOfGroup(group)?.())
      }
    }
  }
}

/** How something comes into view, as map files write it: "none", or a script with its arguments. */
function enterAnimationOf(enter = ''): Partial<item> {
  if (!enter) return { enterAniType: EnterAniType.Common }
  if (enter === 'none') return { enterAniType: EnterAniType.None }
  const [script, ...rest] = enter.split('?')
  return {
    enterAniType: EnterAniType.Special,
    enterScriptName: Number(script) as ActionCodeName,
    enterScriptArg: rest.length ? rest.join('?').split('|') : [],
  }
}
