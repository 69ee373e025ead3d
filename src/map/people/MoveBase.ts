import { Component } from '../../engine/Component'
import type { Node, Point } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { log } from '../../framework/log'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import type { RowId } from '../../framework/tables/ConfigManager'
import type { DialogActData } from '../../guide/story/dialogActs'
import { MapManager } from '../../world/MapManager'
import type { UIMapPath } from '../../world/UIMapPath'
import { Direction, directionTo, type RotationDirection, turned, turnedToUs } from './direction'
import { Figure } from './Figure'
import { Footing } from './Footing'
import { Journey, type Way } from './Journey'
import { type FamilyId, MoveManage, type NpcAct } from './MoveManage'
import { SpeechBubble } from './SpeechBubble'
import { Walk } from './Walk'
import { NpcId } from './who'

declare module '../../framework/windows/payloads' {
  interface EventPayloads {
    /** Points of the way, separated by "|", and whether she looks to the left in the end. */
    [GameEvent.NpcMoveChange]: [path: string, isLeft: boolean]
  }
}

/** The animation for each number of an act. */
const activeMap: Record<number, string> = { 1: '_walk', 2: '_idle', 3: '_idle', 4: '_saodi', 5: '_guzhang' }
const idling = 2
const clapSeconds = 1

/**
 * Somebody on the map: acts as the buildings demand, takes part in conversations and says short things.
 * Looks, place and steps are up to `Figure`, `Footing` and `Walk`.
 */
export class MoveBase extends Component {
  static readonly typeName = 'MoveBase'
  static override copied = ['npcId', 'speed', 'isShowOnUI']

  /** The figure from the front, or the only one. */
  spineNode1!: Node
  /** The one from behind, for those who have two. */
  spineNode2: Node | null = null
  /** Shows who speaks in a conversation. */
  dialogQiPao: Node | null = null
  /** The speech bubble. */
  frame_duihua: Node | null = null
  npcId = NpcId.ZhuJue
  /** In units of the map a second. */
  speed = 30
  MapPath: UIMapPath | null = null

  /** Follows a route of its own, and ignores buildings and conversations. */
  isAutoMoveNpc = false
  /** A wanderer is on the way to something with a depth of its own. */
  isFixedDepth = false
  isCloseZhuJue = false
  /** A copy in another window. */
  isShowOnUI = false
  isDialog = false
  /** Called each frame on the heroine, so that people who are near greet her. */
  checkNpcDistance: ((heroine: MoveBase) => void) | null = null

  readonly figure = new Figure(this)
  readonly footing = new Footing(this)
  readonly walk = new Walk(this.figure, this.footing)
  private journey: Journey | null = null

  /** The act that buildings have brought, and how many of its actions have begun. */
  private moveData: NpcAct | null = null
  private actionCount = 0
  private taskActId: RowId = 0
  /** To which side this one looks after a conversation's way, and after any other; 0 leaves it open. */
  private dialogScaleX = 1
  private autoEndSacleX = 0

  override onLoad(): void {
    this.MapPath ??= MapManager.Instance.getMapPath()
    const events = EventMonitor.Instance
    events.on(GameEvent.NpcMoveChange, this.onNpcMoveChange, this)
    events.on(GameEvent.DialogOrTaskStart, this.onDialogOrTaskStart, this)
    events.on(GameEvent.DialogEnd, this.onDialogEnd, this)
    events.on(GameEvent.OnUpdateLevel, this.onUpdateLevel, this)
    if (this.getDirection() === Direction.None) this.setDirection(Direction.LeftDown)
  }

  override onDestroy(): void {
    this.resetState()
    this.walk.leaveCrowd()
    this.MapPath = null
    EventMonitor.Instance.ClearTarget(this)
  }

  override update(dt: number): void {
    this.checkNpcDistance?.(this)
    if (this.taskActId) this.footing.updateDepth()
    this.figure.updateVisibility(dt)
    this.walk.update(dt)
  }

  // Looks and place

  getNpcId(): NpcId {
    return this.npcId
  }

  setSpeed(value = 40): void {
    this.speed = value
  }

  setNode(startNode: Node | null, insertNode: Node | null): void {
    Object.assign(this.footing, { startNode, insertNode })
    this.walk.joinCrowd(this.npcId === NpcId.ZhuJue)
  }

  setNpcTangTangRec(node: Node): void {
    this.footing.companion = node
  }

  /** Where somebody stands on the map, even within something. */
  getCurrentNpcPos(): Point {
    const { node } = this
    const [parent, above] = [node.parent, node.parent?.parent]
    return {
      x: node.x + (parent?.x ?? 0) + (above?.x ?? 0),
      y: node.y + (parent?.y ?? 0) + (above?.y ?? 0),
    }
  }

  setScaleXAfterStar(side: number): void {
    this.node.scaleX = side === 1 ? 1 : -1
  }

  getDirection(): Direction {
    return this.figure.direction
  }

  setDirection(direction: Direction): void {
    this.figure.face(direction)
  }

  turn(rotation: RotationDirection, suffix = '_idle'): void {
    this.setDirection(turned(this.getDirection(), rotation))
    this.figure.loop(suffix)
  }

  doRepeatAction(): void {
    this.figure.loop('_idle')
  }

  playOneActionAndRepeat([suffix, done]: [suffix: string, done: () => void]): void {
    this.figure.playOnce(suffix, done)
  }

  setDirectionWithNextPoint(point: Point): void {
    const from = { x: this.node.x, y: this.node.y }
    this.setDirection(directionTo(from, point))
    this.figure.stride(from, point, this.speed)
  }

  /** Has come to a point of the map by other means than walking, and stays there. */
  landAt(point: Point): void {
    this.resetState()
    this.footing.stand(point, undefined)
    this.arrive()
  }

  /** Walks to a point of the map and then calls back. */
  walkTo(to: Point, done: () => void): void {
    this.walk.to(to, this.speed, done)
  }

  /** Stops on the way for a moment, and turns to somebody. */
  greet(other: Point, seconds: number): void {
    this.walk.stop(seconds, other, '_wave')
  }

  /** Stops on the way for a moment, and claps for what was built there. */
  cheer(point: Point, seconds: number): void {
    this.walk.stop(seconds, point, '_guzhang')
    this.figure.jump()
  }

  /** Claps; the player has built something. */
  finishTaskAction([count, done]: [count: number, done: () => void]): void {
    if (this.walk.goal) {
      // People who are walking don't stop to clap.
      this.scheduleOnce(done, clapSeconds)
      return
    }
    this.setDirection(turnedToUs(this.getDirection()))
    const end = () => {
      if (!this.isValid) return
      this.settle()
      done()
    }
    const last = () => {
      this.figure.playOnce('_guzhang', () => {})
      this.scheduleOnce(end, clapSeconds)
    }
    if (count > 1) this.figure.playOnce('_guzhang', last)
    else last()
  }

  // Ways over several points

  private wayOf(ids: readonly RowId[]): Way {
    return {
      points: this.MapPath?.getIndexArry(ids) ?? [],
      inserts: this.MapPath?.getInsertNodeArry(ids) ?? [],
    }
  }

  private travel(way: Way, plan: ConstructorParameters<typeof Journey>[2]): void {
    this.journey = new Journey(this, way, plan)
    this.journey.begin()
  }

  /** Ends a way: looks to the wanted side, does a last thing and then stays. */
  private settle(suffix = '_idle'): void {
    if (!this.node.isValid) return
    if (this.isDialog) this.node.scaleX = this.dialogScaleX
    else if (this.autoEndSacleX) {
      this.node.scaleX = this.autoEndSacleX
      this.autoEndSacleX = 0
    }
    this.figure.playOnce(suffix, () => this.doRepeatAction())
  }

  private arrive(endAct?: string): void {
    this.setDirection(turnedToUs(this.getDirection()))
    this.settle(endAct)
  }

  private resetState(): void {
    this.journey?.end()
    this.journey = null
    this.walk.end()
    this.moveData = null
    this.actionCount = 0
    if (!this.node.isValid) return
    this.node.opacity = 255
    stopTweens(this.node)
    this.figure.dropCallbacks()
  }

  // Acts that buildings bring

  /** Does what the buildings have brought, or stays away. */
  showTaskNormalAct(): void {
    if (this.npcId === NpcId.ZhuJue) return
    const acts = MoveManage.Instance
    const actId = acts.getNpcActionById(this.npcId as FamilyId)
    this.node.active = !!actId
    if (!this.node.active) return
    this.taskActId = actId
    const side = acts.getActIdScale(actId)
    if (side) this.autoEndSacleX = side > 1 ? -1 : 1
    this.resetState()
    this.moveData = acts.getDataByNpcActionId(actId, this.npcId as FamilyId) ?? null
    if (this.moveData) this.nextAction()
    else log.error('运动id没有数据', actId)
  }

  /** Begins the next action that has a way on this map. */
  private nextAction(): void {
    const { pos, isLoop } = this.moveData!
    for (let tries = 0; tries <= pos.length; tries++) {
      if (this.actionCount >= pos.length) {
        if (!isLoop) {
          this.settle()
          return
        }
        this.actionCount = 0
      }
      const action = MoveManage.Instance.getDataByActionId(pos[this.actionCount++] ?? 0)
      const way = this.wayOf(action?.progressNode ?? [])
      if (!action || !way.points.length) continue
      const done = () => {
        this.setDirection(turnedToUs(this.getDirection()))
        this.nextAction()
      }
      this.travel(way, { ...this.actsOf(action.startAct, action.endAct), isIdle: true, done })
      return
    }
    // None of its ways lies on this map.
    this.node.active = false
  }

  /** Only the heroine has acts of her own before and after a way. */
  private actsOf(start: number, end: number) {
    const own = (act: number) => activeMap[act] && (this.npcId === NpcId.ZhuJue ? activeMap[act] : '_idle')
    return { startAct: own(start), endAct: own(end) }
  }

  // Events

  /** The heroine comes to where the player looks. */
  private onNpcMoveChange(_event: string, path: string, isLeft: boolean): void {
    if (this.npcId !== NpcId.ZhuJue || this.isDialog || this.isShowOnUI || this.isAutoMoveNpc) return
    this.resetState()
    this.autoEndSacleX = isLeft ? 1 : -1
    this.node.opacity = 0
    tween(this.node).to(1, { opacity: 255 }).start()
    this.MapPath = MapManager.Instance.getMapPath()
    const way = this.wayOf(path.split('|').map(Number))
    if (way.points.length) this.travel(way, { done: () => this.arrive() })
    else log.info('路径点错误:', path.length)
  }

  private onUpdateLevel(): void {
    if (!this.isAutoMoveNpc && !this.isShowOnUI) this.showTaskNormalAct()
  }

  private onDialogOrTaskStart(_event: string, acts: DialogActData | RowId): void {
    if (this.isAutoMoveNpc || this.isShowOnUI) return
    if (typeof acts === 'object') this.joinDialog(acts)
    else this.showTaskNormalAct()
  }

  private joinDialog(acts: DialogActData): void {
    this.isDialog = true
    const { goal } = this.walk
    this.resetState()
    const act = acts[`${this.npcId as number}`]
    const speaks = acts.talkId === this.npcId
    if (act && this.npcId !== NpcId.ZhuJue) this.node.active = true
    if (act?.passId) {
      this.dialogScaleX = Number(act.scaleX) === 2 ? -1 : 1
      const way = this.wayOf(act.passId.split('|').map(Number))
      this.showMarker(speaks && way.points.length < 2)
      this.takePlace(way, act.action || idling, speaks)
      return
    }
    this.showMarker(speaks)
    // People on their way walk on to its end, so as not to stop behind a post, and listen there.
    if (goal) this.walkTo(goal, () => this.listen())
    else this.listen()
  }

  /** Comes along a way of the conversation, or is there already. */
  private takePlace(way: Way, action: number, speaks: boolean): void {
    const [point] = way.points
    if (way.points.length < 2) {
      if (point) this.footing.stand(point, way.inserts[0])
      this.settle(activeMap[action])
      return
    }
    this.travel(way, {
      endAct: this.actsOf(0, action).endAct,
      actsAnywhere: true,
      atEnd: () => {
        if (!this.isDialog) return
        this.showMarker(speaks)
        this.node.scaleX = this.dialogScaleX
      },
      done: () => this.arrive(activeMap[action]),
    })
  }

  private listen(): void {
    this.setDirection(turnedToUs(this.getDirection()))
    this.doRepeatAction()
  }

  private onDialogEnd(): void {
    if (this.isAutoMoveNpc || this.isShowOnUI) return
    this.showMarker(false)
    this.isDialog = false
    if (this.npcId !== NpcId.ZhuJue) this.node.active = false
    this.setDirection(this.getDirection())
  }

  private showMarker(isShown: boolean): void {
    if (this.dialogQiPao) this.dialogQiPao.active = isShown
  }

  // Speech

  private get words(): SpeechBubble | null {
    return this.frame_duihua?.getComponent(SpeechBubble) ?? null
  }

  showPopWords(text: string, isGreeting = false): void {
    this.words?.say(text, isGreeting)
  }

  get isGreeting(): boolean {
    return !!this.words?.isGreeting
  }

  hidePopWords(): void {
    this.words?.hush()
  }
}
