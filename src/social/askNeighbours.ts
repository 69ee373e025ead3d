import { askServer, type ServerAnswer, switchedOff, unreachable } from '../data/gameServer'
import { AppUtils } from '../framework/AppUtils'

/** Asks the game server about other players. It always answers, if need be in the server's place. */
export function askNeighbours(path: string, data: object, done: (answer: ServerAnswer) => void): void {
  if (AppUtils.isEnableRemoteSave) askServer(path, { data }, answer => done(answer ?? unreachable))
  else done(switchedOff)
}
