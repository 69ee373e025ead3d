/** Turns the share of time that has passed, 0 to 1, into the share of the way. */
export type Easing = (t: number) => number

const back = 1.70158

/** The curves that movements follow. */
export const ease = {
  linear: (t: number) => t,
  sineIn: (t: number) => 1 - Math.cos((t * Math.PI) / 2),
  sineOut: (t: number) => Math.sin((t * Math.PI) / 2),
  sineInOut: (t: number) => (1 - Math.cos(t * Math.PI)) / 2,
  quadIn: (t: number) => t * t,
  quadOut: (t: number) => t * (2 - t),
  quadInOut: (t: number) => (t < 0.5 ? 2 * t * t : 1 - 2 * (1 - t) ** 2),
  /** Goes a little backwards first. */
  backIn: (t: number) => t * t * ((back + 1) * t - back),
  /** Shoots past the end and comes back. */
  backOut: (t: number) => 1 - ease.backIn(1 - t),
  elasticOut: (t: number) =>
    t === 0 || t === 1 ? t : 2 ** (-10 * t) * Math.sin(((t - 0.075) * 2 * Math.PI) / 0.3) + 1,
  /** Fast at first, slowing down the more the higher `rate` is. */
  out: (rate: number) => (t: number) => t ** (1 / rate),
}
