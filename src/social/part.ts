// What this part registers with the rest of the game. It imports managers, never views.
import './mapEntries'
import './rewards'
import { onDeed } from '../framework/registers/deeds'
import { defineRedDot } from '../framework/registers/RedManager'
import { defineScreen } from '../framework/registers/screens'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { GiftManager } from './GiftManager'
import { InviteChannel, InviteListManager } from './InviteListManager'
import { defineMailApproval, MailManager } from './mail/MailManager'
import { PlayerHeaderManager } from './PlayerHeaderManager'
import { dayMailPrefix, RankManager } from './RankManager'

defineRedDot('MailRed', () => MailManager.Instance.checkMailData())

defineScreen(WindowID.UIRankView, {
  prepare({ rankId }, done) {
    if (!rankId) return done()
    RankManager.Instance.preloadRankUI(rankId, () => {
      done()
      // Stays until the window has its own answer from the server.
      UIManager.Instance.ShowLoading()
    })
  },
})

/** A player who pays has not come for a friend's gift. */
onDeed('startPayment', () => GiftManager.Instance.setRecordOpenId(''))

defineMailApproval('rank', (id, done) => {
  const [, rankId, award = ''] = id.split('_')
  const type = award.startsWith(dayMailPrefix) ? 'day' : 'all'
  const index = Number(award.replace(dayMailPrefix, ''))
  RankManager.Instance.reportRankAward(Number(rankId), index, type, ({ code }) => done(code === 0))
})

onDeed('showProfile', (_times, { avatarUrl, nickName }) => {
  GiftManager.Instance.recordIconUrl = avatarUrl
  PlayerHeaderManager.Instance.setUserInfo(avatarUrl, nickName)
  InviteListManager.Instance.reportLateName()
})
onDeed('hideProfile', () => {
  GiftManager.Instance.recordIconUrl = 'normalAvatar'
})
onDeed('openGiftCard', (_times, { link, isDeferred }) =>
  GiftManager.Instance.dealShareClick({ ...link }, isDeferred),
)

const inviteChannels = {
  other: InviteChannel.OtherInvite,
  depot: InviteChannel.Depot,
  friendsList: InviteChannel.FriendsList,
  sharegift: InviteChannel.GiftInvite,
}
onDeed('beInvited', (_times, { sharetype, user_invite_openid }) => {
  InviteListManager.Instance.setInviteChannelAndInviterId(user_invite_openid, inviteChannels[sharetype])
})

onDeed('reachLevel', () => {
  if (InviteListManager.Instance.isHaveInviter()) InviteListManager.Instance.reportInviteUpgrade()
})
