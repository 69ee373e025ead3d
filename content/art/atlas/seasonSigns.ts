import { seasons } from '../../events/passes'
import { emoji, type Pictures } from '../../kit/draw'

/** The signs of the season passes' experience, for their leaderboards. */
export const pictures: Pictures = Object.fromEntries(
  seasons.map(({ icon }, n) => [`ui/MLA/xp/pass${n + 1}`, emoji(icon, 60)]),
)
