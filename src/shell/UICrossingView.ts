import { OnlineManager } from '../data/OnlineManager'
import { isFullyLoaded, LoadingGate } from '../engine/assets/loading'
import { ease } from '../engine/ease'
import type { Node, Point } from '../engine/Node'
import { screen } from '../engine/screen'
import { stopTweens, tween } from '../engine/Tween'
import type { Label } from '../engine/widgets/Label'
import { AudioManager } from '../framework/assets/AudioManager'
import { gameNow } from '../framework/gameClock'
import { log } from '../framework/log'
import {
  type CrossingParam,
  type ScreenNeeds,
  type ScreenParam,
  screenNeedsOf,
} from '../framework/registers/screens'
import { UIBase, UIType } from '../framework/windows/UIBase'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { host } from '../host/Host'
import { hasClub } from '../social/club'
import { RankManager } from '../social/RankManager'

const tips = [
  '小贴士：1级黄色宝箱点11下再合成哦',
  '小贴士：1级存钱罐点14下再合成哦',
  '小贴士：2级存钱罐点17下再合成哦',
  '到处都有香甜气息，是甜品还是奶茶呢？',
  '不知道妈咪在夏哇一打工累不累呢？',
  '小镇的马路会通向哪里呢？',
  '圣诞、元旦、春节，小镇都会举办节日活动~',
  '据说顾总发现了一个小岛，好想去玩啊！',
]
/** Shown only where there is a players' club, or a leaderboard. */
const [tipOfClub, tipOfRanks] = ['加入玩家群可以互领好友礼物哦~', '在排行榜上可以查看别人的名片和穿搭哦~']
/** From this moment on the tip has its newer picture. */
const newPictureTime = 1_680_865_200_000

/** The screen that the panels are drawn for. */
const panelWidth = 750
const panelHeight = 1334
const slideSeconds = 0.3
/** Before the panels leave; longer where another map has to settle. */
const pauseSeconds = 0.1
const mapPauseSeconds = 0.3
/** How long a change may take behind the curtain. One whose screen is nearly there gets as much again. */
const changeTimeoutSeconds = 15
/** How long the curtain waits for pictures alone. Then it opens, with soft marks for those still to come. */
const pictureTimeoutSeconds = 1.5
/** A map has no such marks: people would stand on an empty lawn. */
const mapTimeoutSeconds = 5

/** Where players end up when they can't get where they wanted. */
const home = WindowID.UIMapView

/** A change under way. */
interface Change extends CrossingParam {
  /** What the next window has to wait for. */
  waits: number
  /** Its time is over. It has been given some more, because the next screen is nearly there. */
  isLate?: boolean
}

/** The curtain between two screens: it closes, the old screen goes, the next one comes, and it opens again. */
export class UICrossingView extends UIBase<CrossingParam> {
  content!: Node
  tipBg!: Node
  img_jz_nd1!: Node
  img_jz_nd2!: Node
  loadingLabel!: Label
  tipsLabel!: Label
  img: Node[] = []

  imgPosOpen: Point[] = []
  readonly imgPosClose: readonly Point[] = [
    { x: -181, y: 548.5 },
    { x: -197, y: -525.5 },
    { x: 260.5, y: -545 },
    { x: -12.5, y: -330 },
    { x: 214.5, y: -251.787 },
    { x: 164, y: 351 },
    { x: 0, y: -111.5 },
    { x: -53, y: 249.5 },
  ]
  /** Dots behind the loading text. */
  pointCount = 0
  /** On the way to a board, nothing else can begin. */
  isEnterMerge = false
  private readonly changes = new Set<Change>()
  /** Changes whose old screen is still there. */
  private readonly leaving = new Set<Change>()

  override onLoad(): void {
    this.UIType = UIType.UISkip + 100
    this.imgPosOpen = this.img.map(({ x, y }) => ({ x, y }))
    this.countDots()
    this.schedule(this.countDots, 0.2)
  }

  private readonly countDots = () => {
    this.loadingLabel.text = `加载中，请稍后${'.'.repeat(this.pointCount)}`
    this.pointCount = (this.pointCount + 1) % 4
  }

  override Show(param: CrossingParam = {}): void {
    super.Show(param)
    if (this.isEnterMerge || this.isOnTheWay(param)) return
    const change: Change = { ...param, waits: 1 }
    this.changes.add(change)
    this.leaving.add(change)
    const all = [...tips]
    if (hasClub()) all.push(tipOfClub)
    if (RankManager.Instance.getCurrRankIdList().length > 0) all.push(tipOfRanks)
    this.tipsLabel.text = all[Math.floor(host.random() * all.length)]!
    AudioManager.Instance.playSoundEffectByName('comm/crossing')
    this.closeCurtain()
    this.scheduleOnce(() => this.swapScreens(change), slideSeconds)
    // Called last, so that the curtain opens again even if this throws.
    if (change.nextWindow) this.lookAhead(change, change.nextWindow)
  }

  /** Whether a change is already leaving for the same screen. It then takes over what this one adds. */
  private isOnTheWay(param: CrossingParam): boolean {
    const change = [...this.leaving].find(one => one.nextWindow === param.nextWindow)
    if (!change) return false
    const preWindows = [...new Set([...(change.preWindows ?? []), ...(param.preWindows ?? [])])]
    Object.assign(change, { ...param, ...withoutEmpty(change), preWindows })
    return true
  }

  // The panels

  private closeCurtain(): void {
    // The screen may have changed its height since the last time.
    this.content.scale = Math.max(screen.height / panelHeight, screen.width / panelWidth, 1)
    const isNew = gameNow() > newPictureTime
    this.img_jz_nd1.active = !isNew
    this.img_jz_nd2.active = isNew
    for (const [index, panel] of this.img.entries()) {
      stopTweens(panel)
      panel.opacity = 100
      tween(panel)
        .to(slideSeconds, { ...this.imgPosClose[index]!, opacity: 255 }, ease.sineOut)
        .start()
    }
    stopTweens(this.tipBg)
    this.tipBg.opacity = 0
    tween(this.tipBg).delay(0.5).to(0.3, { opacity: 255 }).start()
  }

  private openCurtain(pause: number): void {
    stopTweens(this.tipBg)
    this.tipBg.opacity = 0
    for (const [index, panel] of this.img.entries()) {
      stopTweens(panel)
      tween(panel)
        .delay(pause)
        .to(slideSeconds, { ...this.imgPosOpen[index]!, opacity: 100 }, ease.sineIn)
        .start()
    }
  }

  // Before the curtain is closed

  private lookAhead(change: Change, next: WindowID): void {
    const { preload, isExclusive = false } = screenNeedsOf(next)
    // Requested first, because it is needed first.
    UIManager.Instance.PreloadWindows([next], () => {})
    this.isEnterMerge = isExclusive
    preload?.(change)
  }

  // Behind the closed curtain

  private swapScreens(change: Change): void {
    const { nextWindow } = change
    UIManager.Instance.ShowLoading()
    this.scheduleOnce(() => this.giveUp(change), changeTimeoutSeconds)
    for (const window of change.preWindows ?? []) this.take(change, screenNeedsOf(window).leave)
    // Leaving, clearing away and entering in one frame would take too long.
    const clear = () => {
      this.leaving.delete(change)
      for (const window of change.preWindows ?? []) UIManager.Instance.DestroyWindow(window)
      this.scheduleOnce(enter)
    }
    const enter = () => {
      this.take(change, screenNeedsOf(nextWindow).prepare)
      this.release(change)
      OnlineManager.Instance.checkState()
    }
    this.scheduleOnce(clear)
  }

  /** Lets the next screen wait until a step is done. */
  private take(change: Change, step: ScreenNeeds['prepare']): void {
    if (!step) return
    change.waits++
    let isDone = false
    step(change, () => {
      if (!isDone) this.release(change)
      isDone = true
    })
  }

  private release(change: Change): void {
    change.waits--
    log.info('crossing waits for', change.waits)
    if (change.waits === 0) this.showNext(change)
  }

  private showNext(change: Change): void {
    const { nextWindow = WindowID.None } = change
    const onShown = (window: UIBase) => this.onNextShown(window, nextWindow)
    try {
      UIManager.Instance.ShowWindow(nextWindow, recordFor(change), onShown, () => this.giveUp(change))
    } catch (error) {
      log.error('crossing failed', WindowID[nextWindow], error)
      // Waiting longer wouldn't help.
      change.isLate = true
      this.scheduleOnce(() => this.giveUp(change))
    }
  }

  private onNextShown(window: UIBase, id: WindowID): void {
    const change = [...this.changes].find(one => one.nextWindow === id)
    if (change) this.drawNext(change, window)
    // It comes too late: the player is at home again, and may be busy there.
    else if (id !== home) this.turnBack(id)
  }

  /** A screen that the player never got to is left like any other. */
  private turnBack(id: WindowID): void {
    screenNeedsOf(id).leave?.({ nextWindow: home }, () => {})
    UIManager.Instance.DestroyWindow(id)
  }

  /** Building a screen and drawing it for the first time in one frame would take too long, too. */
  private drawNext(change: Change, window: UIBase): void {
    const { view } = window.node
    view.visible = false
    const show = () => {
      if (!window.isValid) return
      view.visible = true
      const timeoutSeconds = window.WindowID === home ? mapTimeoutSeconds : pictureTimeoutSeconds
      const isThere = () => window.isLaidOut && isFullyLoaded(window.node)
      this.revealWhenWhole(change, window, new LoadingGate(window.node, timeoutSeconds, isThere))
    }
    // Some screens build a part of themselves only in the frame after they appear.
    this.scheduleOnce(() => this.scheduleOnce(show))
  }

  /** Pictures are asked for as a screen is first drawn, so it can't be whole before the next frame. */
  private revealWhenWhole(change: Change, window: UIBase, gate: LoadingGate): void {
    this.scheduleOnce(passed => {
      if (!this.changes.has(change)) return
      if (gate.isOpen(passed) && window.isLaidOut) this.reveal(change, change.enterNextViewCallBack)
      else this.revealWhenWhole(change, window, gate)
    })
  }

  /** Ends a change, and opens the curtain unless another one has begun. */
  private reveal(change: Change, done?: () => void): void {
    if (!this.changes.delete(change)) return
    UIManager.Instance.HideLoading()
    const pause = pauseSeconds + (change.mapToMap ? mapPauseSeconds : 0)
    if (this.changes.size === 0) this.openCurtain(pause)
    this.scheduleOnce(() => {
      if (this.changes.size === 0) {
        this.isEnterMerge = false
        UIManager.Instance.HideWindow(WindowID.UICrossingView)
      }
      done?.()
    }, pause + slideSeconds)
  }

  /** Something has not come in time. The player gets what is there, and can go on. */
  private giveUp(change: Change): void {
    if (!this.changes.has(change)) return
    const { nextWindow = WindowID.None, waits, enterNextViewCallBack } = change
    log.error('crossing took too long', WindowID[nextWindow], waits)
    const tell = () => UIManager.Instance.ShowTips('网络不太顺畅，请稍后再试', 3)
    if (waits > 0) {
      // Steps that end from now on are too late to matter.
      change.waits = 0
      change.enterNextViewCallBack = () => {
        tell()
        enterNextViewCallBack?.()
      }
      this.showNext(change)
    }
    if (UIManager.Instance.FindWindow(nextWindow) && !change.isLate) {
      change.isLate = true
      this.scheduleOnce(() => this.giveUp(change), changeTimeoutSeconds)
      return
    }
    if (nextWindow === home) {
      this.reveal(change, tell)
      return
    }
    this.turnBack(nextWindow)
    // What comes for the wanted screen is too late from now on, and nobody sees the town come piece by piece.
    change.nextWindow = home
    change.enterNextViewCallBack = tell
    UIManager.Instance.ShowWindow(home, undefined, town => this.drawNext(change, town))
    this.scheduleOnce(() => this.reveal(change, tell), mapTimeoutSeconds)
  }
}

/** The data for the next screen: at most one of three fields that exclude each other, and no empty ones. */
function recordFor(change: Change): ScreenParam {
  const { preWindows, nextWindow, mapToMap, isPreloadMapFile, enterNextViewCallBack, waits, ...told } = change
  const rivals = (['moveTaskId', 'refreshAborn', 'MLAId'] as const).filter(key => told[key])
  for (const key of rivals.slice(1)) delete told[key]
  return withoutEmpty(told)
}

function withoutEmpty<T extends object>(record: T): Partial<T> {
  return Object.fromEntries(Object.entries(record).filter(([, value]) => value)) as Partial<T>
}
