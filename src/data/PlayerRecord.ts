import { gameNow } from '../framework/gameClock'
import { log } from '../framework/log'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { MergeType } from '../framework/tables/LevelUtils'
import { SettingUtils } from '../framework/tables/SettingUtils'
import { TimeUtils } from '../framework/text/TimeUtils'
import { host } from '../host/Host'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { TAManager } from '../platform/TAManager'
import { CousumeManager } from './CousumeManager'
import { SavedSection } from './SavedSection'

type Flags = Record<string, number>

/** How far the player has been led through the game. */
interface GuideProgress {
  /** The step of the main guide, which is over from `guideEnd` on. */
  lastGuidStepID: number
  isOpenShop: number
  isOpenDepot: number
  /** Steps of the guides of activities: one number, or the list of the finished ones. */
  activity: Record<string, number | number[]>
  /** Marks of what was shown once, by the activity; those of 1 are the hints of the main board. */
  activityGuidStep?: Record<string, Record<string, unknown>>
  /** How many free unlocks of chests were used, by the chest's group. */
  unlockBoxFreeObj: Flags
  /** Free accelerations left. */
  unlockFree: number
}

/** The player record as it is stored. Times are in ms. */
export interface UserData extends GuideProgress {
  registerDate: number
  lastLoginDate: number
  uploadDate: number
  signDate: number
  signDay: number
  dayShareCnt: number
  shareCnt: number
  dayWatchAdCnt: number
  loginDay: number
  watchAdCnt: number
  coin: number
  diamond: number
  experience: number
  level: number
  /** Stars. */
  ticket: number
  skinTicket: number
  helpNum: number
  helpTotalNum: number
  isPay: number
  continuousLoginDay: number
  todayBenefitsTag: boolean
  /** The day on which the level dialog last opened by itself, for each place that opens it. */
  autoLevelTag: Flags
  extra: Record<string, unknown>
  consume: object
  mail: Flags
  /** Things that have happened at least once. */
  newBehavior: Flags
  navGame: string
}

const startCoins = 188
const startDiamonds = 30

/** A sign-in this long after the last one still counts as the next in a row. */
const signGapMs = 172_800_000
const maxHelpsADay = 3

/** The player record with its days, counters and flags. */
export abstract class PlayerRecord extends SavedSection<UserData> {
  protected readonly key = 'userData'
  /** When the game was last started before this run. */
  private previousStart = 0
  /** Data that is never saved. */
  private readonly temporary = new Map<string, unknown>()
  private enterMergeType = MergeType.Common

  protected get now(): number {
    return gameNow()
  }

  protected fresh(): UserData {
    const { now } = this
    return {
      registerDate: now,
      lastLoginDate: now,
      uploadDate: 0,
      signDate: 0,
      signDay: 0,
      dayShareCnt: 0,
      shareCnt: 0,
      dayWatchAdCnt: 0,
      loginDay: 0,
      watchAdCnt: 0,
      coin: startCoins,
      diamond: startDiamonds,
      experience: 0,
      level: 1,
      ticket: 0,
      skinTicket: 0,
      lastGuidStepID: 2,
      isOpenShop: 0,
      isOpenDepot: 0,
      helpNum: 0,
      helpTotalNum: 0,
      isPay: 0,
      continuousLoginDay: 0,
      todayBenefitsTag: false,
      unlockBoxFreeObj: {},
      unlockFree: 3,
      autoLevelTag: {},
      extra: {},
      activity: {},
      consume: {},
      mail: {},
      newBehavior: {},
      activityGuidStep: {},
      navGame: '',
    }
  }

  /** Takes the stored record, or begins a new one, and lets a new day begin where one has come. */
  override init(stored: UserData | null | undefined): void {
    this.data = this.completed(stored)
    this.previousStart = this.data.lastLoginDate
    this.initNavGame()
    this.setLoginTime()
    this.setSignData()
    EventMonitor.Instance.Dispach(GameEvent.LoadUserDataFinish)
    this.saveData()
  }

  setData(record: UserData): void {
    this.data = this.completed(record)
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.LoadUserDataFinish)
  }

  /** Older records kept the flags of `newBehavior` in a section of its own. */
  protected override completed(stored: Partial<UserData> | null | undefined): UserData {
    if (!stored || stored.newBehavior) return super.completed(stored)
    const newBehavior = ConfigManager.Instance.getLocalStorage<Flags>('newBehavior')
    return super.completed({ ...stored, newBehavior })
  }

  /** Puts a wallet back to its start. */
  resetErrData(wallet: 'coin' | 'diamond'): void {
    this.data[wallet] = wallet === 'coin' ? startCoins : startDiamonds
    this.saveData()
  }

  /** Keeps the mini program that payments lead to while it is on the list, else draws another. */
  private initNavGame(): void {
    const ids = String(SettingUtils.navigateAppId ?? '')
      .split(',')
      .filter(Boolean)
    if (ids.length === 0) {
      log.info('跳转小程序配置错误')
      return
    }
    if (ids.includes(this.data.navGame)) return
    this.data.navGame = ids[Math.floor(host.random() * ids.length)]!
  }

  // Days

  /** Clears the day's counters on the first start of a day. */
  private setLoginTime(): void {
    const { data, now } = this
    if (!TimeUtils.isSameDayTimestamp(data.lastLoginDate, now)) {
      log.info('今天是新的一天!!!!!!!!!!!!!!!!!!!!!!!!!!!')
      data.dayShareCnt = 0
      data.helpNum = 0
      data.dayWatchAdCnt = 0
      PlatAdaptorManager.Instance.resetData()
      data.loginDay++
      data.extra.shopRefCount = [0, 0]
      data.todayBenefitsTag = false
      CousumeManager.Instance.resetData()
      data.extra.mergeToMapCount = 0
    }
    data.lastLoginDate = now
  }

  private setSignData(): void {
    const { data, now } = this
    if (TimeUtils.isSameDayTimestamp(data.signDate, now)) return
    log.info('成功签到')
    data.continuousLoginDay = now - data.signDate <= signGapMs ? data.continuousLoginDay + 1 : 0
    data.signDay++
    data.signDate = now
  }

  get signDay(): number {
    return this.data.signDay
  }

  getSignData(): number {
    return this.data.signDate
  }

  getRegisterDate(): number {
    return this.data.registerDate || this.now
  }

  /** Whether today is the player's first day. */
  isNewRegisterUser(): boolean {
    return TimeUtils.isSameDayTimestamp(this.getRegisterDate(), this.now)
  }

  /** In seconds. */
  getLastLoginDate(): number {
    return Math.floor((this.data.lastLoginDate || 0) / 1000)
  }

  /** Reports this start. */
  signSendEvent(): void {
    const { continuousLoginDay, signDay } = this.data
    TAManager.Instance.track('role_login', {
      last_login_time: TimeUtils.moment(new Date(this.previousStart)),
      this_offline_time: Math.floor((this.now - this.previousStart) / 1000),
      continuous_login_day: continuousLoginDay,
      total_login_day: signDay,
    })
  }

  setUploadDate(time: number): void {
    this.data.uploadDate = time
    this.saveData()
  }

  // Counters

  getDayShareCnt(): number {
    return this.data.dayShareCnt
  }

  setDayShareCnt(): void {
    this.data.dayShareCnt++
    this.data.shareCnt++
    this.saveData()
  }

  getDayWatchAdCnt(): number {
    return this.data.dayWatchAdCnt
  }

  watchAd(): void {
    this.data.dayWatchAdCnt++
    this.data.watchAdCnt++
    this.saveData()
  }

  addHelpNum(): void {
    if (this.data.helpNum >= maxHelpsADay) return
    this.data.helpNum++
    this.data.helpTotalNum++
    this.saveData()
  }

  getHelpNum(): number {
    return this.data.helpNum
  }

  getHelpTotalNum(): number {
    return this.data.helpTotalNum
  }

  getMergeToMapCount(): number {
    return Number(this.data.extra.mergeToMapCount ?? 0)
  }

  addMergeToMapCount(): void {
    this.data.extra.mergeToMapCount = this.getMergeToMapCount() + 1
    this.saveData()
  }

  // Flags

  getTodayBenefitsTag(): boolean {
    return this.data.todayBenefitsTag
  }

  setTodayBenefitsTag(): void {
    this.data.todayBenefitsTag = true
    this.saveData()
  }

  /** Whether something has never happened before. */
  isNewBehavior(name: string): boolean {
    return !(name in this.data.newBehavior)
  }

  setNewBehavior(name: string): void {
    this.data.newBehavior[name] = 1
    this.saveData()
  }

  setIsPay(): void {
    this.data.isPay = 1
    this.saveData()
  }

  checkIsPay(): boolean {
    return !!this.data.isPay
  }

  getExtraData(): Record<string, unknown> {
    return this.data.extra
  }

  setExtraData(extra: Record<string, unknown>): void {
    this.data.extra = extra
    this.saveData()
  }

  getNavGame(): string {
    return this.data.navGame
  }

  getMailData(id: string | number): number | undefined {
    return this.data.mail[id]
  }

  setMailData(id: string | number, state: number): void {
    this.data.mail[id] = state
    this.saveData()
  }

  // What is never saved

  setTemporaryData(name: string, value: unknown): void {
    this.temporary.set(name, value)
  }

  getTemporaryData(name: string): unknown {
    return this.temporary.get(name)
  }

  /** The kind of board that the merge screen shows. */
  getEnterMergeType(): MergeType {
    return this.enterMergeType
  }

  setEnterMergeType(type: MergeType): void {
    this.enterMergeType = type
  }
}
