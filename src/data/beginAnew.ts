import { host } from '../host/Host'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { DataManager } from './DataManager'

/** The time between the reset and the restart, for the last upload. */
const restartMs = 2000

/** Clears the save and starts the game again, whatever windows are closed meanwhile. */
export function beginAnew(): void {
  DataManager.Instance.resetGame()
  host.after(restartMs, () => PlatAdaptorManager.Instance.restartGame())
}
