import { host } from '../host/Host'

export const hourMs = 3_600_000
export const dayMs = 24 * hourMs

let clock = () => host.now()

/**
 * The game's time in ms, which decides about days, cooldowns and activities. Timers and animations use the
 * device's clock instead, which a channel can't change.
 */
export function gameNow(): number {
  return clock()
}

/** Replaces the game's clock, for example by that of a channel's server. */
export function provideGameClock(now: () => number): void {
  clock = now
}
