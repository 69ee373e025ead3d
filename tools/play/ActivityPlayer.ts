import type { AllTables } from '../../content/kit/rows'
import { ActivityManager } from '../../src/activity/ActivityManager'
import { IntegralManager } from '../../src/activity/IntegralManager'
import { StrengthManager } from '../../src/data/StrengthManager'
import { dayMs, hourMs } from '../../src/framework/gameClock'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { HeadlessHost, type MemoryStorage } from '../../src/host/headless'
import { ActivityMergeManager } from '../../src/merge/ActivityMergeManager'
import { ActiveShopManager } from '../../src/shop/ActiveShopManager'
import { TaskManager } from '../../src/tasks/TaskManager'
import { rulesWith } from '../../tests/kit/withTables'
import { ActivityMoves } from './ActivityMoves'
import { BoardMoves, moves } from './BoardMoves'

const handInSeconds = 5

/** How far a player has come in an activity. */
export interface Standing {
  /** Levels that are complete, or orders that were handed in, and how many there are. */
  done: number
  of: number
  /** Days from the start until all was done, if it was. */
  days?: number
  /** Tiers of the shop that were bought empty, where there is one. */
  tiers?: [sold: number, of: number]
  /** Minutes of play, and energy. */
  minutes: number
  energy: number
}

/** Plays an activity from its first hour to its last, at the same hours each day, and spends no money. */
export class ActivityPlayer {
  readonly board: ActivityMoves
  private readonly main = new BoardMoves()
  private host!: HeadlessHost
  private minutes = 0
  private energy = 0
  private days?: number

  constructor(
    private readonly tables: AllTables,
    private readonly device: MemoryStorage,
    private readonly actId: number,
    private readonly visits: number[],
    /** How long a visit takes at most. */
    private readonly visitMinutes: number,
    private readonly seed: number,
  ) {
    this.board = new ActivityMoves(actId)
  }

  play(start: number): Standing {
    let end = Infinity
    for (let visit = start; visit < end; visit = this.visitAfter(visit)) {
      this.host = rulesWith(
        this.tables,
        new HeadlessHost(this.device, visit, this.seed * 1e6 + visit / hourMs),
      )
      const activities = ActivityManager.Instance
      if (!activities.checkActIsOpen(this.actId)) activities.startActivity({ id: this.actId })
      end = activities.getActEndTime(this.actId)
      this.board.isLast = this.visitAfter(visit) >= end
      this.playBoard(end)
      const { done, of } = this.progress
      if (done >= of) this.days ??= (this.host.now() - start) / dayMs
    }
    const { minutes, energy, days } = this
    return { ...this.progress, days, tiers: this.tiers, minutes, energy }
  }

  private visitAfter(time: number): number {
    const today = new Date(time).setHours(0, 0, 0, 0)
    const times = [today, today + dayMs].flatMap(day => this.visits.map(hour => day + hour * hourMs))
    return times.find(each => each > time + hourMs)!
  }

  private playBoard(end: number): void {
    const boards = ActivityMergeManager.Instance
    boards.enter(this.actId)
    const leaves = Math.min(end, this.host.now() + this.visitMinutes * 60_000)
    while (this.host.now() < leaves && !this.isOver) {
      const seconds = this.handIn() ?? this.claim() ?? this.shop() ?? this.move()
      if (!seconds) break
      this.minutes += seconds / 60
      this.host.advance(seconds * 1000)
      this.board.endTimers()
    }
    boards.quit()
  }

  private move(): number | undefined {
    const before = StrengthManager.Instance.getStrength()
    const move = this.board.next()
    if (move) {
      this.energy += Math.max(0, before - StrengthManager.Instance.getStrength())
      return moves[move]
    }
    // What was won lies on the town's board, and some of it is energy.
    const other = before === 0 && this.main.next()
    return other ? moves[other] : undefined
  }

  private handIn(): number | undefined {
    const tasks = TaskManager.Instance
    const isDone = tasks
      .getIndependentTaskList(this.actId)
      .some(id => tasks.taskFinish(id, { Actid: this.actId }))
    return isDone ? handInSeconds : undefined
  }

  private claim(): number | undefined {
    return this.levels > 0 && ActivityMergeManager.Instance.addActLevel() ? handInSeconds : undefined
  }

  private shop(): number | undefined {
    const shop = ActiveShopManager.Instance
    const goods = [...shop.getShopDropIdList(this.actId).values()].flat()
    const affordable = goods.filter(
      ({ scalePrice }) => scalePrice <= IntegralManager.Instance.getIntegral(this.actId),
    )
    return affordable.some(({ dropId }) => shop.buy(this.actId, dropId) === 'paid')
      ? handInSeconds
      : undefined
  }

  // How far it went

  private get levels(): number {
    return ConfigManager.Instance.getDataByField('actLevel', 'actId', this.actId).length
  }

  private get progress(): { done: number; of: number } {
    if (this.levels > 0) {
      const board = ActivityMergeManager.Instance.getDataById(this.actId)
      return { done: (board?.actLevel ?? 1) - 1, of: this.levels - 1 }
    }
    const orders = ConfigManager.Instance.getDataByField('independentTask', 'actid', this.actId)
    const finished = TaskManager.Instance.getFinishTaskList()
    return { done: orders.filter(({ id }) => finished.includes(Number(id))).length, of: orders.length }
  }

  /** Nothing is left to win. */
  private get isOver(): boolean {
    const { progress, tiers } = this
    return progress.done >= progress.of && (!tiers || tiers[0] >= tiers[1])
  }

  private get tiers(): Standing['tiers'] {
    const { length } = ActiveShopManager.Instance.getShopDataList(this.actId)
    return length > 0 ? [ActiveShopManager.Instance.getCurrentUnLockLevel(this.actId), length] : undefined
  }
}
