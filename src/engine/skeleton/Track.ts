import type { Movement } from './Figure'

/** How many ends of a loop are reported in one frame. After a long pause the others are skipped. */
const maxRounds = 100

/** An animation that is being played. */
export class Track {
  /** Seconds since it began, or since the loop last came round. Set it to bring several skeletons in step. */
  time = 0
  /** Called each time the animation ends, or its loop begins anew. Set it to null to hear no more. */
  onComplete: (() => void) | null = null

  constructor(
    readonly name: string,
    readonly movement: Movement,
    public loop: boolean,
  ) {}

  /** Advances the animation and calls `onComplete` for each end on the way, while `isPlayed` returns true. */
  step(seconds: number, isPlayed: () => boolean): void {
    const { seconds: length } = this.movement
    if (this.time >= length) return
    const end = this.time + seconds
    if (end < length) {
      this.time = end
      return
    }
    this.time = this.loop ? end % length : length
    const rounds = this.loop ? Math.min(Math.floor(end / length), maxRounds) : 1
    for (let round = 0; round < rounds && isPlayed(); round++) this.onComplete?.()
  }
}
