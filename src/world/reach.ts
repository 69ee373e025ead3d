/** The ground goes on for so many units beyond the edge of a map. */
export const groundMargin = 531

/** So much of the screen may lie under bars and buttons. */
const covered = 240

/** How far the map can be scrolled beyond its edge, on the screen: whatever stands there comes out from under them. */
export const scrollMarginAt = (scale: number) => Math.min(covered, groundMargin * scale)
