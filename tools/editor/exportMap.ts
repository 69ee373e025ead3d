import { Component } from '../../src/engine/Component'
import type { Node } from '../../src/engine/Node'
import { MoveBase } from '../../src/map/people/MoveBase'
import { Resident } from '../../src/map/people/Resident'
import { item } from '../../src/map/scene/item'
import { MapDrifing } from '../../src/map/scene/MapDrifing'
import { MapEffectBase } from '../../src/map/scene/MapEffectBase'
import { MapSpine } from '../../src/map/scene/MapSpine'
import { MapSprite } from '../../src/map/scene/MapSprite'
import { FlashMap } from '../../src/world/FlashMap'
import { EnterAniType, HouseType } from '../../src/world/GameConstant'
import type { MapElementData, MapLayoutData } from '../../src/world/mapData'

/** A point where people walk, as the editor shows it. */
export class MapPathItem extends Component {
  numberIndex = 0
  /** The thing that people are drawn below at this point. */
  recordNode = ''
  moveType = ''
  isPassed?: true
}

/** Things are numbered in steps, from back to front. */
const orderStep = 10

/** Writes a map as a file. Its things are ordered from `order` on; the last one's order is returned. */
export function layoutOf(map: Node, order: number): { data: MapLayoutData; order: number } {
  const layer = map.child('layer')!
  const things: MapElementData[] = []

  const record = (node: Node, x: number, y: number): MapElementData => {
    const thing = node.getComponent(item)
    if (thing) order += orderStep
    const effect = node.getComponent(MapEffectBase)
    const data = { ...shapeOf(node, x, y, thing ? order : 0), ...looksOf(node), ...(thing && marksOf(thing)) }
    // Leaves out what an effect's own layout contains, and people, who come and go.
    const things = node.children.filter(child => !child.getComponent(MoveBase))
    const children = effect ? [] : things.map(child => record(child, child.x, child.y))
    return children.length ? { ...data, children } : data
  }
  const walk = (node: Node, x: number, y: number) => {
    if (node.getComponent(item)) things.push(record(node, x + node.x, y + node.y))
    else for (const child of node.children) walk(child, x + node.x, y + node.y)
  }
  walk(layer, -layer.x, -layer.y)

  const path = map.child('mapPath')!
  const cloud = map.child('cloud')!.children.map(({ name, x, y, children }) => {
    return [name, { transfrom: { x, y }, children: children.map(({ x, y, scaleX: s }) => ({ x, y, s })) }]
  })
  const data: MapLayoutData = {
    layer: { ...shapeOf(layer, layer.x, layer.y, 0), children: things },
    cloud: Object.fromEntries(cloud),
    mapPath: {
      mapPathItem: path
        .getComponentsInChildren(MapPathItem)
        .map(({ numberIndex: i, recordNode: r, moveType: m, isPassed, node: { x, y } }) => {
          return { i, x, y, ...(r && { r }), ...(m && { m }), ...(isPassed && { isPassed }) }
        }),
      flashMap: path
        .getComponentsInChildren(FlashMap)
        .map(({ propIds: i, path: p, node: { x, y } }) => ({ i, p, x, y })),
    },
  }
  return { data, order }
}

/** The names of all that is shown now, as a new player will find it. */
export function startListOf(map: Node): string[] {
  return map
    .child('layer')!
    .getComponentsInChildren(item)
    .filter(({ node }) => [node, node.parent, node.parent?.parent].every(one => one?.active !== false))
    .map(({ node }) => node.name)
}

function shapeOf(node: Node, x: number, y: number, zOrder: number): MapElementData {
  const { name, width, height, anchorX, anchorY, scaleX, scaleY, angle } = node
  return {
    name,
    x,
    y,
    width,
    height,
    zOrder,
    ...(anchorX !== 0.5 && { achorX: anchorX }),
    ...(anchorY !== 0.5 && { achorY: anchorY }),
    ...(scaleX !== 1 && { scaleX }),
    ...(scaleY !== 1 && { scaleY }),
    ...(angle !== 0 && { rotation: -angle }),
  }
}

function looksOf(node: Node): Partial<MapElementData> {
  const sprite = node.getComponent(MapSprite)
  const figure = node.getComponent(MapSpine)
  const effect = node.getComponent(MapEffectBase)
  const says = node.getComponent(Resident)?.says
  const missing = {
    'spriteFrame为空:': sprite && !sprite.sfUuid,
    'prefab为空:': effect && !effect.effectPrefab,
  }
  for (const [message, isMissing] of Object.entries(missing)) if (isMissing) console.error(message, node.name)
  return {
    ...(sprite?.sfUuid && { spriteframe: sprite.sfUuid }),
    ...(figure?.spineUuid && { spineUuid: figure.spineUuid, spineAni: figure.spineName }),
    ...(says && { says }),
    ...(effect?.effectPrefab && { prefabUuid: effect.effectPrefab, isEffect: true as const }),
  }
}

function marksOf(thing: item): Partial<MapElementData> {
  const drifting = thing.getComponent(MapDrifing)
  const enter = enterCodeOf(thing)
  return {
    isItem: true,
    ...(enter && { enter }),
    ...(thing.isNeedShieldExitAnim && { isNeedShieldExitAnim: true as const }),
    ...(thing.hasClickAni && { hasClickAni: true as const }),
    ...(thing.itemType !== HouseType.None && { houseType: thing.itemType }),
    ...(thing.house && { house: thing.house.name }),
    ...(thing.isInside && { isInside: true as const }),
    ...(drifting?.isOpenDrifing && { drifingGroup: drifting.drifingGroup }),
  }
}

function enterCodeOf({ enterAniType, enterScriptName, enterScriptArg }: item): string {
  if (enterAniType === EnterAniType.None) return 'none'
  if (enterAniType !== EnterAniType.Special || !enterScriptName) return ''
  return [enterScriptName, enterScriptArg.join('|')].filter(String).join('?')
}
