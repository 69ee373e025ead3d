/** How far the ground goes on beyond the edge of a map, in units. */
export const groundMargin = 531

/** How much of the screen may lie under bars and buttons. */
const covered = 240

/** How far the map can be scrolled beyond its edge, on the screen: what stands there comes out from under the bars. */
export const scrollMarginAt = (scale: number) => Math.min(covered, groundMargin * scale)
