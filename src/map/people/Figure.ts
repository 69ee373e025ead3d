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

/** Whom one sees: from the front and from behind, or with a single drawing. */
export interface Drawn extends Component {
  spineNode1: Node
  spineNode2: Node | null
}

/** What one sees of somebody: the drawing for the side that is turned to us, and what it does. */
export class Figure {
  direction = Direction.None
  private isForward = false
  /** The names of all moves of the shown drawing begin with this. */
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
    // Whoever goes on doing the same doesn't begin anew.
    const skeleton = this.select()
    if (skeleton?.loop && skeleton.animation === this.aniKey + suffix && skeleton.timeScale === 1) return
    this.play(suffix, true)
  }

  /** What the figure can't do counts as done. */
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
    // Whoever has no side view doesn't glide along with their back to us.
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

  /** Nobody waits any more for the end of what is being played. */
  dropCallbacks(): void {
    for (const { track } of this.skeletons) if (track) track.onComplete = null
  }

  /** Nobody is drawn, or moves arms and legs, where nobody sees it. */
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

  /** The heroine wears an outfit, which shows both of her sides. */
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
