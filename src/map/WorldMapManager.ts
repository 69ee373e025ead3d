import { SavedSection } from '../data/SavedSection'
import { instanceOf } from '../host/instances'

interface WorldMapData {
  worldAreaId: number
  isFirstEnter: Record<string, number>
  isAreaGetAward: Record<string, unknown>
}

/** The areas of the world, and which of the two map files is shown. */
export class WorldMapManager extends SavedSection<WorldMapData> {
  static get Instance(): WorldMapManager {
    return instanceOf(WorldMapManager)
  }

  protected readonly key = 'worldMapData'

  protected fresh(): WorldMapData {
    return { worldAreaId: 1, isFirstEnter: { 1: 1 }, isAreaGetAward: {} }
  }

  /** The map file that is shown. */
  getCurrentMapId(): number {
    return 1
  }

  getIsMapFirstEnter(mapId: number): boolean {
    return !this.data.isFirstEnter[mapId]
  }
}
