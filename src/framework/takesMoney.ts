import { AppUtils } from './AppUtils'
import { SettingUtils } from './tables/SettingUtils'

/** Whether this build can sell for money: without a game server nobody would deliver. */
export function takesMoney(): boolean {
  return AppUtils.isTest || (AppUtils.isEnableRemoteSave && !SettingUtils.iosNoRMB)
}
