import { boards } from '../data/boards'
import { progress } from '../data/progress'
import { SavedSection } from '../data/SavedSection'
import { UserManager } from '../data/UserManager'
import { gameNow, hourMs } from '../framework/gameClock'
import { tell } from '../framework/registers/deeds'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { ConfigManager, type RowId, type RowOf } from '../framework/tables/ConfigManager'
import type { ActivityType } from '../framework/tables/LevelUtils'
import { WindowID } from '../framework/windows/WindowID'
import { isTownFree, offerInTown } from '../guide/townFree'
import { instanceOf } from '../host/instances'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { ActPreviewType, dateOf, openingVerdict, unlockVerdict } from './calendar/rules'

declare module '../framework/windows/payloads' {
  interface EventPayloads {
    /** The id of the activity that has changed; without one, any of them may have. */
    [GameEvent.RefreshActivityMenu]: [actId?: number]
  }
}

declare module '../framework/registers/deeds' {
  interface Deeds {
    /** A festival comes again a year later, without the player's doing. About the activity. */
    beginSeason: RowId
  }
}

export enum ActivityState {
  None,
  /** Not to be seen yet. */
  Locked,
  /** Shown with the time at which it opens. */
  Preview,
  /** Ready to be started. */
  StartOpen,
  /** Running. */
  Opening,
  /** Over, but the player has something left to claim. */
  Award,
  Closed,
}

export interface ActInfoEntry {
  state: ActivityState
  /** When this state was reached. Once over: when the run ended, or -1 if something else ended it. */
  startTime: number
  /**
   * Before it opens: when its rule is checked next, -1 if only an event can change it. Running: when the run
   * ends, 0 for never. Over: 1 once its rewards are claimed.
   */
  extraArg: number
  /** How often it has been closed since it was last unlocked. */
  isFinish: number
  actType: ActivityType
}

type Catalog = RowOf<'actCatalog'>
type Change = Partial<ActInfoEntry> & Pick<ActInfoEntry, 'state'>

/** What the map's button for all activities shows. */
export type MapBtnData =
  { type: 1; actId: number } | { type: 2 } | { type: 3; level: number; actId: number } | { type: 4 }

/** How far ahead an activity is announced outside the menu, which has no such limit. */
const announcedMs = 72 * hourMs
/** `actTimes` of an activity that has no end. */
const endless = 1
/** `openType` of an activity that nobody has to start. */
const startsItself = 2
const byLevel = 1
const byActivity = 5

/**
 * The calendar of activities. Each is locked, announced, open, running, over and closed in turn; some then begin anew,
 * and festivals come again with their next date.
 */
export class ActivityManager extends SavedSection<Record<string, ActInfoEntry>> {
  static get Instance(): ActivityManager {
    return instanceOf(ActivityManager)
  }

  protected readonly key = 'actInfo'

  protected fresh(): Record<string, ActInfoEntry> {
    return {}
  }

  /** An activity has newly opened, and the player has not looked yet. */
  firstOpen = false
  /** The menu has been open since the start. */
  wasMenuOpened = false
  private readonly clicked = new Set<number>()
  /** Activities that ended while the player was on their board. They close when the player has left it. */
  private readonly leaving = new Set<number>()
  private endCheckHour = -1

  // The start

  override init(stored: Record<string, ActInfoEntry> | null | undefined): void {
    super.init(stored)
    this.leaving.clear()
    for (const row of this.catalog) this.refreshActInfo(row)
    for (const row of this.catalog) this.repair(row)
    const events = EventMonitor.Instance
    events.ClearTarget(this)
    events.on(GameEvent.OnMainUpdate, this.onTick, this)
    events.on(GameEvent.TaskFinish, this.onTaskFinish, this)
    this.saveData()
  }

  /** Restarts a run that should have an end but has none. */
  private repair(row: Catalog): void {
    const entry = this.data[row.id]
    const times = actRow(row.id)?.actTimes
    if (entry?.state !== ActivityState.Opening || entry.extraArg !== 0) return
    if (times !== undefined && times !== endless) this.startActivity(row)
  }

  private get catalog(): Catalog[] {
    return ConfigManager.Instance.getDataByLimit('actCatalog', ({ id }) => !!actRow(id))
  }

  // Queries

  /** The records of the activities that there are. */
  override getData(): Record<string, ActInfoEntry> {
    const catalog = ConfigManager.Instance.getDataList('actCatalog') ?? {}
    return Object.fromEntries(Object.entries(this.data).filter(([id]) => id in catalog))
  }

  /** Whether it runs now. */
  checkActIsOpen(actId: RowId): boolean {
    return this.data[actId]?.state === ActivityState.Opening
  }

  /** Whether it has at least been opened. */
  checkActIsStart(actId: RowId): boolean {
    const state = this.data[actId]?.state
    return state !== undefined && state !== ActivityState.Locked && state !== ActivityState.Preview
  }

  /** Whether it has been closed since it was last unlocked. */
  checkActIsCancel(actId: RowId): boolean {
    return (this.data[actId]?.isFinish ?? 0) > 0
  }

  /** Whether it is over, or was never there. */
  judgeActNoEnter(actId: RowId): boolean {
    const state = this.data[actId]?.state
    return state === undefined || state === ActivityState.Award || state === ActivityState.Closed
  }

  /** When an announced activity opens, -1 when that depends on something else. 0 for all others. */
  getActPreviewTime(actId: RowId): number {
    return this.timeIn(ActivityState.Preview, actId)
  }

  /** When a running activity ends. 0 when it has no end, and for all others. */
  getActEndTime(actId: RowId): number {
    return this.timeIn(ActivityState.Opening, actId)
  }

  private timeIn(state: ActivityState, actId: RowId): number {
    const entry = this.data[actId]
    return entry?.state === state ? entry.extraArg : 0
  }

  /** The activities that run, and those that begin soon. */
  getRunningAndUpcoming(): number[] {
    const { Opening, Preview } = ActivityState
    const isSoon = ({ extraArg }: ActInfoEntry) => extraArg >= 0 && extraArg - gameNow() <= announcedMs
    const records = Object.entries(this.getData())
    return records
      .filter(([, entry]) => entry.state === Opening || (entry.state === Preview && isSoon(entry)))
      .map(([id]) => Number(id))
  }

  /** The activity that ends first, or else whether there is something to see, or which level opens the first one. */
  getMapBtnData(): MapBtnData {
    const { Preview, StartOpen, Award, Opening } = ActivityState
    const records = Object.entries(this.getData())
    const running = records.filter(([, { state }]) => state === Opening)
    const [first, ...others] = running
    if (first) {
      // An activity without an end stays in front if it comes first.
      const next = others.reduce(
        (soonest, other) => (other[1].extraArg && other[1].extraArg < soonest[1].extraArg ? other : soonest),
        first,
      )
      return { type: 1, actId: Number(next[0]) }
    }
    if (records.some(([, { state }]) => [Preview, StartOpen, Award].includes(state))) return { type: 2 }
    const [locked] = this.catalog
      .filter(({ id, limitType }) => limitType === byLevel && this.data[id]?.isFinish === 0)
      .sort((a, b) => Number(a.limitValue) - Number(b.limitValue))
    return locked ? { type: 3, level: Number(locked.limitValue), actId: locked.id } : { type: 4 }
  }

  /** The player's level on the activity's board. */
  getActivityMergeLevel(actId: RowId): number {
    return boards().standing(actId)?.level ?? 1
  }

  /** The experience gained in this level, and what the level takes. */
  getActivityMergeProgress(actId: RowId): [done: number, span: number] {
    const levels = ConfigManager.Instance.getDataByField('actLevel', 'actId', actId)
    const totalOf = (level: number) => levels.find(row => row.level === level)?.experience
    const { level, experience } = boards().standing(actId) ?? { level: 1, experience: 0 }
    const total = totalOf(level)
    if (total === undefined) return [0, 1]
    const before = totalOf(level - 1) ?? 0
    return [experience - before, total - before]
  }

  /** Remembers until the next start that the player has looked at this activity. */
  recordClickActivityMenus(actId: RowId): void {
    this.clicked.add(actId)
  }

  getClickActivityMenus(actId: RowId): boolean {
    return this.clicked.has(actId)
  }

  // What the player does

  /** Begins a run, now or at a moment that was set. */
  startActivity({ id }: { id: RowId }, startTime = 0): void {
    if (!this.begin(id, startTime)) return
    const row = ConfigManager.Instance.getDataByID('actCatalog', id)
    if (row) this.refreshActInfo(row)
  }

  private begin(id: RowId, startTime: number): boolean {
    const times = actRow(id)?.actTimes
    if (!this.data[id] || times === undefined) return false
    const start = startTime || gameNow()
    const extraArg = times === endless ? 0 : start + times * hourMs
    this.change(id, { state: ActivityState.Opening, startTime: start, extraArg })
    this.announce(id)
    AnalyticsManager.Instance.sendEvent('activity_start', { actid: id })
    return true
  }

  /** Closes an activity whose last rewards have been claimed. */
  getActAward(actId: RowId): void {
    const row = ConfigManager.Instance.getDataByID('actCatalog', actId)
    const entry = this.data[actId]
    if (!row || entry?.state !== ActivityState.Award) return
    this.change(actId, { ...entry, extraArg: 1 })
    this.refreshActInfo(row)
  }

  // The states

  /** Moves an activity on as far as it goes now. */
  refreshActInfo(row: Catalog): void {
    const reached = new Set<ActivityState>()
    // One whose whole run has already passed would begin and end for ever, so it closes only once per call.
    const goesOn = () => !(this.stateOf(row.id) === ActivityState.Award && reached.has(ActivityState.Closed))
    while (goesOn() && this.moveOn(row)) reached.add(this.stateOf(row.id)!)
    if (reached.has(ActivityState.Closed)) this.wakeThoseBehind(row.id)
    if (reached.has(ActivityState.StartOpen)) this.firstOpen = true
  }

  private stateOf(id: RowId): ActivityState | undefined {
    return this.data[id]?.state
  }

  /** Brings an activity into its next state. False while it stays. */
  private moveOn(row: Catalog): boolean {
    const { id } = row
    if (!actRow(id)) return false
    const entry = this.data[id]
    switch (entry?.state) {
      case ActivityState.Locked: {
        const { holds, moment } = unlockVerdict(row, gameNow(), this.wasClosed)
        if (!holds) return this.lookAgain(entry, moment)
        this.change(id, { state: ActivityState.Preview, startTime: moment || gameNow(), isFinish: 0 })
        this.announce()
        return true
      }
      case ActivityState.Preview: {
        const { holds, moment } = openingVerdict(row, entry, gameNow(), this.wasClosed)
        if (!holds) return this.lookAgain(entry, moment, row.preview === ActPreviewType.MonthShow)
        this.change(id, { state: ActivityState.StartOpen, startTime: moment || gameNow() })
        this.announce(id)
        return true
      }
      case ActivityState.StartOpen:
        return row.openType === startsItself && this.begin(id, entry.startTime)
      case ActivityState.Opening:
        if (entry.extraArg === 0 || gameNow() <= entry.extraArg) return false
        this.change(id, { state: ActivityState.Award, startTime: entry.extraArg })
        this.announce(id)
        return true
      case ActivityState.Award:
        return this.close(id, entry)
      case ActivityState.Closed:
        if (!this.comesAgain(row, entry)) return false
        if (row.isHide) tell('beginSeason', 1, id)
        this.change(id, { state: ActivityState.Locked, startTime: entry.startTime })
        this.announce()
        return true
      default:
        this.change(id, { state: ActivityState.Locked, isFinish: 0 })
        return true
    }
  }

  /** Stores when the rule is checked next. A date may move with a new version of the game; all else stays. */
  private lookAgain(entry: ActInfoEntry, moment: number, canMove = false): false {
    const next = moment || -1
    if (entry.extraArg === 0 || (canMove && entry.extraArg !== next)) {
      entry.extraArg = next
      this.saveData()
    }
    return false
  }

  private close(id: RowId, { extraArg, startTime, isFinish }: ActInfoEntry): boolean {
    if (isInUse(id)) {
      this.leaving.add(id)
      return false
    }
    this.leaving.delete(id)
    if (extraArg === 0 && boards().owed(id)?.length) return false
    this.change(id, { state: ActivityState.Closed, startTime, isFinish: isFinish + 1 })
    this.firstOpen = false
    boards().drop(id)
    this.announce(id)
    return true
  }

  /** Whether a closed activity begins anew: at once, or with the date of its next season. */
  private comesAgain({ id, isHide, preview, previewValue }: Catalog, { startTime }: ActInfoEntry): boolean {
    const endTask = actRow(id)?.actEndTask
    if (endTask && progress().finished().includes(endTask)) return false
    if (!isHide) return true
    return preview === ActPreviewType.MonthShow && startTime > 0 && dateOf(previewValue) > startTime
  }

  /** Checks the activities that wait for this one to close. */
  private wakeThoseBehind(id: RowId): void {
    for (const row of this.catalog) {
      const waits = row.limitType === byActivity && row.limitValue === id
      if (waits && this.stateOf(row.id) === ActivityState.Locked) this.refreshActInfo(row)
    }
  }

  private readonly wasClosed = (actId: number) => this.checkActIsCancel(actId)

  /** Writes a new record. Fields that aren't given become 0, except `isFinish`, which stays. */
  private change(id: RowId, { state, startTime = 0, extraArg = 0, isFinish }: Change): void {
    this.data[id] = {
      state,
      startTime,
      extraArg,
      isFinish: isFinish ?? this.data[id]?.isFinish ?? 0,
      actType: actRow(id)!.actType,
    }
    this.saveData()
  }

  private announce(id?: RowId): void {
    EventMonitor.Instance.Dispach(GameEvent.RefreshActivityMenu, ...(id === undefined ? [] : [id]))
  }

  // What moves activities on

  private onTick(_event: string, now: number): void {
    for (const row of this.catalog) {
      const entry = this.data[row.id]
      const isDue = !entry || (entry.extraArg > 0 && entry.extraArg <= now)
      const hasLeft = this.leaving.has(row.id) && !isInUse(row.id)
      if (isDue || hasLeft) this.refreshActInfo(row)
    }
    this.checkEndDates(now)
    this.invite()
  }

  /** Shows the menu once when an activity has newly opened, as soon as the player has time for it. */
  private invite(): void {
    if (!this.firstOpen || !UserManager.Instance.checkSystemIsOpen('activity') || !isTownFree()) return
    // The menu clears `firstOpen` itself, whoever opens it.
    offerInTown(WindowID.UIActivityEnterView, undefined, () => this.firstOpen)
  }

  /** Once an hour, ends what has not begun by its last date. What runs ends by itself. */
  private checkEndDates(now: number): void {
    const hour = new Date(now).getHours()
    if (hour === this.endCheckHour) return
    this.endCheckHour = hour
    for (const row of this.catalog) {
      const end = dateOf(actRow(row.id)!.actEndTime)
      const { Opening, Closed } = ActivityState
      const state = this.data[row.id]?.state
      if (end !== 0 && end < now && state !== Opening && state !== Closed) this.end(row)
    }
  }

  private onTaskFinish(_event: string, task: number): void {
    for (const row of this.catalog) {
      const isLocked = this.data[row.id]?.state === ActivityState.Locked
      if (isLocked && row.limitValue === task) this.refreshActInfo(row)
    }
    for (const row of this.catalog) {
      const ends = actRow(row.id)!.actEndTask === task
      if (ends && this.data[row.id]?.state !== ActivityState.Closed) this.end(row)
    }
  }

  private end(row: Catalog): void {
    this.change(row.id, { state: ActivityState.Award, startTime: -1 })
    this.refreshActInfo(row)
  }
}

/** Whether the player is on its board. */
function isInUse(id: RowId): boolean {
  return progress().activity() === id
}

function actRow(id: RowId): RowOf<'act'> | undefined {
  return ConfigManager.Instance.getDataByID('act', id)
}
