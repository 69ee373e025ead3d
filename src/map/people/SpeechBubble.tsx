import { isLoading, trackLoading } from '../../engine/assets/loading'
import { Component } from '../../engine/Component'
import { engine } from '../../engine/Engine'
import type { Node, Point } from '../../engine/Node'
import { screen } from '../../engine/screen'
import type { Label } from '../../engine/widgets/Label'
import { fonts } from '../../engine/widgets/text/fonts'
import { currentMapId } from '../../world/currentMap'
import { MapManager } from '../../world/MapManager'

const width = 230
const [colours, padding] = [{ greeting: 0xa00000, plain: 0x5076b8 }, 35]
/** How much room a bubble takes on the screen, and how much a star or a lock does. */
const [room, sign] = [
  { width: 270, height: 140 },
  { width: 170, height: 95 },
]
/** How much of the screen buttons and bars cover. */
const bars = { side: 104, top: 130, bottom: 250 }
/** How far a bubble may lean to one side of the speaker. */
const maxLean = width / 2 - 30
/** Where the map is shown smaller than this, nobody speaks. */
const minViewScale = 0.5
const lookGap = 0.25

const speaking = new Set<SpeechBubble>()

/** What somebody on the map says. One at a time: words over words can't be read. */
export class SpeechBubble extends Component {
  label!: Label
  isGreeting = false
  /** Greetings and answers interrupt what is said in passing. */
  private goesFirst = false
  private lookIn = 0
  /** The speaker while the words are shown, and how high over the feet these float. */
  private speaker: Node | null = null
  private height = 0

  say(text: string, isGreeting = false, goesFirst = isGreeting): void {
    // Not behind the title: nobody would see it, and its letters would be loaded before more urgent things.
    if (!text || engine.title || !this.hasRoom(goesFirst)) return
    fonts.loadAllLetters()?.then(trackLoading(this))
    const { node, label } = this
    this.isGreeting = isGreeting
    this.goesFirst = goesFirst
    node.active = true
    label.node.color = isGreeting ? colours.greeting : colours.plain
    label.text = text
    node.height = label.node.height + padding
    label.node.y = node.height / 2 - 2
    speaking.add(this)
    this.rise()
    this.keepSize()
    this.lean()
  }

  hush(): void {
    const { node, speaker, height } = this
    node.active = false
    speaking.delete(this)
    this.speaker = null
    if (speaker?.isValid) {
      node.setPosition(0, height)
      speaker.addChild(node)
    } else if (speaker) node.destroy()
  }

  /** Words float over all that stands on the map, so that no tree hides them. */
  private rise(): void {
    const { node } = this
    if (this.speaker) return
    this.speaker = node.parent
    this.height = node.y
    partOfMap('npc')?.addChild(node)
    this.follow()
  }

  private follow(): void {
    const { node, speaker, height } = this
    const { x, y } = speaker!.toWorld(0, height)
    const point = node.parent!.toLocal(x, y)
    node.setPosition(point.x, point.y)
    // Words wait for their letters, and for the bubble around them.
    node.opacity = speaker!.isLive && !isLoading(node) ? speaker!.opacity : 0
  }

  override onDestroy(): void {
    speaking.delete(this)
  }

  /** Falls silent when the speaker comes too near to another one, or to a star. */
  override update(dt: number): void {
    if (!this.speaker?.isValid) {
      this.hush()
      return
    }
    this.follow()
    this.lean()
    this.lookIn -= dt
    if (this.lookIn > 0) return
    this.lookIn = lookGap
    this.keepSize()
    if (!this.hasRoom(this.goesFirst)) this.hush()
  }

  /** Words keep their size on the screen, however small the map is shown. */
  private keepSize(): void {
    this.node.scale = Math.max(1 / MapManager.Instance.getViewScale(), 1)
  }

  /** From the edges of the screen it leans inwards; its tip stays over the head. */
  private lean(): void {
    const { node, label } = this
    const share = leanAt(node.toWorld().x) / width
    node.anchorX = 0.5 - share
    label.node.x = share * width
  }

  get middle(): Point {
    const { x, y } = this.node.toWorld()
    return { x: x + leanAt(x), y }
  }

  private hasRoom(goesFirst: boolean): boolean {
    if (MapManager.Instance.getViewScale() < minViewScale) return false
    // While a scene is played nobody else talks.
    if (!partOfMap('star')?.active) return false
    const { middle } = this
    const { x, y } = middle
    const isWhole = Math.abs(x - this.node.toWorld().x) <= maxLean
    if (!isWhole || y < bars.bottom || y + this.node.height > screen.height - bars.top) return false
    return (
      signs().every(one => !one.isLive || isFar(one.toWorld(), middle, sign)) &&
      [...speaking].every(other => {
        const isSilent = other === this || !other.node.isLive || (goesFirst && !other.goesFirst)
        return isSilent || isFar(other.middle, middle, room)
      })
    )
  }
}

const isFar = (one: Point, other: Point, { width, height }: typeof room) =>
  Math.abs(one.x - other.x) > width || Math.abs(one.y - other.y) > height

/** Whether words over this point of the screen would cover those of somebody who speaks. */
export const isSpokenOver = (point: Point): boolean =>
  [...speaking].some(({ node, middle }) => node.isLive && !isFar(middle, point, room))

/** The face of somebody who stands there, over the feet. */
const faceHeight = 95

/** Whether a star or a lock covers the face of somebody who stands on the map. */
export const isBehindSign = (person: Node): boolean =>
  signs().some(one => one.isLive && !isFar(one.toWorld(), person.toWorld(0, faceHeight), sign))

/** How far a bubble over this place of the screen has to lean, so that all of it is seen. */
function leanAt(x: number): number {
  const edge = bars.side + width / 2
  return Math.max(edge, Math.min(screen.width - edge, x)) - x
}

const partOfMap = (name: string) => MapManager.Instance.getMapTempCache(currentMapId())?.child(name)
/** The stars and locks over the map. */
const signs = (): readonly Node[] => partOfMap('star')?.children ?? []

/** Sets the field of this name, if one is given. */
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
    <label ref="label" width={206} size={26} />
  </sprite>
)
