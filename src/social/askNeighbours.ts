import type { Answered, Asked, Path } from '../data/contract/contract'
import { DataManager } from '../data/DataManager'
import { askServer, type EnvelopeOverrides, switchedOff, unreachable } from '../data/gameServer'
import { AppUtils } from '../framework/AppUtils'
import { SectionStorage } from '../framework/save/SectionStorage'

export type NeighbourAnswer<P extends Path> = Answered<P> | typeof switchedOff | typeof unreachable

/** Requests that are granted once. The caller notes them in the save, and repeats them until answered. */
const givenOnce: readonly Path[] = ['/gift/select', '/invite/getAward', '/rank/reportRankAward']

/** Asks the game server about other players. `done` is always called, even without an answer. */
export function askNeighbours<P extends Path>(
  path: P,
  fields: Asked<P>,
  done: (answer: NeighbourAnswer<P>) => void,
  given?: EnvelopeOverrides,
): void {
  if (!AppUtils.isEnableRemoteSave) {
    done(switchedOff)
    return
  }
  const ask = () => askServer(path, fields, answer => done(answer ?? unreachable), given)
  // If the device's storage is full, it can't keep the note, so the save is uploaded first.
  if (givenOnce.includes(path) && SectionStorage.Instance.isFull)
    DataManager.Instance.uploadNow(error => (error ? done(unreachable) : ask()))
  else ask()
}
