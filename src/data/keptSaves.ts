import { AppUtils } from '../framework/AppUtils'
import { log } from '../framework/log'
import { writeStorage } from '../framework/save/storage'
import { host } from '../host/Host'
import { chooseSave } from './chooseSave'
import { type GameSaveData, removeSave } from './saveSections'

// One device, several players: the save on it is one player's. Those of others wait here until they come back.

const keyOf = (openid: string) => `${AppUtils.gameID}_saveOf_${openid}`

/**
 * Puts the save on this device aside for its player, before another player's takes its place. A better copy
 * that is already there stays: a page that was killed while loading it has left the device with a save
 * without its count.
 */
export function keepSave(openid: string, save: GameSaveData): void {
  if (!openid || chooseSave(keptSaveOf(openid), save) !== save) return
  const text = JSON.stringify(save)
  if (writeStorage(keyOf(openid), text)) return
  // A device without room for both has room for one.
  removeSave()
  writeStorage(keyOf(openid), text)
}

export function keptSaveOf(openid: string): GameSaveData | null {
  try {
    return JSON.parse(host.storage.get(keyOf(openid)) ?? 'null')
  } catch (error) {
    log.error('A save that was put aside can not be read', openid, error)
    return null
  }
}

/** Called once its player goes on with it. */
export function forgetKeptSave(openid: string): void {
  host.storage.remove(keyOf(openid))
}
