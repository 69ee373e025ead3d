import { UserManager } from '../../data/UserManager'
import type { Node } from '../../engine/Node'
import { Button } from '../../engine/widgets/Button'
import { Label } from '../../engine/widgets/Label'
import { Sprite } from '../../engine/widgets/Sprite'
import type { DCList } from '../../framework/list/DCList'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { RedManager } from '../../framework/registers/RedManager'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { MergeType } from '../../framework/tables/LevelUtils'
import { edges } from '../../framework/widgets/look'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { TaskManager } from '../../tasks/TaskManager'
import { TaskNews } from '../../tasks/TaskNews'
import { findTaskPicture } from '../../tasks/taskPicture'
import { isBuilding, type Task, TaskRowType } from '../../tasks/taskRows'
import { WorldMapManager } from '../../world/WorldMapManager'
import { boardOf } from '../ActivityMergeManager'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UINewMergeTaskView]: { scene?: TaskListScene } | undefined
  }
}

/** From where the list was opened. */
export enum TaskListScene {
  Board,
  Map,
  SevenDays,
}

enum Group {
  Ready,
  Open,
  Locked,
}

const screens = {
  [TaskListScene.Board]: WindowID.UIMergeView,
  [TaskListScene.Map]: WindowID.UIMapView,
  [TaskListScene.SevenDays]: WindowID.UISevenDayHappyView,
}
/** How many tasks of higher levels are shown at least. */
const lockedCount = 2
/** Up to this many tasks leave room to say what comes after them. */
const shortList = 3
export const rowHeight = 158
/** Half a row of space ends each list. If all rows fit, there is room for it, too, and no scroll bar. */
const listEnd = rowHeight / 2
/** The highest the window gets, what stands above and below its rows, and the room for a few words after them. */
export const room = { height: 1270, above: 146, below: 14, outlook: 64, empty: 330 }
/** The text on a button stands in its middle, or makes room for a price. */
const decX = { alone: 222, withPrice: 263 }
const lockedParts = ['frameBgLock', 'lockTitle']
const openParts = ['title', 'img', 'btnDec', 'expNum']

/** What there is to build: first what can be finished now, last what waits for the next levels. */
export class UINewMergeTaskView extends UIBase<{ scene?: TaskListScene }> {
  scrollView!: DCList
  closeBtn!: Button
  ticketNum!: Label
  /** What comes after a short list. */
  outlook!: Node
  house!: Node
  outlookText!: Label
  scene = TaskListScene.Board
  taskConfig = ConfigManager.Instance.getDataList('task') ?? {}
  private groups: number[][] = [[], [], []]

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override Show(data?: { scene?: TaskListScene }): void {
    super.Show(data)
    this.scene = data?.scene ?? TaskListScene.Board
    this.groups = this.sortTasks()
    this.fit(this.groups.flat().length)
    this.scrollView.numItems = []
    this.scrollView.numItems = this.groups.map(({ length }) => length)
    this.showTicket()
    TaskNews.Instance.markSeen()
    RedManager.Instance.RefreshCurRedShow('TaskRed')
    EventMonitor.Instance.ClearTarget(this)
    EventMonitor.Instance.on(GameEvent.OnUpdateTicket, this.showTicket, this)
  }

  /** Makes the window as high as what it holds. */
  private fit(count: number): void {
    const { outlook, house, outlookText, scrollView } = this
    const text = count === 0 ? '眼下没有要建的，歇一会儿吧' : this.whatComesNext()
    outlook.active = count <= shortList && text !== ''
    house.active = count === 0
    outlookText.text = text
    outlookText.node.y = count === 0 ? -60 : 0
    outlook.height = count === 0 ? room.empty : room.outlook
    const rest = Math.max(outlook.active ? outlook.height : 0, listEnd)
    const height = Math.min(room.height, room.above + count * rowHeight + rest + room.below)
    const list = scrollView.node
    list.parent!.height = height
    list.height = Math.min(count * rowHeight + listEnd, height - room.above - room.below)
    list.y = (height - list.height) / 2 - room.above
  }

  /** The building task that the first one in the list leads to. */
  private whatComesNext(): string {
    const [first] = this.groups.flat()
    const next = Object.values(this.taskConfig).find(row => isBuilding(row) && row.needId.includes(first!))
    return next?.title ? `接下来：${next.title}` : ''
  }

  private showTicket(): void {
    this.ticketNum.text = String(UserManager.Instance.getTicket())
  }

  private sortTasks(): number[][] {
    const groups: number[][] = [[], [], []]
    const level = UserManager.Instance.getLevel()
    let lastLocked = 0
    for (const id of TaskManager.Instance.getTaskListFilterAct()) {
      const row = this.taskConfig[id]
      if (!row || row.type === TaskRowType.MergeOrder) continue
      const needLevel = row.needLevel || 0
      if (needLevel <= level) {
        if (isBuilding(row)) groups[isReady(row) ? Group.Ready : Group.Open]!.push(id)
      } else if (groups[Group.Locked]!.length < lockedCount || needLevel === lastLocked) {
        groups[Group.Locked]!.push(id)
        lastLocked = needLevel
      }
    }
    return groups
  }

  // Entries

  onItemRender(index: number, group: Group): void {
    const id = this.groups[group]![this.scrollView.getItemIndexInGroup(index)]!
    const row = this.taskConfig[id]!
    const part = (name: string) => this.scrollView.getItemChild(name, index)!
    const show = (isShown: boolean, ...names: string[]) => {
      for (const name of names) part(name).active = isShown
    }
    const isLocked = group === Group.Locked
    show(isLocked, ...lockedParts)
    show(!isLocked, ...openParts)
    show(group === Group.Ready, 'wanchengBtn', 'frameReady')
    show(group === Group.Open, 'qianwangBtn', 'frameBg')
    show(!isLocked && mapOf(row) !== 1, 'mapTaskTag')
    const price = group === Group.Open && row.type === TaskRowType.BuildByTicket ? Number(row.ticket) : 0
    show(price > 0, 'img_xingxing', 'needTicket')
    if (isLocked) {
      const marked = (text: unknown) => `<color=#F57776>${text}</color>`
      setText(part('lockTitle'), `提升到${marked(row.needLevel)}级可解锁${marked(row.title)}`)
      return
    }
    setText(part('title'), row.title ?? '')
    setText(part('expNum'), `+${row.rewardExp}`)
    setText(part('needTicket'), String(price))
    const isReady = group === Group.Ready
    setText(part('btnDec'), isReady ? '完成' : '前往')
    part('btnDec').getComponent(Label)!.shadow = isReady ? edges.green : edges.orange
    part('btnDec').x = price > 0 ? decX.withPrice : decX.alone
    for (const name of ['wanchengBtn', 'qianwangBtn']) {
      part(name).getComponent(Button)!.onClick = () => this.goTo(id, row)
    }
    this.showPicture(index, row)
  }

  private showPicture(index: number, row: Task): void {
    const node = this.scrollView.getItemChild('img', index)!
    const sprite = node.getComponent(Sprite)!
    sprite.frame = null
    node.setSize(90, 90)
    findTaskPicture(row, (picture, width, height) => {
      // The place may show another task by now.
      if (!this.isValid || this.scrollView.getItemChild('img', index) !== node) return
      node.setSize(width, height)
      sprite.frame = picture
    })
  }

  /** Takes the player to the task's star on the map, and opens its window. */
  private goTo(moveTaskId: number, row: Task): void {
    this.onCloseBtnClicked()
    const world = WorldMapManager.Instance
    const map = mapOf(row)
    const screen = screens[this.scene]
    if (!world.checkIsMapOpen(map)) {
      UIManager.Instance.ShowTips('请先完成地图解锁任务')
    } else if (map !== world.getCurrentMapId()) {
      world.toWorldArea(Number(row.worldMapArea), [screen], moveTaskId)
    } else if (this.scene === TaskListScene.Map) {
      EventMonitor.Instance.Dispach(GameEvent.MoveMapByTask, moveTaskId, true)
    } else {
      const change = { preWindows: [screen], nextWindow: WindowID.UIMapView, moveTaskId }
      UIManager.Instance.ShowWindow(WindowID.UICrossingView, change)
    }
  }

  onCloseBtnClicked(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UINewMergeTaskView)
  }
}

/** Whether the player has what a building task takes. */
function isReady(row: Task): boolean {
  const user = UserManager.Instance
  if (row.type === TaskRowType.BuildByTicket) return user.getTicket() >= (row.ticket || 0)
  const board = boardOf(user.getEnterMergeType() === MergeType.Activity)
  return row.itemList.every(([id, count]) => board.checkOneItem(id) >= count)
}

function mapOf({ worldMapArea }: Task): number {
  return WorldMapManager.Instance.getMapIdFormArea(worldMapArea)
}

function setText(node: Node, text: string): void {
  node.getComponent(Label)!.text = text
}
