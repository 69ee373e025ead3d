import { SavedSection } from '../data/SavedSection'
import type { Node } from '../engine/Node'
import { instanceOf } from '../host/instances'

/** Where the player last looked at the map, and what its people were doing. */
interface MapUserData {
  viewPos: { x: number; y: number }
  scale: number
  recordNpcActId: Record<string, number>
}

/** The home map. The town is a single picture yet, which its window brings along. */
export class MapManager extends SavedSection<MapUserData> {
  static get Instance(): MapManager {
    return instanceOf(MapManager)
  }

  protected readonly key = 'mapUserData'

  protected fresh(): MapUserData {
    return { viewPos: { x: 765, y: 422 }, scale: 0.75, recordNpcActId: { 2: 0, 3: 0, 4: 0 } }
  }

  /** Gets the current map ready to be shown. */
  preload(done: () => void): void {
    done()
  }

  /** Hands over the nodes of the current map, which stay when its window goes. */
  loadMapTemp(done: (map: Node | null) => void): void {
    done(null)
  }
}
