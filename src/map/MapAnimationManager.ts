import { instanceOf } from '../host/instances'

/** Cut-scenes and drifting groups of the map. There are none yet. */
export class MapAnimationManager {
  static get Instance(): MapAnimationManager {
    return instanceOf(MapAnimationManager)
  }

  /** Moves the drifting groups on by so many seconds. */
  setGroupEdgeTime(_seconds: number): void {}

  /** Plays a scene on the map. */
  showMapAnimation(_id: number, done: () => void): void {
    done()
  }

  /** Gets the scene of a first arrival ready. */
  preloadTempNode(_mapId: number, done: () => void): void {
    done()
  }
}
