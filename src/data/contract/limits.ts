/** How many points a leaderboard takes at once: many things can be gathered first and used later. */
export const mostPoints = 5000

/**
 * The name of each claim of a place on a leaderboard, see `idempotencyKey`. Since it is the same on all devices, any of
 * them can ask again for what the player's save doesn't have.
 */
export const placeClaimKey = 'place'
/** The state of a place that was claimed by this name. Others that were claimed have 1. */
export const claimedWithKey = 2

/** Players are ranked among those of about their level. */
export function levelStepOf(level: number): number {
  return [25, 40, 55].filter(last => level > last).length
}
