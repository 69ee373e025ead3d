import { UserManager } from '../data/UserManager'
import { SettingUtils } from '../framework/tables/SettingUtils'

/** Whether there is a group of players, and this one is old enough for it. */
export function hasClub(): boolean {
  return !!SettingUtils.playerClub && UserManager.Instance.checkSystemIsOpen('playerClub')
}
