import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { momentOf, seasonsFrom } from '../content/festivals/seasons'
import { leaderboardTables } from '../content/social/leaderboards'
import { createApp } from '../server/app'
import { channelsFrom } from '../server/channels'
import { type Database, openDatabase } from '../server/database'
import { ActivityManager, ActivityState } from '../src/activity/ActivityManager'
import { claimActivity } from '../src/activity/calendar/claim'
import { IntegralManager } from '../src/activity/IntegralManager'
import { DataManager } from '../src/data/DataManager'
import { UserManager } from '../src/data/UserManager'
import { EventMonitor } from '../src/framework/registers/EventMonitor'
import { GameEvent } from '../src/framework/registers/GameEvent'
import { ConfigManager } from '../src/framework/tables/ConfigManager'
import { ConfigUtils } from '../src/framework/tables/ConfigUtils'
import type { Pair } from '../src/framework/tables/fields'
import { DropTpye } from '../src/framework/tables/LevelUtils'
import { ActivityMergeManager } from '../src/merge/ActivityMergeManager'
import { MergeManager } from '../src/merge/MergeManager'
import { cellCount } from '../src/merge/rules/cells'
import { useExperiencePiece } from '../src/merge/rules/pieces'
import { ActiveShopManager } from '../src/shop/ActiveShopManager'
import { TaskManager } from '../src/tasks/TaskManager'
import { taskOf } from '../src/tasks/taskRows'
import { MortalStorage, type Player, rulesOnly, type WebServer } from './kit/rulesOnly'

const [hour, day] = [3_600_000, 86_400_000]
const begin = Date.UTC(2027, 0, 1)
const { StartOpen, Opening, Award } = ActivityState
const stall = 101
const festivals = [201, 202, 203, 204, 205, 206]

let database: Database
let now = 0
let server: WebServer

beforeAll(async () => {
  database = await openDatabase()
  // Festivals pay for an order only when the leaderboard has accepted its points, so there has to be a
  // server.
  const tables = new Map([['WX', leaderboardTables(new Date(begin))]])
  server = createApp({
    database,
    channels: channelsFrom({}),
    tables,
    rules: tables.get('WX')!,
    now: () => now,
  })
})
afterAll(() => database.close())

const activities = () => ActivityManager.Instance
const boards = () => ActivityMergeManager.Instance

type Counts = Map<number, number>
const add = (counts: Counts, list: readonly Pair[]) => {
  for (const [id, count] of list) counts.set(id, (counts.get(id) ?? 0) + count)
}
const sorted = (counts: Counts) => [...counts].filter(([, count]) => count > 0).sort(([a], [b]) => a - b)

/** What is known of a board from outside: what its claimed levels have paid, and what is owed if it ends now. */
interface Run {
  claimed: Pair[]
  owed: Pair[]
}

const { preload } = ConfigManager.prototype

/** A player who comes at any time, stays away for days, and whose page is closed or killed at any moment. */
class Visitor {
  private readonly storage = new MortalStorage()
  private player!: Player
  /** What the town's board must have got so far, but for the runs that go on. */
  private readonly paid: Counts = new Map()
  private readonly runs = new Map<string, Run>()
  private readonly bought = new Map<number, number>()
  private readonly finished = new Set<number>()
  private readonly points: Counts = new Map()
  /** The runs that the player has seen, by activity and start. */
  readonly seen = new Set<string>()
  /** When the installed version of the game was built. */
  private built = now
  private seed: number

  constructor(
    private readonly isHosted: boolean,
    number: number,
  ) {
    this.seed = 7919 * number
  }

  any(end: number): number {
    this.seed = (this.seed * 48271) % 2147483647
    return Math.floor((this.seed / 2147483647) * end)
  }

  private oneOf<T>(list: T[]): T | undefined {
    return list[this.any(list.length)]
  }

  async start(): Promise<void> {
    vi.restoreAllMocks()
    // A new version comes every two months, and knows the festivals of the twelve months that follow.
    if (now - this.built > 60 * day) this.built = now
    const seasons = seasonsFrom(new Date(this.built))
    vi.spyOn(ConfigManager.prototype, 'preload').mockImplementation(function (this: ConfigManager, done) {
      preload.call(this, () => {
        for (const [id, { start }] of Object.entries(seasons)) {
          this.getDataByID('actCatalog', Number(id))!.previewValue = momentOf(start)
        }
        done(true)
      })
    })
    this.player = await rulesOnly(
      this.storage,
      this.isHosted ? { server, now, query: 'player=year' } : { now },
    )
    UserManager.Instance.getData().level = 20
    UserManager.Instance.saveData()
    this.tick()
  }

  private tick(): void {
    now = this.player.host.now()
    EventMonitor.Instance.Dispach(GameEvent.OnMainUpdate, now)
  }

  private inState(state: ActivityState): number[] {
    return Object.entries(activities().getData()).flatMap(([id, record]) =>
      record.state === state ? [Number(id)] : [],
    )
  }

  /** Does one thing that a player can do. */
  async act(): Promise<void> {
    const actions = [
      () => activities().startActivity({ id: this.oneOf(this.inState(StartOpen)) ?? 0 }),
      () => this.enter(),
      () => this.enter(),
      () => this.gain(),
      () => this.gain(),
      () => this.gain(),
      () => this.handIn(),
      () => this.handIn(),
      () => this.handIn(),
      () => boards().addActLevel(),
      () => boards().addActLevel(),
      () => boards().quit(),
      () => this.claim(),
      () => this.shop(),
      () => this.player.host.advance(this.any(3 * hour)),
    ]
    this.oneOf(actions)!()
    await this.player.wait(0)
  }

  private enter(): void {
    const id = this.oneOf(this.inState(Opening))
    if (id) boards().enter(id)
  }

  private get freeCells(): number[] {
    return Array.from({ length: cellCount }, (_, cell) => cell).filter(boards().board.isFree)
  }

  /** Uses pieces that give experience. */
  private gain(): void {
    const { actId } = boards()
    const group = ConfigManager.Instance.getDataByID('act', actId)?.itemGroup
    if (!group || !activities().checkActIsOpen(actId!)) return
    for (const cell of this.freeCells.slice(0, this.any(12))) {
      boards().pushItemToMain(group * 100 + 3 + this.any(3), cell)
      useExperiencePiece(boards(), cell, () => {})
    }
  }

  private handIn(): void {
    const { actId } = boards()
    const id = actId && this.oneOf(TaskManager.Instance.getIndependentTaskList(actId))
    if (!id) return
    const items = taskOf(id)!.itemList.flatMap(([item, count]) => Array<number>(count).fill(item))
    const free = this.freeCells
    if (free.length < items.length) return
    for (const [n, item] of items.entries()) boards().pushItemToMain(item, free[n]!)
    // Some tap twice.
    for (let taps = 0; taps <= this.any(2); taps++) TaskManager.Instance.taskFinish(id, { Actid: actId })
  }

  private claim(): void {
    const id = this.oneOf(this.inState(Award))
    if (!id || boards().actId === id) return
    for (let taps = 0; taps <= this.any(2); taps++) claimActivity(id)
  }

  private shop(): void {
    const id = this.oneOf(this.inState(Opening))
    const goods = id ? [...ActiveShopManager.Instance.getShopDropIdList(id).values()].flat() : []
    for (const { dropId } of goods) ActiveShopManager.Instance.buy(id!, dropId)
  }

  /** Closes the page, perhaps in the middle of something, and opens it again after any time. */
  async leave(): Promise<void> {
    if (this.any(3) === 0) {
      this.storage.writesLeft = this.any(8)
      // What is claimed then must be there whole, or not at all.
      if (this.inState(Award).length > 0) this.claim()
      else await this.act()
      this.storage.writesLeft = 0
      await this.player.wait(0)
      this.storage.writesLeft = Number.POSITIVE_INFINITY
    } else if (this.isHosted) {
      DataManager.Instance.uploadRemoteData()
      await this.player.wait(0)
    }
    now = this.player.host.now() + this.any(this.any(4) === 0 ? 12 * day : day)
    await this.start()
  }

  // What must be

  /** Reads what has changed since the last look, and compares what was won with what is there. */
  check(when: string): void {
    this.tick()
    this.lookAtRuns()
    this.lookAtShops()
    const expected = new Map(this.paid)
    for (const { claimed } of this.runs.values()) add(expected, claimed)
    const there: Counts = new Map()
    add(
      there,
      MergeManager.Instance.getMergeCache().map((id): Pair => [id, 1]),
    )
    expect(sorted(there), when).toEqual(sorted(expected))
    for (const [id, count] of this.points) expect(IntegralManager.Instance.getIntegral(id), when).toBe(count)
    this.expectProgress(when)
  }

  private lookAtRuns(): void {
    const all = boards().getAllData()
    for (const [id, { claimed, owed }] of this.runs) {
      if (all[id]) continue
      add(this.paid, [...claimed, ...owed])
      this.runs.delete(id)
    }
    for (const [id, { actLevel = 1 }] of Object.entries(all)) {
      const levels = ConfigManager.Instance.getDataByField('actLevel', 'actId', id)
      const claimed = levels.filter(({ level }) => level < actLevel).flatMap(row => row.rewardItemList)
      const owed = boards()
        .getAllRewardItemsById(Number(id))!
        .map(([item, count]): Pair => [item, count])
      this.runs.set(id, { claimed, owed })
    }
    for (const [id, { state, startTime }] of Object.entries(activities().getData())) {
      if (state === Opening) this.seen.add(`${id} ${startTime}`)
    }
  }

  private lookAtShops(): void {
    const shop = ActiveShopManager.Instance
    const done = TaskManager.Instance.getFinishTaskList()
    for (const { id, actid, ticket } of Object.values(
      ConfigManager.Instance.getDataList('independentTask')!,
    )) {
      const isDone = done.includes(Number(id))
      if (isDone && !this.finished.has(Number(id))) add(this.points, [[Number(actid), Number(ticket)]])
      if (isDone) this.finished.add(Number(id))
      else this.finished.delete(Number(id))
    }
    for (const id of festivals) {
      for (const [order, goods] of shop.getShopDropIdList(id)) {
        for (const { dropId, scalePrice } of goods) {
          const times = shop.getPlayerBuyTimes(id, order, dropId)
          const before = this.bought.get(dropId) ?? 0
          this.bought.set(dropId, times)
          // Fewer than before: it is a new season.
          const count = times < before ? times : times - before
          add(this.points, [[id, -count * scalePrice]])
          const items = ConfigUtils.getItemInfoByDropId(dropId).filter(
            ({ itemType }) => itemType === DropTpye.Prop,
          )
          add(
            this.paid,
            items.map(({ itemId, Num }): Pair => [Number(itemId), Number(Num) * count]),
          )
        }
      }
    }
  }

  /** Nothing waits for ever: what should run runs, and what is over is over. */
  private expectProgress(when: string): void {
    const inUse = boards().actId
    for (const [id, { state, extraArg }] of Object.entries(activities().getData())) {
      if (Number(id) === inUse) continue
      const { start, end } = seasonsFrom(new Date(this.built))[id] ?? {}
      if (!start) expect([StartOpen, Opening, Award], `${id} ${when}`).toContain(state)
      else if (now > start.getTime() && now < end!.getTime()) {
        // If the last season's rewards are still unclaimed, the next season begins with them.
        expect([Opening, Award], `${id} ${when}`).toContain(state)
      }
      if (state === Opening) expect(extraArg, `${id} ${when}`).toBeGreaterThanOrEqual(now)
    }
  }
}

test.each([
  ['a browser', false],
  ['a mini-game host', true],
])(
  'a year of play, absences and closed pages in %s: nothing gets stuck, lost or duplicated',
  async (_name, isHosted) => {
    now = begin
    const end = now + 366 * day
    const visitor = new Visitor(isHosted, 1)
    await visitor.start()
    for (let step = 0; now < end; step++) {
      if (visitor.any(6) > 0) await visitor.act()
      else await visitor.leave()
      visitor.check(`step ${step}, ${new Date(now).toISOString()}`)
    }
    const ids = [...visitor.seen].map(run => Number(run.split(' ')[0]))
    expect(festivals.filter(id => !ids.includes(id))).toEqual([])
    expect(ids.filter(id => id === stall).length).toBeGreaterThan(5)
  },
  120_000,
)
