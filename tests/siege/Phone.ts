import { MortalStorage } from '../kit/rulesOnly'

/** A device whose storage can be full, but only for the game: the simulated host can always write. */
export class Phone extends MortalStorage {
  /** After how many more writes of the game it is full. */
  writesToFull = Number.POSITIVE_INFINITY

  override set(key: string, value: string): void {
    if (key.startsWith('vemo_') && this.writesToFull-- <= 0) throw new Error('The storage is full')
    super.set(key, value)
  }
}
