import type { AllTables } from '../../content/kit/rows'
import { StrengthManager } from '../../src/data/StrengthManager'
import { UserManager } from '../../src/data/UserManager'
import { dayMs, hourMs } from '../../src/framework/gameClock'
import { HeadlessHost, MemoryStorage } from '../../src/host/headless'
import { riseLevel } from '../../src/rewards/levels'
import { TaskManager } from '../../src/tasks/TaskManager'
import { isBuilding } from '../../src/tasks/taskRows'
import { rulesWith } from '../../tests/kit/withTables'
import { BoardMoves, moves } from './BoardMoves'
import { chainOf, goodsOf, levelOf, missingFor, ordersNow, tasksNow } from './wishes'

/** Like `moves`, for what happens beside the board: seconds with the way there and back. */
const steps = { handIn: 5, build: 20, levelUp: 12 }
const pace = { ...moves, ...steps }

/** When somebody plays: at these hours of the day, and for at most this many minutes each time. */
interface Rhythm {
  visits: number[]
  minutes: number
}
export const rhythms = {
  /** Until the energy is used up, four times a day. */
  usual: { visits: [8, 12.5, 18, 21.5], minutes: Number.POSITIVE_INFINITY },
  /** Fifteen minutes a day. */
  short: { visits: [8, 20], minutes: 7.5 },
  /** Three quarters of an hour a day. */
  long: { visits: [7, 9.5, 12, 14.5, 17, 19.5, 22], minutes: 6.5 },
  /** Again and again, day and night, as soon as there is some energy. */
  endless: {
    visits: Array.from({ length: 48 }, (_, half) => half / 2),
    minutes: Number.POSITIVE_INFINITY,
  },
} satisfies Record<string, Rhythm>
const minuteMs = 60_000
const firstDay = Date.UTC(2026, 0, 5)
/** This long after the first day, a player who hasn't reached the asked level gives up. */
const stuckAfterMs = 150 * dayMs
const minPauseMs = hourMs / 3
/** With this much energy left, and nothing to do with it, the game has come to an end. */
const fullEnergy = 100

/** What the player remembers of a level. */
export interface LevelDiary {
  /** Minutes of play. */
  minutes: number
  energy: number
  /** How many visits ended during it. */
  rests: number
  /** Days since the first start when the level was complete. */
  day: number
  /** Minutes by how many orders the player's producers could fill: none, one, two, or three and more. */
  inReach: [number, number, number, number]
  /** The longest time without an order in reach, in minutes. */
  longestDry: number
  /** The minutes before each building. */
  waits: number[]
  coins: Flow
  diamonds: Flow
  /** The fewest free cells there were. */
  free: number
  /** How far the producers have grown by the end, by their chains. */
  producers: Record<number, number>
}

/** What came in and what went out. */
type Flow = [earned: number, spent: number]

const blank = (): LevelDiary => ({
  minutes: 0,
  energy: 0,
  rests: 0,
  day: 0,
  inReach: [0, 0, 0, 0],
  longestDry: 0,
  waits: [],
  coins: [0, 0],
  diamonds: [0, 0],
  free: Number.POSITIVE_INFINITY,
  producers: {},
})

/**
 * Plays by the rules alone, from the first start on, like somebody who looks in a few times a day and spends no
 * money. Each visit starts the game anew from its save.
 */
export class VirtualPlayer {
  readonly diary: LevelDiary[] = [blank()]
  readonly board = new BoardMoves()
  /** Minutes of play until the first order was paid. */
  firstOrder = 0
  /** Whether the player gave up: there was nothing to do despite energy, or it took too long. */
  isStuck = false

  readonly storage = new MemoryStorage()
  private host!: HeadlessHost
  private now: number
  private played = 0
  private dry = 0
  private lastBuilt = 0
  private coin = 0
  private diamond = 0

  constructor(
    private readonly tables: AllTables,
    private readonly seed: number,
    private readonly rhythm: Rhythm = rhythms.usual,
  ) {
    this.now = this.start
  }

  private get start(): number {
    return firstDay + this.rhythm.visits[0]! * hourMs
  }

  get level(): number {
    return this.diary.length
  }

  /** Looks in again and again until a level is reached, or nothing helps any more. */
  playTo(level: number): void {
    while (this.level < level && !this.isStuck) {
      this.visit(level)
      this.now = this.nextVisit()
      this.isStuck ||= this.now > firstDay + stuckAfterMs
    }
  }

  private nextVisit(): number {
    const today = this.now - ((this.now - firstDay) % dayMs)
    const times = [today, today + dayMs].flatMap(day => this.rhythm.visits.map(hour => day + hour * hourMs))
    return times.find(time => time > this.now + minPauseMs)!
  }

  private visit(level: number): void {
    this.host = rulesWith(
      this.tables,
      new HeadlessHost(this.storage, this.now, this.seed + this.now / minuteMs),
    )
    const until = this.played + this.rhythm.minutes
    this.coin = UserManager.Instance.getCoin()
    this.diamond = UserManager.Instance.getDiamond()
    while (this.level < level && this.played < until) {
      const done = this.handIn() ?? this.build() ?? this.levelUp() ?? this.board.next()
      if (!done) break
      this.spend(pace[done])
      if (done === 'tap') this.today.energy++
      this.board.endTimers()
    }
    this.isStuck =
      this.level < level && this.played < until && StrengthManager.Instance.getStrength() >= fullEnergy
    this.today.rests++
    this.now = this.host.now()
  }

  private get today(): LevelDiary {
    return this.diary.at(-1)!
  }

  private spend(seconds: number): void {
    const minutes = seconds / 60
    const chains = new Set(this.board.producers().flatMap(([, { id }]) => goodsOf(id)))
    const inReach = ordersNow().filter(order =>
      [...missingFor(order).keys()].every(chain => chains.has(chain)),
    )
    this.today.minutes += minutes
    this.today.inReach[Math.min(inReach.length, 3)]! += minutes
    this.dry = inReach.length > 0 ? 0 : this.dry + minutes
    this.today.longestDry = Math.max(this.today.longestDry, this.dry)
    this.played += minutes
    this.count()
    this.host.advance(seconds * 1000)
  }

  private count(): void {
    const { today } = this
    const [coin, diamond] = [UserManager.Instance.getCoin(), UserManager.Instance.getDiamond()]
    today.coins[coin > this.coin ? 0 : 1] += Math.abs(coin - this.coin)
    today.diamonds[diamond > this.diamond ? 0 : 1] += Math.abs(diamond - this.diamond)
    this.coin = coin
    this.diamond = diamond
    today.free = Math.min(today.free, this.board.freeCells().length)
  }

  private handIn(): 'handIn' | undefined {
    const tasks = TaskManager.Instance
    const ready = ordersNow().find(row => !isBuilding(row) && tasks.checkTaskIsFinish(row.id))
    if (!ready || !tasks.taskFinish(ready.id)) return undefined
    this.firstOrder ||= this.played
    return 'handIn'
  }

  private build(): 'build' | undefined {
    const tasks = TaskManager.Instance
    const ready = tasksNow().find(row => isBuilding(row) && tasks.checkTaskIsFinish(row.id))
    if (!ready || !tasks.taskFinish(ready.id)) return undefined
    this.today.waits.push(this.played - this.lastBuilt)
    this.lastBuilt = this.played
    return 'build'
  }

  private levelUp(): 'levelUp' | undefined {
    const user = UserManager.Instance
    if (!user.checkUpgrade()) return undefined
    const { producers } = this.today
    for (const [, { id }] of this.board.producers()) {
      producers[chainOf(id)] = Math.max(producers[chainOf(id)] ?? 0, levelOf(id))
    }
    this.today.day = (this.host.now() - this.start) / dayMs
    riseLevel()
    this.diary.push(blank())
    return 'levelUp'
  }
}
