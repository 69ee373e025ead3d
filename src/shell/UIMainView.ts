import { DataManager } from '../data/DataManager'
import { StrengthManager } from '../data/StrengthManager'
import { UserManager } from '../data/UserManager'
import { AppUtils } from '../framework/AppUtils'
import { AudioManager } from '../framework/AudioManager'
import { ConfigManager } from '../framework/ConfigManager'
import { EventMonitor } from '../framework/EventMonitor'
import { GameEvent } from '../framework/GameEvent'
import { gameNow } from '../framework/gameClock'
import { guideEnd } from '../framework/LevelUtils'
import { log } from '../framework/log'
import { EnumAudioBG } from '../framework/Sound'
import { UIBase, UIType } from '../framework/UIBase'
import { UIManager } from '../framework/UIManager'
import { WindowID } from '../framework/WindowID'
import { MapAnimationManager } from '../map/MapAnimationManager'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { ShopManager } from '../shop/ShopManager'
import { GiftManager } from '../social/GiftManager'

declare module '../framework/payloads' {
  interface EventPayloads {
    [GameEvent.OnMainUpdate]: [now: number]
  }
}

const uploadSeconds = 120
/** Between one offer of the day and the next. */
const offerGap = 0.2
const balloonGift = 11001

/** Windows that new players open first, and those that all others do. */
const firstWindows = [
  WindowID.UIMergeView,
  WindowID.UILevelInfoView,
  WindowID.UINewMapBuildingView,
  WindowID.UINewMergePathView,
  WindowID.UINewShopPanelView,
]
export const usualWindows = [
  WindowID.UIMergeView,
  WindowID.UILevelInfoView,
  WindowID.UINewSettingView,
  WindowID.UINewMapLockView,
  WindowID.UINewMapBuildingView,
  WindowID.UIMergeDepotView,
  WindowID.UINewMergePathView,
  WindowID.UINewMergeTaskView,
  WindowID.UIMergeSellView,
  WindowID.UINewShopPanelView,
]

/** The root window of the main scene. It opens what is always there, and lets the game's time pass. */
export class UIMainView extends UIBase {
  /** Seconds since energy was last looked at, since the last `OnMainUpdate`, and since the last upload. */
  m_strenthTick = 0
  m_tick = 0
  m_uploadServerTick = 0
  /** The next frame brings the time for which the game was away. */
  private isBack = false

  override onLoad(): void {
    this.UIType = UIType.Fixed
    EventMonitor.Instance.on(GameEvent.AppEnterBackground, this.OnEventEnterBackground, this)
    EventMonitor.Instance.on(GameEvent.AppEnterForeground, this.OnEventEnterForeground, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override Show(data?: unknown): void {
    super.Show(data)
    const ui = UIManager.Instance
    ui.ShowWindow(WindowID.UIMaskView)
    this.scheduleOnce(() => this.startMusic())
    PlatAdaptorManager.Instance.reportMonitor()
    ui.ShowWindow(WindowID.UIMapView)
    ui.ShowWindow(WindowID.UITopView)
    this.scheduleOnce(() => {
      ui.ShowWindow(WindowID.UIEffectView)
      const isNew = UserManager.Instance.getGuidStepID() === 2
      ui.PreloadWindows(isNew ? firstWindows : usualWindows)
    }, 1)
    GiftManager.Instance.initGetdata()
    this.checkSreenShow()
    EventMonitor.Instance.Dispach(GameEvent.EnterMain)
  }

  /** The music waits by itself while the player has switched it off. */
  private startMusic(): void {
    const audio = AudioManager.Instance
    audio.preload('comm', () => audio.playMusic(EnumAudioBG.bgm_game))
  }

  // The offers of the day

  /** Opens one window after another, as the player closes them. A step with nothing to show ends the row. */
  checkSreenShow(): void {
    const user = UserManager.Instance
    if (AppUtils.isVideoVersion || user.getGuidStepID() < guideEnd) return
    const shop = ShopManager.Instance
    const steps = shop.getSreenShowQueue(this, 1)
    if (!steps) return
    const add = (id: WindowID, isDue: () => boolean) => {
      steps.push(index => {
        if (!isDue()) return
        const callFunc = () => this.scheduleOnce(() => steps[index + 1]?.(index + 1), offerGap)
        UIManager.Instance.ShowWindow(id, { callFunc })
      })
    }
    const activity = ConfigManager.Instance.getDataByID('system', 'activity')
    if (activity && user.checkSysIsOpen(activity)) {
      const balloonLevel = shop.getBalloonLevel(balloonGift)
      add(WindowID.UIActivityEnterView, () => !isMerging())
      add(
        WindowID.UIBalloonGiftView,
        () =>
          !isMerging() &&
          shop.checkBalloonTodayShow(balloonGift) &&
          user.getLevel() >= balloonLevel &&
          shop.checkIsBalloonTime(balloonGift),
      )
    }
    steps[0]?.(0)
  }

  // Time

  /** However long a frame was, each clock strikes once in it; what it has missed follows frame by frame. */
  override update(dt: number): void {
    // Energy counts the time away by the clock.
    if (!this.isBack) this.m_strenthTick += dt
    this.isBack = false
    this.m_tick += dt
    this.m_uploadServerTick += dt
    if (this.m_strenthTick > 1) {
      this.m_strenthTick -= 1
      StrengthManager.Instance.checkStrength()
    }
    if (this.m_tick > 1) {
      this.m_tick -= 1
      EventMonitor.Instance.Dispach(GameEvent.OnMainUpdate, gameNow())
    }
    if (this.m_uploadServerTick > uploadSeconds) {
      this.m_uploadServerTick -= uploadSeconds
      DataManager.Instance.uploadRemoteData()
    }
    MapAnimationManager.Instance.setGroupEdgeTime(dt)
  }

  private OnEventEnterBackground(): void {
    log.info('>>>> OnEvent_EnterBackground')
    AudioManager.Instance.pauseAll()
    DataManager.Instance.uploadRemoteData()
    this.m_uploadServerTick = 0
  }

  private OnEventEnterForeground(): void {
    log.info('>>>> OnEvent_EnterForeground')
    this.isBack = true
    AudioManager.Instance.resume()
    AudioManager.Instance.resumeMusic()
  }
}

/** Whether a merge board exists, shown or hidden. */
function isMerging(): boolean {
  return [WindowID.UIMergeView, WindowID.UIMergeActivityView].some(id => UIManager.Instance.FindWindow(id))
}
