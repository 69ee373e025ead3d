/** So many points a leaderboard takes at once: many things can be gathered first and used later. */
export const mostPoints = 5000
