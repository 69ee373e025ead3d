import { seasons } from '../../events/passes'
import { emoji, type Pictures } from '../../kit/draw'

/** What the passes count in, for their leaderboards. */
export const pictures: Pictures = Object.fromEntries(
  seasons.map(({ icon }, n) => [`ui/MLA/xp/pass${n + 1}`, emoji(icon, 60)]),
)
