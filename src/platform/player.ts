/** What channels and reports may know of the player's record. */
export interface PlayerRecord {
  getLevel(): number
  /** The step of the main guide, which is over from `guideEnd` on. */
  getGuidStepID(): number
  getRegisterDate(): number
  getDayShareCnt(): number
  getDayWatchAdCnt(): number
  getExtraData(): Record<string, unknown>
  /** Whether something has never happened yet. */
  isNewBehavior(name: string): boolean
  setNewBehavior(name: string): void
}

let record = (): PlayerRecord => {
  throw new Error('Nobody has told the channels who plays')
}

export function player(): PlayerRecord {
  return record()
}

/** Opens the record to channels and reports. It is asked for anew each time, so that it may change. */
export function usePlayer(current: () => PlayerRecord): void {
  record = current
}
