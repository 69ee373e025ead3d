import { Node, type Point } from '../engine/Node'
import { screen } from '../engine/screen'
import { tween } from '../engine/Tween'
import { Sprite } from '../engine/widgets/Sprite'
import type { RowId } from '../framework/ConfigManager'
import { EventMonitor } from '../framework/EventMonitor'
import { GameEvent } from '../framework/GameEvent'
import { log } from '../framework/log'
import { PoolManager } from '../framework/PoolManager'
import { UIBase, UIType } from '../framework/UIBase'
import { UIManager } from '../framework/UIManager'
import { WindowID } from '../framework/WindowID'
import { host } from '../host/Host'

declare module '../framework/payloads' {
  interface EventPayloads {
    [GameEvent.OnShowEffect]: [ShowEffectParam]
  }
}

/** Asks for a flight. The sender has granted the reward before. */
export interface ShowEffectParam {
  effectName: string
  /** What flies, from where it stands. */
  node: Node
  /** The season pass whose button "passAct" flies to. */
  MLAId?: RowId
}

// What the targets of flights look like, in windows that this one knows by their ids only.

interface OrderStrip {
  ticketBtn?: Node
  getMLABtn?(passId: RowId): Node | null
  btnIntegral?: Node
}

interface BoardWindow extends UIBase {
  mergeCacheCtrl?: Node
  mergeTaskCtrl?: OrderStrip
}

interface PassHeader {
  xpNode?: Node
  totalRaffleCoinNode?: Node
}

type Counter = 'level' | 'strength' | 'coin' | 'diamond'
const counters: readonly Counter[] = ['level', 'strength', 'coin', 'diamond']

/** The way between two points: the second control point of a curve whose first one is its start. */
type Bend = (start: Point, end: Point) => Point

const middle: Bend = (a, b) => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 })
const arched: Bend = (a, b) => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 + 100 })
const upwards: Bend = (a, b) => ({ x: Math.min((a.x + b.x) / 3 + 100, 500), y: (a.y + b.y) / 3 })

/** Where a reward goes whose window is closed. */
const aside: Point = { x: -220, y: 500 }

/** Shows rewards on their way to where they are counted. It only shows: nothing is granted or counted here. */
export class UIEffectView extends UIBase {
  content!: Node
  /** Seconds that a flight takes. */
  aniDelay = 0.5
  /** Targets that have been found stay as they are, wherever their windows go later. */
  topPosObj: Partial<Record<Counter, Point>> = {}
  propPosObj: { map?: Point; merge?: Point } = {}
  ticketPos?: Point
  actExpPos?: Point

  private readonly effects: Record<string, (param: ShowEffectParam) => void> = {
    strength: ({ node }) => this.showTopEffect(node, 'strength'),
    diamond: ({ node }) => this.showTopEffect(node, 'diamond'),
    coin: ({ node }) => this.showCoinEffect(node, 'coin'),
    prop: ({ node }) => this.showPropEffect(node),
    ticket: ({ node }) => this.showTicketEffect(node),
    actExp: ({ node }) => this.showActExpEffect(node),
    passAct: ({ node, MLAId }) => this.showPassActEffect(node, MLAId),
    integral: ({ node }) => this.showIntegralEffect(node),
    sevenDayHappy: ({ node }) => this.showSevenDayHappyEffect(node),
    mainLineActivityCoin: ({ node }) => this.showMainLineActivityCoinEffect(node),
    luckyDrawCoin: ({ node }) => this.showLuckyDrawCoinEffect(node),
  }

  /** On a screen of another height, everything stands elsewhere. */
  private readonly forgetTargets = () => {
    this.topPosObj = {}
    this.propPosObj = {}
    this.ticketPos = undefined
    this.actExpPos = undefined
  }

  override onLoad(): void {
    this.UIType = UIType.MASK - 100
    EventMonitor.Instance.on(GameEvent.OnShowEffect, this.onShowEffect, this)
    screen.onChange(this.forgetTargets)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
    screen.offChange(this.forgetTargets)
  }

  onShowEffect(_name: string, param: ShowEffectParam): void {
    if (Object.hasOwn(this.effects, param.effectName)) this.effects[param.effectName]!(param)
  }

  // One for each kind of reward

  showTopEffect(node: Node, effectName: Counter): void {
    if (this.initTopPos()) this.fly(node, this.topPosObj[effectName], upwards)
  }

  showCoinEffect(node: Node | null, effectName: Counter): void {
    if (!node || !this.initTopPos()) return
    const end = this.topPosObj[effectName]
    if (end) this.playCoinFlyAnim(5 + 5 * host.random(), this.placeOf(node), end)
  }

  showPropEffect(node: Node): void {
    this.drop(node, this.initPropPos())
  }

  showTicketEffect(node: Node): void {
    this.fly(node, this.initTicketPos(), arched)
  }

  showActExpEffect(node: Node): void {
    this.drop(node, this.initActExpPos())
  }

  showPassActEffect(node: Node, passId?: RowId): void {
    this.fly(node, this.initPassActPos(passId), arched)
  }

  showMainLineActivityCoinEffect(node: Node): void {
    this.fly(node, this.placeOf(this.passHeader?.xpNode), arched)
  }

  showLuckyDrawCoinEffect(node: Node): void {
    this.fly(node, this.placeOf(this.passHeader?.totalRaffleCoinNode), arched)
  }

  showIntegralEffect(node: Node): void {
    this.fly(node, this.initIntegralExpPos(), middle)
  }

  showSevenDayHappyEffect(node: Node): void {
    this.fly(node, this.initSevenDayHappyExp(), middle)
  }

  // Targets

  /** Whether the counters of the top bar are known. */
  initTopPos(): boolean {
    if (this.topPosObj.coin) return true
    const bar = UIManager.Instance.FindWindow<UIBase & { root?: Node }>(WindowID.UITopView)?.root
    if (!bar) return false
    for (const name of counters) this.topPosObj[name] = this.placeOf(bar.child(name)?.children[0])
    return true
  }

  /** The way to the board from the map, and the place where items wait on the board itself. */
  initPropPos(): Point | undefined {
    const map = UIManager.Instance.FindWindow(WindowID.UIMapView)
    if (map) {
      this.propPosObj.map ??= this.placeOf(map.node.children[0]?.child('mergebbb'))
      return this.propPosObj.map
    }
    if (!this.board) return undefined
    this.propPosObj.merge ??= this.placeOf(this.board.mergeCacheCtrl)
    return this.propPosObj.merge
  }

  initTicketPos(): Point | undefined {
    if (this.board) this.ticketPos ??= this.placeOf(this.board.mergeTaskCtrl?.ticketBtn, 0, 25)
    return this.ticketPos
  }

  initActExpPos(): Point {
    const place = this.placeOf(this.board?.node.child('UITop')?.children[0])
    if (place) this.actExpPos ??= { x: aside.x, y: place.y }
    return this.actExpPos ?? aside
  }

  initPassActPos(passId: RowId = 0): Point | undefined {
    if (!this.board) return aside
    return this.placeOf(this.board.mergeTaskCtrl?.getMLABtn?.(passId), -46, -25)
  }

  initIntegralExpPos(): Point {
    const board = UIManager.Instance.FindWindow<BoardWindow>(WindowID.UIMergeIntegralActivityView)
    return this.placeOf(board?.mergeTaskCtrl?.btnIntegral?.children[1]) ?? aside
  }

  initSevenDayHappyExp(): Point | undefined {
    const view = UIManager.Instance.FindWindow<UIBase & { xpNode?: Node }>(WindowID.UISevenDayHappyView)
    return this.placeOf(view?.xpNode)
  }

  private get board(): BoardWindow | null {
    return UIManager.Instance.FindWindow<BoardWindow>(WindowID.UIMergeView)
  }

  private get passHeader(): PassHeader | undefined {
    const view = UIManager.Instance.FindWindow<UIBase & { mlaSubjectItem?: Node }>(WindowID.UIMLAView)
    const parts = view?.mlaSubjectItem?.components as PassHeader[] | undefined
    return parts?.find(part => part.xpNode)
  }

  /** Where a node stands, among the things that fly. */
  private placeOf(node: Node, x?: number, y?: number): Point
  private placeOf(node: Node | null | undefined, x?: number, y?: number): Point | undefined
  private placeOf(node: Node | null | undefined, x = 0, y = 0): Point | undefined {
    if (!node) return undefined
    const world = node.toWorld()
    const place = this.content.toLocal(world.x, world.y)
    return { x: place.x + x, y: place.y + y }
  }

  // Flights

  /** Sends a copy of the node's picture along a curve. */
  private fly(source: Node | null, end: Point | undefined, bend: Bend): void {
    const flyer = end && this.takeOff(source)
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
      .call(() => flyer.destroy())
      .start()
  }

  /** Lets a copy of the node's picture fall into its place, where it vanishes. */
  private drop(source: Node | null, end: Point | undefined): void {
    const flyer = end && this.takeOff(source)
    if (!flyer) return
    const { x, y } = flyer
    tween(flyer)
      .run(this.aniDelay, share => flyer.setPosition(x + (end.x - x) * share ** 2, y + (end.y - y) * share))
      .to(0.2, { scale: 0 })
      .call(() => flyer.destroy())
      .start()
  }

  private takeOff(source: Node | null): Node | null {
    const picture = source?.getComponent(Sprite)?.spriteFrame
    if (!source || !picture) return null
    const flyer = new Node('flyer')
    flyer.addComponent(Sprite).frame = picture
    const { x, y } = this.placeOf(source)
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

  /** Points around a centre, strewn by chance. */
  getCirclePoints(radius: number, centre: Point, count: number, offset = 60): Point[] {
    const step = (Math.round(360 / count) * Math.PI) / 180
    return Array.from({ length: Math.ceil(count) }, (_, index) => ({
      x: centre.x + radius * Math.sin(index * step) + offset * host.random(),
      y: centre.y + radius * Math.cos(index * step) + offset * host.random(),
    }))
  }
}
