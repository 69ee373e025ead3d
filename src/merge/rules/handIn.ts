import type { Point } from '../../engine/Node'
import { instanceOf } from '../../host/instances'
import { TaskManager } from '../../tasks/TaskManager'
import { type Task, TaskRowType } from '../../tasks/taskRows'
import { rankOf, reportRankPoints } from './points'

/** Orders whose leaderboard has not answered yet. */
class Asking extends Set<number> {}

/**
 * Hands an order in; its items fly to the point `wpos` of the screen. If a leaderboard counts the order, its
 * points are reported first, and it is handed in only once they were accepted. `done` gets whether it was.
 */
export function handIn(order: Task, wpos: Point, done: (isPaid: boolean) => void): void {
  const tasks = TaskManager.Instance
  const [id, asking] = [order.id, instanceOf(Asking)]
  const options = { wpos, MLAId: order.mlaId, Actid: order.actid }
  const finish = () => done(!!tasks.taskFinish(id, options))
  const rank = rankFor(order)
  if (!rank) {
    finish()
    return
  }
  if (asking.has(id) || !tasks.canHandIn(id, options)) {
    done(false)
    return
  }
  asking.add(id)
  reportRankPoints(rank, Number(order.ticket), isTaken => {
    asking.delete(id)
    if (isTaken) finish()
    else done(false)
  })
}

function rankFor({ type, mlaId, actid }: Task) {
  const owner = { [TaskRowType.PassOrder]: mlaId, [TaskRowType.IntegralOrder]: actid }[type]
  return owner ? rankOf(owner) : undefined
}
