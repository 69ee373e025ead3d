/** So many requests of one player are answered at a time. */
const atATime = 2

/** Whoever asks much waits for it alone: the next requests of a player begin when earlier ones are answered. */
export class Turns {
  private readonly players = new Map<string, { running: number; waiting: (() => void)[] }>()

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
