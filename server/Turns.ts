/** How many requests of one player are answered at a time. */
const maxConcurrent = 2
/** How many requests of a player may be open at once, to save memory. The game has a handful. */
const maxOpen = 50
const maxPauseMs = 100

/** A player who asks a lot keeps nobody else waiting: further requests begin once earlier ones are answered. */
export class Turns {
  private readonly players = new Map<string, { running: number; waiting: (() => void)[] }>()
  private readonly open = new Map<string, number>()

  /** Runs `work` for a request. Returns false without running it if `asking` has too many open. */
  async admit(asking: string, work: () => Promise<void>): Promise<boolean> {
    const others = this.open.get(asking) ?? 0
    if (others === maxOpen) return false
    this.open.set(asking, others + 1)
    try {
      await work()
    } finally {
      const left = this.open.get(asking)! - 1
      if (left > 0) this.open.set(asking, left)
      else this.open.delete(asking)
    }
    return true
  }

  async take<T>(player: string, work: () => Promise<T>): Promise<T> {
    const turns = this.players.get(player) ?? { running: 0, waiting: [] }
    this.players.set(player, turns)
    if (turns.running < maxConcurrent) turns.running++
    else await new Promise<void>(begin => turns.waiting.push(begin))
    const begun = performance.now()
    try {
      return await work()
    } finally {
      // The next request starts after a pause as long as this one took: that leaves half of the time to other
      // players.
      const next = turns.waiting.shift()
      if (next) setTimeout(next, Math.min(performance.now() - begun, maxPauseMs))
      else if (--turns.running === 0) this.players.delete(player)
    }
  }
}
