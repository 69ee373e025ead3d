import { instanceOf } from '../host/instances'

/** Orders and building tasks. There are none yet, so the list is complete from the start. */
export class TaskManager {
  static get Instance(): TaskManager {
    return instanceOf(TaskManager)
  }

  /** Whether the list of current tasks has been made. */
  checkIsInit(): boolean {
    return true
  }
}
