import { gameNow, hourMs } from '../../framework/gameClock'
import { log } from '../../framework/log'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { RedManager } from '../../framework/registers/RedManager'
import { ConfigManager, type RowId, type RowOf } from '../../framework/tables/ConfigManager'
import { TaskStatus, type UseConditionType } from '../../framework/tables/LevelUtils'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import type { PassRecords, TaskCount } from './passRecord'

declare module '../../framework/windows/payloads' {
  interface EventPayloads {
    /** The count of a pass's task grows by `num`. */
    [GameEvent.RefreshMLATaskprogressBar]: [{ num: number; key: RowId }]
    [GameEvent.refreshMLATaskList]: [{ taskId: RowId }]
  }
}

/** The day of the tasks begins at 4 o'clock. */
const dayStartMs = 4 * hourMs
const daily = 2
const logIn = 1
const minutes = 4

/** The daily tasks of the season passes. */
export class PassTasks {
  constructor(private readonly passes: PassRecords) {}

  tasksOf(passId: RowId): RowOf<'entrust'>[] {
    return ConfigManager.Instance.getDataByField('entrust', 'actId', passId)
  }

  /** The count that finishes a task. A task for minutes counts once, when they have passed. */
  targetOf({ type, typeNum }: RowOf<'entrust'>): number {
    return type === minutes ? 1 : typeNum
  }

  /** Begins the tasks of a new day. */
  refresh(): void {
    const now = gameNow()
    let isNew = false
    for (const passId of this.passes.living()) {
      const record = this.passes.recordOf(passId)
      if (!record) continue
      const isSameDay = TimeUtils.isSameDayTimestamp(record.signData - dayStartMs, now - dayStartMs)
      if (record.signData && isSameDay && Object.keys(record.task).length > 0) continue
      const tasks = this.tasksOf(passId).filter(({ refresh }) => refresh === daily)
      if (tasks.length === 0) continue
      record.signData = now
      for (const { id, type } of tasks) {
        record.task[id] = { count: type === logIn ? 1 : 0, Received: false }
        if (type === logIn) AnalyticsManager.Instance.sendEvent('entrust', { id })
      }
      isNew = true
    }
    if (!isNew) return
    EventMonitor.Instance.Dispach(GameEvent.RefreshAllMLATaskList)
    this.passes.save()
  }

  data(passId: RowId, taskId: RowId): TaskCount {
    return this.passes.recordOf(passId)?.task[taskId] ?? { count: 0, Received: false }
  }

  count(passId: RowId, taskId: RowId, amount: number): TaskStatus {
    const record = this.passes.recordOf(passId)
    const row = ConfigManager.Instance.getDataByID('entrust', taskId)
    if (!record || !row) return TaskStatus.NotReceived
    record.task[taskId] ??= { count: 0, Received: false }
    const task = record.task[taskId]
    EventMonitor.Instance.Dispach(GameEvent.RefreshMLATaskprogressBar, { num: amount, key: taskId })
    if (task.Received) return TaskStatus.Received
    task.count += amount
    const isFinished = task.count >= this.targetOf(row)
    if (isFinished) {
      RedManager.Instance.RefreshCurRedShow('toggle_task', { MLAId: passId })
      EventMonitor.Instance.Dispach(GameEvent.refreshMLATaskList, { taskId })
      AnalyticsManager.Instance.sendEvent('entrust', { id: taskId })
    }
    this.passes.save()
    return isFinished ? TaskStatus.CanReceived : TaskStatus.NotReceived
  }

  /** Counts what the player has used for all tasks that ask for it. */
  countUse(passId: RowId, use: UseConditionType, amount: number): void {
    for (const { id, type } of this.tasksOf(passId)) {
      if (type === use) this.count(passId, id, amount)
    }
  }

  markClaimed(passId: RowId, taskId: RowId): void {
    const task = this.passes.recordOf(passId)?.task[taskId]
    if (!task) {
      log.error('task不存在该id', taskId)
      return
    }
    task.Received = true
    this.passes.save()
  }

  /** When the tasks of the day began, in ms. */
  startOf(passId: RowId): number {
    return this.passes.recordOf(passId)?.signData ?? 0
  }

  /** Whether a task is finished and still to be claimed. */
  isFinished(row: RowOf<'entrust'>): boolean {
    const { count, Received } = this.data(row.actId, row.id)
    return !Received && count >= this.targetOf(row)
  }

  /** Whether any task is finished and still to be claimed. */
  isDue(passId: RowId): boolean {
    return this.tasksOf(passId).some(row => this.isFinished(row))
  }

  /** Counts the tasks that only need time to pass, as soon as it has. */
  countMinutes(passIds: RowId[]): void {
    for (const passId of passIds) {
      const minutesPassed = (gameNow() - this.startOf(passId)) / 60_000
      for (const row of this.tasksOf(passId)) {
        const isOpen = row.type === minutes && this.data(passId, row.id).count === 0
        if (isOpen && this.startOf(passId) && minutesPassed >= row.typeNum) this.count(passId, row.id, 1)
      }
    }
  }
}
