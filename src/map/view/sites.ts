import type { Node, Rect } from '../../engine/Node'
import { MapManager } from '../../world/MapManager'
import { item } from '../scene/item'
import { MapSprite } from '../scene/MapSprite'
import { BuildingSite } from './BuildingSite'
import type { UIMapView } from './UIMapView'

/** The share of a picture's box that is empty at each edge. */
const margin = 0.08
/** Things with more pictures than this are strewn over the land, where dust couldn't hide them. */
const maxPictures = 6
const maxSites = 6
/** The smallest size of the main site, even for a small thing. */
const minSize = { width: 250, height: 230 }
/** The largest size of the main site. Of a larger thing, dust hides only the middle. */
const maxSize = { width: 620, height: 560 }

export const thingsOf = (ids: number[]): item[] =>
  ids.flatMap(id => MapManager.Instance.getPropNode(id)?.getComponent(item) ?? [])

/** Starts building sites over all visible changes. The first one is the main site. */
export function beginSites(map: UIMapView, ids: number[]): BuildingSite[] {
  const rects = thingsOf(ids)
    .filter(thing => thing.isInSight && !thing.growsSoftly)
    .map(({ node }) => node.getComponentsInChildren(MapSprite))
    .filter(({ length }) => length <= maxPictures)
    .flatMap(pictures => pictures.map(picture => rectOf(picture.node, map.starLayer!)))
  return joined(rects)
    .slice(0, maxSites)
    .map((rect, index) => {
      const site = map.sitePrefab.create()
      // Dust covers the stars, even the one that was just paid for. The main site covers all else.
      map.starLayer!.addChild(site, index === 0 ? 3 : 2)
      const component = site.getComponent(BuildingSite)!
      component.begin(index === 0 ? fitting(rect) : rect, index === 0)
      return component
    })
}

/** Where a picture lies on the map. */
function rectOf(picture: Node, layer: Node): Rect {
  const { x, y, width, height } = picture.worldRect
  const from = layer.toLocal(x, y)
  const to = layer.toLocal(x + width, y + height)
  const size = { width: to.x - from.x, height: to.y - from.y }
  return {
    x: from.x + margin * size.width,
    y: from.y + margin * size.height,
    width: size.width * (1 - 2 * margin),
    height: size.height * (1 - 2 * margin),
  }
}

function fitting(rect: Rect): Rect {
  const within = (side: 'width' | 'height') => Math.max(minSize[side], Math.min(rect[side], maxSize[side]))
  const [width, height] = [within('width'), within('height')]
  return {
    x: rect.x + (rect.width - width) / 2,
    y: rect.y + (rect.height - height) / 3,
    width,
    height,
  }
}

/**
 * Joins places that overlap, such as the old and the new picture of a thing. A place that is much larger than
 * an earlier one within it is left out: dust covers the thing, and not all that lies around it.
 */
function joined(rects: Rect[]): Rect[] {
  const whole: Rect[] = []
  for (const rect of rects) {
    const index = whole.findIndex(other => common(rect, other) > 0.5 * Math.min(area(rect), area(other)))
    const other = whole[index]
    if (!other) whole.push(rect)
    else if (area(rect) < 3 * area(other)) whole[index] = boundingRect(other, rect)
  }
  return whole
}

const area = ({ width, height }: Rect) => width * height

function common(a: Rect, b: Rect): number {
  const width = Math.min(a.x + a.width, b.x + b.width) - Math.max(a.x, b.x)
  const height = Math.min(a.y + a.height, b.y + b.height) - Math.max(a.y, b.y)
  return Math.max(0, width) * Math.max(0, height)
}

export function boundingRect(a: Rect, b: Rect): Rect {
  const [x, y] = [Math.min(a.x, b.x), Math.min(a.y, b.y)]
  return {
    x,
    y,
    width: Math.max(a.x + a.width, b.x + b.width) - x,
    height: Math.max(a.y + a.height, b.y + b.height) - y,
  }
}
