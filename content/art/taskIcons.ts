import { emoji, type Pictures, stack } from '../../tools/content/draw'
import { buildings } from '../story/buildings'

/** What stands for the building tasks of an area in lists and windows. */
export const taskIconsOf = (area: number): Pictures =>
  Object.fromEntries(
    buildings
      .filter(building => building.area === area)
      .map(({ name, icon }) => [`task/icon/${name}`, stack(120, 120, emoji(icon, 108)).shaded(3)]),
  )
