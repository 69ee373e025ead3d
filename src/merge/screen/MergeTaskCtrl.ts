import { MLABtn } from '../../activity/pass/MLABtn'
import { UserManager } from '../../data/UserManager'
import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { tween } from '../../engine/Tween'
import { Layout } from '../../engine/widgets/Layout'
import type { ScrollView } from '../../engine/widgets/ScrollView'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { guideEnd, MergeType } from '../../framework/tables/LevelUtils'
import { onceClosed } from '../../framework/windows/onceClosed'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { TaskManager } from '../../tasks/TaskManager'
import { TaskRowType, taskOf } from '../../tasks/taskRows'
import { MergeTaskItemCtrl, TaskProgress } from './MergeTaskItemCtrl'

/** From this level on there are no more orders to come. */
const lastOrderLevel = 92
const growSeconds = 0.5

/** The row of orders over a board. Complete ones stand in front, then those that are begun. */
export class MergeTaskCtrl extends Component {
  mainScrollView!: ScrollView
  content!: Node
  taskItemTemp!: Prefab
  /** Holds the orders and the buttons beside them. */
  rootNode!: Node
  private mTaskList: number[] = []
  private inFinishAni = false

  init(_flag?: boolean): void {
    const events = EventMonitor.Instance
    events.off(GameEvent.OnUpdateLevel, this.refreshByLevel, this)
    events.off(GameEvent.ChangeItem, this.onChangeItem, this)
    this.renderAllTaskItem()
    events.on(GameEvent.OnUpdateLevel, this.refreshByLevel, this)
    events.on(GameEvent.ChangeItem, this.onChangeItem, this)
    this.onChangeItem()
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
    if (this.inFinishAni) showGameMask(false)
  }

  /** The orders that belong here. */
  getCurTaskList(): number[] {
    return TaskManager.Instance.getCurTaskList()
  }

  // Cards

  private get cards(): MergeTaskItemCtrl[] {
    return this.content.children.flatMap(node => node.getComponent(MergeTaskItemCtrl) ?? [])
  }

  renderAllTaskItem(): void {
    this.content.destroyChildren()
    this.mTaskList = [...this.getCurTaskList()]
    for (const id of [...this.mTaskList].sort((a, b) => b - a)) this.createTaskItem(id)
    this.place(false)
    const user = UserManager.Instance
    const isMain = user.getEnterMergeType() !== MergeType.Activity
    if (this.cards.length === 0 && isMain && user.getLevel() < lastOrderLevel) {
      UIManager.Instance.ShowTips('回去升级，刷新新的任务吧')
    }
  }

  /** Makes the card of an order; nothing for those that don't stand here, or not yet. */
  createTaskItem(id: number): Node | undefined {
    const row = taskOf(id)
    if (!row || row.type === TaskRowType.BuildByTicket) return undefined
    if ((row.needLevel || 0) > UserManager.Instance.getLevel()) return undefined
    const node = this.taskItemTemp.create()
    this.content.addChild(node)
    const card = node.getComponent(MergeTaskItemCtrl)!
    card.setCtrl(this)
    card.init(row)
    return node
  }

  getNodeByTaskId(id: number): Node | undefined {
    return this.cards.find(({ taskId }) => taskId === id)?.node
  }

  /** The node of an item that an order wants, on its card. */
  getItemNode(taskId: number, itemId: number): Node | undefined {
    return this.getNodeByTaskId(taskId)?.getComponent(MergeTaskItemCtrl)?.nodeOf(itemId)
  }

  /** Scrolls a card into view until the guide's window closes. */
  showCard(taskId: number): void {
    const card = this.getNodeByTaskId(taskId)
    if (!card) return
    if (!this.inFinishAni) this.sort()
    const { view, offset } = this.mainScrollView
    const [seen, { x, width }] = [view.worldRect, card.worldRect]
    const over = Math.max(x + width - seen.x - seen.width, 0) || Math.min(x - seen.x, 0)
    if (!over) return
    this.mainScrollView.scrollTo({ x: offset.x + over }, 0.3)
    onceClosed(WindowID.UINewGuideView, () => this.isValid && this.scrollToFront())
  }

  /** Sorts the cards again once all of them have updated their counts. */
  private onChangeItem(): void {
    this.unschedule(this.sort)
    if (!this.inFinishAni) this.scheduleOnce(this.sort)
  }

  private readonly sort = () => this.place(true)

  /** Puts the cards in order. Those that have been seen slide to their new places. */
  private place(isSeen: boolean): void {
    const cards = this.cards
    const inOrder = apart(
      [TaskProgress.Complete, TaskProgress.Some, TaskProgress.Nothing].flatMap(level =>
        cards.filter(({ posLevel }) => posLevel === level),
      ),
    )
    if (inOrder.every((card, n) => card === cards[n])) return
    const layout = this.content.getComponent(Layout)!
    layout.update()
    const places = cards.map(({ node }) => node.x)
    for (const [n, { node }] of inOrder.entries()) this.content.insertChild(node, n)
    layout.arrange()
    if (isSeen) for (const [n, card] of cards.entries()) card.slideFrom(places[n]!)
  }

  /** New levels bring new orders. */
  private refreshByLevel(_event: string, level: number): void {
    const brings = ConfigManager.Instance.getDataByField('task', 'needLevel', level)
    if (!brings.some(({ type }) => type === TaskRowType.MergeOrder)) return
    this.renderAllTaskItem()
    this.onChangeItem()
  }

  /** The board lacks something after all, or the order is no longer open. */
  onRefused(card: MergeTaskItemCtrl): void {
    if (this.getCurTaskList().includes(card.taskId)) {
      card.updateInfo()
      return
    }
    UIManager.Instance.ShowTips('活动已结束')
    this.renderAllTaskItem()
  }

  scrollToFront(): void {
    this.mainScrollView.scrollTo({ x: 0 }, 0.1)
  }

  // After a claim

  /** Takes a card away after `delay` seconds, and lets what follows it grow in. */
  taskItemFinish(card: Node, id: number, delay: number, done: () => void): void {
    this.inFinishAni = true
    this.unschedule(this.sort)
    showGameMask(true)
    this.scheduleOnce(() => {
      card.destroy()
      this.mTaskList = this.mTaskList.filter(other => other !== id)
      const list = this.getCurTaskList()
      const added = this.calcOffsetArr(this.mTaskList, list)
      this.mTaskList = [...list]
      const nodes = added.flatMap(other => this.createTaskItem(other) ?? [])
      for (const node of nodes) {
        this.content.insertChild(node, 0)
        growIn(node)
      }
      this.sort()
      this.scheduleOnce(
        () => {
          showGameMask(false)
          this.inFinishAni = false
          EventMonitor.Instance.Dispach(GameEvent.MergeTaskRefresh)
          done()
        },
        nodes.length > 0 ? growSeconds : 0,
      )
    }, delay)
  }

  /** What a list has gained. */
  calcOffsetArr(before: number[], after: number[]): number[] {
    return after.filter(id => !before.includes(id))
  }

  // Beside the cards

  /** Lists the building tasks. */
  lookTaskBtnClick(): void {
    const user = UserManager.Instance
    const isGuided = user.getEnterMergeType() === MergeType.Common && user.getGuidStepID() < guideEnd
    if (!isGuided) UIManager.Instance.ShowWindow(WindowID.UINewMergeTaskView)
  }

  /** Gives the orders all the room that the buttons beside them leave. */
  refreshMainScrollView(): void {
    const { node } = this.mainScrollView
    const others = node.parent!.children.filter(other => other !== node && other.active)
    const taken = others.reduce((sum, { width }) => sum + width, 0)
    node.width = node.parent!.width - taken
    node.children[0]!.width = node.width
  }

  /** The button of a season pass. */
  getMLABtn(passId: RowId): Node | null {
    const isOfPass = (node: Node) => node.getComponent(MLABtn)?.getMlaid() === passId
    return this.rootNode.children.find(isOfPass) ?? null
  }
}

/** Nothing else may be touched while the cards change. */
function showGameMask(isShow: boolean): void {
  EventMonitor.Instance.Dispach(GameEvent.ChangeGameMaskState, { isShow, pos: 'taskItemFinish' })
}

function growIn(node: Node): void {
  const { width, height } = node
  Object.assign(node, { scale: 0, width: 0, height: 0 })
  tween(node).to(growSeconds, { scale: 1, width, height }, ease.backOut).start()
}

/** Keeps two orders of the same person apart, as long as others can stand in between. */
function apart(cards: readonly MergeTaskItemCtrl[]): MergeTaskItemCtrl[] {
  const row = [...cards]
  for (const card of cards) {
    const { who, posLevel } = card
    const now = row.indexOf(card)
    if (row[now - 1]?.who !== who) continue
    row.splice(now, 1)
    const equals = row.flatMap((other, n) => (other.posLevel === posLevel ? [n, n + 1] : []))
    const free = equals.find(n => row[n - 1]?.who !== who && row[n]?.who !== who)
    row.splice(free ?? now, 0, card)
  }
  return row
}
