import { progress } from '../data/progress'
import { SavedSection } from '../data/SavedSection'
import { ConfigManager, type RowId } from '../framework/ConfigManager'
import { UIManager } from '../framework/UIManager'
import { WindowID } from '../framework/WindowID'
import { instanceOf } from '../host/instances'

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
    // Older records know nothing of map files.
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
    return !row.unlockTask || progress().finished().includes(Number(row.unlockTask))
  }

  /** Whether a map file can be visited. The first one always can. */
  checkIsMapOpen(mapId: number): boolean {
    const first = ConfigManager.Instance.getDataByID('mapFiles', mapId)?.firstArea
    return mapId === 1 || this.checkIsOpen(first)
  }

  /** Takes the player to an area, and there to the star of a task. */
  toWorldArea(areaId: RowId, preWindows: WindowID[] = [WindowID.UIWorldMapView], moveTaskId?: RowId): void {
    const before = this.getCurrentMapId()
    this.data.worldAreaId = Number(areaId)
    this.saveData()
    UIManager.Instance.ShowWindow(WindowID.UICrossingView, {
      preWindows,
      nextWindow: WindowID.UIMapView,
      isPreloadMapFile: this.getCurrentMapId() !== before,
      moveTaskId,
    })
  }

  private area(areaId: RowId | undefined) {
    return ConfigManager.Instance.getDataByID('worldMapArea', areaId)
  }
}
