/** So many points a leaderboard takes at once: many things can be gathered first and used later. */
export const mostPoints = 5000

/** Players are ranked among those of about their level. */
export function levelStepOf(level: number): number {
  return [25, 40, 55].filter(last => level > last).length
}
