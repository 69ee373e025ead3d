import type { Node, Point } from '../../engine/Node'
import { screen } from '../../engine/screen'
import { tween } from '../../engine/Tween'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import { ConfigInterface } from '../../framework/tables/ConfigInterface'
import type { RowOf } from '../../framework/tables/ConfigManager'
import { host } from '../../host/Host'
import { MapManager } from '../../world/MapManager'
import { turnedToUs } from './direction'
import type { MoveBase } from './MoveBase'
import { isRow } from './rows'
import { isBehindSign } from './SpeechBubble'
import { looksOf, NpcId } from './who'

export interface Route extends RowOf<'npcMoveRoute'> {
  routeId: number
  /** The route ends when its walker next changes routes. */
  readyToDelete?: boolean
}

/** How far outside the screen somebody can vanish unseen. */
const hidden = 50
const aboveAll = 10_000
const greetingSeconds = 2.4
const cheerSeconds = 1.8

/** Somebody with a life of their own: walks one route after another, stops now and then, and says something. */
export class Wanderer {
  /** The order of the route that is being walked; 0 before the first. */
  currentRouteId = 0
  /** The routes of this person on this map, in their order. */
  routeArr: Route[] = []
  isOnMove = false
  npcSpine: Node | null = null
  private walker: MoveBase | null = null
  private isGone = false

  constructor(
    readonly npcId: NpcId,
    /** The layer with the things of the map that is shown; null without a map. */
    private readonly layer: () => Node | null,
    private readonly whenGone: () => void,
  ) {}

  /** Keeps the routes in their order. */
  add(route: Route): void {
    if (this.routeArr.some(({ routeId }) => routeId === route.routeId)) return
    if (this.routeArr.some(({ order }) => order === route.order)) return
    this.routeArr.push(route)
    this.routeArr.sort((a, b) => a.order - b.order)
  }

  start(): void {
    const looks = looksOf[this.npcId]
    if (this.isOnMove) return
    this.isOnMove = true
    if (!looks) return
    LoaderManager.Instance.loadPrefab(`prefabs/npc/${looks.prefab}`, node => {
      const layer = this.layer()
      if (!node || this.isGone || !layer) {
        node?.destroy()
        return
      }
      this.npcSpine = node
      this.walker = ConfigInterface.getComp<MoveBase>(node, 'MoveBase')!
      this.walker.isAutoMoveNpc = true
      this.walker.setNode(null, layer)
      if (this.npcId === NpcId.NaiChaMei) {
        for (const figure of [this.walker.spineNode1, this.walker.spineNode2]) if (figure) figure.scale = 0.5
      }
      layer.addChild(node)
      this.walker.doRepeatAction()
      node.opacity = 0
      tween(node).to(0.5, { opacity: 255 }).start()
      this.npcMoveLoop()
    })
  }

  remove(): void {
    this.isGone = true
    this.npcSpine?.destroy()
    this.npcSpine = null
  }

  private get route(): Route | undefined {
    return this.routeArr.find(({ order }) => order === this.currentRouteId)
  }

  /** Changes to another route only out of sight. */
  private npcMoveLoop(): void {
    const { route, routeArr } = this
    if (!this.currentRouteId) this.npcAction(routeArr[0])
    else if (!route) return
    else if (this.isInSight()) this.npcAction(route)
    else {
      const next = (routeArr.indexOf(route) + 1) % routeArr.length
      if (!route.readyToDelete) {
        this.npcAction(routeArr[next])
        return
      }
      routeArr.splice(routeArr.indexOf(route), 1)
      if (routeArr.length) this.npcAction(routeArr[0])
      else {
        this.remove()
        this.whenGone()
      }
    }
  }

  private isInSight(): boolean {
    return this.isSeen(this.npcSpine!)
  }

  private isSeen(point: Point): boolean {
    const { x, y } = this.npcSpine!.parent!.toWorld(point.x, point.y)
    return x >= -hidden && x <= screen.width + hidden && y >= -hidden && y <= screen.height + hidden
  }

  /** The index of the first point: in sight when the map opens, out of sight later. */
  private startOn(points: Point[], isFirst: boolean): number {
    const all = points.map((_, index) => index)
    const suitable = all.filter(index => this.isSeen(points[index]!) === isFirst)
    const from = suitable.length ? suitable : all
    return from[Math.floor(host.random() * from.length)]!
  }

  /** Once along the whole route and back to its beginning. */
  private npcAction(route: Route | undefined): void {
    const { walker, npcSpine } = this
    if (!route || !walker || !npcSpine) return
    const [isFirst, isNew] = [!this.currentRouteId, this.currentRouteId !== route.order]
    this.currentRouteId = route.order
    const points = route.moveWay.flatMap(id => MapManager.Instance.getMapItemPathById(id) ?? [])
    if (!points.length) return
    walker.setSpeed(route.moveSpeed)
    const start = isNew ? this.startOn(points, isFirst) : 0
    // People who repeat a route are at its beginning, or as near as others let them.
    if (isNew) this.goTo(points[start]!)
    const lines = route.popText.filter(Boolean)
    const steps = points.slice(start).map(({ isPassed }, index) => {
      const to = points[(start + index + 1) % points.length]!
      const says = lines.length && host.random() * 100 < (route.popProbability ?? 0)
      return {
        to,
        rests:
          !isPassed && host.random() * 100 < (route.idleProbability ?? 0) ? (route.idleTime ?? 0) / 1000 : 0,
        says: says ? lines[Math.floor(host.random() * lines.length)]! : '',
      }
    })
    const next = () => {
      walker.hidePopWords()
      if (!this.isInSight()) {
        // Skips what is out of sight, so that the player needn't wait.
        const entry = steps.findIndex(({ to }) => this.isSeen(to))
        if (entry > 0) this.goTo(steps.splice(0, entry).at(-1)!.to)
      }
      const step = steps.shift()
      if (!step) {
        this.npcMoveLoop()
        return
      }
      const go = () => {
        walker.showPopWords(step.says)
        walker.isFixedDepth = !isRow(step.to.r ?? '')
        if (walker.isFixedDepth) npcSpine.zIndex = this.getzIndex(step.to.r)
        walker.setDirectionWithNextPoint(step.to)
        walker.walkTo(step.to, next)
      }
      if (!step.rests || !walker.walk.hasRoom || isBehindSign(npcSpine)) {
        go()
        return
      }
      // People who stop turn to us.
      walker.setDirection(turnedToUs(walker.getDirection()))
      walker.doRepeatAction()
      walker.walk.rest(step.rests, go)
    }
    next()
  }

  private goTo({ x, y, r }: { x: number; y: number; r?: string }): void {
    this.npcSpine!.setPosition(x, y)
    this.npcSpine!.zIndex = this.getzIndex(r)
  }

  /** The depth of the things among which a point lies. */
  getzIndex(name?: string): number {
    return (name && this.layer()?.child(name)?.zIndex) || aboveAll
  }

  get isCloseZhuJue(): boolean {
    return this.walker?.isCloseZhuJue ?? false
  }

  /** Greets the heroine, who has come near. */
  startCloseZhuJue(heroine: MoveBase): void {
    const { walker, route } = this
    if (!walker || !route) return
    walker.isCloseZhuJue = true
    walker.showPopWords(route.helloText ?? '', true)
    if (walker.walk.hasRoom) walker.greet(heroine.getCurrentNpcPos(), greetingSeconds)
  }

  /** Claps for something that was just built, if the player can see this person. */
  cheer(point: Point): void {
    if (this.isOnMove && this.npcSpine && this.isInSight()) this.walker?.cheer(point, cheerSeconds)
  }

  endCloseZhuJue(): void {
    if (!this.walker) return
    this.walker.isCloseZhuJue = false
    if (this.route && this.walker.isGreeting) this.walker.hidePopWords()
  }
}
