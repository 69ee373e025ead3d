import { progress } from '../data/progress'
import { SavedSection } from '../data/SavedSection'
import type { Point } from '../engine/Node'
import { log } from '../framework/log'
import { SectionStorage } from '../framework/save/SectionStorage'
import { ConfigManager, type RowId, type RowOf } from '../framework/tables/ConfigManager'
import { ConfigUtils } from '../framework/tables/ConfigUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { instanceOf } from '../host/instances'
import { grantAndShowAwards } from '../rewards/awards'
import { provideCurrentMap } from './currentMap'
import { MapManager } from './MapManager'

interface WorldMapData {
  worldAreaId: number
  /** Map files that the player has seen. */
  isFirstEnter: Record<string, number>
  isAreaGetAward: Record<string, number>
}

/** The areas of the world. Each lies on one of the map files. */
export class WorldMapManager extends SavedSection<WorldMapData> {
  static get Instance(): WorldMapManager {
    return instanceOf(WorldMapManager)
  }

  protected readonly key = 'worldMapData'

  protected fresh(): WorldMapData {
    return { worldAreaId: 1, isFirstEnter: { 1: 1 }, isAreaGetAward: {} }
  }

  override init(stored: WorldMapData | null | undefined): void {
    // Records without map files are too old to be used.
    super.init(stored?.isFirstEnter ? stored : null)
  }

  /** The map file of the area where the player is. */
  getCurrentMapId(): number {
    return this.getMapIdFormArea(this.data.worldAreaId)
  }

  /** The map file on which an area lies; the first one for areas that nobody knows. */
  getMapIdFormArea(areaId: RowId | undefined): number {
    return this.area(areaId)?.mapFileId ?? 1
  }

  getIsMapFirstEnter(mapId: number): boolean {
    return !this.data.isFirstEnter[mapId]
  }

  /** Whether an area is open: some wait for a task. */
  checkIsOpen(areaId: RowId | undefined): boolean {
    const row = this.area(areaId)
    if (!row) return false
    return !row.unlockTask || progress().finished().includes(row.unlockTask)
  }

  /** Whether a map file can be visited. The first one always can. */
  checkIsMapOpen(mapId: number): boolean {
    const first = ConfigManager.Instance.getDataByID('mapFiles', mapId)?.firstArea
    return mapId === 1 || this.checkIsOpen(first)
  }

  getCurrentWorldAreaId(): number {
    return this.data.worldAreaId
  }

  /** The first area of a map file. */
  getWorldMapFirstArea(mapId: number): RowOf<'worldMapArea'> | undefined {
    return this.areasOf(mapId)[0]
  }

  setMapFirstEneter(mapId: number): void {
    this.data.isFirstEnter[mapId] = 1
    this.saveData()
  }

  /** The sides of a map; 0 for one whose size isn't two numbers. */
  getMapSize(mapId: number): Point {
    const [x, y, ...more] = ConfigManager.Instance.getDataByID('mapFiles', mapId)?.mapSize ?? []
    return x === undefined || y === undefined || more.length > 0 ? { x: 0, y: 0 } : { x, y }
  }

  setCurrentArea(areaId: RowId): void {
    this.data.worldAreaId = areaId
    this.saveData()
  }

  // Places

  /** Where an area is looked at; the middle of the map while its file hasn't been read. */
  getAreaMapPos(areaId: RowId): Point {
    const row = this.area(areaId)
    const point = row && MapManager.Instance.getMapItemPathById(row.areaId, row.mapFileId)
    return point ? { x: point.x, y: point.y } : { x: 0, y: 0 }
  }

  /** Puts the player into the open area that is nearest to a place on the current map. */
  setAreaIdFromPos({ x, y }: Point): void {
    let [best, distance] = [1, 999_999]
    for (const { id } of this.areasOf(this.getCurrentMapId())) {
      if (!this.checkIsOpen(id)) continue
      const position = this.getAreaMapPos(id)
      const far = Math.hypot(position.x - x, position.y - y)
      log.debug('setAreaIdFromPos', id, far)
      if (far < distance) [best, distance] = [id, far]
    }
    this.setCurrentArea(best)
  }

  /** Lets the map open on an area. */
  setMapJumpPosArea(areaId: RowId): void {
    const scale = MapManager.Instance.getViewScale()
    const { x, y } = this.getAreaMapPos(areaId)
    MapManager.Instance.setViewPos({ x: -x * scale, y: -y * scale })
  }

  /** Takes the player to an area, and there to the star of a task. */
  toWorldArea(
    areaId: RowId,
    preWindows: WindowID[] = [WindowID.UIWorldMapView],
    moveTaskId?: RowId,
    refreshAborn?: number,
  ): void {
    const before = this.getCurrentMapId()
    this.setCurrentArea(areaId)
    const mapId = this.getCurrentMapId()
    const isPreloadMapFile = mapId !== before
    // The file of another map may still have to be read.
    MapManager.Instance.whenRead(mapId, () => this.setMapJumpPosArea(areaId))
    const isFromMap = preWindows.includes(WindowID.UIMapView)
    UIManager.Instance.ShowWindow(WindowID.UICrossingView, {
      preWindows,
      nextWindow: WindowID.UIMapView,
      isPreloadMapFile,
      mapToMap: isFromMap ? MapManager.Instance.getMapTempCache(before) : undefined,
      moveTaskId,
      refreshAborn,
    })
  }

  // What a whole area brings

  /** 1 when an area's award can be claimed, -1 when it has been, -2 when something is still to be built. */
  isAreaHaveAward(areaId: RowId): 1 | -1 | -2 {
    if (this.data.isAreaGetAward[areaId]) return -1
    const tasks = ConfigManager.Instance.getDataByField('task', 'worldMapArea', areaId).filter(
      row => !row.actId,
    )
    const isWhole = tasks.length > 0 && tasks.every(({ id }) => isFinished(id))
    return isWhole && this.hasAward(areaId) ? 1 : -2
  }

  /** Whether the area brings anything at all. */
  hasAward(areaId: RowId): boolean {
    return !!ConfigManager.Instance.getDataByID('drop', this.area(areaId)?.fullAward)
  }

  /** Pays the award of an area, once. */
  getAreaAward(areaId: RowId): void {
    if (this.isAreaHaveAward(areaId) !== 1) return
    const data = ConfigUtils.getItemInfoByDropId(this.area(areaId)!.fullAward!, 'drop')
    // Marked and granted together, no matter when somebody closes the game.
    SectionStorage.Instance.inOneSave(() => {
      this.data.isAreaGetAward[areaId] = 1
      this.saveData()
      grantAndShowAwards({ msg: 'worldMapArea', data, isHead: false })
    })
  }

  /** Whether the other areas can be visited: players have to build the helicopter first. */
  isOpenWorldMapButton(): boolean {
    const tasks = ConfigManager.Instance.getDataByID('system', 'worldMap')?.openTask ?? []
    return tasks.length > 0 && tasks.every(isFinished)
  }

  isHaveRedPoint(): boolean {
    return ConfigManager.Instance.getDataByLimit('worldMapArea', () => true).some(
      ({ id }) => this.isAreaHaveAward(id) === 1,
    )
  }

  private areasOf(mapId: number): RowOf<'worldMapArea'>[] {
    return ConfigManager.Instance.getDataByField('worldMapArea', 'mapFileId', mapId)
  }

  private area(areaId: RowId | undefined): RowOf<'worldMapArea'> | undefined {
    return ConfigManager.Instance.getDataByID('worldMapArea', areaId)
  }
}

const isFinished = (task: RowId) => progress().finished().includes(task)

provideCurrentMap(() => WorldMapManager.Instance.getCurrentMapId())
