import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Node, Point } from '../../engine/Node'
import { screen } from '../../engine/screen'
import { Skeleton } from '../../engine/skeleton/Skeleton'
import { stopTweens, tween } from '../../engine/Tween'
import { log } from '../../framework/log'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import type { RowId } from '../../framework/tables/ConfigManager'
import type { DialogActData } from '../../guide/story/dialogActs'
import { host } from '../../host/Host'
import { NPCRoleSkin } from '../../looks/heroine/NPCRoleSkin'
import { MapManager } from '../../world/MapManager'
import type { Insert, UIMapPath } from '../../world/UIMapPath'
import {
  Direction,
  directionTo,
  isFromFront,
  isMirrored,
  type RotationDirection,
  turned,
  turnedToUs,
} from './direction'
import { type FamilyId, MoveManage, type NpcAct, type NpcAction } from './MoveManage'
import { isRow, rowName, rowOf } from './rows'
import { SpeechBubble } from './SpeechBubble'
import { NpcId } from './who'

declare module '../../framework/windows/payloads' {
  interface EventPayloads {
    /** Points of the way, separated by "|", and whether she looks to the left in the end. */
    [GameEvent.NpcMoveChange]: [path: string, isLeft: boolean]
  }
}

/** What is played for the number of an act. */
const activeMap: Record<number, string> = { 1: '_walk', 2: '_idle', 3: '_idle', 4: '_saodi', 5: '_guzhang' }
const idling = 2

enum MoveState {
  Normal = 0,
  /** On the way to where the player looks. */
  InViewAct = 1,
}

/** How fast the legs of the drawings walk, in units a second. The heroine takes shorter steps. */
const [stride, herStride] = [100, 115]
/** A way is seen from the side unless it is so much steeper than wide. */
const steep = 1.5
const [pauseSeconds, clapSeconds] = [5, 1]
/** Farther than this outside the screen, nobody is drawn. */
const margin = 180
const lookGap = 0.25
/** Who stands closer than this to somebody else needs an order of depth. */
const [closeBy, depthFrames] = [100, 10]
/** And who stops closer than this stands in somebody else. */
const elbowRoom = 70

/** Somebody on the map: looks somewhere, walks, acts, takes part in conversations and says short things. */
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
  direction = Direction.None
  isForward = false
  aniKey = ''

  isAutoMoveNpc = false
  isCloseZhuJue = false
  /** A copy in another window. */
  isShowOnUI = false
  /** Called each frame on the heroine: she greets those who come near. */
  checkNpcDistance: ((heroine: MoveBase) => void) | null = null

  private recordPos: Point[] = []
  private recordInsertNode: Insert[] = []
  private recordIndex = 0
  private hasMoved = false
  private actionCount = 0
  private actionDatas: NpcAction | null = null
  private moveData: NpcAct | null = null
  private isLoop = true
  private startActId = 0
  private endActId = 0
  private MoveState = MoveState.Normal
  private taskActId = 0
  isDialog = false
  private dialogScaleX = 1
  private autoEndSacleX = 0
  private showDialogQipao = false
  private startNode: Node | null = null
  private insertNode: Node | null = null
  private recordNpcTangtang: Node | null = null
  private recordTimeCount = 0
  /** The straight way that is being walked. */
  private step: { from: Point; to: Point; seconds: number; elapsed: number; done: () => void } | null = null
  private stopSeconds = 0
  private lookIn = 0

  override onLoad(): void {
    this.MapPath ??= MapManager.Instance.getMapPath()
    const events = EventMonitor.Instance
    events.on(GameEvent.NpcMoveChange, this.onNpcMoveChange, this)
    events.on(GameEvent.DialogOrTaskStart, this.onDialogOrTaskStart, this)
    events.on(GameEvent.DialogEnd, this.onDialogEnd, this)
    events.on(GameEvent.OnUpdateLevel, this.onUpdateLevel, this)
    if (this.direction === Direction.None) this.setDirection(Direction.LeftDown)
  }

  override onDestroy(): void {
    this.resetState()
    this.MapPath = null
    EventMonitor.Instance.ClearTarget(this)
  }

  override update(dt: number): void {
    this.checkNpcDistance?.(this)
    this.keepDepth()
    this.look(dt)
    this.walkOn(dt)
  }

  // Looks

  getNpcId(): NpcId {
    return this.npcId
  }

  setSpeed(value = 40): void {
    this.speed = value
  }

  setNode(startNode: Node | null, insertNode: Node | null): void {
    this.startNode = startNode
    this.insertNode = insertNode
  }

  setNpcTangTangRec(node: Node): void {
    this.recordNpcTangtang = node
  }

  /** Where somebody stands on the map, also within something. */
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
    return this.direction
  }

  setDirection(direction: Direction): void {
    this.direction = direction
    const isForward = isFromFront(direction)
    if (isForward !== this.isForward) this.skin?.setDirectionSkin(!isForward)
    this.isForward = isForward
    this.node.scaleX = isMirrored(direction) ? -1 : 1
  }

  turn(rotation: RotationDirection, suffix = '_idle'): void {
    this.setDirection(turned(this.direction, rotation))
    this.loop(suffix)
  }

  doRepeatAction(): void {
    this.loop('_idle')
  }

  playOneActionAndRepeat([suffix, done]: [suffix: string, done: () => void]): void {
    this.playOnce(suffix, done)
  }

  setDirectionWithNextPoint(point: Point): void {
    const from = { x: this.node.x, y: this.node.y }
    this.setDirection(directionTo(from, point))
    this.stride(from, point)
  }

  /** The heroine wears an outfit, which shows both of her sides. */
  private get skin(): NPCRoleSkin | null {
    return this.spineNode1?.getComponentInChildren(NPCRoleSkin) ?? null
  }

  /** Shows the figure for the side from which one sees this person. */
  private selectSpine(): Skeleton | null {
    const { spineNode1, spineNode2, isForward } = this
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
    const skeleton = this.selectSpine()
    if (!skeleton) return null
    const name = this.aniKey + suffix
    skeleton.timeScale = 1
    if (this.skin) this.skin.setSpineAnimation(name, isLooping)
    else if (!skeleton.setAnimation(name, isLooping)) skeleton.clearTracks()
    return skeleton
  }

  private loop(suffix: string): void {
    // Whoever goes on doing the same doesn't begin anew.
    const skeleton = this.selectSpine()
    if (skeleton?.loop && skeleton.animation === this.aniKey + suffix && skeleton.timeScale === 1) return
    this.play(suffix, true)
  }

  /** What the figure can't do counts as done. */
  private playOnce(suffix: string, done: () => void): void {
    const track = this.play(suffix, false)?.track
    if (track?.name === this.aniKey + suffix) track.onComplete = done
    else this.scheduleOnce(done)
  }

  /** Walks on the spot, with steps that suit the speed. */
  private stride(from: Point, to: Point): void {
    const isSteep = Math.abs(to.y - from.y) > steep * Math.abs(to.x - from.x)
    const skeleton = this.selectSpine()
    if (!skeleton) return
    const aside = '_aside'
    const suffix = !isSteep && skeleton.hasAnimation(this.aniKey + aside) ? aside : '_walk'
    const name = this.aniKey + suffix
    if (!skeleton.loop || skeleton.animation !== name) this.play(suffix, true)
    skeleton.timeScale = this.speed / (this.skin ? herStride : stride)
  }

  // Movement

  /** Walks straight to a point of the map and then calls back. */
  walkTo(to: Point, done: () => void): void {
    const from = this.place
    const distance = Math.hypot(to.x - from.x, to.y - from.y)
    const seconds = Math.floor((1000 * distance) / this.speed) / 1000
    this.step = { from, to, seconds, elapsed: 0, done }
  }

  /** Stops on the way for a moment, and claps for what was built there. */
  cheer(place: Point, seconds: number): void {
    this.greet(place, seconds, '_guzhang')
    for (const figure of [this.spineNode1, this.spineNode2]) {
      if (figure)
        tween(figure).by(0.14, { y: 16 }, ease.quadOut).by(0.14, { y: -16 }, ease.quadIn).repeat(3).start()
    }
  }

  /** Stops on the way for a moment, and turns to somebody. */
  greet(other: Point, seconds: number, suffix = '_wave'): void {
    const { step } = this
    this.stopSeconds = seconds
    this.setDirection(directionTo({ x: this.place.x, y: 1 }, { x: other.x, y: 0 }))
    this.playOnce(suffix, () => {
      if (this.step === step) this.doRepeatAction()
    })
  }

  private walkOn(dt: number): void {
    const { step } = this
    if (!step) return
    if (this.stopSeconds > 0) {
      this.stopSeconds -= dt
      if (this.stopSeconds > 0) return
      this.setDirection(directionTo(step.from, step.to))
      this.stride(step.from, step.to)
    }
    step.elapsed += dt
    const share = step.seconds > 0 ? Math.min(step.elapsed / step.seconds, 1) : 1
    const { from, to } = step
    this.place = { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share }
    if (share < 1) return
    this.step = null
    step.done()
  }

  /** Nobody stands where this one is. Those who only come along will be gone. */
  get hasRoom(): boolean {
    const { x, y } = this.place
    const people = this.insertNode?.parent?.getComponentsInChildren(MoveBase) ?? []
    const standing = people.filter(one => one !== this && one.node.active && !one.isWalking)
    return standing.every(({ place }) => Math.hypot(place.x - x, place.y - y) >= elbowRoom)
  }

  private get isWalking(): boolean {
    return !!this.step && this.stopSeconds <= 0
  }

  /** The place on the map. Whoever stands in a row of the map goes over to the next one. */
  private get place(): Point {
    const { x, y } = this.offset
    return { x: this.node.x + x, y: this.node.y + y }
  }
  private set place({ x, y }: Point) {
    const row = this.rowAt(y)
    if (row && this.isAutoMoveNpc) this.node.zIndex = row.zIndex
    else if (row && row !== this.node.parent) row.addChild(this.node)
    const { offset } = this
    this.node.setPosition(x - offset.x, y - offset.y)
  }

  private get offset(): Point {
    const { parent } = this.node
    if (!parent || parent === this.startNode || parent === this.insertNode) return { x: 0, y: 0 }
    const above = this.insertNode && parent.parent === this.insertNode ? this.insertNode : null
    return above ? { x: parent.x + above.x, y: parent.y + above.y } : { x: 0, y: 0 }
  }

  /** The row for a height; none for those who stand in something else. */
  private rowAt(y: number): Node | null {
    const { parent } = this.node
    const { insertNode } = this
    if (!insertNode || !parent) return null
    if (this.isAutoMoveNpc ? this.isFixedDepth : !isRow(parent.name)) return null
    const name = rowName(rowOf(y))
    if (this.row?.name === name && this.row.isValid) return this.row
    this.row = insertNode.child(name)
    return this.row
  }
  private row: Node | null = null
  /** A wanderer is on the way to something with a depth of its own. */
  isFixedDepth = false

  /** Nobody is drawn, or moves arms and legs, where nobody sees it. */
  private look(dt: number): void {
    this.lookIn -= dt
    if (this.lookIn > 0 || this.isShowOnUI) return
    this.lookIn = lookGap
    const { x, y } = this.node.toWorld()
    const isSeen =
      x > -margin && x < screen.width + margin && y > -margin * 1.5 && y < screen.height + margin / 2
    for (const figure of [this.spineNode1, this.spineNode2]) {
      const skeleton = figure?.getComponentInChildren(Skeleton)
      if (skeleton) skeleton.isSeen = isSeen
    }
  }

  private keepDepth(): void {
    if (++this.recordTimeCount <= depthFrames) return
    const other = this.recordNpcTangtang
    if (!other?.isValid || !this.taskActId) return
    this.recordTimeCount = 0
    const { node } = this
    if (Math.hypot(node.x - other.x, node.y - other.y) >= closeBy) return
    node.zIndex = node.x > other.x && node.y < other.y ? 6 : 2
    other.zIndex = 5
  }

  // Ways over several points

  private ShowOneActive(point: Point | undefined): void {
    const before = this.recordPos[this.recordIndex - 1]
    if (!point || !before) return
    this.setDirection(directionTo(before, point))
    if (this.recordIndex > 1) {
      this.walkSegment(before, point)
      return
    }
    this.placeAt(before, this.recordInsertNode[this.recordIndex])
    this.playOneAction(this.startActId, () => this.walkSegment(before, point))
  }

  private walkSegment(from: Point, to: Point): void {
    this.placeAt(from, this.recordInsertNode[this.recordIndex])
    this.stride(from, to)
    this.walkTo(to, () => this.endAction())
  }

  /** Stands at a point: within the thing there, if one may come from this side, or else above everything. */
  private placeAt({ x, y }: Point, insert: Insert | undefined, isAnySide = false): void {
    const { node, startNode, insertNode } = this
    if (startNode && insertNode && insert) {
      const sides = insert.isExit ? insert.isExit.split('|').map(Number) : []
      const isOpen = isAnySide || !sides.length || sides[0]! > 5 || sides.includes(this.direction)
      const thing = insert.name && insertNode.child(insert.name)
      if (!insert.name || (thing && !isOpen)) this.goUnder(startNode)
      else if (thing) {
        thing.active = true
        this.goUnder(thing)
      }
    }
    const { offset } = this
    node.setPosition(x - offset.x, y - offset.y)
    this.place = { x, y }
  }

  private goUnder(parent: Node): void {
    if (this.node.parent !== parent) parent.addChild(this.node)
  }

  private endAction(): void {
    this.recordIndex++
    if (this.recordIndex >= this.recordPos.length) {
      if (this.isDialog) {
        if (this.showDialogQipao) this.showMarker(true)
        this.showDialogQipao = false
        this.node.scaleX = this.dialogScaleX
        this.recordPos = []
      }
      this.hasMoved = true
      this.playOneAction(this.endActId, () => this.arrive())
      return
    }
    if (this.taskActId && !this.isPassed && host.random() < 0.5 && this.hasRoom) {
      this.setDirection(turnedToUs(this.direction))
      this.loop('_idle')
      this.scheduleOnce(this.goOn, pauseSeconds)
    } else this.goOn()
  }

  /** Nobody would see what somebody does at the point that has just been reached. */
  private get isPassed(): boolean {
    return !!this.recordInsertNode[this.recordIndex - 1]?.isPassed
  }

  private readonly goOn = () => this.ShowOneActive(this.recordPos[this.recordIndex])

  private arrive(): void {
    if (!this.hasMoved) return
    this.hasMoved = false
    this.setDirection(turnedToUs(this.direction))
    if (this.isDialog || this.MoveState === MoveState.InViewAct) {
      this.dealFlashEndAct(activeMap[this.endActId])
    } else this.nextAction()
  }

  // Acts

  /** Only the heroine has acts of her own before and after a walk. */
  private playOneAction(act: number, done: () => void): void {
    const suffix = activeMap[act]
    if (!suffix || (this.isPassed && !this.isDialog)) done()
    else this.playOnce(this.npcId === NpcId.ZhuJue ? suffix : '_idle', done)
  }

  private dealFlashEndAct(suffix = '_idle'): void {
    if (!this.node.isValid) return
    if (this.isDialog) this.node.scaleX = this.dialogScaleX
    else if (this.autoEndSacleX) {
      this.node.scaleX = this.autoEndSacleX
      this.autoEndSacleX = 0
    }
    this.playOnce(suffix, () => this.doRepeatAction())
  }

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
    this.SetData(actId)
  }

  private SetData(actId: RowId): void {
    this.resetState()
    this.moveData = MoveManage.Instance.getDataByNpcActionId(actId, this.npcId as FamilyId) ?? null
    if (!this.moveData) {
      log.error('运动id没有数据', actId)
      return
    }
    this.isLoop = this.moveData.isLoop
    this.nextAction()
  }

  /** Begins the next action that has a way on this map. */
  private nextAction(): void {
    const pos = this.moveData?.pos ?? []
    for (let tries = 0; tries <= pos.length; tries++) {
      if (this.actionCount >= pos.length) {
        if (!this.isLoop) {
          this.dealFlashEndAct()
          return
        }
        this.actionCount = 0
      }
      this.actionDatas = MoveManage.Instance.getDataByActionId(pos[this.actionCount++] ?? 0) ?? null
      if (this.actionDatas && this.setWay(this.actionDatas.progressNode)) {
        this.startActId = this.actionDatas.startAct
        this.endActId = this.actionDatas.endAct
        this.startWay()
        return
      }
    }
    // The act belongs to the other map.
    this.node.active = false
  }

  private setWay(ids: readonly RowId[]): boolean {
    this.recordPos = this.MapPath?.getIndexArry(ids) ?? []
    this.recordInsertNode = this.MapPath?.getInsertNodeArry(ids) ?? []
    this.recordIndex = 1
    return this.recordPos.length > 0
  }

  private startWay(): void {
    this.placeAt(this.recordPos[0]!, this.recordInsertNode[0], true)
    this.ShowOneActive(this.recordPos[1])
  }

  private resetState(): void {
    this.recordPos = []
    this.recordInsertNode = []
    this.recordIndex = 0
    this.hasMoved = false
    this.actionDatas = null
    this.moveData = null
    this.actionCount = 0
    this.startActId = 0
    this.endActId = 0
    this.MoveState = MoveState.Normal
    this.step = null
    this.stopSeconds = 0
    this.unschedule(this.goOn)
    if (!this.node.isValid) return
    this.node.opacity = 255
    stopTweens(this.node)
    for (const figure of [this.spineNode1, this.spineNode2]) {
      const track = figure?.getComponentInChildren(Skeleton)?.track
      if (track) track.onComplete = null
    }
  }

  /** Claps; the player has built something. */
  finishTaskAction([count, done]: [count: number, done: () => void]): void {
    if (this.step) {
      // Whoever walks has no hands free for it, and goes on walking.
      this.scheduleOnce(done, clapSeconds)
      return
    }
    this.setDirection(turnedToUs(this.direction))
    const end = () => {
      if (!this.isValid) return
      this.dealFlashEndAct()
      done()
    }
    const last = () => {
      this.playOnce('_guzhang', () => {})
      this.scheduleOnce(end, clapSeconds)
    }
    if (count > 1) this.playOnce('_guzhang', last)
    else last()
  }

  // What is told to everybody

  private onNpcMoveChange(_event: string, path: string, isLeft: boolean): void {
    if (this.npcId !== NpcId.ZhuJue || this.isDialog || this.isShowOnUI || this.isAutoMoveNpc) return
    this.resetState()
    this.autoEndSacleX = isLeft ? 1 : -1
    this.MoveState = MoveState.InViewAct
    this.node.opacity = 0
    tween(this.node).to(1, { opacity: 255 }).start()
    this.MapPath = MapManager.Instance.getMapPath()
    if (this.setWay(path.split('|').map(Number))) this.startWay()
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
    const { step } = this
    this.resetState()
    const act = acts[`${this.npcId as number}`]
    const speaks = acts.talkId === this.npcId
    let isWalking = false
    // Whoever was on the way ends it, and not behind a post, and listens.
    if (!act?.passId && step) this.walkTo(step.to, () => this.listen())
    else if (!act?.passId) this.listen()
    if (act) {
      if (this.npcId !== NpcId.ZhuJue) this.node.active = true
      this.endActId = act.action || idling
      if (act.passId) {
        this.dialogScaleX = Number(act.scaleX) === 2 ? -1 : 1
        this.setWay(act.passId.split('|').map(Number))
        isWalking = this.recordPos.length > 1
        if (isWalking) this.startWay()
        else {
          if (this.recordPos[0]) this.placeAt(this.recordPos[0], this.recordInsertNode[0], true)
          this.dealFlashEndAct(activeMap[this.endActId])
        }
      }
    }
    this.showDialogQipao = speaks && isWalking
    this.showMarker(speaks && !isWalking)
  }

  private listen(): void {
    this.setDirection(turnedToUs(this.direction))
    this.doRepeatAction()
  }

  private onDialogEnd(): void {
    if (this.isAutoMoveNpc || this.isShowOnUI) return
    this.showMarker(false)
    this.isDialog = false
    if (this.npcId !== NpcId.ZhuJue) this.node.active = false
    this.setDirection(this.direction)
  }

  private showMarker(isShown: boolean): void {
    if (this.dialogQiPao) this.dialogQiPao.active = isShown
  }

  // What is said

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
