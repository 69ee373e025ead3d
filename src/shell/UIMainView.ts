import { DataManager } from '../data/DataManager'
import { asleepSeconds, StrengthManager } from '../data/StrengthManager'
import { isFullyLoaded } from '../engine/assets/loading'
import { engine } from '../engine/Engine'
import { compileNextShader } from '../engine/widgets/shaders'
import { play } from '../framework/acts/Script'
import { AudioManager } from '../framework/assets/AudioManager'
import { EnumAudioBG } from '../framework/assets/Sound'
import { gameNow } from '../framework/gameClock'
import { log } from '../framework/log'
import { tell } from '../framework/registers/deeds'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { preloadedWindows, runPicturePreloads } from '../framework/registers/start'
import { UIBase, UIType } from '../framework/windows/UIBase'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { isAtGuideStart } from '../guide/script'
import { isTouchBlocked, isTownFree, offerInTown } from '../guide/townFree'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { GiftManager } from '../social/GiftManager'
import { MapAnimationManager } from '../world/MapAnimationManager'
import { offersOfTheDay } from './offers'
import { barAtMain } from './UILoading'

declare module '../framework/windows/payloads' {
  interface EventPayloads {
    [GameEvent.OnMainUpdate]: [now: number]
  }
}

const uploadSeconds = 120
/** Where a player is first: in the town, or at the board, if the guide goes on there. */
const firstScreens = [WindowID.UIMapView, WindowID.UIMergeView]
/** How long the title stays at most, even if something never comes. */
const maxTitleSeconds = 20
/** Between one offer of the day and the next. */
const offerGap = 0.2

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
    PlatAdaptorManager.Instance.reportMonitor()
    ui.ShowWindow(WindowID.UIMapView)
    ui.ShowWindow(WindowID.UITopView)
    this.scheduleOnce(() => ui.ShowWindow(WindowID.UIEffectView), 1)
    this.checkSreenShow()
    EventMonitor.Instance.Dispach(GameEvent.EnterMain)
    this.scheduleOnce(() => this.waitForFirstScreen(0))
  }

  /** The title stays until everything that players see first is there. The rest can wait until it has gone. */
  private waitForFirstScreen(waited: number): void {
    const { title } = engine
    const ui = UIManager.Instance
    const isOnTheWay = ui.FindWindow(WindowID.UICrossingView)?.isOpen
    const isLaidOut = !isOnTheWay && firstScreens.some(id => ui.FindWindow(id)?.isLaidOut)
    const isThere = isLaidOut && !ui.isOpening && isFullyLoaded(engine.root)
    if (title && !isThere && waited < maxTitleSeconds) {
      // Nobody knows how much is still to come: the bar goes on, ever slower, by whole percents.
      title.fill(1 - Math.round((100 * (1 - barAtMain)) / (1 + waited)) / 100)
      this.scheduleOnce(passed => this.waitForFirstScreen(waited + passed))
      return
    }
    title?.fill(1)
    this.scheduleOnce(() => {
      title?.leave()
      // Players who go straight to the board need the curtain next, unless a conversation comes first.
      if (!isTouchBlocked()) UIManager.Instance.PreloadWindows([WindowID.UICrossingView], () => {})
      this.scheduleOnce(() => this.startMusic())
      this.scheduleOnce(() => {
        runPicturePreloads()
        UIManager.Instance.PreloadWindows(preloadedWindows(isAtGuideStart()))
        if (title && !isAtGuideStart()) UIManager.Instance.loadAllLayouts()
        // The first view was drawn with small pictures. This loads the large ones.
        if (title) EventMonitor.Instance.Dispach(GameEvent.ViewChangePos)
        play([{ until: isTownFree }, () => DataManager.Instance.tellIfFull()])
        this.compileShaders()
      }, 1)
    })
  }

  /** Compiles one shader every half second, so that no frame takes long. */
  private compileShaders(): void {
    this.scheduleOnce(() => compileNextShader() && this.compileShaders(), 0.5)
  }

  /** The music waits by itself while the player has switched it off. */
  private startMusic(): void {
    const audio = AudioManager.Instance
    audio.preload('comm', () => audio.playMusic(EnumAudioBG.bgm_game))
  }

  // The offers of the day

  /**
   * Opens one window after another, as the player closes them. The first one that isn't due ends the series.
   * Players who have come for a friend's present see that first.
   */
  checkSreenShow(): void {
    const offers = offersOfTheDay()
    const show = (index: number) => {
      const offer = offers[index]
      if (!offer || offer.isDue?.() === false) return
      const callFunc = () => this.scheduleOnce(() => show(index + 1), offerGap)
      const isDue = () => {
        const isSeen = offer.isSeen?.()
        if (isSeen) callFunc()
        return !isSeen && offer.isDue?.() !== false
      }
      const open = () => offerInTown(offer.window, { ...offer.data, callFunc }, isDue)
      if (offer.prepare) offer.prepare(open)
      else open()
    }
    play([{ until: () => !GiftManager.Instance.getRecordOpenId() }, () => show(0)])
  }

  // Time

  /** Each clock ticks at most once a frame, however long it was. Missed ticks follow in later frames. */
  override update(dt: number): void {
    // Energy for the time away is worked out from timestamps instead.
    if (!this.isBack && dt < asleepSeconds) this.m_strenthTick += dt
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
    tell('leaveGame')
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
