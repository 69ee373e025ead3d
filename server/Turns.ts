/** How many requests of one player are answered at a time. */
const atATime = 2
/** How many may be open at once; more are refused unread. The game has a handful; a crowd would fill the memory. */
const mostOpen = 50
const longestRestMs = 100

/** A player who asks a lot keeps nobody else waiting: further requests begin once earlier ones are answered. */
export class Turns {
  private readonly players = new Map<string, { running: number; waiting: (() => void)[] }>()
  private readonly open = new Map<string, number>()

  /** Lets a request in, to be read and answered. False when whoever asks has too many open already. */
  async admit(asking: string, work: () => Promise<void>): Promise<boolean> {
    const others = this.open.get(asking) ?? 0
    if (others === mostOpen) return false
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
    if (turns.running < atATime) turns.running++
    else await new Promise<void>(begin => turns.waiting.push(begin))
    const begun = performance.now()
    try {
      return await work()
    } finally {
      // The next one takes this one's place, after a rest as long as this one took: half of the time belongs to others.
      const next = turns.waiting.shift()
      if (next) setTimeout(next, Math.min(performance.now() - begun, longestRestMs))
      else if (--turns.running === 0) this.players.delete(player)
    }
  }
}
