import { progress } from '../data/progress'
import { SavedSection } from '../data/SavedSection'
import { UserManager } from '../data/UserManager'
import { engine } from '../engine/Engine'
import { AppUtils } from '../framework/AppUtils'
import { dayMs, gameNow } from '../framework/gameClock'
import { log } from '../framework/log'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { isPlayerBusy } from '../framework/registers/screens'
import { SectionStorage } from '../framework/save/SectionStorage'
import { ConfigManager, type RowId, type RowOf } from '../framework/tables/ConfigManager'
import { TimeUtils } from '../framework/text/TimeUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { isTownFree } from '../guide/townFree'
import { instanceOf } from '../host/instances'
import { byDropIdGetAward } from '../rewards/awards'
import { returnDropArr } from '../rewards/lists'
import { MailManager } from '../social/mail/MailManager'

declare module '../framework/windows/payloads' {
  interface EventPayloads {
    /** A task has come nearer to its target. */
    [GameEvent.RefreshSevenDayHappyBar]: [{ taskId: RowId }]
  }
}

/** Kinds of play that the event counts. */
export enum TaskEnum {
  Merge = 1,
  UseHp = 2,
  UnlockBubble = 3,
  GoldCoinOpenDepot = 4,
  ShareGoodFriendGift = 5,
  GetGoodFriendGift = 6,
  FinishBuildTask = 7,
  GetTicket = 8,
  UpGrade = 9,
  AccChest = 10,
  OpenChest = 11,
  Merge2stChest = 12,
  AccProduceProp = 13,
  UseCopy = 14,
  UseAcc = 15,
  UseSplit = 16,
  UseCharge = 17,
  SignDay = 18,
  ShowAdGetHp = 19,
  DiamondPayHp = 20,
  ShowAdGetDiamon = 21,
  AtlasGetDiamon = 22,
  OpenAloneAct = 23,
  MultiplePay = 24,
  FinishSpecificBuildBuild = 25,
  ShopUseDiamonPayProp = 26,
}

export type SevenTask = RowOf<'sevenTask'>

interface TaskProgress {
  isReceive: boolean
  count: number
}
type DayList = Record<string, TaskProgress>

/** Empty until the event has opened. */
interface SevenDayHappy {
  /** What was left at the end has been mailed and claimed. */
  isAllReceive?: boolean
  openTime?: number
  /** When the player's latest day of play began. */
  signTime?: number
  exp?: number
  /** The lists that have opened, by their day. */
  task?: Record<string, DayList>
  /** 1 for each milestone whose gift was claimed. */
  gift?: Record<string, number>
  /** The player has not been led to the event yet. */
  isNews?: boolean
}

const daySeconds = 86_400
const days = 7
/** Two more days than there are lists, to finish and to claim. */
const lengthSeconds = 9 * daySeconds
/** The event opens at this level, but not for players who were past it before the event existed. */
export const firstWeekLevel = 5
/** For these, `taskNum` isn't a count but the id of what must be done, once. */
const specific = [TaskEnum.OpenAloneAct, TaskEnum.FinishSpecificBuildBuild]

/** The first week of a new player: a list of tasks for each day, and gifts for the points that they pay. */
export class SevenDayHappyManager extends SavedSection<SevenDayHappy> {
  static get Instance(): SevenDayHappyManager {
    return instanceOf(SevenDayHappyManager)
  }

  protected readonly key = 'sevenDayHappyData'
  private notOpen = false
  /** The player has been on a board since the game has started or the event has opened. */
  private hasPlayed = false
  /** The unclaimed rewards were mailed since the game started. */
  private isSettled = false
  /** Days whose tab was looked at since the game started. */
  private readonly seenDays = new Set<number>()

  protected fresh(): SevenDayHappy {
    return {}
  }

  override init(stored: SevenDayHappy | null | undefined): void {
    super.init(stored)
    this.checkOpen()
    this.notOpen = UserManager.Instance.getLevel() > firstWeekLevel && !this.judgeIsShow()
    const events = EventMonitor.Instance
    events.ClearTarget(this)
    events.on(GameEvent.UpgradeOpenFun, this.welcome, this)
    events.on(GameEvent.OnMainUpdate, this.keepUp, this)
  }

  // Opening

  /** Whether this player can have the event at all. */
  judgeIfCanOpen(): boolean {
    return !this.notOpen
  }

  /** Whether the event has opened. */
  judgeIsShow(): boolean {
    return this.data.openTime !== undefined
  }

  /** Whether the player is still to be led to it. */
  private get isNews(): boolean {
    return !!this.data.isNews && this.getSurplusTime() > 0
  }

  /** Opens the event, once. */
  openfirstDay(): void {
    if (this.notOpen) return
    if (this.judgeIsShow()) {
      log.info('已经开启过,不能重新开启')
      return
    }
    this.hasPlayed = false
    const now = gameNow()
    const task = { 1: this.initTask(1, true) }
    this.data = { isAllReceive: false, openTime: now, signTime: now, exp: 0, task, gift: {}, isNews: true }
    this.saveData()
  }

  /** Leads whoever has just reached the event's level to its screen, once the celebration is over. */
  private welcome(): void {
    if (UIManager.Instance.FindWindow(WindowID.UILevelInfoView)?.isOpen) return
    if (!UIManager.Instance.FindWindow(WindowID.UIMapView)?.isOpen || isPlayerBusy()) return
    if (this.isNews && !this.hasPlayed) this.enter()
  }

  /** Changes from the map to the screen of the event. */
  enter(): void {
    const enterNextViewCallBack = () => {
      this.data.isNews = false
      this.saveData()
    }
    const nextWindow = WindowID.UISevenDayHappyView
    const change = { preWindows: [WindowID.UIMapView], nextWindow, enterNextViewCallBack }
    UIManager.Instance.ShowWindow(WindowID.UICrossingView, change)
  }

  /** Opens the next list at midnight, and sends what is left when the event is over. */
  private keepUp(): void {
    // Some saves have reached the level and know nothing of the event yet.
    if (!this.judgeIsShow() && UserManager.Instance.getLevel() === firstWeekLevel) this.openfirstDay()
    // Players who come back from a board want to be in the town.
    this.hasPlayed ||= isPlayerBusy()
    // Not while the title covers the screen: the change would go unseen, and keep the title up.
    if (this.isNews && !this.hasPlayed && !engine.title && isTownFree()) this.enter()
    const { signTime } = this.data
    if (signTime === undefined || this.isSettled) return
    if (!TimeUtils.isSameDayTimestamp(signTime, gameNow())) this.checkOpen()
    if (this.getSurplusTime() > 0) return
    this.isSettled = true
    this.mailUnclaimedRewards()
  }

  /** What a day asks for, with what the player has done already. */
  private initTask(day: number, isSigned: boolean): DayList {
    const rows = ConfigManager.Instance.getDataByField('sevenTask', 'dayStart', day)
    return Object.fromEntries(
      rows.map(row => [row.id, { isReceive: false, count: countAtFirst(row, isSigned) }]),
    )
  }

  /** Opens the lists of days that have begun. Each new day of play completes one task for signing in. */
  checkOpen(): void {
    const { openTime, task } = this.data
    if (openTime === undefined || !task) return
    const now = gameNow()
    const today = Math.floor((now - TimeUtils.normalTime(openTime)) / dayMs) + 1
    this.data.signTime ??= now
    let isSigned = !TimeUtils.isSameDayTimestamp(this.data.signTime, now)
    if (isSigned) this.data.signTime = now
    for (let day = 1; day <= Math.min(days, today); day++) {
      if (!task[day]) {
        task[day] = this.initTask(day, isSigned)
        isSigned = false
        EventMonitor.Instance.Dispach(GameEvent.OpenSevenDayHappyNewList)
      }
      if (isSigned) isSigned = !this.sign(task[day]!)
    }
    this.saveData()
  }

  /** Completes the task for signing in, if it still waits. */
  private sign(list: DayList): boolean {
    const id = Object.keys(list)
      .map(Number)
      .find(id => taskOf(id)?.taskType === TaskEnum.SignDay)
    if (!id || list[id]!.count > 0) return false
    list[id]!.count = taskOf(id)!.taskNum
    return true
  }

  /** Seconds until the event ends. */
  getSurplusTime(): number {
    const { openTime } = this.data
    if (openTime === undefined) return lengthSeconds
    return Math.max(0, lengthSeconds - Math.ceil((gameNow() - TimeUtils.normalTime(openTime)) / 1000))
  }

  getOpenDay(): number {
    return Object.keys(this.data.task ?? { 1: {} }).length
  }

  // Counting

  /** Counts play of a kind for the tasks of the event. */
  taskRecord(kind: TaskEnum, times: number): void {
    if (!this.judgeIsShow() || this.data.isAllReceive) return
    this.checkOpen()
    for (const list of Object.values(this.data.task ?? {})) {
      for (const [id, progress] of Object.entries(list)) {
        const row = taskOf(Number(id))
        if (!progress.isReceive && row?.taskType === kind) this.count(row, progress, times)
      }
    }
    this.saveData()
  }

  private count(row: SevenTask, progress: TaskProgress, times: number): void {
    const isSpecific = specific.includes(row.taskType)
    if (isSpecific && times !== row.taskNum) return
    const target = this.getTaskNum(row.taskType, row.taskNum)
    const before = progress.count
    const reached = row.taskType === TaskEnum.UpGrade ? times : before + times
    progress.count = Math.min(reached, target)
    if (before < target && progress.count === target) {
      EventMonitor.Instance.Dispach(GameEvent.RefreshSevenDayHappyList)
    } else if (progress.count < target) {
      EventMonitor.Instance.Dispach(GameEvent.RefreshSevenDayHappyBar, { taskId: row.id })
    }
  }

  /** The count that completes a task. */
  getTaskNum(kind: TaskEnum, taskNum: number): number {
    return specific.includes(kind) ? 1 : taskNum
  }

  // Tasks

  getTaskData(day: number): DayList {
    return this.data.task?.[day] ?? {}
  }

  getCurProgress(day: number, taskId: RowId): number {
    return this.getTaskData(day)[taskId]?.count ?? 0
  }

  judgeIsReceive(day: number, taskId: RowId): boolean {
    return this.getTaskData(day)[taskId]?.isReceive ?? false
  }

  recordReceiveTask(day: number, taskId: RowId): void {
    const progress = this.data.task?.[day]?.[taskId]
    if (!progress) {
      log.error('未初始化task', day, taskId)
      return
    }
    progress.isReceive = true
    this.saveData()
  }

  /** Pays for a task that is complete, once. */
  claimTask(day: number, taskId: RowId): void {
    if (!this.isDue(day, taskId) && !AppUtils.isTest) return
    SectionStorage.Instance.inOneSave(() => {
      this.recordReceiveTask(day, taskId)
      const refresh = () => EventMonitor.Instance.Dispach(GameEvent.RefreshSevenDayHappyList)
      byDropIdGetAward(taskOf(taskId)?.taskAward ?? 0, 'sevenDayHappy', undefined, refresh)
    })
  }

  /** Complete, and its reward still to be claimed. */
  isDue(day: number, taskId: RowId): boolean {
    const row = taskOf(taskId)
    const progress = this.getTaskData(day)[taskId]
    if (!row || !progress || progress.isReceive) return false
    return progress.count >= this.getTaskNum(row.taskType, row.taskNum)
  }

  // Points and their gifts

  getExp(): number {
    return this.data.exp ?? 0
  }

  addExp(points: number): void {
    if (this.data.exp === undefined) {
      log.info('活动未开启')
      return
    }
    if (points <= 0) {
      log.warn('加经验数值有误', points)
      return
    }
    this.data.exp += points
    EventMonitor.Instance.Dispach(GameEvent.SevenDayHappyAddExp)
    this.saveData()
  }

  judgeGiftIsReceive(milestone: RowId): boolean {
    return !!this.data.gift?.[milestone]
  }

  recordReceiveGift(milestone: RowId): void {
    this.data.gift = { ...this.data.gift, [milestone]: 1 }
    this.saveData()
  }

  /** Gives the gift of a milestone that was reached, once. */
  claimGift(milestone: RowId): void {
    const gift = this.dueGifts.find(({ id }) => id === milestone)
    if (!gift) return
    SectionStorage.Instance.inOneSave(() => {
      this.recordReceiveGift(milestone)
      byDropIdGetAward(gift.rewardDropId, 'sevenDayHappy')
    })
  }

  private get dueGifts(): RowOf<'totalAward'>[] {
    return ConfigManager.Instance.getDataByLimit(
      'totalAward',
      ({ id, experience }) => experience <= this.getExp() && !this.judgeGiftIsReceive(id),
    )
  }

  // The end

  /** The rewards of all that is complete and was not claimed. */
  getAllNoReward(): [number, number][] {
    const { task, isAllReceive } = this.data
    if (!task || isAllReceive) return []
    const tasks = Object.entries(task).flatMap(([day, list]) =>
      Object.keys(list)
        .map(Number)
        .filter(id => this.isDue(Number(day), id)),
    )
    const drops = [...this.dueGifts.map(row => row.rewardDropId), ...tasks.map(id => taskOf(id)!.taskAward)]
    return drops.flatMap(id => (returnDropArr(id) ?? []) as [number, number][])
  }

  /** Mails the rewards that were left unclaimed at the end. */
  mailUnclaimedRewards(): void {
    const rewards = this.getAllNoReward()
    if (rewards.length > 0) MailManager.Instance.createSevenDayHappyRewardMail('sevenDayHappy', rewards)
  }

  /** Marks all rewards as received. */
  reviseRewardData(): void {
    if (!this.judgeIsShow()) return
    this.data.isAllReceive = true
    this.saveData()
  }

  // Red dots

  reordSelectRedClick(day: number): void {
    if (this.judgeIsShow()) this.seenDays.add(day)
  }

  /** 1 while something of this day can be claimed that the player hasn't looked at; -1 for a day still to come. */
  getSpecialDayExistRed(day: number): -1 | 0 | 1 {
    const list = this.data.task?.[day]
    if (!list) return -1
    return !this.seenDays.has(day) && Object.keys(list).some(id => this.isDue(day, Number(id))) ? 1 : 0
  }

  judgeEnterIconShowRed(withoutGifts = false): boolean {
    if (!this.judgeIsShow()) return false
    if (!withoutGifts && this.dueGifts.length > 0) return true
    if (!this.data.task?.[2]) return false
    return Array.from({ length: days }, (_, n) => n + 1).some(day => this.getSpecialDayExistRed(day) === 1)
  }
}

function taskOf(id: RowId): SevenTask | undefined {
  return ConfigManager.Instance.getDataByID('sevenTask', id)
}

function countAtFirst({ taskType, taskNum }: SevenTask, isSigned: boolean): number {
  if (taskType === TaskEnum.SignDay) return isSigned ? taskNum : 0
  if (taskType === TaskEnum.UpGrade) return Math.min(taskNum, UserManager.Instance.getLevel())
  const isBuilt = taskType === TaskEnum.FinishSpecificBuildBuild && progress().finished().includes(taskNum)
  return isBuilt ? 1 : 0
}
