import { play } from '../../framework/acts/Script'
import { FurnitureSkinManager } from '../../looks/FurnitureSkinManager'
import { MapManager } from '../../world/MapManager'
import { playEntrances, playExits } from '../view/buildingScript'
import type { UIMapView } from '../view/UIMapView'

/** At this zoom one sees what stands in a room. */
const nearScale = 0.9
const wayLimit = 4

/** Brings something on the map to the middle of the screen, and up close. */
export function zoomInOn(map: UIMapView, propId: number, done: () => void): void {
  map.moveToMapId(propId, () => {
    if (map.camera.scale < nearScale) map.camera.mapScaleTo(nearScale, done)
    else done()
  })
}

/** Goes where new furniture waits to be shown, and lets it take the place of the old. */
export function showNewFurniture(map: UIMapView): void {
  const furniture = FurnitureSkinManager.Instance
  const change = furniture.checkNewFurniture()
  if (!change || !map.mapNode) return
  // What is chosen from here on is shown the next time.
  furniture.clearNewFurnitureCache()
  const { showMapIds, hideMapIds } = change
  play(
    [
      { run: (done: () => void) => zoomInOn(map, showMapIds[0]!, done), limit: wayLimit },
      playExits(hideMapIds),
      playEntrances(showMapIds),
      () => MapManager.Instance.refreshMapByProp([...hideMapIds, ...showMapIds]),
    ],
    { mask: 'changeAborn', node: map.node },
  )
}
