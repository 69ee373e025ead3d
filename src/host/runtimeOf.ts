import type { MiniGameRuntime } from './MiniGameRuntime'

/** The names under which the hosts offer themselves to their games. */
const globals = { WX: 'wx', QQ: 'qq' }

/** The mini-game host that the game runs in; none in a page. */
export function runtimeOf(channel: keyof typeof globals): MiniGameRuntime | undefined {
  const runtime = (globalThis as Record<string, unknown>)[globals[channel]]
  // Pages may know something else by this name.
  const isHost = typeof (runtime as MiniGameRuntime | undefined)?.getSystemInfoSync === 'function'
  return isHost ? (runtime as MiniGameRuntime) : undefined
}
