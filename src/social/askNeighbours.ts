import type { Answered, Asked, Path } from '../data/contract/contract'
import { DataManager } from '../data/DataManager'
import { askServer, type Given, switchedOff, unreachable } from '../data/gameServer'
import { AppUtils } from '../framework/AppUtils'
import { SectionStorage } from '../framework/save/SectionStorage'

export type NeighbourAnswer<P extends Path> = Answered<P> | typeof switchedOff | typeof unreachable

/** What the server gives once. Whoever asks has noted it in the save, and asks again until an answer comes. */
const givenOnce: readonly Path[] = ['/gift/select', '/invite/getAward', '/rank/reportRankAward']

/** Asks the game server about other players. It always answers, if need be in the server's place. */
export function askNeighbours<P extends Path>(
  path: P,
  fields: Asked<P>,
  done: (answer: NeighbourAnswer<P>) => void,
  given?: Given,
): void {
  if (!AppUtils.isEnableRemoteSave) {
    done(switchedOff)
    return
  }
  const ask = () => askServer(path, fields, answer => done(answer ?? unreachable), given)
  // A full device doesn't keep the note, so the server must have it first.
  if (givenOnce.includes(path) && SectionStorage.Instance.isFull)
    DataManager.Instance.uploadNow(error => (error ? done(unreachable) : ask()))
  else ask()
}
