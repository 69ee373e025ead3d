import type { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Node, Point } from '../../engine/Node'
import { screen } from '../../engine/screen'
import { Skeleton } from '../../engine/skeleton/Skeleton'
import { tween } from '../../engine/Tween'
import { NPCRoleSkin } from '../../looks/heroine/NPCRoleSkin'
import { Direction, isFromFront, isMirrored, turnedToUs } from './direction'

/** How fast the legs of the drawings walk, in units a second. The heroine takes shorter steps. */
const [stride, herStride] = [100, 115]
/** A way is seen from the side unless it is more than this many times as high as it is wide. */
const steep = 1.5
/** Farther than this outside the screen, nobody is drawn. */
const margin = 180
const lookGap = 0.25

/** Somebody with a drawing for the front and one for the back, or with a single one. */
export interface Drawn extends Component {
  spineNode1: Node
  spineNode2: Node | null
}

/** How somebody looks: picks the drawing for the side that we see, and plays its animations. */
export class Figure {
  direction = Direction.None
  private isForward = false
  /** The prefix of the shown drawing's animation names. */
  private aniKey = ''
  private lookIn = 0

  constructor(private readonly owner: Drawn) {}

  face(direction: Direction): void {
    this.direction = direction
    const isForward = isFromFront(direction)
    if (isForward !== this.isForward) this.skin?.setDirectionSkin(!isForward)
    this.isForward = isForward
    this.owner.node.scaleX = isMirrored(direction) ? -1 : 1
  }

  loop(suffix: string): void {
    // An animation that is playing already isn't restarted.
    const skeleton = this.select()
    if (skeleton?.loop && skeleton.animation === this.aniKey + suffix && skeleton.timeScale === 1) return
    this.play(suffix, true)
  }

  /** Plays an animation once. One that the figure lacks counts as finished. */
  playOnce(suffix: string, done: () => void): void {
    const track = this.play(suffix, false)?.track
    if (track?.name === this.aniKey + suffix) track.onComplete = done
    else this.owner.scheduleOnce(done)
  }

  /** Walks on the spot, with steps that suit the speed. */
  stride(from: Point, to: Point, speed: number): void {
    const isSteep = Math.abs(to.y - from.y) > steep * Math.abs(to.x - from.x)
    const aside = '_aside'
    const isDrawn = !isSteep && this.select()?.hasAnimation(this.aniKey + aside)
    // Without a side view people face us as they walk. Seen from behind, they would seem to glide.
    if (!isSteep && !isDrawn) this.face(turnedToUs(this.direction))
    const skeleton = this.select()
    if (!skeleton) return
    const suffix = isDrawn ? aside : '_walk'
    if (!skeleton.loop || skeleton.animation !== this.aniKey + suffix) this.play(suffix, true)
    skeleton.timeScale = speed / (this.skin ? herStride : stride)
  }

  jump(): void {
    for (const drawing of this.drawings)
      tween(drawing).by(0.14, { y: 16 }, ease.quadOut).by(0.14, { y: -16 }, ease.quadIn).repeat(3).start()
  }

  /** Drops the callbacks of animations that are playing. */
  dropCallbacks(): void {
    for (const { track } of this.skeletons) if (track) track.onComplete = null
  }

  /** Stops drawing and animating people who are off the screen. */
  updateVisibility(dt: number): void {
    this.lookIn -= dt
    if (this.lookIn > 0) return
    this.lookIn = lookGap
    const { x, y } = this.owner.node.toWorld()
    const isSeen =
      x > -margin && x < screen.width + margin && y > -margin * 1.5 && y < screen.height + margin / 2
    for (const skeleton of this.skeletons) skeleton.isSeen = isSeen
  }

  private get drawings(): Node[] {
    const { spineNode1, spineNode2 } = this.owner
    return [spineNode1, spineNode2].filter(node => !!node)
  }

  private get skeletons(): Skeleton[] {
    return this.drawings.flatMap(node => node.getComponentInChildren(Skeleton) ?? [])
  }

  /** The heroine's outfit, which can show both of her sides; null for others. */
  private get skin(): NPCRoleSkin | null {
    return this.owner.spineNode1?.getComponentInChildren(NPCRoleSkin) ?? null
  }

  /** Shows the drawing for the side from which one sees this person. */
  private select(): Skeleton | null {
    const { isForward, owner } = this
    const { spineNode1, spineNode2 } = owner
    const side = isForward ? 1 : 2
    if (this.skin) {
      this.aniKey = `model_nvzhu${side}`
      return this.skin.getCurrentBodySp()
    }
    const shown = spineNode2 && !isForward ? spineNode2 : spineNode1
    if (spineNode2) {
      spineNode1.active = isForward
      spineNode2.active = !isForward
    }
    this.aniKey = spineNode2 ? shown.name : `${shown.name}${side}`
    return shown.getComponentInChildren(Skeleton)
  }

  private play(suffix: string, isLooping: boolean): Skeleton | null {
    const skeleton = this.select()
    if (!skeleton) return null
    const name = this.aniKey + suffix
    skeleton.timeScale = 1
    if (this.skin) this.skin.setSpineAnimation(name, isLooping)
    else if (!skeleton.setAnimation(name, isLooping)) skeleton.clearTracks()
    return skeleton
  }
}
