/** The player's record, for the parts that it is itself built on: channels, reports, and the server's purse. */
export interface PlayerRecord {
  getData(): { diamond: number }
  getDiamond(): number
  getLevel(): number
  /** The step of the main guide, which is over from `guideEnd` on. */
  getGuidStepID(): number
  getRegisterDate(): number
  getDayShareCnt(): number
  getDayWatchAdCnt(): number
  getExtraData(): Record<string, unknown>
  setExtraData(extra: Record<string, unknown>): void
  /** Whether something has never happened before. */
  isNewBehavior(name: string): boolean
  setNewBehavior(name: string): void
}

let record = (): PlayerRecord => {
  throw new Error('There is no record of the player yet')
}

export function player(): PlayerRecord {
  return record()
}

/** Sets how to reach the player's record. `current` is called each time, since the record may change. */
export function providePlayer(current: () => PlayerRecord): void {
  record = current
}
