import type { InviteFriendEntry } from '../../data/contract/invitations'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { UIManager } from '../../framework/windows/UIManager'
import { InviteListManager } from '../InviteListManager'

/** Claims what the next level of a friend has brought. */
export function claimNext(friend: InviteFriendEntry): void {
  const friends = InviteListManager.Instance
  const [next] = friends.owedBy(friend)
  if (next !== undefined) claim(done => friends.getAwardSingle(friend.openid, next, done))
}

/** Claims what all friends have brought. */
export function claimAll(): void {
  claim(done => InviteListManager.Instance.getAllAward(done))
}

/** Until the server has answered there is no other claim. */
function claim(ask: (done: (ok: boolean) => void) => void): void {
  if (InviteListManager.Instance.isClaiming) return
  UIManager.Instance.ShowLoading()
  ask(ok => {
    UIManager.Instance.HideLoading()
    if (!ok) UIManager.Instance.ShowTips('领取奖励失败，请稍后再试')
    EventMonitor.Instance.Dispach(GameEvent.RefreshInviteList)
  })
}
