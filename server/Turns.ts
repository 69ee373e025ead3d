/** So many requests of one player are answered at a time. */
const atATime = 2
/** So many may be open, before they are read. The game has a handful; a crowd would fill the memory. */
const mostOpen = 50

/** Whoever asks much waits for it alone: the next requests of a player begin when earlier ones are answered. */
export class Turns {
  private readonly players = new Map<string, { running: number; waiting: (() => void)[] }>()
  private readonly open = new Map<string, number>()

  /** Lets a request in, to be read and answered. False when its player has too many open already. */
  async admit(player: string, work: () => Promise<void>): Promise<boolean> {
    const others = this.open.get(player) ?? 0
    if (others === mostOpen) return false
    this.open.set(player, others + 1)
    try {
      await work()
    } finally {
      const left = this.open.get(player)! - 1
      if (left > 0) this.open.set(player, left)
      else this.open.delete(player)
    }
    return true
  }

  async take<T>(player: string, work: () => Promise<T>): Promise<T> {
    const turns = this.players.get(player) ?? { running: 0, waiting: [] }
    this.players.set(player, turns)
    if (turns.running < atATime) turns.running++
    else await new Promise<void>(begin => turns.waiting.push(begin))
    try {
      return await work()
    } finally {
      // The next one takes over the place of this one.
      const next = turns.waiting.shift()
      if (next) next()
      else if (--turns.running === 0) this.players.delete(player)
    }
  }
}
