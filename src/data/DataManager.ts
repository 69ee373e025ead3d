import { AppUtils } from '../framework/AppUtils'
import { play } from '../framework/acts/Script'
import { gameNow } from '../framework/gameClock'
import { log } from '../framework/log'
import { SectionStorage } from '../framework/save/SectionStorage'
import { TimeUtils } from '../framework/text/TimeUtils'
import { showForemost } from '../framework/windows/showForemost'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'
import { type AccountData, AccountManager } from '../platform/AccountManager'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { TAManager } from '../platform/TAManager'
import { CurrencyNumChangeManager } from './CurrencyNumChangeManager'
import { chooseSave } from './chooseSave'
import type { Answered } from './contract/contract'
import {
  askServer,
  askServerUntyped,
  coolingDown,
  type ServerAnswer,
  ServerCode,
  switchedOff,
  unreachable,
} from './gameServer'
import { forgetKeptSave, keepSave, keptSaveOf } from './keptSaves'
import { OnlineManager } from './OnlineManager'
import { ResetCounter } from './ResetCounter'
import {
  clearSections,
  collectSections,
  type GameSaveData,
  hasLostSections,
  hasWholeSave,
  readSections,
  removeSave,
  startSections,
} from './saveSections'
import { UserManager } from './UserManager'

/** What the server keeps of a player. */
type StoredData = Answered<'/getUserData'>['data']

type OnLoaded = (error: ServerAnswer | null, stored?: StoredData | null, isFinal?: boolean) => void
type OnUploaded = (error: ServerAnswer | null, ok?: boolean) => void

const loadRetries = 10
const loadPauseMs = 2000
const uploadRetries = 3
const uploadCoolDownMs = 5000

/** Loads the save, hands each section to its manager, and keeps a copy of the whole on the game server. */
export class DataManager {
  static get Instance(): DataManager {
    return instanceOf(DataManager)
  }

  /** The save has been compared with the server's copy, so it may replace that copy. */
  m_canUpload = false
  /** The list of tasks is complete. Before that a save would lack some. */
  m_loadTaskFinish = false
  uploadIntervalTag = false
  /** Copies that go up beside the save: from before a reset, and at a new level. */
  resetGameData: GameSaveData | null = null
  levelGameData: GameSaveData | null = null
  isBan = false
  /** Failed requests: of the current load, and of all uploads since the game started. */
  getFailCount = 0
  uploadFailCount = 0
  /** The server has no save of this player yet. */
  private isNewPlayer = false

  constructor() {
    if (AppUtils.hasDevHooks) Object.assign(globalThis, { dataManager: this })
  }

  // Start

  /** Loads the save and starts all managers with it. Where the server can't be asked the game doesn't start. */
  init(done: () => void): void {
    if (!AppUtils.isEnableRemoteSave) {
      this.initGame(this.getLocalData())
      done()
      return
    }
    this.loadRemoteGame(save => {
      // The start counts as one write: opening the game on one device must not undo play on another.
      const storage = SectionStorage.Instance
      storage.countAsOneChange(() => this.initGame(save))
      // On a full device this save's count isn't written yet, and the kept copy is still the newer one.
      if (!storage.isFull) forgetKeptSave(AccountManager.Instance.OpenId)
      this.m_canUpload = true
      done()
    })
  }

  /** The save as this device has it. */
  getLocalData(): GameSaveData {
    return { ...readSections(), resetCnt: ResetCounter.Instance.load() }
  }

  initGame(save: GameSaveData): void {
    const storage = SectionStorage.Instance
    startSections(save)
    CurrencyNumChangeManager.Instance.init()
    ResetCounter.Instance.set(Number(save.resetCnt) || 0)
    // The account comes last: with it the save is whole.
    AccountManager.Instance.saveData()
    // The curtain would hide the tip.
    const isOnTheWay = () => !!UIManager.Instance.FindWindow(WindowID.UICrossingView)?.isOpen
    storage.onRefused = () => play([{ until: () => !isOnTheWay() }, () => this.tellIfFull()])
    storage.onOvertaken = () => {
      // Other windows may have closed the message; while it is open it isn't shown again.
      if (UIManager.Instance.FindWindow(WindowID.UIComTipsView)?.isOpen) return
      this.demandRestart('游戏已在另一个页面打开，\n点击确认在这里继续')
    }
  }

  /** Also called once the town can be seen: a tip about an earlier refusal may have been covered. */
  tellIfFull(): void {
    if (!SectionStorage.Instance.isFull) return
    UIManager.Instance.ShowTips('设备存储空间已满，新的进度可能无法保存', 5)
  }

  /** The whole save as it is now. */
  get serialize(): GameSaveData {
    return { ...collectSections(), resetCnt: this.getResetCount() }
  }

  /** The list of tasks is complete. Now the first save of a new player can go up. */
  loadTaskFinish(): void {
    this.m_loadTaskFinish = true
    if (this.isNewPlayer) this.uploadRemoteData()
    this.isNewPlayer = false
  }

  // Reset

  clearGame(): void {
    clearSections()
  }

  /** Clears the save for good. The game must be started again after it. */
  resetGame(): void {
    const { OpenId } = AccountManager.Instance
    this.resetGameData = this.serialize
    this.clearGame()
    AccountManager.Instance.OpenId = OpenId
    this.uploadIntervalTag = false
    this.uploadRemoteData()
    this.resetGameData = null
    this.m_canUpload = false
  }

  getResetCount(): number {
    return ResetCounter.Instance.count
  }

  // The server's copy

  /** Finds out who plays, and calls back with the save that counts, or never if either can't be had. */
  loadRemoteGame(done: (save: GameSaveData) => void): void {
    const local = this.getLocalData()
    const isWhole = hasWholeSave()
    const account = AccountManager.Instance
    account.init((local.account as AccountData | null) ?? {})
    const owner = account.OpenId
    PlatAdaptorManager.Instance.getChannelOpenId(openid => {
      if (!openid) {
        log.error('openid获取错误')
        UIManager.Instance.ShowTips('用户id获取错误,请重启试试！', 10)
        return
      }
      // A save without a readable owner belongs to whoever logs in.
      const isTheirs = isWhole && (!owner || owner === openid)
      if (!isTheirs) account.init({ openid })
      else if (!owner || openid === 'origin') account.resetData({ openid })
      const own = { ...(isTheirs && local), account: account.getData() }
      const kept = keptSaveOf(openid)
      const working = kept && chooseSave(kept, own) === kept ? { ...kept, account: own.account } : own

      const start = (save: GameSaveData) => {
        if (save !== own || !isTheirs) {
          if (!isTheirs) keepSave(owner, local)
          // The server's save is newer. Otherwise the kept one stays until the device has stored it whole.
          if (save !== working) forgetKeptSave(openid)
          removeSave()
        }
        done(save)
      }
      this.getFailCount = 0
      this.getUserData((error, stored, isFinal) => {
        if (error) UIManager.Instance.ShowTips('网络错误')
        else if (!stored) this.beginAsNew(working, start)
        else start((isFinal ? stored.data : this.newerOf(stored.data, working)) ?? working)
      })
    })
  }

  /** A save that has lost a section doesn't take the place of the server's, however often it was written. */
  private newerOf(server: GameSaveData | null | undefined, working: GameSaveData): GameSaveData {
    if (!server) return working
    const resets = Number(working.resetCnt ?? 0) - Number(server.resetCnt ?? 0)
    // After a reset, missing sections are no loss.
    const isWhole = resets > 0 || !hasLostSections(working, server)
    const counting = isWhole ? working : { ...working, saveCnt: 0, resetCnt: 0, task: null }
    return chooseSave(server, counting) === server ? server : working
  }

  private beginAsNew(save: GameSaveData, done: (save: GameSaveData) => void): void {
    const is_share = PlatAdaptorManager.Instance.getLaunchOptionsSync()
    TAManager.Instance.track('create_role', { is_share })
    this.isNewPlayer = true
    done(save)
  }

  /** Asks for the server's copy. `isFinal` says that it replaces the device's save in any case. */
  getUserData(done: OnLoaded): void {
    if (!AppUtils.isEnableRemoteSave) {
      done(switchedOff)
      return
    }
    askServer('/getUserData', { online: OnlineManager.Instance.getOnlineData() }, answer => {
      if (!answer) {
        if (this.getFailCount >= loadRetries) done(unreachable)
        else host.after(loadPauseMs, () => this.getUserData(done))
        this.getFailCount++
        return
      }
      const stored = answer.data
      if (stored.isBanDate?.length) this.showBanView(stored.isBanDate)
      if (answer.code < 0) done(answer)
      else if (answer.code === 2) {
        done(null, null)
        PlatAdaptorManager.Instance.dealNewUserShareInfo()
      } else done(null, stored, answer.code === 1)
    })
  }

  /** Shuts the player out while a ban lasts. Second entry: its end. Third: the length of the next ban. */
  showBanView([, timeArr, nextStr]: unknown[]): boolean {
    const end = TimeUtils.getMillTime(String(timeArr))
    if (!(gameNow() < end)) return false
    this.isBan = true
    UIManager.Instance.ShowWindow(WindowID.UIBanView, {
      timeArr: String(timeArr),
      nextStr: nextStr ? String(nextStr) : undefined,
    })
    return true
  }

  /** Whether the game server has shut this player out. */
  checkIsBan(): boolean {
    return this.isBan
  }

  /** Sends the save, unless one has just been sent. One sent with `isForced` doesn't hold up the next. */
  uploadRemoteData(isForced = false, done?: OnUploaded): void {
    const isReady = AppUtils.isEnableRemoteSave && this.m_canUpload && this.m_loadTaskFinish
    if (isReady) log.info('上传数据>>>>>>>>>>>')
    if (!isReady || this.isBan || OnlineManager.Instance.isLogOut) {
      done?.(switchedOff)
      return
    }
    UserManager.Instance.setUploadDate(gameNow())
    this.uploadUserData(this.serialize, isForced, done)
  }

  /** Sends the save even right after another one. `done` is told whether the server has it. */
  uploadNow(done: OnUploaded): void {
    this.uploadIntervalTag = false
    this.uploadRemoteData(true, done)
  }

  /** Sends the save after a level-up, with a copy that stays until the next such level. */
  uploadLevelData(): void {
    this.levelGameData = this.serialize
    this.uploadIntervalTag = false
    this.uploadRemoteData()
    this.levelGameData = null
  }

  uploadUserData(save: GameSaveData, isForced: boolean, done?: OnUploaded): void {
    if (!AppUtils.isEnableRemoteSave) {
      done?.(switchedOff)
      return
    }
    if (this.uploadIntervalTag) {
      done?.(coolingDown, false)
      return
    }
    if (!isForced) {
      this.uploadIntervalTag = true
      host.after(uploadCoolDownMs, () => {
        this.uploadIntervalTag = false
      })
    }
    const fields = {
      data: save,
      online: OnlineManager.Instance.getOnlineData(),
      resetGameData: this.resetGameData ?? undefined,
      levelGameData: this.levelGameData ?? undefined,
    }
    askServer('/uploadUserData', fields, answer => {
      if (!answer && this.uploadFailCount < uploadRetries) {
        this.uploadUserData(save, isForced, done)
        this.uploadFailCount++
        return
      }
      if (!answer) this.reportFailure(JSON.stringify(fields).length)
      const { code } = answer ?? unreachable
      if (code >= 0) {
        done?.(null, true)
        return
      }
      if (code === ServerCode.WrongSignature) log.error('签名错误')
      if (code === ServerCode.RestartRequired) this.demandRestart('请重新启动！')
      if (code === ServerCode.OtherDevice) OnlineManager.Instance.forceQuit()
      done?.(answer ?? unreachable)
    })
  }

  /** A save that is too large for the server never goes up, and nobody would notice. So it is reported, once a run. */
  private reportFailure(size: number): void {
    log.error('The save did not go up. Its size:', size)
    if (this.uploadFailCount++ === uploadRetries) TAManager.Instance.track('upload_failed', { size })
  }

  private demandRestart(desc: string): void {
    showForemost(WindowID.UIComTipsView, {
      desc,
      isSingleBtn: true,
      okCb: () => PlatAdaptorManager.Instance.restartGame(),
      cancelCb: () => {},
    })
  }

  // For the console

  /** Asks the game server for anything, as another player or channel too, and logs what it says. */
  testRequset(
    path: string,
    data: unknown,
    openid = AccountManager.Instance.OpenId,
    channelName?: string,
  ): void {
    const envelope = { openid, ...(channelName && { platform: channelName }) }
    const address = { channel: channelName, key: channelName === 'WX' ? AppUtils.wxAppId : undefined }
    askServerUntyped(path, { data }, envelope, address, (error, text) => log.info(path, error ?? text))
  }

  testWXRequset(nickName: string, score: number, openid?: string): void {
    const common = { nickName, headerImg: '', level: 10, roleHeadId: 1, roleBodyId: 1, roleHatId: 1 }
    const info = {
      common: { ...common, headFrameId: '1', cardId: '1', reputationId: '0' },
      group: 0,
      levelStep: 0,
    }
    this.testRequset('/rank/addScore', { score, rankId: 102, info, cousume: {} }, openid, 'WX')
  }
}
