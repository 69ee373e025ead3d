import { AppUtils } from '../framework/AppUtils'
import { log } from '../framework/log'
import { writeStorage } from '../framework/save/storage'
import { host } from '../host/Host'
import { beginReplacement, type GameSaveData, removeSections } from './saveSections'

// One device, several players: the save on it is one player's. Those of others wait here until they come back.

const keyOf = (openid: string) => `${AppUtils.gameID}_saveOf_${openid}`

/** Puts the save on this device aside for its player, before another one's takes its place. */
export function keepSave(openid: string, save: GameSaveData): void {
  if (!openid || !save.user) return
  const text = JSON.stringify(save)
  if (writeStorage(keyOf(openid), text)) return
  // A device without room for both has room for one.
  beginReplacement('other player')
  removeSections()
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

/** Its player is about to go on with it. Where the device can't hold it twice, only the game has it meanwhile. */
export function makeRoomFor(openid: string): void {
  const text = host.storage.get(keyOf(openid))
  if (!text) return
  const trial = keyOf('trial')
  // Its sections take more room, each with a key of its own.
  if (writeStorage(trial, text.repeat(2))) host.storage.remove(trial)
  else forgetKeptSave(openid)
}

/** Its player goes on with it. */
export function forgetKeptSave(openid: string): void {
  host.storage.remove(keyOf(openid))
}
