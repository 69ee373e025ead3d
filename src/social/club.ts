import { UserManager } from '../data/UserManager'
import { SettingUtils } from '../framework/tables/SettingUtils'

/** Whether there is a players' club, and this player's level is high enough for it. */
export function hasClub(): boolean {
  return !!SettingUtils.playerClub && UserManager.Instance.checkSystemIsOpen('playerClub')
}
