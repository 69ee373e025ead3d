import { instanceOf } from '../host/instances'
import { TaskManager } from './TaskManager'

/** Knows whether there is something to build that the player hasn't seen in the list of tasks. */
export class TaskNews {
  static get Instance(): TaskNews {
    return instanceOf(TaskNews)
  }

  /** The building tasks that could be paid for when last asked. */
  private known = new Set<number>()
  private areSeen = true

  /** Stays true until the player opens the list, or can pay for nothing in it any more. */
  hasNews(): boolean {
    const payable = TaskManager.Instance.dealIsFinishTrick()
    if (payable.some(id => !this.known.has(id))) this.areSeen = false
    this.known = new Set(payable)
    return payable.length > 0 && !this.areSeen
  }

  markSeen(): void {
    this.hasNews()
    this.areSeen = true
  }
}
