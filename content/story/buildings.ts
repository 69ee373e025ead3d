import type { Building, Scene } from '../kit/map/scene'
import { scene as sky } from '../maps/sky'
import { scene as town } from '../maps/town'
import { orders } from './orders'

/** All maps with something to build. */
export const scenes = [town, sky]

export interface PlacedBuilding extends Building {
  scene: Scene
  level: number
}

/** Task numbers follow the levels: 2001 is the first of level 1, 2101 that of level 2. */
const levelOf = (task: number) => Math.floor((task - 2001) / 100) + 1

const lastLevel = Math.max(...Object.keys(orders).map(Number))

/** All buildings in their order, up to the last level for which there are orders. */
export const buildings: PlacedBuilding[] = scenes
  .flatMap(scene => scene.buildings.map(one => ({ ...one, scene, level: levelOf(one.task) })))
  .filter(({ level }) => level <= lastLevel)
  .sort((a, b) => a.task - b.task)
