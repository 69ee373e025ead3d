import { MortalStorage } from '../kit/rulesOnly'

/** A device that can be full, too. What the host keeps there finds room all the same. */
export class Phone extends MortalStorage {
  /** After how many more writes of the game it is full. */
  writesToFull = Number.POSITIVE_INFINITY

  override set(key: string, value: string): void {
    if (key.startsWith('vemo_') && this.writesToFull-- <= 0) throw new Error('The storage is full')
    super.set(key, value)
  }
}
