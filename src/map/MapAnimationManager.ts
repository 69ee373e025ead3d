import { instanceOf } from '../host/instances'

/** Cut-scenes of the maps, and the clocks by which things drift there. */
export class MapAnimationManager {
  static get Instance(): MapAnimationManager {
    return instanceOf(MapAnimationManager)
  }

  /** A clock for each group of drifting things, in seconds. */
  readonly drifingTimeEdgeArr = [1.4, 2.6, 4.2, 5.8, 7.4, 8.6]
  readonly drifingSpeed = 10
  readonly drifingY = 50

  getDrifingTimeEdge(group: number): number {
    return this.drifingTimeEdgeArr[group] ?? this.drifingTimeEdgeArr[0]!
  }

  getDrifingSpeed(): number {
    return this.drifingSpeed
  }

  getDrifingY(): number {
    return this.drifingY
  }

  /** Moves the drifting things on by so many seconds. */
  setGroupEdgeTime(seconds: number): void {
    for (const group of this.drifingTimeEdgeArr.keys()) this.drifingTimeEdgeArr[group]! += seconds
  }

  /** Plays a scene on the map. */
  showMapAnimation(_id: number, done: () => void): void {
    done()
  }

  /** Gets the scene of a first arrival ready. */
  preloadTempNode(_mapId: number, done: () => void): void {
    done()
  }
}
