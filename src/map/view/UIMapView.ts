import { UserManager } from '../../data/UserManager'
import { ease } from '../../engine/ease'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import type { Skeleton } from '../../engine/skeleton/Skeleton'
import { stopTweens, tween } from '../../engine/Tween'
import type { Label } from '../../engine/widgets/Label'
import type { ScrollView } from '../../engine/widgets/ScrollView'
import { AudioManager } from '../../framework/AudioManager'
import type { RowId } from '../../framework/ConfigManager'
import { EventMonitor } from '../../framework/EventMonitor'
import { GameEvent } from '../../framework/GameEvent'
import { guideEnd } from '../../framework/LevelUtils'
import { defineLanding } from '../../framework/landings'
import { log } from '../../framework/log'
import { happened } from '../../framework/moments'
import { RedManager } from '../../framework/RedManager'
import { UIBase, UIType } from '../../framework/UIBase'
import { UIManager } from '../../framework/UIManager'
import { WindowID } from '../../framework/WindowID'
import { isAtStart, isOnBoard } from '../../guide/script'
import { type ChangeMapPropData, TaskManager } from '../../merge/TaskManager'
import { idsIn, isBuilding } from '../../merge/taskRows'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { GiftBagManager } from '../../shop/GiftBagManager'
import type { MapCamera } from './MapCamera'
import { MapStarCtrl } from './MapStarCtrl'
import type { Town } from './Town'

declare module '../../framework/payloads' {
  interface EventPayloads {
    [GameEvent.MoveMapByTask]: [taskId: RowId]
  }
  interface WindowPayloads {
    [WindowID.UIMapView]: MapParam | undefined
  }
}

interface MapParam {
  /** The star that the player wants to see. */
  moveTaskId?: RowId
}

const moveSeconds = 1
/** Stars float so high above the foot of what they stand for. */
const starHeight = 50
/** Tags that the input mask is raised with. */
const [moving, building] = ['moveToStar', 'taskFinish']
/** Where `checkAutoLevelView` is asked from. */
const afterBuilding = 2

/** The home map: the town, and a star wherever something can be built. */
export class UIMapView extends UIBase<MapParam> {
  mainScrollView!: ScrollView
  camera!: MapCamera
  town!: Town
  heroine!: Skeleton
  /** Keeps touches off the map while the view moves. */
  mapMask!: Node
  starLayer!: Node
  starPrefab!: Prefab
  settingBtn!: Node
  mergeBtn!: Node
  ticketNum!: Label
  /** The star of every building task that is on offer. */
  readonly starCache: Record<number, Node> = {}
  /** The masks that this window holds up. */
  private readonly masks = new Set<string>()

  override onLoad(): void {
    this.UIType = UIType.Fixed
    defineLanding('prop', { place: () => this.mergeBtn.toWorld(), way: 'drop', isFixed: true }, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
    for (const tag of this.masks) this.setMask(tag, false)
  }

  override Show(data: MapParam = {}): void {
    PlatAdaptorManager.Instance.showbannerinter()
    super.Show(data)
    this.initAllStar()
    this.camera.restore()
    this.showTicket()
    const events = EventMonitor.Instance
    events.ClearTarget(this)
    events.on(GameEvent.ChangeMapProp, this.onChangeMapProp, this)
    events.on(GameEvent.MoveMapByTask, this.onMoveMapByTask, this)
    events.on(GameEvent.OnUpdateTicket, this.showTicket, this)
    const { moveTaskId } = data
    if (moveTaskId) this.moveToStar(moveTaskId, () => this.starOf(moveTaskId)?.clickEvent())
    this.newGuidStart(moveTaskId)
    this.settingBtn.active = UserManager.Instance.getGuidStepID() >= guideEnd
  }

  private showTicket(): void {
    this.ticketNum.text = String(UserManager.Instance.getTicket())
  }

  /** Each mask that is raised is lowered once, also when the window goes meanwhile. */
  private setMask(pos: string, isShow: boolean): void {
    if (this.masks.has(pos) === isShow) return
    if (isShow) this.masks.add(pos)
    else this.masks.delete(pos)
    EventMonitor.Instance.Dispach(GameEvent.ChangeGameMaskState, { isShow, pos })
  }

  // Stars

  private initAllStar(): void {
    this.starLayer.destroyChildren()
    for (const id of TaskManager.Instance.getCurTaskList()) this.initMapStar(id)
  }

  /** Puts a star over the place where a building task builds, or else clears away. Orders have none. */
  initMapStar(taskId: number, isVisible = true): MapStarCtrl | undefined {
    const row = TaskManager.Instance.getTaskDataById(taskId)
    if (!row || !isBuilding(row)) return undefined
    const [propId] = [...idsIn(row.mapShowId), ...idsIn(row.mapHideId)]
    const prop = this.town.propCache.get(propId ?? 0)
    if (!prop) {
      log.warn('propId不存在', taskId, propId)
      return undefined
    }
    for (const id of idsIn(row.mapShowId)) this.town.preload(id)
    const node = this.starPrefab.create()
    node.name = String(taskId)
    node.setPosition(prop.x, prop.y + starHeight)
    this.starLayer.addChild(node)
    this.starCache[taskId] = node
    const star = node.getComponent(MapStarCtrl)!
    star.init(taskId, () => this.onStarClick(taskId), isVisible)
    star.initState()
    return star
  }

  private onStarClick(taskId: number): void {
    // A guide may have switched it off.
    this.mainScrollView.enabled = true
    this.moveToStar(taskId, undefined, true)
  }

  private starOf(taskId: RowId): MapStarCtrl | undefined {
    const node = this.starCache[Number(taskId)]
    return node?.isValid ? node.getComponent(MapStarCtrl)! : undefined
  }

  // Ways over the map

  private onMoveMapByTask(_event: string, taskId: RowId): void {
    this.moveToStar(taskId)
  }

  /** Brings a star to the middle of the screen. Another way that begins meanwhile ends this one. */
  moveToStar(taskId: RowId, done?: () => void, isFree = false): void {
    const star = this.starCache[Number(taskId)]
    if (!star?.isValid) return
    stopTweens(this.mapMask)
    this.setMask(moving, !isFree)
    this.mapMask.active = true
    const place = star.toWorld()
    this.camera.scrollTo(this.camera.content.toLocal(place.x, place.y), moveSeconds)
    tween(this.mapMask)
      .delay(moveSeconds)
      .call(() => {
        this.setMask(moving, false)
        this.mapMask.active = false
        done?.()
      })
      .start()
  }

  // Building

  /** Shows what a finished task has changed, and then where there is more to build. */
  private onChangeMapProp(_event: string, change: ChangeMapPropData): void {
    const { showMapIds, hideMapIds, nextIds, taskId } = change
    log.info('onChangeMapPropByTask:', taskId)
    this.setMask(building, true)
    const selected = this.starOf(taskId)
    let next: (MapStarCtrl | undefined)[] = []
    tween(this)
      .delay(1)
      .call(() => selected?.hideAni())
      .delay(selected ? 0.7 : 0)
      .call(() => this.town.exit(hideMapIds))
      .delay(hideMapIds.length ? 0.4 : 0)
      .call(() => this.town.enter(showMapIds))
      .delay(0.6)
      .call(() => this.cheer())
      .delay(1.2)
      .call(() => {
        next = nextIds.map(id => this.initMapStar(id, false))
        if (nextIds.length === 0) this.moveToNewest()
        else if (next[0] && !next[0].isLimit) this.moveToStar(next[0].id)
      })
      .delay(moveSeconds)
      .call(() => {
        for (const star of next) star?.showAni()
      })
      .delay(0.7)
      .call(() => this.endBuilding())
      .start()
  }

  private cheer(): void {
    const { heroine } = this
    AudioManager.Instance.playSoundEffectByName('other/person_jump')
    heroine.setAnimation('cheer')
    const hop = tween(heroine.node).by(0.15, { y: 34 }, ease.quadOut).by(0.15, { y: -34 }, ease.quadIn)
    tween(heroine.node)
      .include(hop.repeat(3))
      .delay(0.2)
      .call(() => heroine.setAnimation('idle', true))
      .start()
  }

  private moveToNewest(): void {
    const newest = Object.keys(this.starCache).findLast(id => this.starOf(id)?.node.active)
    if (newest) this.moveToStar(newest)
  }

  private endBuilding(): void {
    this.setMask(building, false)
    const user = UserManager.Instance
    happened('townChanged')
    GiftBagManager.Instance.refreshLvGiftByTask(() => user.checkAutoLevelView(afterBuilding))
  }

  // The guide

  /** Goes on with the main guide, which may continue on the board. */
  newGuidStart(moveTaskId?: RowId): void {
    const user = UserManager.Instance
    if (isOnBoard()) {
      if (!user.getTemporaryData('onceEnterMap')) this.onMergeBtnClick()
      return
    }
    if (!isAtStart()) user.setTemporaryData('onceEnterMap', 1)
    happened('townShown', { id: Number(moveTaskId ?? 0) })
  }

  // Buttons

  onMergeBtnClick(): void {
    this.PlayClickAudio()
    PlatAdaptorManager.Instance.showbannerinter()
    happened('townLeft')
    RedManager.Instance.markSeen('MegerRed')
    UIManager.Instance.ShowWindow(WindowID.UICrossingView, {
      preWindows: [WindowID.UIMapView],
      nextWindow: WindowID.UIMergeView,
    })
  }

  onTaskBtnClick(): void {
    PlatAdaptorManager.Instance.showbox()
    PlatAdaptorManager.Instance.showbannerinter()
    this.PlayClickAudio()
    UIManager.Instance.ShowWindow(WindowID.UINewMergeTaskView, { scene: 1 })
  }

  onSettingBtnClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.ShowWindow(WindowID.UINewSettingView)
  }
}
