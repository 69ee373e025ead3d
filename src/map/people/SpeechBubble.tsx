import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import { currentMapId } from '../../world/currentMap'
import { MapManager } from '../../world/MapManager'

const width = 230
const [colours, air] = [{ greeting: 0xa00000, plain: 0x5076b8 }, 35]
/** So much room a bubble takes on the screen, and so much a star or a lock that one taps. */
const [room, sign] = [
  { width: 260, height: 110 },
  { width: 170, height: 95 },
]
/** From so far away nobody hears what is said. */
const farthest = 0.5
const lookGap = 0.25

const speaking = new Set<SpeechBubble>()

/** What somebody on the map says. One at a time: words over words can't be read. */
export class SpeechBubble extends Component {
  label!: Label
  /** Greetings go before what is said in passing. */
  isGreeting = false
  private lookIn = 0

  say(text: string, isGreeting = false): void {
    if (!text || !this.hasRoom(isGreeting)) return
    const { node, label } = this
    this.isGreeting = isGreeting
    node.active = true
    label.node.color = isGreeting ? colours.greeting : colours.plain
    label.text = text
    node.height = label.node.height + air
    label.node.y = node.height / 2 - 2
    speaking.add(this)
    this.keepSize()
  }

  hush(): void {
    this.node.active = false
    speaking.delete(this)
  }

  override onDestroy(): void {
    speaking.delete(this)
  }

  /** Whoever comes too near to somebody who speaks, or to a star, falls silent. */
  override update(dt: number): void {
    this.lookIn -= dt
    if (this.lookIn > 0) return
    this.lookIn = lookGap
    this.keepSize()
    if (!this.hasRoom(this.isGreeting)) this.hush()
  }

  /** Words have the same size from any height, and can be read on those who look the other way. */
  private keepSize(): void {
    const { node } = this
    const size = Math.max(1 / MapManager.Instance.getViewScale(), 1)
    Object.assign(node, { scaleX: size * Math.sign(node.parent!.scaleX), scaleY: size })
  }

  private hasRoom(isGreeting: boolean): boolean {
    if (MapManager.Instance.getViewScale() < farthest) return false
    const { x, y } = this.node.toWorld()
    const isFree = (other: Node, { width, height }: typeof room) => {
      const place = other.toWorld()
      return !other.isLive || Math.abs(place.x - x) > width || Math.abs(place.y - y) > height
    }
    return (
      signs().every(one => isFree(one, sign)) &&
      [...speaking].every(
        other => other === this || (isGreeting && !other.isGreeting) || isFree(other.node, room),
      )
    )
  }
}

/** All that lies over the map to be tapped. */
const signs = () => MapManager.Instance.getMapTempCache(currentMapId())?.child('star')?.children ?? []

/** Put into the field of this name, if it has one. */
export const Bubble = ({ field, y }: { field?: string; y: number }) => (
  <sprite
    nodeRef={field}
    component={SpeechBubble}
    frame="atlas:people/bubble"
    y={y}
    width={width}
    height={66}
    anchorY={0}
    active={false}
  >
    <sprite frame="atlas:people/bubbleTip" y={-5} />
    <label ref="label" width={206} size={26} bold />
  </sprite>
)
