import { ConfigManager } from '../framework/ConfigManager'
import { EventMonitor } from '../framework/EventMonitor'
import { GameEvent } from '../framework/GameEvent'
import { log } from '../framework/log'
import { SettingUtils } from '../framework/SettingUtils'
import { TimeUtils } from '../framework/TimeUtils'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { TAManager } from '../platform/TAManager'

/** The player record as it is stored. Times are in ms. */
export type UserData = ReturnType<typeof newRecord>

type Flags = Record<string, number>

/** A sign-in this long after the last one still counts as the next in a row. */
const signGapMs = 172_800_000

function newRecord(now: number) {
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
    coin: 188,
    diamond: 30,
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
    unlockBoxFreeObj: {} as Flags,
    unlockFree: 3,
    autoLevelTag: {} as Flags,
    extra: {} as Record<string, unknown>,
    activity: {} as Record<string, unknown>,
    consume: {},
    mail: {} as Flags,
    newBehavior: {} as Flags,
    activityGuidStep: {} as Record<string, Record<string, unknown>>,
    navGame: '',
  }
}

/** Owns the player record: wallets, level, tutorial, counters and flags. Every change is saved at once. */
export class UserManager {
  static get Instance(): UserManager {
    return instanceOf(UserManager)
  }

  private userData = newRecord(0)
  /** When the game was started the time before. */
  private previousStart = 0

  private get now(): number {
    return PlatAdaptorManager.Instance.getDateNow()
  }

  // The record

  /** Takes the stored record, or begins a new one, and lets a new day begin where one has come. */
  init(data: UserData | null): void {
    if (data) this.userData = data
    else this.resetData()
    this.verifyData()
    this.previousStart = this.userData.lastLoginDate
    this.initNavGame()
    this.setLoginTime()
    this.setSignData()
    EventMonitor.Instance.Dispach(GameEvent.LoadUserDataFinish)
    this.saveData()
  }

  getData(): UserData {
    return this.userData
  }

  resetData(): void {
    this.userData = newRecord(this.now)
    this.saveData()
  }

  saveData(): void {
    ConfigManager.Instance.setLocalStorage('userData', this.userData)
  }

  /** Fills in what older records lack. They kept the flags of `newBehavior` in a section of its own. */
  private verifyData(): void {
    const newBehavior = ConfigManager.Instance.getLocalStorage<Flags>('newBehavior')
    const fresh = { ...newRecord(this.now), newBehavior }
    this.userData = { ...fresh, ...this.userData }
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
    if (ids.includes(this.userData.navGame)) return
    this.userData.navGame = ids[Math.floor(host.random() * ids.length)]!
  }

  /** Clears the day's counters on the first start of a day. */
  private setLoginTime(): void {
    const { userData, now } = this
    if (!TimeUtils.isSameDayTimestamp(userData.lastLoginDate, now)) {
      log.info('今天是新的一天!!!!!!!!!!!!!!!!!!!!!!!!!!!')
      userData.dayShareCnt = 0
      userData.helpNum = 0
      userData.dayWatchAdCnt = 0
      PlatAdaptorManager.Instance.resetData()
      userData.loginDay++
      userData.extra.shopRefCount = [0, 0]
      userData.todayBenefitsTag = false
      userData.extra.mergeToMapCount = 0
    }
    userData.lastLoginDate = now
  }

  private setSignData(): void {
    const { userData, now } = this
    if (TimeUtils.isSameDayTimestamp(userData.signDate, now)) return
    log.info('成功签到')
    const isNext = now - userData.signDate <= signGapMs
    userData.signDay++
    userData.continuousLoginDay = isNext ? userData.continuousLoginDay + 1 : 0
    userData.signDate = now
  }

  getRegisterDate(): number {
    return this.userData.registerDate
  }

  /** Whether the player has come today for the first time. */
  isNewRegisterUser(): boolean {
    return TimeUtils.isSameDayTimestamp(this.getRegisterDate(), this.now)
  }

  /** Reports this start. */
  signSendEvent(): void {
    const { continuousLoginDay, signDay } = this.userData
    TAManager.Instance.track('role_login', {
      last_login_time: TimeUtils.moment(new Date(this.previousStart)),
      this_offline_time: Math.floor((this.now - this.previousStart) / 1000),
      continuous_login_day: continuousLoginDay,
      total_login_day: signDay,
    })
  }

  // Wallets, level and tutorial

  getCoin(): number {
    return this.userData.coin
  }

  getDiamond(): number {
    return this.userData.diamond
  }

  addDiamond(
    amount: number,
    inAni = false,
    _reason = 'default',
    _deliverLater = false,
    done?: (ok: boolean) => void,
  ): void {
    this.userData.diamond += amount
    this.userData.extra.localDiamond = 1
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.OnUpdateDiamond, { inAni, type: 1 })
    done?.(true)
  }

  getLevel(): number {
    return this.userData.level
  }

  /** The step of the main tutorial, which is over from 35 on. */
  getGuidStepID(): number {
    return this.userData.lastGuidStepID
  }

  // Counters and flags

  getDayShareCnt(): number {
    return this.userData.dayShareCnt
  }

  setDayShareCnt(): void {
    this.userData.dayShareCnt++
    this.userData.shareCnt++
    this.saveData()
  }

  getDayWatchAdCnt(): number {
    return this.userData.dayWatchAdCnt
  }

  watchAd(): void {
    this.userData.dayWatchAdCnt++
    this.userData.watchAdCnt++
    this.saveData()
  }

  getExtraData(): Record<string, unknown> {
    return this.userData.extra
  }

  setExtraData(extra: Record<string, unknown>): void {
    this.userData.extra = extra
    this.saveData()
  }
}
