/** The most points that one report may add. It is high: things can be saved up and used all at once. */
export const maxPointsPerReport = 5000

/**
 * The `idempotencyKey` of every claim for a place on a leaderboard. It is the same on all devices, so any of
 * them can repeat a claim whose reward is missing in the player's save.
 */
export const placeClaimKey = 'place'
/** The state of a place that was claimed with this key. Places claimed without it have 1. */
export const claimedWithKey = 2

/** Players are ranked among those of about their level. */
export function levelStepOf(level: number): number {
  return [25, 40, 55].filter(last => level > last).length
}
