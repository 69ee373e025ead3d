import { UserManager } from '../../data/UserManager'
import { loadForComponent } from '../../engine/assets/loadForComponent'
import { SpriteFrame } from '../../engine/assets/types'
import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { screen } from '../../engine/screen'
import { stopTweens, tween } from '../../engine/Tween'
import type { Button } from '../../engine/widgets/Button'
import { Label } from '../../engine/widgets/Label'
import { Sprite } from '../../engine/widgets/Sprite'
import { AppUtils } from '../../framework/AppUtils'
import { beat } from '../../framework/acts/ActionUtils'
import { AudioManager } from '../../framework/assets/AudioManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { tellGuides } from '../../framework/registers/moments'
import type { UIRedTag } from '../../framework/registers/UIRedTag'
import type { RowId } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { ink } from '../../framework/widgets/look'
import type { UIBase } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { GuideManager } from '../../guide/GuideManager'
import { isFreeTo } from '../../guide/script'
import { FingerShowMode, UIFingerShow } from '../../guide/UIFingerShow'
import { TaskManager } from '../../tasks/TaskManager'
import { type Task, TaskRowType } from '../../tasks/taskRows'
import { ActivityMergeManager, boardOf } from '../ActivityMergeManager'
import type { MergeBoard } from '../MergeBoard'
import { handIn } from '../rules/handIn'
import { roomAboveBoard } from './BoardRows'
import type { MergeTaskCtrl } from './MergeTaskCtrl'
import { OrderBadges } from './OrderBadges'
import { showPassRewards } from './passRewards'

/** How far an order is. */
export enum TaskProgress {
  Nothing,
  Some,
  Complete,
}

/** Seconds from the claim until the reward flies, and from then until the card is gone. */
const flightDelay = 1
const shrinkSeconds = 0.5
/** How long the items take to fly to the card. */
const arrivalSeconds = 0.4
const fingerLevel = 3

/** A card is as wide as the items in it and what stands below them: what it pays, and the button. */
const cellPitch = 96
const sideRoom = 18
const minWidth = 222
const buttonRoom = 128
/** The card, and a head that looks over it. */
const cardTop = 76
const headHeight = 108
/**
 * What the card and the board's edge take of the room above the board. Hats may reach between the buttons of
 * the top bar.
 */
const cardRoom = 136

/** The suffixes of a face's picture. */
type Mood = '' | '_glad' | '_laugh'

/** Those who ask when the order names nobody. */
const people = ['grandma', 'cook', 'farmer', 'sailor', 'girl', 'painter', 'grandpa', 'mechanic', 'baker']

/** One order: what it wants, how much of it is there, and what it pays. */
export class MergeTaskItemCtrl extends Component {
  /** All that is seen of the card, which may be on its way to another place in the row. */
  body!: Node
  /** Who asks, and the hands on the edge of the card. */
  asker!: Sprite
  hands: Sprite[] = []
  /** The frames of an open and of a complete order. */
  bgFrame!: Node
  content!: Node
  /** One needed item: img, label, labelBg, isFinish. */
  taskSubItemTemp!: Prefab
  btn_linqu!: Button
  btn_wancheng!: Button
  ticket!: Node
  ticketNum!: Label
  /** What building pays. */
  exp!: Node
  redNode!: UIRedTag
  /** What orders of passes and activities pay. */
  actExpNode!: Node
  recordFingerPre!: Prefab

  config!: Task
  posLevel = TaskProgress.Nothing
  private ctrl!: MergeTaskCtrl
  /** The items that it takes, and how many of each. */
  private itemList: Task['itemList'] = []
  private isUnRegister = true
  /** The button was tapped, and ignores further taps. */
  private isTapped = false
  private finger?: UIFingerShow
  private mood?: Mood

  /** The card itself, without the person who looks over it. */
  get paper(): Node {
    return this.bgFrame.children.find(({ active }) => active)!
  }

  get taskId(): number {
    return this.config.id
  }

  /** The season pass that it belongs to. */
  get MLAId(): RowId | undefined {
    return this.config.mlaId
  }

  /** The activity on whose board it stands. */
  get Actid(): RowId | undefined {
    return this.config.actid
  }

  get type(): TaskRowType {
    return this.config.type
  }

  setCtrl(strip: MergeTaskCtrl): void {
    this.ctrl = strip
  }

  private get board(): MergeBoard {
    return boardOf(ActivityMergeManager.Instance.isInActivity)
  }

  init(row: Task): void {
    this.config = row
    this.itemList = row.itemList
    for (const [id] of this.itemList) this.addNeed(id)
    for (const hand of this.hands) hand.frame = this.portrait('_hand')
    this.ticket.active = this.type === TaskRowType.MergeOrder
    this.ticketNum.text = String(row.ticket ?? '')
    this.exp.active = this.type === TaskRowType.BuildByItems
    this.exp.getComponentInChildren(Label)!.text = `+${row.rewardExp ?? 0}`
    this.actExpNode.active = this.type >= TaskRowType.PassOrder
    const rewardsEnd = this.actExpNode.active ? showPassRewards(this) : 0
    this.arrange(Math.max(minWidth, cellPitch * this.itemList.length + sideRoom, rewardsEnd + buttonRoom))
    this.updateInfo()
    EventMonitor.Instance.on(GameEvent.ChangeItem, this.onChangeItem, this)
    EventMonitor.Instance.on(GameEvent.ShowUI, this.onWindow, this)
    EventMonitor.Instance.on(GameEvent.HideUI, this.onWindow, this)
    EventMonitor.Instance.on(GameEvent.CloseUI, this.onWindow, this)
    this.registerTaskNeedItem()
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
    this.unRegisterTaskNeedItem()
  }

  /** Who asks. */
  get who(): string {
    return this.config.who ?? people[this.taskId % people.length]!
  }

  private portrait(part: Mood | '_hand'): string {
    return `atlas:merge/people/${this.who}${part}`
  }

  /** The old face stays until the new one has loaded. */
  private showFace(mood: Mood): void {
    if (mood === this.mood) return
    const isFirst = this.mood === undefined
    this.mood = mood
    const face = this.portrait(mood)
    const show = () => {
      this.asker.frame = face
    }
    if (isFirst) show()
    else loadForComponent(this, face, SpriteFrame, show, () => this.mood === mood)
  }

  private arrange(width: number): void {
    const { node, bgFrame, ticket, exp, actExpNode, btn_linqu, btn_wancheng, redNode } = this
    for (const one of [node, ...bgFrame.children]) one.width = width
    for (const one of [ticket, actExpNode]) one.x = 36 - width / 2
    exp.x = 26 - width / 2
    btn_linqu.node.x = width / 2 - 54
    // The main guide points here.
    btn_wancheng.node.x = 138 - width / 2
    redNode.node.x = width / 2 - 8
  }

  override onEnable(): void {
    screen.onChange(this.placeAsker)
    this.placeAsker()
  }

  override onDisable(): void {
    screen.offChange(this.placeAsker)
  }

  /** People shrink on short screens, so that their heads still fit. */
  private readonly placeAsker = () => {
    const { node } = this.asker
    node.anchorY = 1
    node.scale = Math.min((roomAboveBoard() - cardRoom) / headHeight, 1)
    node.y = cardTop + headHeight * node.scale
  }

  /** The person who asks hops for joy. */
  private hop(delay = 0): void {
    const { node } = this.asker
    stopTweens(node)
    this.placeAsker()
    const { y } = node
    tween(node)
      .delay(delay)
      .to(0.14, { y: y + 18 }, ease.sineOut)
      .to(0.14, { y }, ease.sineIn)
      .to(0.1, { y: y + 8 }, ease.sineOut)
      .to(0.1, { y }, ease.sineIn)
      .start()
  }

  /** Goes from where it stood in the row to where it stands now. */
  slideFrom(x: number): void {
    const { body, node } = this
    if (x === node.x) return
    stopTweens(body)
    body.x += x - node.x
    tween(body).to(0.3, { x: 0 }, ease.sineOut).start()
  }

  private addNeed(id: number): void {
    const node = this.taskSubItemTemp.create()
    this.content.addChild(node)
    ConfigUtils.showItem(id, node.child('img')!.getComponent(Sprite)!)
    node.on('touchend', () => {
      if (isFreeTo('lookUpChain')) UIManager.Instance.ShowWindow(WindowID.UINewMergePathView, { propId: id })
    })
  }

  // What is there

  private onChangeItem(): void {
    this.updateInfo()
  }

  /** Counts again what the board holds. */
  updateInfo(): void {
    const met = this.itemList.map(([id, need], n) => {
      const have = Math.min(this.board.checkOneItem(id), need)
      const cell = this.content.children[n]!
      const label = cell.child('label')!.getComponent(Label)!
      label.text = `${have}/${need}`
      label.outline = have >= need ? null : ink
      for (const name of ['labelBg', 'isFinish']) cell.child(name)!.active = have >= need
      return have >= need
    })
    const isComplete = AppUtils.mapTest || met.every(Boolean)
    const wasComplete = this.posLevel === TaskProgress.Complete
    this.posLevel = isComplete
      ? TaskProgress.Complete
      : met.some(Boolean)
        ? TaskProgress.Some
        : TaskProgress.Nothing
    this.showFace(isComplete ? '_glad' : '')
    this.bgFrame.children[0]!.active = !isComplete
    this.bgFrame.children[1]!.active = isComplete
    this.showButton(isComplete)
    this.redNode.setJump(OrderBadges.Instance.isDue(this.taskId, isComplete))
    // The card is about to move to the front.
    if (isComplete && !wasComplete) {
      this.ctrl.scrollToFront()
      this.hop()
    }
    tellGuides('orderShown', { id: this.taskId, isReady: isComplete })
    this.refreshFinger()
  }

  private showButton(isComplete: boolean): void {
    const button = this.type === TaskRowType.BuildByItems ? this.btn_wancheng : this.btn_linqu
    if (!isComplete) this.resetAction()
    else if (!button.node.active) this.setAction(button)
  }

  /** Shows a button, which beats as long as it is there. */
  setAction({ node }: Button): void {
    node.active = true
    beat(node, 0.2, 0.4)
  }

  resetAction(): void {
    for (const { node } of [this.btn_linqu, this.btn_wancheng]) {
      stopTweens(node)
      node.scale = 1
      node.active = false
    }
  }

  /** The guide has a finger of its own. */
  private onWindow(_event: string, { WindowID: id }: UIBase): void {
    if (id === WindowID.UINewGuideView) this.refreshFinger()
  }

  /** New players see a finger on what is ready. */
  private refreshFinger(): void {
    const isWanted =
      UserManager.Instance.getLevel() <= fingerLevel &&
      !GuideManager.Instance.isRunning &&
      !UIManager.Instance.FindWindow(WindowID.UINewGuideView)?.isOpen &&
      this.redNode.hot.active
    if (isWanted && !this.finger) {
      const node = this.recordFingerPre.create()
      node.scale = 0.9
      // The hand comes from above: the board begins right below the button.
      node.angle = 180
      this.body.addChild(node)
      this.finger = node.getComponent(UIFingerShow)!
    }
    if (!isWanted) {
      this.finger?.setFingler('', false)
      return
    }
    const { x, y } = (this.btn_linqu.node.active ? this.btn_linqu : this.btn_wancheng).node
    // The whole hand fits on the card: the next card would cover what sticks out.
    this.finger!.shownodeData({ x: x - 14, y: y + 26 }, true, FingerShowMode.UpOrDown)
  }

  // What it wants, for the marks on the board

  registerTaskNeedItem(): void {
    this.isUnRegister = false
    for (const id of this.units) TaskManager.Instance.registerTaskNeedItem(id)
  }

  unRegisterTaskNeedItem(): void {
    if (this.isUnRegister) return
    this.isUnRegister = true
    for (const id of this.units) TaskManager.Instance.unRegisterTaskNeedItem(id)
  }

  /** The node of an item that it wants. */
  nodeOf(itemId: number): Node | undefined {
    return this.content.children[this.itemList.findIndex(([id]) => id === itemId)]
  }

  private get units(): number[] {
    return this.itemList.flatMap(([id, count]) => Array<number>(count).fill(id))
  }

  // Handing in

  linquClickEvent(): void {
    if (this.isTapped) return
    this.isTapped = true
    const events = EventMonitor.Instance
    events.Dispach(GameEvent.ShowMergeMask, { isShow: true })
    // The card keeps its look while its items leave the board.
    events.off(GameEvent.ChangeItem, this.onChangeItem, this)
    handIn(this.config, this.btn_linqu.node.toWorld(), isPaid => {
      if (isPaid && this.isValid) this.leave()
      else this.stay(isPaid)
    })
  }

  private stay(isPaid: boolean): void {
    EventMonitor.Instance.Dispach(GameEvent.ShowMergeMask, { isShow: false })
    if (this.isValid) {
      this.isTapped = false
      EventMonitor.Instance.on(GameEvent.ChangeItem, this.onChangeItem, this)
      this.ctrl.onRefused(this)
    } else if (isPaid && this.ctrl.isValid) {
      // The strip was rebuilt while the leaderboard was being asked, with another card for the order.
      this.ctrl.renderAllTaskItem()
    }
  }

  /** The order was handed in. */
  private leave(): void {
    const { node, taskId } = this
    const button = this.btn_linqu.node
    this.unRegisterTaskNeedItem()
    this.finger?.setFingler('', false)
    AudioManager.Instance.playSoundEffectByName('comm/sound_click')
    this.ctrl.taskItemFinish(node, taskId, 2, () =>
      EventMonitor.Instance.Dispach(GameEvent.ShowMergeMask, { isShow: false }),
    )
    stopTweens(button)
    tween(button).delay(arrivalSeconds).to(0.15, { scale: 0 }, ease.sineIn).start()
    this.showFace('_laugh')
    this.hop(arrivalSeconds)
    tween(node)
      .delay(flightDelay)
      .call(() => this.sendReward())
      .to(shrinkSeconds, { scale: 0, width: 0, height: 0 }, ease.sineIn)
      .start()
    tellGuides('orderDone', { id: taskId })
  }

  private sendReward(): void {
    const { type, config, ticket, actExpNode } = this
    const fly = (effectName: string, node: Node) =>
      EventMonitor.Instance.Dispach(GameEvent.OnShowEffect, { effectName, node, MLAId: config.mlaId })
    if (type === TaskRowType.MergeOrder) fly('ticket', ticket)
    else if (type === TaskRowType.IntegralOrder) {
      fly('integral', actExpNode)
      tellGuides('orderPaid', { id: this.taskId })
    } else {
      fly('passAct', actExpNode)
      const stars = actExpNode.child('ticket')
      if (config.ticket2 && stars) fly('ticket', stars)
    }
  }

  /** A building task is finished on the map. */
  wanchengClickEvent(): void {
    if (this.isTapped) return
    this.isTapped = true
    OrderBadges.Instance.tap(this.taskId)
    UIManager.Instance.ShowWindow(WindowID.UICrossingView, {
      preWindows: [WindowID.UIMergeView],
      nextWindow: WindowID.UIMapView,
      moveTaskId: this.taskId,
    })
    tellGuides('orderDone', { id: this.taskId })
  }
}
