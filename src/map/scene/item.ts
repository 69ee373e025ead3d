import { Component, type ComponentType } from '../../engine/Component'
import { type Easing, ease } from '../../engine/ease'
import type { Touch } from '../../engine/input/touches'
import type { Node, Point } from '../../engine/Node'
import { Skeleton } from '../../engine/skeleton/Skeleton'
import { isTweening, stopTweens, type Tween, tween } from '../../engine/Tween'
import { Sprite } from '../../engine/widgets/Sprite'
import type { AnimBase } from '../../framework/acts/anim/AnimBase'
import { ScaleAnim } from '../../framework/acts/anim/ScaleAnim'
import { AudioManager } from '../../framework/assets/AudioManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { FurnitureSkinManager, type SelectSkinData } from '../../looks/FurnitureSkinManager'
import { ActionCodeName, EnterAniType, HouseType } from '../../world/GameConstant'
import { MapManager } from '../../world/MapManager'
import type { House } from './House'
import { isInView } from './inView'
import { sparkle } from './MapPropEffect'

const fadeSeconds = 0.2
/** How long dust still hides what stands in it. */
const dustSeconds = 0.18
/** How long flowers and grass take to come up. */
const growSeconds = 0.5
const [bounceTag, fadeTag] = [1, 2]
/** How far a finger may go in a tap. */
export const tapReach = 12
/** Houses sound deeper than animals. */
const largeArea = 200 ** 2
/** Pictures of rooms and fronts are loaded this much zoom before they are seen. */
const ahead = 0.02

const enterScripts: Partial<Record<ActionCodeName, ComponentType<AnimBase>>> = {
  [ActionCodeName.ScaleAnim]: ScaleAnim,
}

/** A picture of a thing, which loads when it is needed. */
interface Shown {
  readonly isThere: boolean
  viewChangePosEvent(): void
}

/** How a part of a thing looks at rest. Whatever moves it puts it back. */
type Rest = Pick<Node, 'x' | 'y' | 'scaleX' | 'scaleY' | 'opacity' | 'angle'>

/** Something on the map that building tasks show and hide. */
export class item extends Component {
  /** Its number in the table of the map. */
  mapId = 0
  /** The furniture that it belongs to; 0 for none. */
  groupId = 0
  itemType = HouseType.None
  /** It bounces when it is tapped. */
  hasClickAni = false
  enterAniType = EnterAniType.Common
  enterScriptName = ActionCodeName.None
  enterScriptArg: string[] = []
  /** Rises as it disappears. */
  isNeedShieldExitAnim = false
  isReg = false
  /** Its depth in the map file. */
  mapzOrder = 0
  /** Copies in other windows never fade. */
  isShowOnUI = false
  /** From this zoom on one sees rooms in place of roofs. */
  houseSplitNum = 0.8
  curScale = 1
  isChangScale = false
  /** The house that it belongs to. Only things that look the same at any zoom may have none. */
  house: House | null = null
  /** It stands in the rooms of its house. */
  isInside = false
  readonly pictures: Shown[] = []
  private rests: Rest[] | null = null

  override start(): void {
    if (this.itemType === HouseType.None) return
    this.curScale = MapManager.Instance.getViewScale()
    this.showSide()
    EventMonitor.Instance.on(GameEvent.ViewChangeScale, this.viewChangeScaleEvent, this)
  }

  override onEnable(): void {
    this.registerClickEvent()
    if (this.isStarted) this.showSide()
  }

  override onDisable(): void {
    this.isChangScale = false
    stopTweens(this.node, fadeTag)
    const { opacity } = this.node
    if (opacity > 0 && opacity < 255) this.node.opacity = 255
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
    this.node.off('touchend', this.bounce, this)
  }

  // Roofs and rooms

  /** Whether the map is near enough to show rooms in place of roofs. */
  private get isNear(): boolean {
    return this.curScale >= this.houseSplitNum
  }

  private get isSeen(): boolean {
    return (this.itemType === HouseType.Room) === this.house!.isOpen
  }

  /** Whether its pictures are needed at a zoom, or will be soon. */
  isSeenAt(scale: number): boolean {
    if (this.itemType === HouseType.Roof) return scale < this.houseSplitNum + ahead
    return this.itemType === HouseType.None || scale >= this.houseSplitNum - ahead
  }

  /** It stands in rooms behind a closed front. */
  get isHidden(): boolean {
    return this.isInside && this.house!.isClosed
  }

  /** Whether it is still seen, perhaps in place of a side that hasn't loaded yet. */
  get isShown(): boolean {
    return this.isStarted && this.node.opacity > 0
  }

  get isWhole(): boolean {
    return !this.isRunning || this.pictures.every(({ isThere }) => isThere)
  }

  /** Called when one of its pictures has loaded, for which the house may have waited. */
  onPictureLoaded(): void {
    this.house?.turn(this.isNear)
  }

  viewChangeScaleEvent(_event: string, scale: number): void {
    this.curScale = scale
    this.house!.turn(this.isNear)
  }

  /** Shows or hides it at once, without fading, as it comes with the map or is built. */
  private showSide(): void {
    if (this.itemType !== HouseType.None && !this.isShowOnUI) this.node.opacity = this.isSeen ? 255 : 0
  }

  refreshFading(): void {
    const { node } = this
    if (this.itemType === HouseType.None || this.isShowOnUI || this.isChangScale || !this.isRunning) return
    if (node.opacity !== (this.isSeen ? 0 : 255)) return
    this.isChangScale = true
    const fade = tween(node).tag(fadeTag)
    if (this.itemType === HouseType.Roof) fade.to(fadeSeconds, { opacity: this.isSeen ? 255 : 0 })
    else if (this.isSeen) fade.set({ opacity: 255 }).delay(fadeSeconds)
    // A room stays until the roof over it is closed.
    else fade.delay(fadeSeconds).set({ opacity: 0 })
    fade
      .call(() => {
        this.isChangScale = false
        this.refreshFading()
        // What has faded out no longer needs its pictures.
        for (const picture of this.pictures) picture.viewChangePosEvent()
      })
      .start()
  }

  // Taps

  registerClickEvent(): void {
    if (!this.hasClickAni) return
    this.node.off('touchend', this.bounce, this)
    this.node.on('touchend', this.bounce, this)
    this.node.touchTest = (x, y) => this.isTouchedAt(x, y)
  }

  /** A front that has faded out lets touches through to its rooms. */
  private isTouchedAt(x: number, y: number): boolean {
    const { rect, opacity } = this.node
    const isInside = x >= rect.x && x <= rect.x + rect.width && y >= rect.y && y <= rect.y + rect.height
    return isInside && opacity > 0
  }

  private bounce({ distance }: Touch): void {
    const { node, house } = this
    // A finger that zoomed with another one is no tap.
    if (distance > tapReach || isTweening(node, bounceTag)) return
    // Parts of a house move as one, with all that is in it.
    const { parts, foot } = house && !this.isInside ? house : { parts: [this], foot: node }
    const isLarge = parts.length > 1 || node.width * node.height > largeArea
    AudioManager.Instance.playSoundEffectByName(isLarge ? 'town/knock' : 'town/touch')
    for (const part of parts) if (part.isRunning) squash(part.node, foot)
  }

  // Furniture

  registerFurniture(): void {
    if (this.isReg) return
    this.isReg = true
    this.groupId = FurnitureSkinManager.Instance.checkGroup(this.mapId) ?? 0
    if (this.groupId) EventMonitor.Instance.on(GameEvent.SelectSkin, this.changeFurniture, this)
  }

  changeFurniture(_event: string, { mapIds, groupId }: SelectSkinData): void {
    if (groupId === this.groupId) this.node.active = mapIds.includes(this.mapId)
  }

  // Coming and going

  /** Takes its place inside the dust of a building site, and springs up as that clears. */
  springUp(done: () => void): void {
    this.node.active = true
    this.settle()
    if (this.isInSight) this.moveAll(child => this.spring(child), done)
    else done()
  }

  private spring(child: Node): Tween<Node> {
    if (this.growsSoftly) {
      child.opacity = 0
      return tween(child).to(growSeconds, { opacity: 255 })
    }
    const { scaleX, scaleY } = child
    // Other things stand on the floors of rooms.
    const force = this.itemType === HouseType.Room ? 0.3 : 1
    const size = (wider: number, higher: number) => ({
      scaleX: scaleX * (1 + force * wider),
      scaleY: scaleY * (1 + force * higher),
    })
    Object.assign(child, size(0.12, -0.35))
    return tween(child)
      .delay(dustSeconds)
      .to(0.2, size(-0.06, 0.16), ease.quadOut)
      .to(0.14, size(0.05, -0.07), ease.sineInOut)
      .to(0.16, size(0, 0), ease.sineInOut)
  }

  get growsSoftly(): boolean {
    return this.enterAniType === EnterAniType.None
  }

  /** Whether it will be in view once it is built. */
  get isInSight(): boolean {
    const part = this.mainPart()
    return !!part && this.isVisibleNow(part)
  }

  /** Shows it with its animation, and calls back at the end. */
  enterAni(done: () => void): void {
    const { node } = this
    node.active = true
    this.settle()
    const part = this.mainPart()
    // Skips animations that nobody would see.
    if (!part || !this.isVisibleNow(part)) {
      done()
      return
    }
    // The animation, and the effect around it.
    let left = 2
    const count = () => {
      left--
      if (left === 0) done()
    }
    const script = node.children.length === 1 && enterScripts[this.enterScriptName]
    if (script) {
      const player = node.children[0]!.addComponent(script)
      player.animFinishCb = () => {
        player.destroy()
        count()
      }
    } else this.moveAll(child => this.enterTween(child), count)
    AudioManager.Instance.playSoundEffectByName('other/yx_wancheng')
    sparkle(node, part, count)
  }

  private enterTween(child: Node): Tween<Node> {
    if (this.enterAniType === EnterAniType.None) {
      child.opacity = 100
      return tween(child).to(0.5, { opacity: 255 })
    }
    const { y } = child
    child.y = y + 50
    child.opacity = 0
    return tween(child).to(0.5, { opacity: 255, y })
  }

  /** Hides it with its animation, and calls back at the end. */
  exitAni(done: () => void): void {
    const { node } = this
    const leave = () => {
      // The same thing may be shown again right after this.
      node.active = false
      this.settle()
      done()
    }
    const part = this.mainPart()
    if (!part || !this.isVisibleNow(part)) {
      leave()
      return
    }
    node.active = true
    this.settle()
    this.moveAll(child => this.exitTween(child), leave)
  }

  private exitTween(child: Node): Tween<Node> {
    if (this.enterAniType === EnterAniType.None) return tween(child).to(0.1, { opacity: 0 })
    const { y, scaleX, scaleY } = child
    if (this.isNeedShieldExitAnim) {
      return tween(child)
        .to(0.1, { y: y - 10 }, ease.quadOut)
        .to(0.4, { y: y + 50, opacity: 0 }, ease.quadIn)
    }
    const size = (times: number) => ({ scaleX: scaleX * times, scaleY: scaleY * times })
    const move = (seconds: number, ends: Partial<Rest>, easing: Easing) =>
      tween(child).to(seconds, ends, easing)
    return tween(child)
      .to(0.1, size(1.1), ease.quadOut)
      .together(move(0.4, size(0.01), ease.quadIn), move(0.4, { opacity: 0 }, ease.linear))
  }

  private moveAll(movement: (child: Node) => Tween<Node>, done: () => void): void {
    const moves = this.node.children.map(movement)
    tween(this.node)
      .together(...moves)
      .call(done)
      .start()
  }

  /** Puts all parts back to where the map file has them. */
  private settle(): void {
    const { children } = this.node
    this.rests ??= children.map(({ x, y, scaleX, scaleY, opacity, angle }) => ({
      x,
      y,
      scaleX,
      scaleY,
      opacity,
      angle,
    }))
    for (const [index, rest] of this.rests.entries()) Object.assign(children[index]!, rest)
  }

  private isVisibleNow(part: Node): boolean {
    this.curScale = MapManager.Instance.getViewScale()
    return (this.itemType === HouseType.None || this.isSeen) && isInView(part, part.toWorld(), this.curScale)
  }

  /** The first picture in it, else the first figure: there is what players look at. */
  private mainPart(): Node | null {
    const { node } = this
    return (node.getComponentInChildren(Sprite) ?? node.getComponentInChildren(Skeleton))?.node ?? null
  }
}

/** Presses something down to the ground, at its own foot or at that of its house, and lets it spring back. */
function squash(node: Node, foot: Point): void {
  if (isTweening(node, bounceTag)) return
  const [x, y] = [Math.sign(node.scaleX), Math.sign(node.scaleY)]
  const [right, up] = [node.x - foot.x, node.y - foot.y]
  const size = (wide: number, high: number) => ({
    scaleX: wide * x,
    scaleY: high * y,
    x: foot.x + wide * right,
    y: foot.y + high * up,
  })
  Object.assign(node, size(1, 1))
  tween(node)
    .tag(bounceTag)
    .to(0.2, size(0.95, 1.1), ease.sineOut)
    .to(0.15, size(1.05, 0.95), ease.sineOut)
    .to(0.15, size(1, 1), ease.sineOut)
    .start()
}
