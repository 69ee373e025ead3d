import { festivals } from '../../festivals/all'
import { boardPictures } from '../../festivals/kit/pictures'
import type { Pictures } from '../../kit/draw'

/** Two for each festival, which are needed at different times: its items, and the board with what is around it. */
export const groups: Record<string, Pictures> = Object.fromEntries(
  festivals.flatMap(festival => [
    [`activityItem${festival.id}`, festival.look.things],
    [`festival${festival.id}`, boardPictures(festival)],
  ]),
)
