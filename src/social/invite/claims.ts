import type { InviteFriendEntry } from '../../data/contract/invitations'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { SectionStorage } from '../../framework/save/SectionStorage'
import type { AwardItemInfo } from '../../framework/tables/ConfigUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { giveAwards } from '../../rewards/awards'
import { inviteGetRecord } from '../../rewards/currencyLog'
import { InviteListManager } from '../InviteListManager'

/** So many rewards fit into one popup. */
const inPopup = 6

/** Gives what the next level of a friend has brought. */
export function claimNext(friend: InviteFriendEntry): void {
  const friends = InviteListManager.Instance
  const [next] = friends.owedBy(friend)
  const reward = next !== undefined && friends.rewardFor(next)
  if (!reward) return
  claim(done => friends.getAwardSingle(friend.openid, next!, ok => done(ok, [reward])))
}

/** Gives what all friends have brought. */
export function claimAll(): void {
  claim(done => InviteListManager.Instance.getAllAward(done))
}

/** The server must agree first. Until it has answered there is no other claim. */
function claim(ask: (done: (ok: boolean, rewards: AwardItemInfo[]) => void) => void): void {
  if (InviteListManager.Instance.isClaiming) return
  UIManager.Instance.ShowLoading()
  ask((ok, rewards) => {
    UIManager.Instance.HideLoading()
    if (ok) pay(rewards)
    else UIManager.Instance.ShowTips('领取奖励失败，请稍后再试')
    EventMonitor.Instance.Dispach(GameEvent.RefreshInviteList)
  })
}

function pay(rewards: AwardItemInfo[]): void {
  SectionStorage.Instance.inOneSave(() => {
    for (let first = 0; first < rewards.length; first += inPopup) {
      giveAwards({ msg: 'inviteFriends', data: rewards.slice(first, first + inPopup), isHead: false })
    }
    for (const { itemType, Num } of rewards) inviteGetRecord(itemType, Num)
  })
}
