import { DataManager } from '../data/DataManager'
import { UserManager } from '../data/UserManager'
import { engine } from '../engine/Engine'
import type { Node } from '../engine/Node'
import { scenes } from '../engine/scenes'
import { tween } from '../engine/Tween'
import type { Label } from '../engine/widgets/Label'
import { AppUtils } from '../framework/AppUtils'
import { PromiseTaskRunner } from '../framework/acts/PromiseTaskRunner'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { PoolManager } from '../framework/assets/PoolManager'
import { log } from '../framework/log'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { startSteps } from '../framework/registers/start'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { phrase } from '../framework/text/phrases'
import { UIBase, UIType } from '../framework/windows/UIBase'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { host } from '../host/Host'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { TAManager } from '../platform/TAManager'
import { offersOfTheDay } from './offers'

const tips = [
  '如果格子满了，可以拖进仓库哦',
  '记得点左上角升级，获得奖励',
  '商店每天都有免费道具领取',
  '听说海边有艘紫色民宿船，想出海了！',
  '开花店、开蛋糕店，是我的梦想',
  '哇塞！游乐园有海盗船和茶杯旋转屋',
]
const tipSeconds = 3
const mainWindowsSeconds = 8
const slowSeconds = 8
const retrySeconds = 3
/** The weight of all start steps that parts of the game have registered, together. */
const partsWeight = 0.3
/** How far the walking figure goes along the bar. */
const roleWay = 532

/** How full the page's own bar is at each stage: the share of the start that a phone has behind it by then. */
const [barAtSdk, barAtTables] = [0.45, 0.52]
export const barAtMain = 0.65

type Done = () => void
type Fail = (reason: unknown) => void

/**
 * The loading screen: waits for the privacy consent, then brings the game up step by step. What players see of it is
 * the page's title, which is there long before.
 */
export class UILoading extends UIBase {
  m_tipsLabel!: Label
  m_tipsNode2!: Node
  m_tipsLabel3!: Label
  m_loadLabel!: Label
  realProgress!: Label
  loadingTip!: Node
  m_upProgressBar!: Node
  m_progressRole!: Node

  /** The weights of the finished stages: 1 once everything is there. */
  m_loadingPercentage = 0
  /** What the bar shows. */
  m_upProgressRate = 0
  isLoadFinish = false
  private readonly m_loadingRanges = [25, 50, 75]
  private m_loadingIdx = 0
  private realProgressNum = 0
  private isSlowTipScheduled = false

  override onLoad(): void {
    this.UIType = UIType.Fixed
    this.m_loadLabel.text = '0%'
    this.setProgressRate(this.m_upProgressBar, 0)
    this.m_progressRole.x = -roleWay / 2
  }

  override Show(data?: unknown): void {
    engine.title?.fill(barAtSdk)
    engine.title?.write('registration', AppUtils.registration)
    engine.title?.write('warning', phrase('test.warnTip'))
    host.sdk.initSDK({ gameChannelCodeNo: AppUtils.gameChannelCodeNo, group: 'default' }, (phase, result) => {
      log.info('initSDK', phase, JSON.stringify(result))
      if (phase === 'agreePrivacy') this.scheduleOnce(() => this.begin(data))
    })
  }

  override onDestroy(): void {
    this.unscheduleAll()
    UIManager.Instance.DestroyWindow(WindowID.UILoading)
  }

  onResetBtnClick(): void {
    host.restart()
  }

  private begin(data: unknown): void {
    super.Show(data)
    if (!ConfigManager.Instance.getLocalStorage('accountData', null)) {
      AnalyticsManager.Instance.sendEvent('new_loadingstart')
    }
    this.askServerTime()
    this.showProgress()
    this.m_tipsLabel.node.active = false
  }

  private askServerTime(): void {
    if (!AppUtils.isEnableRemoteSave) {
      this.addProgress(0.1)
      this.loadBundles()
      return
    }
    PlatAdaptorManager.Instance.getDateNow(() => {
      this.setRealProgress('DateNow')
      this.addProgress(0.1)
      this.debug('PreloadGetDate success...')
      this.loadBundles()
    })
  }

  private loadBundles(): void {
    // The loader takes the names from the end.
    const bundles = ['atlas', 'audio', 'prefabs', 'configs']
    const done = () => {
      this.setRealProgress('Subpackage')
      ConfigManager.Instance.preload(() => {
        this.setRealProgress('Config')
        engine.title?.fill(barAtTables)
        EventMonitor.Instance.Dispach(GameEvent.LoadingConfigFinish)
        this.startQueue()
        this.addProgress(0.1)
      })
    }
    LoaderManager.Instance.loadSubpackage(bundles, done).catch(error => {
      log.error('loadSubpackage error...', error)
      this.debug('loadSubpackage error...')
      this.scheduleOnce(() => this.loadBundles(), retrySeconds)
    })
  }

  private startQueue(): void {
    const runner = new PromiseTaskRunner()
    runner.FailCb = reason => {
      log.error('UILoading load failed:', reason)
      this.debug('UILoading load failed')
    }
    type Work = (done: Done, fail: Fail) => void
    const attempt = (failure: string, work: Work) =>
      new Promise<void>((done, fail) => this.attempt(failure, work, done, fail))

    runner.Push(() => attempt('PreloadData fail', done => this.loadSave(done)))
    // Once the save is there, none of these steps waits for another.
    const steps = startSteps()
    const together: [string, Work][] = [
      ['PreloadUI fail', (done, fail) => this.preloadMainWindows(done, fail)],
      ...steps.map(({ name, failure, run }): [string, Work] => [
        failure,
        done => run(() => this.finish(name, partsWeight / steps.length, done)),
      ]),
      ['PreloadPool fail', done => this.fillPools(done)],
    ]
    runner.Push(async () => {
      await Promise.all(together.map(([failure, work]) => attempt(failure, work)))
    })
    runner.Push(() => attempt('PreloadMainScene fail', (done, fail) => this.loadMainScene(done, fail)))
    runner.Start()
  }

  /** Runs the work of a step; one that throws fails with the step's own text. */
  private attempt(failure: string, work: (done: Done, fail: Fail) => void, done: Done, fail: Fail): void {
    try {
      work(done, fail)
    } catch (error) {
      log.error('异常', failure, error)
      this.m_tipsLabel.text = failure
      fail(failure)
    }
  }

  /** Ends a step of the queue: counts it, moves the bar and lets the next one begin. */
  private finish(stepName: string, weight: number, done: Done): void {
    this.setRealProgress(stepName)
    this.addProgress(weight)
    done()
  }

  private loadSave(done: Done): void {
    DataManager.Instance.init(() => {
      TAManager.Instance.setOtherSuperProperties()
      UserManager.Instance.signSendEvent()
      UIManager.Instance.PreloadWindows(offersOfTheDay().map(({ window }) => window))
      this.debug('PreloadData success...')
      this.finish('data', 0.1, done)
    })
  }

  private preloadMainWindows(done: Done, fail: Fail): void {
    let isOver = false
    const finish = () => {
      if (isOver) return
      isOver = true
      this.unschedule(finish)
      this.debug('PreloadUI success...')
      this.finish('ui', 0.1, done)
    }
    this.scheduleOnce(finish, mainWindowsSeconds)
    UIManager.Instance.PreloadMain(finish, fail)
  }

  private fillPools(done: Done): void {
    const finish = () => {
      this.debug('PreloadPool success...')
      this.finish('pool', 0.1, done)
    }
    const retry = () => this.scheduleOnce(() => this.fillPools(done), retrySeconds)
    PoolManager.Instance.preloadPoolItems(finish, retry)
  }

  private loadMainScene(done: Done, fail: Fail): void {
    this.setRealProgress('main')
    const before = this.m_loadingPercentage
    scenes
      .preload('main', (finished, total) => {
        this.m_loadingPercentage = before + (0.2 * finished) / total
        this.reportProgress()
      })
      .then(() => this.enterMainScene(done))
      .catch(fail)
  }

  private async enterMainScene(done: Done): Promise<void> {
    EventMonitor.Instance.Dispach(GameEvent.LoadingFinish)
    this.isLoadFinish = true
    engine.title?.fill(barAtMain)
    this.updateProgress()
    UIManager.Instance.Clear()
    AnalyticsManager.Instance.sendEvent('new_loadingsucc')
    // The ban screen stays in front of this one.
    if (DataManager.Instance.checkIsBan()) return
    await scenes.load('main', () => {
      UIManager.Instance.ShowWindow(WindowID.UIMainView)
      PlatAdaptorManager.Instance.setKeepScreenOn(true)
    })
    done()
  }

  // The bar

  private showProgress(): void {
    tween(this.loadingTip).by(0.2, { y: 10 }).by(0.2, { y: -10 }).repeat().start()
    this.showTip()
    this.schedule(this.showTip, tipSeconds)
    this.schedule(this.updateProgress, 0.01)
  }

  private readonly showTip = () => {
    this.m_tipsLabel3.text = tips[Math.floor(host.random() * tips.length)]!
    engine.title?.write('tip', this.m_tipsLabel3.text)
  }

  /** The bar creeps towards 90 % by itself; the real progress moves only its last tenth. */
  private readonly updateProgress = () => {
    const isFull = this.isLoadFinish || this.m_upProgressRate >= 1
    if (isFull) this.m_upProgressRate = 1
    else if (this.m_upProgressRate < 0.9 + 0.1 * this.m_loadingPercentage) {
      this.m_upProgressRate += 0.005 * (1 - this.m_upProgressRate)
    }
    this.setProgressRate(this.m_upProgressBar, this.m_upProgressRate)
    this.m_progressRole.x = roleWay * this.m_upProgressRate - roleWay / 2
    const shown = isFull ? 100 : Math.ceil(99 * this.m_upProgressRate)
    this.m_loadLabel.text = `${shown}%`
    if (isFull) {
      this.unscheduleAll()
    } else if (shown > 90 && !this.isSlowTipScheduled) {
      this.isSlowTipScheduled = true
      this.scheduleOnce(() => {
        this.m_tipsNode2.active = true
      }, slowSeconds)
    }
  }

  setProgressRate(fill: Node, rate: number): void {
    fill.width = rate * (fill.parent!.width - 1) + 1
  }

  setRealProgress(stepName: string): void {
    this.realProgressNum++
    this.realProgress.text = `${this.realProgressNum}_${stepName}`
  }

  private addProgress(weight: number): void {
    this.m_loadingPercentage += weight
    this.reportProgress()
  }

  /** Reports how far players who registered today get, one threshold at a time. */
  private reportProgress(): void {
    const percent = Math.ceil(100 * Math.min(this.m_loadingPercentage, 1))
    const threshold = this.m_loadingRanges[this.m_loadingIdx]
    if (threshold === undefined || percent <= threshold || !UserManager.Instance.isNewRegisterUser()) return
    this.m_loadingIdx++
    AnalyticsManager.Instance.sendEvent('new_loading', { progress: threshold })
  }

  private debug(text: string): void {
    if (AppUtils.isDebug) this.m_tipsLabel.text = text
  }
}
