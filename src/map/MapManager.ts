import { instanceOf } from '../host/instances'

/** The home map. The town is a single picture yet, which its window brings along. */
export class MapManager {
  static get Instance(): MapManager {
    return instanceOf(MapManager)
  }

  /** Gets the current map ready to be shown. */
  preload(done: () => void): void {
    done()
  }
}
