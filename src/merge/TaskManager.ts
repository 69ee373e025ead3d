import { DataManager } from '../data/DataManager'
import { SavedSection } from '../data/SavedSection'
import { instanceOf } from '../host/instances'

interface TaskData {
  /** Finished tasks. */
  taskFinish: number[]
  hasTask: number[]
  loopTask: Record<string, unknown>
  extra: unknown
}

/** Orders and building tasks. There are none yet, so the list is complete from the start. */
export class TaskManager extends SavedSection<TaskData> {
  static get Instance(): TaskManager {
    return instanceOf(TaskManager)
  }

  protected readonly key = 'taskData'

  protected fresh(): TaskData {
    return { taskFinish: [], hasTask: [], loopTask: {}, extra: null }
  }

  override init(stored: TaskData | null | undefined): void {
    super.init(stored)
    DataManager.Instance.loadTaskFinish()
  }

  /** Whether the list of current tasks has been made. */
  checkIsInit(): boolean {
    return true
  }

  /** The tasks on offer now. */
  getCurTaskList(): number[] {
    return []
  }

  getFinishTaskList(): number[] {
    return this.data.taskFinish
  }

  getExtra(): unknown {
    return this.data.extra
  }

  getMapTaskConfigName(): 'task' {
    return 'task'
  }

  /** How many of an item the order cards on the screen still want. */
  checkTaskNeedItem(_itemId: number): number {
    return 0
  }

  /** Building tasks that the player's stars can pay now. */
  dealIsFinishTrick(): number[] {
    return []
  }
}
