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
      // Those who walk about begin anew with each visit.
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
      // The map stays at hand: it must not go with its window.
      MapManager.Instance.loadMapTemp(map => {
        map?.removeFromParent()
        done()
      })
    },
  })
}

/** Loads the current map; before the first visit, the way there through the sky comes first. */
export function preloadMap(done: () => void): void {
  const world = WorldMapManager.Instance
  const map = world.getCurrentMapId()
  const loadMap = () => MapManager.Instance.preload(done)
  if (world.getIsMapFirstEnter(map)) MapAnimationManager.Instance.preloadTempNode(map, loadMap)
  else loadMap()
}
