import { Component } from '../../engine/Component'
import { defineWidget, type WidgetProps } from '../../engine/jsx/elements'
import { screen } from '../../engine/screen'
import { log } from '../log'

/** Where a distance is counted from: an edge of the screen, or one side of its middle. */
export enum HorizontalType {
  Left,
  CenterLeft,
  CenterRight,
  Right,
}

export enum VerticalType {
  Top,
  CenterTop,
  CenterBottom,
  Bottom,
}

/**
 * Places its node at a distance from an edge or from the middle, as it comes onto the screen and when the phone is
 * turned. On a screen that is larger than the base, a share of the difference is added to the distance. Switched off
 * (`enabled`), it lets the node move.
 */
export class UIAdapter extends Component {
  horizontal = false
  horizontalType = HorizontalType.Left
  horizontalDistance = 0
  horizontalRatio = 0
  horizontalBase = 750

  vertical = false
  verticalType = VerticalType.Top
  verticalDistance = 0
  verticalRatio = 0
  verticalBase = 1334

  override onEnable(): void {
    screen.onChange(this.place)
    if (this.isStarted) this.place()
  }

  override onDisable(): void {
    screen.offChange(this.place)
  }

  /** By now everything around it has its place, and nothing has been drawn yet. */
  override start(): void {
    this.place()
  }

  private readonly place = () => {
    if (this.horizontal) this.setHorizontal()
    if (this.vertical) this.setVertical()
    const { name, x, y } = this.node
    log.debug('UIAdapter', `${name} ${JSON.stringify({ x, y })}`)
  }

  setHorizontal(): void {
    const { node, horizontalType: type, horizontalDistance, horizontalRatio, horizontalBase } = this
    const distance = horizontalDistance + (screen.width - horizontalBase) * horizontalRatio
    const isFirstSide = type === HorizontalType.Left || type === HorizontalType.CenterRight
    const isCentral = type === HorizontalType.CenterLeft || type === HorizontalType.CenterRight
    const x = placeOn(screen.width, node.width, node.anchorX, distance, isFirstSide, isCentral)
    node.x = node.parent!.toLocal(x, 0).x
  }

  setVertical(): void {
    const { node, verticalType: type, verticalDistance, verticalRatio, verticalBase } = this
    const distance = verticalDistance + (screen.height - verticalBase) * verticalRatio
    const isFirstSide = type === VerticalType.Bottom || type === VerticalType.CenterTop
    const isCentral = type === VerticalType.CenterTop || type === VerticalType.CenterBottom
    const y = placeOn(screen.height, node.height, node.anchorY, distance, isFirstSide, isCentral)
    node.y = node.parent!.toLocal(0, y).y
  }
}

/**
 * Where the anchor of a node lies along one side of the screen. The distance leads forward, from the beginning or
 * the middle, to the node's near edge; or backward, from the end or the middle, to its far edge.
 */
function placeOn(
  room: number,
  size: number,
  anchor: number,
  distance: number,
  isForward: boolean,
  isCentral: boolean,
): number {
  if (isForward) return (isCentral ? room / 2 : 0) + distance + anchor * size
  return (isCentral ? room / 2 : room) - distance - (1 - anchor) * size
}

defineWidget('adapter', UIAdapter)
declare module '../../engine/jsx/elements' {
  interface Elements {
    adapter: WidgetProps<UIAdapter>
  }
}
