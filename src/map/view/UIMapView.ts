import { UserManager } from '../../data/UserManager'
import { assets } from '../../engine/assets/assets'
import { hideUntilLoaded } from '../../engine/assets/hideUntilLoaded'
import type { Prefab } from '../../engine/jsx/build'
import type { Node, Point } from '../../engine/Node'
import { snapshot } from '../../engine/snapshot'
import type { Sprite } from '../../engine/widgets/Sprite'
import { screenRectIn } from '../../engine/widgets/screenRectIn'
import { AppUtils } from '../../framework/AppUtils'
import { play } from '../../framework/acts/Script'
import { AudioManager } from '../../framework/assets/AudioManager'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import { log } from '../../framework/log'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { defineLanding } from '../../framework/registers/landings'
import { tellGuides } from '../../framework/registers/moments'
import { RedManager } from '../../framework/registers/RedManager'
import type { RowId } from '../../framework/tables/ConfigManager'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { isAtGuideStart, isGuideOnBoard, isMainGuideRunning } from '../../guide/script'
import type { UINewDialogPanel } from '../../guide/story/UINewDialogPanel'
import { isTownFree } from '../../guide/townFree'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { GiftBagManager } from '../../shop/GiftBagManager'
import { type ChangeMapPropData, TaskManager } from '../../tasks/TaskManager'
import { isBuilding, type Task } from '../../tasks/taskRows'
import { currentMapId } from '../../world/currentMap'
import { HouseType, WorldMapFileId } from '../../world/GameConstant'
import { MapAnimationManager } from '../../world/MapAnimationManager'
import { MapManager } from '../../world/MapManager'
import { UIMapPath } from '../../world/UIMapPath'
import { WorldMapManager } from '../../world/WorldMapManager'
import { showNewFurniture } from '../furniture/showNewFurniture'
import { NpcAutoMoveManager } from '../NpcAutoMoveManager'
import { MapPeople } from '../people/MapPeople'
import { item } from '../scene/item'
import { MapCloudCtrl } from '../scene/MapCloudCtrl'
import { MapSprite } from '../scene/MapSprite'
import { offerAfterBoard } from './boardOffers'
import { playBuilding, tellStory } from './buildingScript'
import { showLocks, tapActionOfBadge } from './CloudLock'
import { isFlightWhole, playScene, showFlight } from './cutScenes'
import type { MapCamera } from './MapCamera'
import { MapStarCtrl } from './MapStarCtrl'
import { dueStory } from './mapStory'

declare module '../../framework/windows/payloads' {
  interface EventPayloads {
    /** Shows the star of a task, and `opens` its window there. */
    [GameEvent.MoveMapByTask]: [taskId: RowId, opens?: boolean]
  }
  interface WindowPayloads {
    [WindowID.UIMapView]: MapParam | undefined
  }
}

interface MapParam {
  /** The star that the player wants to see. */
  moveTaskId?: RowId
  /** The player comes back from the board. */
  mergeToMap?: boolean
  /** There is new furniture to show. */
  refreshAborn?: number
}

/** How high stars float above the foot of what they stand for. */
const starHeight = 50
/** The place of a star whose task has none on the map. */
const nowhere: Point = { x: -1030, y: -430 }
/** The zoom at which to show what is built inside a house, and that for its roof. */
const zoomOf: Partial<Record<HouseType, number>> = { [HouseType.Room]: 0.82, [HouseType.Roof]: 0.78 }
/** The key for `checkAutoLevelView` after a building. */
const afterBuilding = 2
const firstScale = 0.78
/** The conversation on the first flight to the islands. */
const firstFlight = 4101
/** Seconds that players who come back from the board have to look around before a window opens. */
const offerDelay = 0.5

/** The home map: it scrolls and zooms, has a star wherever something can be built, and leads everywhere else. */
export class UIMapView extends UIBase<MapParam> {
  /** The map with all that lies around it. */
  root!: Node
  /** A still picture that replaces `root`. */
  renderSpriteNode!: Sprite
  camera!: MapCamera
  /** The middle of the visible part of the map. */
  viewPoint!: Node
  /** Keeps touches off the map while the view moves. */
  mapMask!: Node
  starPrefab!: Prefab
  lockPrefab!: Prefab
  sitePrefab!: Prefab
  taskFrame!: Node
  mergeFrame!: Node
  mergeBtn!: Node
  /** The map, which outlives this window. */
  mapNode: Node | null = null
  starLayer: Node | null = null
  cloudComp: MapCloudCtrl | null = null
  /** The star of every building task that is on offer. */
  readonly starCache: Record<number, Node> = {}
  people: MapPeople | null = null
  /** The task of the star that was tapped last. */
  curSelectId = 0
  /** The player has reached a level and hasn't seen yet what it opens. */
  private hasRisen = false
  /** The mask of `travel` is up. */
  private isMasked = false

  override onLoad(): void {
    this.UIType = UIType.Fixed
    // Other windows show the same map, so it doesn't go with this one.
    this.OnClose = () => this.mapNode?.removeFromParent()
    defineLanding('prop', { point: () => this.mergeBtn.toWorld(), way: 'drop', isFixed: true }, this)
    if (AppUtils.hasDevHooks && AppUtils.isTest) {
      LoaderManager.Instance.loadPrefab('prefabs/items/testBtn', panel => {
        if (panel && this.isValid) this.node.addChild(panel)
      })
    }
  }

  override get isLaidOut(): boolean {
    return this.mapNode !== null && isFlightWhole()
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
    this.people?.leave()
    this.setMask(false)
    this.hideBgRenderBlur()
    const scenes = MapAnimationManager.Instance
    if (scenes.stage === this) scenes.stage = null
  }

  override Show(data: MapParam = {}): void {
    PlatAdaptorManager.Instance.showbannerinter()
    super.Show(data)
    const events = EventMonitor.Instance
    events.ClearTarget(this)
    events.on(GameEvent.ChangeMapProp, this.onChangeMapProp, this)
    events.on(GameEvent.MoveMapByTask, this.onMoveMapByTask, this)
    events.on(GameEvent.RefreshAborn, () => showNewFurniture(this), this)
    events.on(GameEvent.CloseUI, this.onCloseUI, this)
    events.on(GameEvent.CheckDialogByLevel, this.onCloseUI, this)
    events.on(GameEvent.OnUpdateLevel, this.onUpdateLevel, this)
    if (data.mergeToMap) this.scheduleOnce(offerAfterBoard, offerDelay)
    MapManager.Instance.loadMapTemp(map => {
      if (this.isValid) this.showMap(map, data)
    })
  }

  override onOrientationChange(): void {
    if (this.mapNode) this.camera.restoreView()
  }

  private showMap(map: Node, { moveTaskId, refreshAborn }: MapParam): void {
    this.mapNode = map
    // A building script that was cut short may have left the wrong things visible.
    MapManager.Instance.refreshMapByProp()
    this.camera.show(map)
    this.initAllStar()
    MapManager.Instance.setMapPath(map.child('path')!.getComponent(UIMapPath)!)
    this.people ??= new MapPeople(this)
    this.cloudComp = map.child('cloud')!.getComponent(MapCloudCtrl)!
    this.cloudComp.init()
    this.cloudComp.tapActionOf = taskId => tapActionOfBadge(this.starLayer!, taskId)
    this.showLocks()
    MapAnimationManager.Instance.stage = this
    // On the first visit, the arrival comes before anything else.
    const isArriving = this.showFirstEnterTalk()
    if (moveTaskId && !isArriving) this.moveToStar(moveTaskId, () => this.openStar(moveTaskId))
    else if (refreshAborn) showNewFurniture(this)
    this.newGuidStart(moveTaskId)
    // New players hear the story before they can touch anything.
    if (!isArriving) this.scheduleOnce(this.onCloseUI, isAtGuideStart() ? 0 : 1)
  }

  // Stories that begin by themselves

  /** On their first visit to the islands, people talk on the way. */
  private showFirstEnterTalk(): boolean {
    const scenes = MapAnimationManager.Instance
    const { isTalkSkipped } = scenes
    scenes.isTalkSkipped = false
    const isFirst =
      currentMapId() === WorldMapFileId.Sky_Island &&
      WorldMapManager.Instance.getIsMapFirstEnter(WorldMapFileId.Sky_Island)
    if (!isFirst || !scenes.checkMapAnmationCache()) return false
    showFlight(this)
    UIManager.Instance.ShowWindow<UINewDialogPanel>(WindowID.UINewDialogPanel, firstFlight, talk => {
      if (isTalkSkipped) talk.OnClickBtnSkip()
    })
    return true
  }

  /** Called when windows close: a story or a new star may be due. */
  readonly onCloseUI = () => {
    // Waits a frame, until the window that is closing has gone.
    this.scheduleOnce(() => {
      // Windows that are opening come first. Asks again, since they may close without an event.
      if (UIManager.Instance.isOpening) return this.onCloseUI()
      // New players hear the story before the guide leads them. All else waits for both.
      if (!isMainGuideRunning() && isTownFree() && !this.checkDialogByLevel()) this.showNewStar()
    }, 0)
  }

  /** Plays a story that was cut off, or that of a level that the player has reached, one at a time. */
  checkDialogByLevel(): boolean {
    const row = dueStory()
    if (!row) return false
    const script = play(tellStory(this.camera, row.id), { mask: 'levelStory', node: this.node })
    script.done.then(isWhole => isWhole && this.onCloseUI())
    return true
  }

  /** Shows the star that a new level has opened, as it appears. */
  private showNewStar(): void {
    const star = this.hasRisen ? this.newestStar() : undefined
    this.hasRisen = false
    if (!star?.isOpen) return
    star.node.active = false
    const travel = { run: (done: () => void) => this.moveToStar(star.id, done, true) }
    const appear = { run: (done: () => void) => star.showAni(done) }
    play([travel, appear], { mask: 'newStar', node: this.node })
  }

  playScene(id: number, done: () => void): void {
    playScene(this, id, done)
  }

  hidePeople(ids: number[]): void {
    NpcAutoMoveManager.Instance.tempHideNpc(ids)
  }

  showPeople(): void {
    NpcAutoMoveManager.Instance.tempShowAllNpc()
  }

  // All that lies around the map

  private get controls(): (Node | null | undefined)[] {
    const sides = ['leftLayOut', 'rightLayOut', 'rightTopLayOut', 'atlasFrame']
    const bar = UIManager.Instance.FindWindow(WindowID.UITopView)?.node
    return [...sides.map(name => this.root.child(name)), this.taskFrame, this.mergeFrame, this.starLayer, bar]
  }

  hideAllUI(): void {
    for (const node of this.controls) if (node) node.active = false
  }

  showAllUI(): void {
    for (const node of this.controls) {
      if (!node) continue
      node.active = true
      hideUntilLoaded(node)
    }
  }

  /** Puts a still picture in the place of the map and all that lies around it. */
  showBgRenderBlur(): void {
    this.hideBgRenderBlur()
    this.renderSpriteNode.frame = snapshot(this.root, screenRectIn(this.root))
    this.root.active = !this.renderSpriteNode.frame
  }

  hideBgRenderBlur(): void {
    const still = this.renderSpriteNode.spriteFrame
    this.renderSpriteNode.frame = null
    still?.texture.destroy(true)
    this.root.active = true
  }

  // Stars

  private initAllStar(): void {
    this.starLayer = this.mapNode!.child('star')!
    this.starLayer.destroyChildren()
    for (const id of TaskManager.Instance.getCurTaskList()) this.initMapStar(id)
  }

  private onUpdateLevel(): void {
    this.hasRisen = true
    this.showLocks()
  }

  /** Shows on the next clouds at which level they go. */
  private showLocks(): void {
    if (this.starLayer && this.cloudComp) showLocks(this.starLayer, this.lockPrefab, this.cloudComp)
  }

  /** Puts a star over what a building task builds, or else over what it clears away. Orders have none. */
  initMapStar(taskId: number, isVisible = true): MapStarCtrl | undefined {
    const row = TaskManager.Instance.getTaskDataById(taskId)
    const point = row && isBuilding(row) && this.clacMapViewPos(row)
    if (!point) return undefined
    for (const id of row.mapShowId) preload(id)
    const node = this.starPrefab.create()
    node.name = String(taskId)
    node.setPosition(point.x, point.y)
    this.starLayer!.addChild(node)
    this.starCache[taskId] = node
    const star = node.getComponent(MapStarCtrl)!
    star.init(taskId, () => this.onStarClick(taskId), isVisible)
    star.initState()
    return star
  }

  /** Where the star of a task stands; undefined when the map lacks what it builds. */
  clacMapViewPos(row: Task): Point | undefined {
    const [propId] = [...row.mapShowId, ...row.mapHideId]
    if (!propId) {
      log.warn('任务id地图未配置', row.id)
      return nowhere
    }
    const prop = MapManager.Instance.getPropNode(propId)
    if (!prop) {
      log.warn('propId不存在', row.id, propId)
      return undefined
    }
    const picture = prop.getComponentInChildren(MapSprite)?.node ?? prop
    const world = picture.toWorld()
    const point = this.starLayer!.toLocal(world.x, world.y)
    return { x: point.x, y: point.y + starHeight }
  }

  private onStarClick(taskId: number): void {
    this.curSelectId = taskId
    // Loads the dust again, in case it has left memory.
    assets.loadPrefabContent(this.sitePrefab).catch(() => {})
    // A guide may have switched it off.
    this.camera.scroll.enabled = true
    this.moveToStar(taskId, undefined, true)
  }

  private starOf(taskId: RowId): MapStarCtrl | undefined {
    const node = this.starCache[taskId]
    return node?.isValid ? node.getComponent(MapStarCtrl)! : undefined
  }

  /** The newest visible star besides this one, if possible one that doesn't wait for a level. */
  newestStar(but?: RowId): MapStarCtrl | undefined {
    const stars = Object.keys(this.starCache)
      .map(Number)
      .flatMap(id => this.starOf(id) ?? [])
    const seen = stars.filter(({ id, node }) => node.active && id !== but)
    return seen.findLast(({ isOpen }) => isOpen) ?? seen.at(-1)
  }

  hideStar(taskId: RowId, done: () => void): void {
    const star = this.starOf(taskId)
    if (star) star.hideAni(done)
    else {
      log.warn('无目标星星', taskId)
      done()
    }
  }

  // Ways over the map

  private onMoveMapByTask(_event: string, taskId: RowId, opens = false): void {
    this.moveToStar(taskId, () => opens && this.openStar(taskId))
  }

  /** Opens the window of a star, as a tap does. */
  private openStar(taskId: RowId): void {
    const star = this.starOf(taskId)
    if (star?.node.active) star.clickEvent()
  }

  /** Centres a star, even one that is about to appear. Does nothing for a task without one. */
  moveToStar(taskId: RowId, done?: () => void, isFree = false): void {
    const star = this.starOf(taskId)
    if (!star || star.isLimit) {
      done?.()
      return
    }
    this.travel(this.camera.nodeToContent(star.node), isFree, () => {
      this.changeMapScaleByTask(taskId)
      done?.()
    })
  }

  /** Centres something on the map, with `isNear` at a zoom that shows it. */
  moveToMapId(propId: RowId, done?: () => void, isNear = false): void {
    const prop = MapManager.Instance.getPropNode(propId)
    if (!prop) {
      done?.()
      return
    }
    this.travel(this.camera.nodeToContent(prop), false, () => {
      const type = prop.getComponent(item)!.itemType
      const { scale } = this.camera
      if (isNear && type === HouseType.Room && scale < 0.9) this.camera.mapScaleTo(0.9)
      if (isNear && type === HouseType.Roof && scale > 0.5) this.camera.mapScaleTo(0.5)
      done?.()
    })
  }

  /** Moves the view and blocks touches on the map meanwhile. Another movement replaces this one. */
  private travel(point: Point, isFree: boolean, done: () => void): void {
    this.setMask(!isFree)
    this.mapMask.active = true
    this.camera.moveTo(point, () => {
      this.setMask(false)
      this.mapMask.active = false
      this.people?.roleInWin()
      done()
    })
  }

  /** Raises or lowers the mask once, even if another movement begins or the window closes meanwhile. */
  private setMask(isShow: boolean): void {
    if (this.isMasked === isShow) return
    this.isMasked = isShow
    EventMonitor.Instance.Dispach(GameEvent.ChangeGameMaskState, { isShow, pos: 'moveToStar' })
  }

  /** Zooms so that one sees what a task builds: rooms from close up, roofs from afar. */
  changeMapScaleByTask(taskId: RowId): void {
    const row = TaskManager.Instance.getTaskDataById(taskId)
    const types = [...(row?.mapShowId ?? []), ...(row?.mapHideId ?? [])].map(
      id => MapManager.Instance.getPropNode(id)?.getComponent(item)?.itemType ?? HouseType.None,
    )
    const type = types.find(one => one !== HouseType.None)
    const scale = type && zoomOf[type]
    if (!scale) return
    const isFar = type === HouseType.Room ? this.camera.scale < scale : this.camera.scale > scale
    if (isFar) this.camera.mapScaleTo(scale)
  }

  // Building

  private onChangeMapProp(_event: string, change: ChangeMapPropData): void {
    const { taskId } = change
    log.info('onChangeMapPropByTask:', taskId)
    playBuilding(this, change).done.then(isWhole => isWhole && this.afterBuilding())
  }

  /** Lets everybody who is near clap for a new building. */
  cheer(done: () => void): void {
    AudioManager.Instance.playSoundEffectByName('other/person_jump')
    if (this.people) this.people.clap(done)
    else done()
  }

  /** Offers what a building has brought. After a flight, this waits until people have landed. */
  afterBuilding(): void {
    this.showLocks()
    const user = UserManager.Instance
    tellGuides('townChanged')
    GiftBagManager.Instance.refreshLvGiftByTask(() => user.checkAutoLevelView(afterBuilding))
  }

  // The guide

  /** Goes on with the main guide, which may continue on the board. */
  newGuidStart(moveTaskId?: RowId): void {
    const user = UserManager.Instance
    // Moves the view a little nearer for new players.
    if (isAtGuideStart()) this.camera.mapScaleTo(firstScale)
    if (isGuideOnBoard()) {
      if (!user.getTemporaryData('onceEnterMap')) this.onMergeBtnClick()
      return
    }
    if (!isAtGuideStart()) user.setTemporaryData('onceEnterMap', 1)
    tellGuides('townShown', { id: moveTaskId ?? 0 })
  }

  // Buttons

  onMergeBtnClick(): void {
    this.PlayClickAudio()
    PlatAdaptorManager.Instance.showbannerinter()
    tellGuides('townLeft')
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
}

/** Loads the picture of something that may soon be built. */
function preload(propId: number): void {
  const sprite = MapManager.Instance.getPropNode(propId)?.getComponentInChildren(MapSprite)
  const atlas = assets.bundle('atlas')
  const path = sprite && atlas?.pathOf(sprite.sfUuid.replace('??', ''))
  const picture = path ? atlas!.picture(path) : null
  // A picture that failed to load is requested again when it is built.
  picture?.load(true).catch(() => {})
}
