/** Random numbers, always the same ones for the same seed. */
export class Dice {
  constructor(private state: number) {}

  /** A whole number from 0 up to, but not including, `end`. */
  below(end: number): number {
    this.state = (this.state + 0x6d2b79f5) | 0
    let mixed = Math.imul(this.state ^ (this.state >>> 15), 1 | this.state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return Math.floor((((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32) * end)
  }

  /** True once in this many times, on average. */
  once(times: number): boolean {
    return this.below(times) === 0
  }

  pick<T>(choice: readonly T[]): T | undefined {
    return choice[this.below(choice.length)]
  }
}
