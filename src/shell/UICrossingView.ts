import { OnlineManager } from '../data/OnlineManager'
import { Prefab, SpriteFrame } from '../engine/assets/types'
import { ease } from '../engine/ease'
import type { Node, Point } from '../engine/Node'
import { screen } from '../engine/screen'
import { stopTweens, tween } from '../engine/Tween'
import type { Label } from '../engine/widgets/Label'
import { AudioManager } from '../framework/AudioManager'
import { ConfigManager, type RowId } from '../framework/ConfigManager'
import { ConfigUtils } from '../framework/ConfigUtils'
import { EventMonitor } from '../framework/EventMonitor'
import { GameEvent } from '../framework/GameEvent'
import { gameNow } from '../framework/gameClock'
import { LoaderManager } from '../framework/LoaderManager'
import { log } from '../framework/log'
import { UIBase, UIType } from '../framework/UIBase'
import { UIManager } from '../framework/UIManager'
import { WindowID } from '../framework/WindowID'
import { host } from '../host/Host'
import { MapAnimationManager } from '../map/MapAnimationManager'
import { MapManager } from '../map/MapManager'
import { NpcAutoMoveManager } from '../map/NpcAutoMoveManager'
import { WorldMapManager } from '../map/WorldMapManager'
import { ActivityMergeManager, MergeManager } from '../merge/boards'
import { RankManager } from '../social/RankManager'

declare module '../framework/payloads' {
  interface WindowPayloads {
    [WindowID.UICrossingView]: CrossingParam
  }
}

/** A change of screen. Everything may be left out. */
export interface CrossingParam {
  /** The screen that is left. */
  preWindows?: WindowID[]
  nextWindow?: WindowID
  /** The nodes of the map that is left for another map file. They are kept. */
  mapToMap?: Node
  /** The map file changes. */
  isPreloadMapFile?: boolean
  // What the next window is told.
  moveTaskId?: RowId
  refreshAborn?: number
  MLAId?: RowId
  rankId?: RowId
  enterWindow?: WindowID | WindowID[]
  actId?: RowId
  mergeToMap?: boolean
  towerId?: RowId
  /** Called when the next screen is to be seen. */
  enterNextViewCallBack?: () => void
}

const tips = [
  '小贴士：1级黄色宝箱点11下再合成哦',
  '小贴士：1级存钱罐点14下再合成哦',
  '小贴士：2级存钱罐点17下再合成哦',
  '到处都有香甜气息，是甜品还是奶茶呢？',
  '不知道妈咪在夏哇一打工累不累呢？',
  '小镇的马路会通向哪里呢？',
  '加入玩家群可以互领好友礼物哦~',
  '在排行榜上可以查看别人的名片和穿搭哦~',
  '圣诞、元旦、春节，小镇都会举办节日活动~',
  '据说顾总发现了一个小岛，好想去玩啊！',
]
/** From this moment on the tip has its newer picture. */
const newPictureTime = 1_680_865_200_000

/** The screen that the panels are drawn for. */
const panelWidth = 750
const panelHeight = 1334
const slideSeconds = 0.3
/** Before the panels leave; longer where another map has to settle. */
const pauseSeconds = 0.1
const mapPauseSeconds = 0.3
/** So long the curtain stays closed at most, whatever does not come. */
const longestWait = 15

/** Each has a screen of its own, of which only one is there at a time. */
const boards = [WindowID.UIMergeView, WindowID.UIMergeActivityView, WindowID.UIMergeIntegralActivityView]
/** Where a player ends up who can't get where they wanted. */
const home = WindowID.UIMapView

/** A change under way. */
interface Change extends CrossingParam {
  /** What the next window has to wait for. */
  waits: number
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
  /** Boards whose pictures have been asked for: 1 for the main one, else the activity. */
  loadPicArr: RowId[] = []
  private readonly changes = new Set<Change>()
  /** A board lays itself out over some frames. What is to happen then. */
  private isBoardComing = false
  private onBoardReady?: () => void

  override onLoad(): void {
    this.UIType = UIType.UISkip + 100
    this.imgPosOpen = this.img.map(({ x, y }) => ({ x, y }))
    this.countDots()
    this.schedule(this.countDots, 0.2)
    EventMonitor.Instance.on(GameEvent.ShowMergeMask, this.onBoardMask, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  private readonly countDots = () => {
    this.loadingLabel.text = `加载中，请稍后${'.'.repeat(this.pointCount)}`
    this.pointCount = (this.pointCount + 1) % 4
  }

  override Show(param: CrossingParam = {}): void {
    super.Show(param)
    if (this.isEnterMerge) return
    const change: Change = { ...param, waits: 1 }
    this.changes.add(change)
    this.prepare(change)
    this.tipsLabel.text = tips[Math.floor(host.random() * tips.length)]!
    AudioManager.Instance.playSoundEffectByName('comm/crossing')
    this.closeCurtain()
    this.scheduleOnce(() => this.swapScreens(change), slideSeconds)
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

  private prepare({ nextWindow, mapToMap, actId }: Change): void {
    const ui = UIManager.Instance
    if (nextWindow === WindowID.UIMapView && !mapToMap) ui.PreloadWindows([nextWindow])
    if (!isBoard(nextWindow)) return
    ui.PreloadWindows([nextWindow])
    // The faces of all who order something come together.
    LoaderManager.Instance.preloadAsset('atlas', 'merge/people/girl', SpriteFrame)
    this.isEnterMerge = true
    const isMain = nextWindow === WindowID.UIMergeView
    this.preloadItems(
      isMain ? 1 : (actId ?? 0),
      isMain ? MergeManager.Instance : ActivityMergeManager.Instance,
    )
  }

  /** Has the pictures of a board's items ready, once for each board. */
  private preloadItems(key: RowId, board: MergeManager | ActivityMergeManager): void {
    if (this.loadPicArr.includes(key)) return
    this.loadPicArr.push(key)
    for (const cell of board.getMergeMainData()) {
      const row = cell?.id && ConfigManager.Instance.getDataByID('prop', String(cell.id))
      if (row) LoaderManager.Instance.preloadAsset('atlas', `merge/${row.imgPath}`, SpriteFrame)
    }
  }

  // Behind the closed curtain

  private swapScreens(change: Change): void {
    const { preWindows, nextWindow, mapToMap, isPreloadMapFile, actId, MLAId, rankId } = change
    UIManager.Instance.ShowLoading()
    this.scheduleOnce(() => this.giveUp(change), longestWait)
    const wait = () => {
      change.waits++
      return () => this.release(change)
    }
    if (isBoard(nextWindow)) leaveBoards(nextWindow)
    if (preWindows) {
      NpcAutoMoveManager.Instance.removeAll()
      const isMapOnly = !mapToMap && preWindows.length === 1 && preWindows[0] === WindowID.UIMapView
      if (mapToMap) {
        stopTweens(mapToMap)
        mapToMap.removeFromParent()
      } else if (isMapOnly) {
        // The map stays at hand: it must not go with its window.
        const done = wait()
        MapManager.Instance.loadMapTemp(map => {
          map?.removeFromParent()
          done()
        })
      }
      for (const window of preWindows) UIManager.Instance.DestroyWindow(window)
      if (isPreloadMapFile && !isMapOnly) preloadMap(wait())
    }
    if (nextWindow === WindowID.UIMergeView) MergeManager.Instance.preloadUsedIcon(wait())
    if (nextWindow === WindowID.UIMergeActivityView && actId) {
      ConfigUtils.preloadImgAtlas(`activityItem${actId}`, wait())
    }
    if (nextWindow === WindowID.UIMLAView && MLAId) preloadPass(MLAId)
    if (nextWindow === WindowID.UIRankView && rankId) {
      const done = wait()
      RankManager.Instance.preloadRankUI(rankId, () => {
        done()
        // Until the window has its own answer.
        UIManager.Instance.ShowLoading()
      })
    }
    this.release(change)
    OnlineManager.Instance.checkState()
  }

  private release(change: Change): void {
    change.waits--
    log.info('crossing waits for', change.waits)
    if (change.waits === 0) this.showNext(change)
  }

  private showNext(change: Change): void {
    const { nextWindow = WindowID.None } = change
    const onShown = () => this.onNextShown(nextWindow)
    this.isBoardComing = false
    UIManager.Instance.ShowWindow(nextWindow, recordFor(change), onShown, () => this.giveUp(change))
  }

  private onNextShown(window: WindowID): void {
    const change = [...this.changes].find(one => one.nextWindow === window)
    if (change) this.whenBoardReady(() => this.reveal(change, change.enterNextViewCallBack))
    // It comes too late: the player is at home again, and may be busy there.
    else if (window !== home) UIManager.Instance.DestroyWindow(window)
  }

  /** Nobody should see a board come piece by piece. */
  private whenBoardReady(show: () => void): void {
    if (this.isBoardComing) this.onBoardReady = show
    else show()
  }

  private onBoardMask(_event: string, state?: { isShow: boolean }): void {
    this.isBoardComing = state?.isShow ?? false
    if (this.isBoardComing) return
    const show = this.onBoardReady
    this.onBoardReady = undefined
    show?.()
  }

  /** Ends a change, and opens the curtain unless another one has begun. */
  private reveal(change: Change, done?: () => void): void {
    this.changes.delete(change)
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
      // What is released from now on is too late to matter.
      change.waits = 0
      change.enterNextViewCallBack = () => {
        tell()
        enterNextViewCallBack?.()
      }
      this.showNext(change)
    }
    if (!this.changes.has(change)) return
    if (nextWindow !== home) UIManager.Instance.ShowWindow(home)
    this.reveal(change, tell)
  }
}

function isBoard(window?: WindowID): window is WindowID {
  return window !== undefined && boards.includes(window)
}

/** The old board goes only behind the curtain, where nobody sees it go. */
function leaveBoards(next: WindowID): void {
  for (const board of boards) if (board !== next) UIManager.Instance.DestroyWindow(board)
  UIManager.Instance.DestroyWindow(WindowID.UISevenDayHappyView)
}

/** What the next window is told: of the first three only one, and nothing that is empty. */
function recordFor(param: CrossingParam): CrossingParam {
  const first = (['moveTaskId', 'refreshAborn', 'MLAId'] as const).find(key => param[key])
  const others = ['rankId', 'enterWindow', 'actId', 'mergeToMap', 'towerId'] as const
  const keys = [first, ...others].filter(key => key && param[key])
  return Object.fromEntries(keys.map(key => [key, param[key!]]))
}

function preloadMap(done: () => void): void {
  MapManager.Instance.preload(() => {
    const world = WorldMapManager.Instance
    const map = world.getCurrentMapId()
    if (world.getIsMapFirstEnter(map)) MapAnimationManager.Instance.preloadTempNode(map, done)
    else done()
  })
}

/** Each season pass brings a header and a theme of its own. */
function preloadPass(passId: RowId): void {
  const layouts = {
    prefabs: [`mlaTop/${passId}`, `mlaSubject/${passId}`],
    resources: ['prefabs/items/MLAReward'],
  }
  for (const [bundle, paths] of Object.entries(layouts)) {
    for (const path of paths) LoaderManager.Instance.preloadAsset(bundle, path, Prefab)
  }
}
