import type { AwardItemInfo } from '../../framework/tables/ConfigUtils'
import { grantAndShowAwards } from '../../rewards/awards'
import { inviteGetRecord } from '../../rewards/currencyLog'

/** How many rewards go into one popup. */
const inPopup = 6

/** Gives what friends have brought. */
export function giveInviteRewards(rewards: AwardItemInfo[]): void {
  for (let first = 0; first < rewards.length; first += inPopup) {
    grantAndShowAwards({ msg: 'inviteFriends', data: rewards.slice(first, first + inPopup), isHead: false })
  }
  for (const { itemType, Num } of rewards) inviteGetRecord(itemType, Num)
}
