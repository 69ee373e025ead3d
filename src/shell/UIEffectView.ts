import { Node, type Point } from '../engine/Node'
import { screen } from '../engine/screen'
import { tween } from '../engine/Tween'
import { Sprite } from '../engine/widgets/Sprite'
import { PoolManager } from '../framework/assets/PoolManager'
import { log } from '../framework/log'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { type Landing, landingOf, type ShowEffectParam } from '../framework/registers/landings'
import { UIBase, UIType } from '../framework/windows/UIBase'
import { host } from '../host/Host'

/** The way between two points: the second control point of a curve whose first one is its start. */
type Bend = (start: Point, end: Point) => Point

const bends: Record<'line' | 'arch' | 'up', Bend> = {
  line: (a, b) => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 }),
  arch: (a, b) => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 + 100 }),
  up: (a, b) => ({ x: Math.min((a.x + b.x) / 3 + 100, 500), y: (a.y + b.y) / 3 }),
}

/** Shows rewards on their way to where they are counted. It only shows: nothing is granted or counted here. */
export class UIEffectView extends UIBase {
  content!: Node
  /** Seconds that a flight takes. */
  aniDelay = 0.5
  /** Where the fixed landings are. */
  private fixedPoints = new WeakMap<Landing, Point>()

  /** On a screen of another height, everything stands elsewhere. */
  private readonly forgetFixedPoints = () => {
    this.fixedPoints = new WeakMap()
  }

  override onLoad(): void {
    this.UIType = UIType.MASK - 100
    EventMonitor.Instance.on(GameEvent.OnShowEffect, this.onShowEffect, this)
    screen.onChange(this.forgetFixedPoints)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
    screen.offChange(this.forgetFixedPoints)
  }

  onShowEffect(_name: string, flight: ShowEffectParam): void {
    const landing = landingOf(flight.effectName)
    const end = landing && this.findPoint(landing, flight)
    if (!end) return
    const { way = 'arch' } = landing
    if (way === 'coins') this.playCoinFlyAnim(5 + 5 * host.random(), this.pointOf(flight.node), end)
    else if (way === 'drop') this.drop(flight.node, end)
    else this.fly(flight.node, end, bends[way], landing.arrive)
  }

  private findPoint(landing: Landing, flight: ShowEffectParam): Point | undefined {
    const known = this.fixedPoints.get(landing)
    if (known) return known
    const world = landing.point(flight)
    if (!world) return undefined
    const point = this.content.toLocal(world.x, world.y)
    if (landing.isFixed) this.fixedPoints.set(landing, point)
    return point
  }

  /** The position of a node within `content`. */
  private pointOf(node: Node): Point {
    const { x, y } = node.toWorld()
    return this.content.toLocal(x, y)
  }

  // Flights

  /** Sends a copy of the node's picture along a curve. */
  private fly(source: Node, end: Point, bend: Bend, arrive?: () => void): void {
    const flyer = this.takeOff(source)
    if (!flyer) return
    const start = { x: flyer.x, y: flyer.y }
    const control = bend(start, end)
    tween(flyer)
      .run(this.aniDelay, share => {
        const rest = 1 - share
        const [first, second, third] = [rest ** 2 * (1 + 2 * share), 3 * rest * share ** 2, share ** 3]
        flyer.x = first * start.x + second * control.x + third * end.x
        flyer.y = first * start.y + second * control.y + third * end.y
      })
      .call(() => {
        flyer.destroy()
        arrive?.()
      })
      .start()
  }

  /** Lets a copy of the node's picture fall into its place, where it vanishes. */
  private drop(source: Node, end: Point): void {
    const flyer = this.takeOff(source)
    if (!flyer) return
    const { x, y } = flyer
    tween(flyer)
      .run(this.aniDelay, share => flyer.setPosition(x + (end.x - x) * share ** 2, y + (end.y - y) * share))
      .to(0.2, { scale: 0 })
      .call(() => flyer.destroy())
      .start()
  }

  private takeOff(source: Node): Node | null {
    const picture = source.getComponent(Sprite)?.spriteFrame
    if (!picture) return null
    const flyer = new Node('flyer')
    flyer.addComponent(Sprite).frame = picture
    const { x, y } = this.pointOf(source)
    flyer.setPosition(x, y)
    this.content.addChild(flyer)
    return flyer
  }

  /** Bursts into coins, which then follow each other to their counter, the nearest first. */
  playCoinFlyAnim(count: number, start: Point, end: Point, radius = 100): void {
    const distance = ({ x, y }: Point) => Math.hypot(x - end.x, y - end.y)
    const points = this.getCirclePoints(radius, start, count).sort((a, b) => distance(a) - distance(b))
    for (const [index, point] of points.entries()) {
      const coin = PoolManager.Instance.createItemByKey('coin')
      if (!coin) {
        log.error('特效coin预制体不存在')
        continue
      }
      coin.setPosition(start.x, start.y)
      coin.angle = 360 * host.random()
      this.content.addChild(coin)
      tween(coin)
        .to(0.2, { ...point })
        .delay(0.01 * index)
        .to(0.4, { ...end })
        .call(() => PoolManager.Instance.removeItemByKey('coin', coin))
        .start()
    }
  }

  /** Random points around a centre. */
  getCirclePoints(radius: number, centre: Point, count: number, offset = 60): Point[] {
    const step = (Math.round(360 / count) * Math.PI) / 180
    return Array.from({ length: Math.ceil(count) }, (_, index) => ({
      x: centre.x + radius * Math.sin(index * step) + offset * host.random(),
      y: centre.y + radius * Math.cos(index * step) + offset * host.random(),
    }))
  }
}
