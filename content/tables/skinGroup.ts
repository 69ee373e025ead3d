import type { Tables } from '../../src/framework/tables/Tables'
import { furniture as all, type GroupName } from '../drawings/furniture'
import { furnitureOf } from '../kit/map/props'
import { scene } from '../maps/town'

const groups = Object.keys(all) as GroupName[]
/** The id of the first group. Saves store these ids. */
const firstGroup = 30
const bubbleGap = 24

/** The groups of looks. Of each group, one look stands on the map at a time. */
export const rows: Tables['skinGroup'] = Object.fromEntries(
  furnitureOf(scene).map(({ group, height }) => {
    const number = groups.indexOf(group) + 1
    const furniture = [1, 2, 3, 4].map(look => 10 * number + look).join('|')
    return [
      firstGroup + number - 1,
      { name: all[group].name, furniture, worldMapId: scene.id, offset: `0,${height + bubbleGap}` },
    ]
  }),
)
