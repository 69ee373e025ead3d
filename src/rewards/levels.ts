import { UserManager } from '../data/UserManager'
import { SectionStorage } from '../framework/save/SectionStorage'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { type AwardItemInfo, ConfigUtils } from '../framework/tables/ConfigUtils'
import { grantAwards } from './awards'

/** What completing a level brings. */
export function levelAwards(level: number): AwardItemInfo[] {
  const [row] = ConfigManager.Instance.getDataByField('level', 'level', level)
  return ConfigUtils.getItemInfoByDropId(row?.rewardDropId ?? 0, 'drop')
}

/** Goes up one level and gives its rewards. Returns false while experience is lacking. */
export function riseLevel(): boolean {
  const user = UserManager.Instance
  if (!user.checkUpgrade()) return false
  return SectionStorage.Instance.inOneSave(() => {
    grantAwards({ data: levelAwards(user.getLevel()), msg: 'level' })
    return user.upgrade()
  })
}
