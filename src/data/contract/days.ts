const dayMs = 86_400_000
/** A day of the game begins so long before that of UTC: at 04:00 of UTC+8. */
const aheadMs = 4 * 3_600_000

/** The number of a day. Leaderboards and boards of presents have the same days everywhere. */
export const gameDay = (time: number) => Math.floor((time + aheadMs) / dayMs)

export const msOfDay = (time: number) => (time + aheadMs) % dayMs
