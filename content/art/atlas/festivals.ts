import { festivals } from '../../festivals/all'
import { boardPictures } from '../../festivals/kit/pictures'
import type { Pictures } from '../../kit/draw'

/** Two groups for each festival, needed at different times: its items, and its board with the scenery. */
export const groups: Record<string, Pictures> = Object.fromEntries(
  festivals.flatMap(festival => [
    [`activityItem${festival.id}`, festival.look.things],
    [`festival${festival.id}`, boardPictures(festival)],
  ]),
)
