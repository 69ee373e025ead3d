import { stopTweens } from '../engine/Tween'
import { defineScreen } from '../framework/registers/screens'
import { WindowID } from '../framework/windows/WindowID'
import { MapAnimationManager } from '../world/MapAnimationManager'
import { MapManager } from '../world/MapManager'
import { WorldMapManager } from '../world/WorldMapManager'
import { NpcAutoMoveManager } from './NpcAutoMoveManager'

/** Tells what the curtain has to do on the way to the map, and away from it. */
export function defineMapScreen(): void {
  defineScreen(WindowID.UIMapView, {
    prepare({ isPreloadMapFile }, done) {
      // People who walk about start anew with each visit.
      NpcAutoMoveManager.Instance.removeAll()
      if (isPreloadMapFile) preloadMap(done)
      else done()
    },
    leave({ mapToMap, preWindows }, done) {
      NpcAutoMoveManager.Instance.removeAll()
      if (mapToMap) {
        stopTweens(mapToMap)
        mapToMap.removeFromParent()
      }
      if (mapToMap || preWindows?.length !== 1) return done()
      // Takes the map out of its window, so that it isn't destroyed with it.
      MapManager.Instance.loadMapTemp(map => {
        map?.removeFromParent()
        done()
      })
    },
  })
}

/** Loads the current map. Before the first visit, the scene of the flight there is loaded first. */
export function preloadMap(done: () => void): void {
  const world = WorldMapManager.Instance
  const map = world.getCurrentMapId()
  const loadMap = () => MapManager.Instance.preload(done)
  if (world.getIsMapFirstEnter(map)) MapAnimationManager.Instance.preloadTempNode(map, loadMap)
  else loadMap()
}
