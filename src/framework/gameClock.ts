import { host } from '../host/Host'

export const hourMs = 3_600_000
export const dayMs = 24 * hourMs

let clock = () => host.now()

/**
 * The game's time in ms, by which days, cool-downs and activities go. Timers and animations go by the device's clock
 * instead, which a channel can't move.
 */
export function gameNow(): number {
  return clock()
}

/** Lets the game go by another clock, such as that of a channel's server. */
export function provideGameClock(now: () => number): void {
  clock = now
}
