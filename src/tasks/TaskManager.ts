import { ActivityManager } from '../activity/ActivityManager'
import { IntegralManager } from '../activity/IntegralManager'
import { MLAManager } from '../activity/MLAManager'
import { boards } from '../data/boards'
import { CurrencyNumChangeManager } from '../data/CurrencyNumChangeManager'
import { DataManager } from '../data/DataManager'
import { SavedSection } from '../data/SavedSection'
import { UserManager } from '../data/UserManager'
import { AppUtils } from '../framework/AppUtils'
import { log } from '../framework/log'
import { tell } from '../framework/registers/deeds'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { tellGuides } from '../framework/registers/moments'
import { SectionStorage } from '../framework/save/SectionStorage'
import { ConfigManager, type RowId } from '../framework/tables/ConfigManager'
import { CurrencyChangeChannel, CurrencyChangeType, MLAType } from '../framework/tables/LevelUtils'
import { UIManager } from '../framework/windows/UIManager'
import { instanceOf } from '../host/instances'
import { FurnitureSkinManager } from '../looks/FurnitureSkinManager'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { grantAndShowAwards, grantAwards } from '../rewards/awards'
import { awardsOf } from '../rewards/lists'
import { MapManager } from '../world/MapManager'
import { WorldMapManager } from '../world/WorldMapManager'
import { type LoopTaskState, TaskLoops } from './TaskLoops'
import { buildingAwards, isBuilding, type Task, TaskRowType, taskOf } from './taskRows'

declare module '../framework/windows/payloads' {
  interface EventPayloads {
    [GameEvent.TaskFinish]: [id: number]
    [GameEvent.ChangeMapProp]: [ChangeMapPropData]
  }
}

interface TaskData {
  /** Finished tasks, in the order in which they were finished. */
  taskFinish: number[]
  /** Orders that are offered again at every start. */
  hasTask: number[]
  loopTask: Record<string, LoopTaskState>
  extra: unknown
}

/** How an order is handed in. */
export interface TaskFinishOptions {
  /** Where the items fly, as a point of the screen. */
  wpos?: { x: number; y: number }
  MLAId?: RowId
  /** The activity whose board the items come from. */
  Actid?: RowId
}

/** What has changed on the map. */
export interface ChangeMapPropData {
  showMapIds: number[]
  hideMapIds: number[]
  nextIds: number[]
  taskId: number
}

const claimTip = '请在棋盘左下角的暂存区拿取道具'

/**
 * Orders on the board and building tasks on the map. Each waits for others; what is offered now is worked out at
 * every start from what was finished.
 */
export class TaskManager extends SavedSection<TaskData> {
  static get Instance(): TaskManager {
    return instanceOf(TaskManager)
  }

  protected readonly key = 'taskData'
  private curTaskList: number[] = []
  /** What each task waits for, in ascending order. Cached, since every finished task goes through it all. */
  private totalTaskData: { id: number; needId: readonly number[] }[] = []
  private isInit = false
  private readonly awaiting: (() => void)[] = []
  /** How many of each item the order cards on the screen still want. */
  private readonly taskNeedItem = new Map<number, number>()
  private readonly loops = new TaskLoops(() => ({
    loopTask: this.data.loopTask,
    save: () => this.saveData(),
  }))
  private starts = 0

  protected fresh(): TaskData {
    return { taskFinish: [], hasTask: [], loopTask: {}, extra: null }
  }

  // The start

  override init(stored: TaskData | null | undefined): void {
    super.init(stored)
    log.info('初始化数据TaskManager：', JSON.stringify(this.data))
    this.isInit = false
    this.curTaskList = []
    this.taskNeedItem.clear()
    const start = ++this.starts
    // The map begins with what stands there at first. Finished building tasks then change it.
    MapManager.Instance.clearProp(() => {
      if (start === this.starts) this.offerTasks()
    })
  }

  override resetData(): void {
    super.resetData()
    this.curTaskList = []
  }

  /** Follows the finished tasks from the first ones on, and offers what comes after them. */
  private offerTasks(): void {
    const { taskFinish, hasTask } = this.data
    const furniture = FurnitureSkinManager.Instance
    for (const id of [...MapManager.Instance.getPropList()]) furniture.addFurnitureByMapId(id)
    this.totalTaskData = ConfigManager.Instance.getDataByLimit('task', () => true).map(({ id, needId }) => ({
      id,
      needId,
    }))
    const waiting = this.totalTaskData.filter(({ needId }) => needId.length === 0).map(({ id }) => id)
    const walked: number[] = []
    const open = new Set<number>()
    for (const id of waiting) {
      // Loops offer their tasks by themselves.
      if (this.loops.groupOf(id) !== undefined || walked.includes(id)) continue
      if (!taskFinish.includes(id)) {
        open.add(id)
        continue
      }
      walked.push(id)
      const row = taskOf(id)!
      if (isBuilding(row)) this.updateMapProp(row, true)
      waiting.push(...this.getNextPropId(id, walked))
    }
    for (const id of this.loops.offeredTasks(taskFinish)) open.add(id)
    for (const id of hasTask) {
      if (taskOf(id)?.type === TaskRowType.MergeOrder && !taskFinish.includes(id)) open.add(id)
    }
    this.curTaskList = [...open].sort((a, b) => (String(a) < String(b) ? -1 : 1))
    furniture.refreshMapPropId()
    this.isInit = true
    DataManager.Instance.loadTaskFinish()
    for (const done of this.awaiting.splice(0)) done()
  }

  /** Whether the list of current tasks has been made. */
  checkIsInit(): boolean {
    return this.isInit
  }

  /** Calls back once the list of current tasks has been made. */
  onceInit(done: () => void): void {
    if (this.isInit) done()
    else this.awaiting.push(done)
  }

  // What is offered

  getMapTaskConfigName(): 'task' {
    return 'task'
  }

  getTaskDataById(id: RowId): Task | undefined {
    return taskOf(id)
  }

  getFinishTaskList(): number[] {
    return this.data.taskFinish
  }

  checkIsTaskFnish(id: RowId): boolean {
    return this.data.taskFinish.includes(id)
  }

  getExtra(): unknown {
    return this.data.extra
  }

  setExtra(value: unknown): void {
    this.data.extra = value
    this.saveData()
  }

  /** The tasks on the map where the player is. */
  getCurTaskList(): number[] {
    const world = WorldMapManager.Instance
    return this.getTaskListFilterAct().filter(id => {
      const area = taskOf(id)?.worldMapArea
      return !area || world.getMapIdFormArea(area) === world.getCurrentMapId()
    })
  }

  /** The tasks of all maps, without those of activities that don't run. */
  getTaskListFilterAct(): number[] {
    const elsewhere = this.loops.hiddenFromMainStrip()
    const isElsewhere = (id: number) =>
      elsewhere.includes(id) || (!!taskOf(id)?.actid && this.loops.groupOf(id) === undefined)
    return this.curTaskList.filter(id => this.activityTaskIsOpen(id) && !isElsewhere(id))
  }

  /** The tasks that stand on the board of an activity. */
  getIndependentTaskList(actId: RowId): number[] {
    const own = this.curTaskList.filter(
      id => ConfigManager.Instance.getDataByID('independentTask', id)?.actid === actId,
    )
    return [...new Set([...own, ...this.loops.tasksOfActivity(actId, this.data.taskFinish)])]
  }

  /** Whether the season pass or the activity of a task is on. */
  activityTaskIsOpen(id: RowId): boolean {
    const row = taskOf(id)
    if (!row) return false
    if (row.mlaId) return MLAManager.Instance.judgePassOpen(row.mlaId) === MLAType.Open
    if (!row.actId) return true
    const activities = ActivityManager.Instance
    return row.actIdNeedClose ? activities.checkActIsOpen(row.actId) : activities.checkActIsStart(row.actId)
  }

  /** What a finished task opens. */
  getNextPropId(id: number, finished = this.data.taskFinish): number[] {
    if (this.loops.groupOf(id) !== undefined) return this.loops.next(id, finished, this.curTaskList)
    const begun = new Set<RowId>()
    return this.totalTaskData
      .filter(
        ({ needId }) => needId.includes(id) && needId.every(need => need === id || finished.includes(need)),
      )
      .map(next => next.id)
      .filter(next => {
        const group = this.loops.groupOf(next)
        if (group === undefined || begun.has(group)) return true
        if (!this.loops.begin(group)) return false
        begun.add(group)
        return true
      })
  }

  /** Offers the orders of a festival anew when it comes again. */
  beginSeason(actId: RowId): void {
    const rows = ConfigManager.Instance.getDataByField('independentTask', 'actid', actId)
    const festivalTasks = new Set(rows.map(({ id }) => id))
    this.data.taskFinish = this.data.taskFinish.filter(id => !festivalTasks.has(id))
    this.saveData()
    if (!this.isInit) return
    this.curTaskList = this.curTaskList.filter(id => !festivalTasks.has(id))
    this.offer(rows.filter(({ needId }) => needId.length === 0).map(({ id }) => id))
  }

  /** Removes tasks that are finished already, and offers what comes after them. */
  checkOldTaskList(isChanged = false): void {
    const stale = this.curTaskList.find(id => this.data.taskFinish.includes(id))
    if (stale === undefined) {
      if (isChanged) this.saveData()
      return
    }
    log.info('已完成', stale)
    this.curTaskList.splice(this.curTaskList.indexOf(stale), 1)
    this.offer(this.getNextPropId(stale))
    this.checkOldTaskList(true)
  }

  private offer(ids: number[]): void {
    for (const id of ids) if (!this.curTaskList.includes(id)) this.curTaskList.push(id)
  }

  runLoopTask(): void {
    this.offer(this.loops.offeredTasks(this.data.taskFinish))
  }

  refreshMapTask(): void {}

  // What can be finished

  /** The items that an order takes, one entry for each; false while the board has too few that can be taken. */
  calcTaskIsFinish(task: RowId | Task, isActivity = false): number[] | false {
    const row = typeof task === 'object' ? task : taskOf(task)
    const items = (row?.itemList ?? []).flatMap(([id, count]) => Array<number>(count).fill(id))
    return boards().stock(isActivity).canConsumeItems(items) && items
  }

  /** Whether the player has what a task takes. */
  checkTaskIsFinish(id: RowId): boolean {
    const row = taskOf(id)
    const type = row?.type
    if (type === TaskRowType.BuildByTicket) return UserManager.Instance.getTicket() >= Number(row!.ticket)
    const takesItems = type === TaskRowType.BuildByItems || type === TaskRowType.MergeOrder
    return !takesItems || this.calcTaskIsFinish(row!) !== false
  }

  /** Whether some building task can be finished now. */
  judgeCurTaskListHaveProFinish(): boolean {
    return this.getTaskListFilterAct().some(id => {
      const row = taskOf(id)!
      return isBuilding(row) && hasLevelFor(row) && this.checkTaskIsFinish(id)
    })
  }

  /** Building tasks that the player's stars can pay for now. */
  dealIsFinishTrick(): number[] {
    return this.curTaskList.filter(id => {
      const row = taskOf(id)!
      return row.type === TaskRowType.BuildByTicket && hasLevelFor(row) && this.checkTaskIsFinish(id)
    })
  }

  /** How many tasks of an area are finished, and how many it has. */
  getAreaTaskProgress(area: RowId): [finished: number, total: number] {
    const rows = ConfigManager.Instance.getDataByField('task', 'worldMapArea', area).filter(row => !row.actId)
    return [rows.filter(({ id }) => this.checkIsTaskFnish(id)).length, rows.length]
  }

  /** Things that the shop may sell because an order wants something two levels higher. */
  getLockIdInTask(): number[] {
    const missing = this.curTaskList.flatMap(id => {
      const row = taskOf(id)!
      if (row.type === TaskRowType.BuildByTicket) return []
      return row.itemList.filter(([item, count]) => boards().stock(false).checkOneItem(item) < count)
    })
    return missing
      .filter(([item]) => item % 100 > 2)
      .map(([item]) => item - 2)
      .filter(item => {
        const row = ConfigManager.Instance.getDataByID('prop', item)
        return !!row?.storesells && !!row.diamondprices
      })
  }

  // What order cards want

  registerTaskNeedItem(itemId: RowId): void {
    this.taskNeedItem.set(itemId, this.checkTaskNeedItem(itemId) + 1)
  }

  unRegisterTaskNeedItem(itemId: RowId): void {
    const count = this.checkTaskNeedItem(itemId) - 1
    if (count > 0) this.taskNeedItem.set(itemId, count)
    else this.taskNeedItem.delete(itemId)
  }

  checkTaskNeedItem(itemId: RowId): number {
    return this.taskNeedItem.get(itemId) ?? 0
  }

  // Finishing

  /** Finishes a task: takes what it costs, pays what it promises and opens what comes next. */
  taskFinish(id: RowId, options: TaskFinishOptions = {}): { nextIds: number[] } | undefined {
    const row = taskOf(id)
    if (!row || this.checkIsTaskFnish(id) || !this.exchange(row, options)) return undefined
    this.curTaskList = this.curTaskList.filter(other => other !== id)
    const nextIds = this.getNextPropId(id)
    this.offer([...nextIds].reverse())
    this.checkOldTaskList()
    if (isBuilding(row)) {
      tell('finishBuilding', 1, id)
      const change: ChangeMapPropData = { ...this.updateMapProp(row, false), nextIds, taskId: id }
      EventMonitor.Instance.Dispach(GameEvent.ChangeMapProp, change)
    } else {
      tell('finishOrder', 1, id)
      EventMonitor.Instance.Dispach(GameEvent.ChangeItem)
    }
    EventMonitor.Instance.Dispach(GameEvent.TaskFinish, id)
    AnalyticsManager.Instance.sendEvent('task', { taskId: id })
    return { nextIds }
  }

  /** Takes and pays, and notes that it is done, in one save. */
  private exchange(row: Task, options: TaskFinishOptions): boolean {
    return SectionStorage.Instance.inOneSave(() => {
      if (!this.pay(row, options)) return false
      this.reward(row, options)
      this.data.taskFinish.push(row.id)
      this.saveData()
      return true
    })
  }

  /** Whether an order can be handed in now: it is open, not over, and the board has all that it takes. */
  canHandIn(taskId: RowId, { Actid }: TaskFinishOptions = {}): boolean {
    const row = taskOf(taskId)
    if (!row || this.checkIsTaskFnish(taskId)) return false
    return AppUtils.mapTest || this.itemsFor(row, Actid) !== false
  }

  private itemsFor(row: Task, actId?: RowId): number[] | false {
    return !this.isOver(row) && this.calcTaskIsFinish(row, !!actId)
  }

  private pay(row: Task, options: TaskFinishOptions): boolean {
    if (AppUtils.mapTest) return true
    if (row.type === TaskRowType.BuildByTicket) return UserManager.Instance.useTicket(row.ticket)
    const items = this.itemsFor(row, options.Actid)
    if (!items) {
      log.warn('任务未完成')
      return false
    }
    boards().stock(!!options.Actid).consumeItems(items, options)
    return true
  }

  /** An order of a pass or an activity that has ended would pay nothing any more. */
  private isOver({ type, mlaId, actid }: Task): boolean {
    if (type === TaskRowType.IntegralOrder) return !ActivityManager.Instance.checkActIsOpen(actid ?? 0)
    const isOfPass = type === TaskRowType.PassOrder || type === TaskRowType.RaffleOrder
    return isOfPass && MLAManager.Instance.judgePassOpen(mlaId ?? 0) !== MLAType.Open
  }

  private reward(row: Task, { MLAId = row.mlaId, Actid }: TaskFinishOptions): void {
    const ticket = row.ticket || 0
    const user = UserManager.Instance
    switch (row.type) {
      case TaskRowType.MergeOrder:
        user.addTicket(ticket, true)
        return
      case TaskRowType.PassOrder:
        MLAManager.Instance.addPassExp(MLAId ?? 0, ticket)
        this.showRewards(row, Actid, () => tellGuides('orderPaid', { id: row.id }))
        if (row.ticket2) user.addTicket(row.ticket2, true)
        AnalyticsManager.Instance.sendEvent('MLATaskFinish', { taskId: row.id, addExpNum: ticket })
        return
      case TaskRowType.RaffleOrder:
        MLAManager.Instance.addRaffleCoin(MLAId ?? 0, ticket)
        CurrencyNumChangeManager.Instance.recordChange({
          type: CurrencyChangeType.GetMainLineXp,
          channal: CurrencyChangeChannel.TaskGet,
          count: ticket,
        })
        this.showRewards(row, Actid)
        AnalyticsManager.Instance.sendEvent('MLATaskFinish', { taskId: row.id, addExpNum: ticket })
        return
      case TaskRowType.IntegralOrder:
        IntegralManager.Instance.addIntegral(row.actid ?? 0, ticket)
        this.showRewards(row, Actid)
        return
      default:
        // No popup: the map shows what was built.
        grantAwards({ msg: 'task', data: buildingAwards(row), activityId: Actid, isWorn: true })
    }
  }

  private showRewards(row: Task, activityId?: RowId, then?: () => void): void {
    const data = awardsOf(row.rewardList)
    if (data.length === 0) return
    const hideCb = () => {
      then?.()
      UIManager.Instance.ShowTips(claimTip)
    }
    grantAndShowAwards({ data, isHead: true, activityId, hideCb })
  }

  // The map

  /** Lets what a building task builds appear on the map, and what it clears away go. */
  updateMapProp(row: Task, isStart: boolean): Pick<ChangeMapPropData, 'showMapIds' | 'hideMapIds'> {
    const map = MapManager.Instance
    const skins = FurnitureSkinManager.Instance
    const hideMapIds = row.mapHideId.flatMap(id => map.reduceProp(id))
    const showMapIds = [...row.mapShowId]
    /** Furniture that this task completes, by its group. */
    const completed = new Map<RowId, number>()
    let before = -1
    for (const id of showMapIds) {
      map.addProp(id)
      const furniture = skins.getFntByMapId(id)
      const group = furniture && skins.getGroupByFntId(furniture)
      if (!furniture || !group) continue
      before = skins.getGroupState2(group)
      if (skins.addFurnitureByMapId(id, !isStart) !== -1) completed.set(group, furniture)
    }
    for (const group of completed.keys()) {
      const worn = skins.getGroupState2(group)
      if (worn === -1) {
        // A skin can't be shown without the furniture that it covers.
        for (const id of showMapIds) map.reduceProp(id)
        for (const id of hideMapIds) map.addProp(id)
        return { showMapIds: [], hideMapIds: [] }
      }
      if (before === -1 || before === worn || !isSameGroup(before, group)) continue
      for (const id of skins.getMapIdByFntId(before)) {
        map.reduceProp(id)
        if (!hideMapIds.includes(id)) hideMapIds.push(id)
      }
    }
    return { showMapIds, hideMapIds }
  }
}

function isSameGroup(furniture: number, group: RowId): boolean {
  return FurnitureSkinManager.Instance.getGroupByFntId(furniture) === group
}

function hasLevelFor({ needLevel }: Task): boolean {
  return UserManager.Instance.getLevel() >= (needLevel || 0)
}
