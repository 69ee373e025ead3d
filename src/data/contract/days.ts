const dayMs = 86_400_000
/** How much earlier than a day of UTC a day of the game begins: at 04:00 in UTC+8. */
const aheadMs = 4 * 3_600_000

/** The number of a day. On leaderboards and gift boards it changes at the same moment everywhere. */
export const gameDay = (time: number) => Math.floor((time + aheadMs) / dayMs)

export const msOfDay = (time: number) => (time + aheadMs) % dayMs
