import { ActivityManager } from '../activity/ActivityManager'
import { MLAManager } from '../activity/MLAManager'
import { ConfigManager, type RowId, type SavedId } from '../framework/tables/ConfigManager'
import { MLAType } from '../framework/tables/LevelUtils'
import { taskOf } from './taskRows'

/** How far a loop has come. The group is a number at first, and later a string from the queue. */
export interface LoopTaskState {
  curGrouopId: SavedId
  /** How often all its groups were finished. */
  loopCount: number
}

/** Where the tasks of a loop stand. */
enum LoopPlace {
  ActivityBoard = 2,
  /** In no list. */
  Nowhere = 3,
}

/** What is saved of all loops, and who saves it. */
interface LoopRecord {
  loopTask: Record<string, LoopTaskState>
  save(): void
}

/** Groups of tasks that come round again and again, one group after the other. */
export class TaskLoops {
  constructor(private readonly record: () => LoopRecord) {}

  private get tables() {
    return ConfigManager.Instance
  }

  /** The group of a task that belongs to a loop. */
  groupOf(id: RowId): RowId | undefined {
    return taskOf(id)?.group
  }

  /** The tasks of a group, in ascending order. */
  private tasksOf(group: SavedId) {
    return this.tables.getDataByField('loopTask', 'group', group)
  }

  /**
   * Begins the loop whose first group this is; returns false if it runs already. The tasks of other groups
   * are offered like any others.
   */
  begin(group: RowId): boolean {
    const [control] = this.tables.getDataByLimit('loopTaskControl', row => isSame(row.queue[0], group))
    if (!control) return true
    const { loopTask, save } = this.record()
    if (loopTask[control.id]) return false
    loopTask[control.id] = { curGrouopId: group, loopCount: 0 }
    save()
    return true
  }

  /** What a finished task of a loop opens. A complete group makes way for the next, and drops out of `finished`. */
  next(id: RowId, finished: number[], offered: number[]): number[] {
    const row = taskOf(id)
    if (!row || this.isOver(row)) return []
    for (const [controlId, state, maxLoops] of this.running()) {
      if (!isSame(state.curGrouopId, row.group)) continue
      this.advance(controlId, state, finished)
      if (state.loopCount < maxLoops) {
        return this.ready(state, finished).filter(task => !offered.includes(task))
      }
    }
    return []
  }

  private isOver({ actid, mlaId }: { actid?: RowId; mlaId?: RowId }): boolean {
    if (actid && ActivityManager.Instance.judgeActNoEnter(actid)) return true
    const phase = mlaId ? MLAManager.Instance.judgePassOpen(mlaId) : MLAType.Open
    return phase === MLAType.Close || phase === MLAType.End
  }

  private advance(controlId: RowId, state: LoopTaskState, finished: number[]): void {
    const tasks = this.tasksOf(state.curGrouopId).map(task => task.id)
    if (!tasks.every(task => finished.includes(task))) return
    const { queue } = this.tables.getDataByID('loopTaskControl', controlId)!
    const index = queue.findIndex(group => isSame(group, state.curGrouopId))
    if (index < 0) return
    const isLast = index === queue.length - 1
    state.curGrouopId = String(queue[isLast ? 0 : index + 1])
    if (isLast) state.loopCount++
    for (const task of tasks) finished.splice(finished.indexOf(task), 1)
    this.record().save()
  }

  /** The tasks of the current group whose conditions hold. */
  private ready({ curGrouopId }: LoopTaskState, finished: number[]): number[] {
    return this.tasksOf(curGrouopId)
      .filter(({ needId }) => needId.every(need => finished.includes(need)))
      .map(({ id }) => id)
      .filter(id => !finished.includes(id))
  }

  /**
   * What all running loops offer at the start of the game. A group that was completed after its activity had ended
   * makes way now.
   */
  offeredTasks(finished: number[]): number[] {
    return this.running().flatMap(([controlId, state, maxLoops]) => {
      this.advance(controlId, state, finished)
      return state.loopCount < maxLoops ? this.ready(state, finished) : []
    })
  }

  /** The tasks that the main strip leaves out, because they stand elsewhere. */
  hiddenFromMainStrip(): number[] {
    return this.running(true).flatMap(([controlId, { curGrouopId }]) => {
      const place = this.tables.getDataByID('loopTaskControl', controlId)!.type
      const isAway = place === LoopPlace.ActivityBoard || place === LoopPlace.Nowhere
      return isAway ? this.tasksOf(curGrouopId).map(({ id }) => id) : []
    })
  }

  /** The tasks that loops put on the board of an activity. */
  tasksOfActivity(actId: RowId, finished: number[]): number[] {
    return this.running().flatMap(([controlId, { curGrouopId }]) => {
      const { type, extra } = this.tables.getDataByID('loopTaskControl', controlId)!
      if (type !== LoopPlace.ActivityBoard || !isSame(extra, actId)) return []
      return this.tasksOf(curGrouopId)
        .map(({ id }) => id)
        .filter(id => !finished.includes(id))
    })
  }

  private running(withEnded = false): [controlId: RowId, state: LoopTaskState, maxLoops: number][] {
    return Object.entries(this.record().loopTask).flatMap(([key, state]) => {
      const controlId = Number(key)
      const control = this.tables.getDataByID('loopTaskControl', controlId)
      const maxLoops = control?.loopCount || 0
      return control && (withEnded || state.loopCount < maxLoops) ? [[controlId, state, maxLoops]] : []
    })
  }
}

function isSame(a: SavedId | undefined, b: SavedId | undefined): boolean {
  return a !== undefined && b !== undefined && Number(a) === Number(b)
}
