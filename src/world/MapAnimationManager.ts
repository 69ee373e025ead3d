import { Prefab } from '../engine/assets/types'
import type { Node } from '../engine/Node'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { instanceOf } from '../host/instances'
import { WorldMapFileId } from './GameConstant'

/** The map that is shown. It plays its scenes. */
export interface Stage {
  playScene(id: number, done: () => void): void
  /** Hides people who wander about, since they talk elsewhere meanwhile. */
  hidePeople(ids: number[]): void
  showPeople(): void
}

/** Cut-scenes of the maps, and the clocks by which things drift there. */
export class MapAnimationManager {
  static get Instance(): MapAnimationManager {
    return instanceOf(MapAnimationManager)
  }

  /** What is seen on the way to the islands. */
  tempNodeCache: Node | null = null
  /** Where scenes are played; none while no map is open. */
  stage: Stage | null = null
  /** The player has skipped what was said before a flight. It counts on the map that comes next, and only there. */
  isTalkSkipped = false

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

  /** Moves the drifting things on by this many seconds. */
  setGroupEdgeTime(seconds: number): void {
    for (const group of this.drifingTimeEdgeArr.keys()) this.drifingTimeEdgeArr[group]! += seconds
  }

  /** Plays a scene on the map. One that leads elsewhere never calls back. */
  showMapAnimation(id: number, done: () => void): void {
    if (this.stage) this.stage.playScene(id, done)
    else done()
  }

  /** Gets the scene of a first arrival ready. The islands can be visited without it, too. */
  preloadTempNode(mapId: number, done: () => void): void {
    if (mapId !== WorldMapFileId.Sky_Island || this.checkMapAnmationCache()) {
      done()
      return
    }
    const use = (overlay: Prefab | null) => {
      this.tempNodeCache = overlay?.create() ?? null
      done()
    }
    LoaderManager.Instance.loadAsset('prefabs', 'prefabs/map/first_tkd_cloud', Prefab, use, undefined, true)
  }

  checkMapAnmationCache(): boolean {
    return !!this.tempNodeCache?.isValid
  }
}
