import type { Answered, Asked, Path } from '../data/contract/contract'
import { askServer, type Given, switchedOff, unreachable } from '../data/gameServer'
import { AppUtils } from '../framework/AppUtils'

export type NeighbourAnswer<P extends Path> = Answered<P> | typeof switchedOff | typeof unreachable

/** Asks the game server about other players. It always answers, if need be in the server's place. */
export function askNeighbours<P extends Path>(
  path: P,
  fields: Asked<P>,
  done: (answer: NeighbourAnswer<P>) => void,
  given?: Given,
): void {
  if (AppUtils.isEnableRemoteSave) askServer(path, fields, answer => done(answer ?? unreachable), given)
  else done(switchedOff)
}
