import { UserManager } from '../data/UserManager'
import { gameNow } from '../framework/gameClock'
import { defineMapEntries, shortTime } from '../framework/registers/entries'
import { RedManager } from '../framework/registers/RedManager'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { hasClub } from './club'
import { GiftManager } from './GiftManager'
import { InviteListManager } from './InviteListManager'
import { MailManager } from './mail/MailManager'
import { RankManager } from './RankManager'
import { openRank } from './rank/openRank'
import { rankRowOf, secondsLeft } from './rank/tables'

// The ways from the map to other players.

/** The way to the mailbox, while a mail waits. */
defineMapEntries('top', 20, () => {
  if (!MailManager.Instance.checkMailData()) return []
  const open = () => {
    PlatAdaptorManager.Instance.showbannerinter()
    UIManager.Instance.ShowWindow(WindowID.UIMailView)
  }
  return [{ key: 'mailBtn', picture: 'entry/mail', isDue: true, open }]
})

defineMapEntries('top', 10, () => {
  const friends = InviteListManager.Instance
  if (!friends.isOpen()) return []
  const open = () => {
    PlatAdaptorManager.Instance.showbannerinter()
    UIManager.Instance.ShowWindow(WindowID.UIInviteListView)
  }
  return [{ key: 'inviteListBtn', picture: 'entry/friends', isDue: friends.isHaveAward(), open }]
})

defineMapEntries('top', 15, () => {
  if (!hasClub()) return []
  const isDue = RedManager.Instance.updateRedTag('PlayerClubRed')
  const open = () => {
    PlatAdaptorManager.Instance.showbannerinter()
    UIManager.Instance.ShowWindow(WindowID.UIPlayerClubView)
  }
  return [{ key: 'playerClubBtn', picture: 'entry/club', isDue, open }]
})

defineMapEntries('left', 50, () => {
  const gifts = GiftManager.Instance
  const board = gifts.getMyShareInfo()
  if (!board || !gifts.isCanShowBtn() || !gifts.refreshShareBtn()) return []
  const open = () => {
    PlatAdaptorManager.Instance.getUserInfo(() =>
      UIManager.Instance.ShowWindow(WindowID.UIShareGiftView, undefined),
    )
  }
  const text = shortTime(gifts.dealShareTimeIsOut(gameNow()))
  return [{ key: 'shareBtn', picture: 'entry/shareGift', text, isDue: gifts.dealHasRed(), open }]
})

/** There is room for this many leaderboards. */
const maxBoards = 4

defineMapEntries('right', 10, () => {
  if (!UserManager.Instance.checkSystemIsOpen('activity')) return []
  const boards = RankManager.Instance.getCurrRankIdList().slice(0, maxBoards)
  return boards.flatMap((rankId, index) => {
    const row = rankRowOf(rankId)
    if (!row) return []
    const picture = row.enterImage ?? 'ui/rank/enter'
    return [
      {
        key: `rankBtn${index + 1}`,
        picture,
        // The icon of its festival, or else that of its points.
        sign: ConfigManager.Instance.getDataByID('activityInfo', row.List)?.enterIcon ?? row.rankItemImage,
        text: shortTime(secondsLeft(rankId)),
        open: () => openRank(rankId),
      },
    ]
  })
})
