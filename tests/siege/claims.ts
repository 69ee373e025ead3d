import { MLAManager } from '../../src/activity/MLAManager'
import { claimLevel, claimTask } from '../../src/activity/pass/claims'
import type { ShareGiftSlot } from '../../src/data/contract/gifts'
import { ConfigUtils } from '../../src/framework/tables/ConfigUtils'
import { MLAGear, MLAType } from '../../src/framework/tables/LevelUtils'
import { AccountManager } from '../../src/platform/AccountManager'
import { awardsOf } from '../../src/rewards/lists'
import { GrowthfundManager } from '../../src/shop/GrowthfundManager'
import { WeeklyCardManager } from '../../src/shop/WeeklyCardManager'
import { GiftManager, isTaken, milestones } from '../../src/social/GiftManager'
import { isPause } from '../../src/social/gift/days'
import { InviteListManager } from '../../src/social/InviteListManager'
import { MailManager } from '../../src/social/mail/MailManager'
import { RankManager } from '../../src/social/RankManager'
import { payWonPlaces } from '../../src/social/rank/awards'
import { asking, type Deed, doing } from './Deed'
import type { Dice } from './Dice'
import { friendNames } from './Friends'
import { goodsOf } from './goods'

/** All that can be claimed now, each once. */
export function claims(dice: Dice): Deed[] {
  const all = [
    ...cardsAndFund(),
    ...passLevels(),
    ...passTasks(),
    ...winnings(dice),
    ...codes(),
    ...ownBoard(),
  ]
  return all.map(deed => ({ ...deed, isEager: true }))
}

/** What was won on leaderboards and by friends, and what all other mails bring. */
export function winnings(dice: Dice): Deed[] {
  return [...letters(), ...leaderboards(dice), ...friends(dice), ...presents(dice)]
}

/** Claims what is due of weekly cards and the fund. All of it was booked when the player paid for them. */
function cardsAndFund(): Deed[] {
  const cards = WeeklyCardManager.Instance
  const days = cards.getData().buyCardArray.flatMap(({ cardId, everyDayGet }) => {
    const due = [...everyDayGet.keys()].filter(index => cards.getDailyRedPoint(Number(cardId), index))
    return due.map(index =>
      asking(`day ${index + 1} of weekly card ${cardId}`, () =>
        cards.getDailyAward(Number(cardId), index + 1),
      ),
    )
  })
  const fund = GrowthfundManager.Instance
  const rungs = fund.rungs.filter(rung => fund.isDue(rung))
  return [...days, ...rungs.map(rung => asking(`rung ${rung.id} of the fund`, () => fund.claimRung(rung)))]
}

/** The first unclaimed level in each tier of a pass. */
function passLevels(): Deed[] {
  const passes = MLAManager.Instance
  const open = [...passes.getActivity(MLAType.Open), ...passes.getActivity(MLAType.End)]
  const tiers = open.flatMap(id =>
    [MLAGear.Free, MLAGear.Gear30, MLAGear.Gear88].map(gear => [id, gear] as const),
  )
  return tiers.flatMap(([id, gear]) => {
    const level = passes.getLevel(id)
    const row = passes
      .levelsOf(id)
      .find(({ passLevel }) => passLevel <= level && !passes.judgeIfReceived(id, gear, passLevel))
    if (!row || !passes.judgeIsUnlock(id, gear)) return []
    const what = `level ${row.passLevel} of pass ${id}, ${MLAGear[gear]}`
    return doing(what, goodsOf(passes.rewardsOf(row, gear), id), () => claimLevel(row, gear))
  })
}

function passTasks(): Deed[] {
  const { tasks } = MLAManager.Instance
  const all = MLAManager.Instance.getActivity(MLAType.Open).flatMap(id => tasks.tasksOf(id))
  return all
    .filter(row => tasks.isFinished(row))
    .map(row => ({
      what: `task ${row.id} of pass ${row.actId}`,
      gives: goodsOf(ConfigUtils.getItemInfoByDropId(row.dropId, 'drop'), row.actId),
      act: done => claimTask(row, isPaid => done(isPaid ? 'paid' : 'failed')),
    }))
}

function codes(): Deed[] {
  const manager = MailManager.Instance
  return manager
    .getRedeemCodeData()
    .map(code => doing(`code ${code.id}`, goodsOf(awardsOf(code.reward ?? [])), () => manager.redeem(code)))
}

function letters(): Deed[] {
  const manager = MailManager.Instance
  const { all, single } = manager.getMailData()
  const due = [...all, ...single].filter(({ id, reward }) => reward && !manager.isClaimed(id))
  return due.map(mail => {
    const [, pass] = /^MLA\w*_(\d+)$/.exec(mail.id) ?? []
    const gives = mail.id.startsWith('rank_') ? {} : goodsOf(awardsOf(mail.reward!), Number(pass))
    return {
      what: `letter ${mail.id}`,
      gives,
      act: done => manager.claim(mail, isPaid => done(isPaid ? 'paid' : 'failed')),
    }
  })
}

/** Joins a leaderboard first, and later claims what was won there. */
function leaderboards(dice: Dice): Deed[] {
  const ranks = RankManager.Instance
  return ranks
    .getCurrRankIdList()
    .map(id =>
      ranks.isPlayerChooseGroup(id)
        ? asking(`looks at leaderboard ${id}`, () =>
            ranks.updateSeverRankData(id, () => payWonPlaces(id, () => true)),
          )
        : asking(`joins leaderboard ${id}`, () => ranks.chooseGroup(id, dice.below(3), () => {})),
    )
}

function friends(dice: Dice): Deed[] {
  const list = InviteListManager.Instance
  const look = asking('looks at friends', () => list.updateInviteFriendList(() => {}))
  const friend = list.getFriendsList().find(friend => list.owedBy(friend).length > 0)
  if (!friend) return [look]
  const one = () => list.getAwardSingle(friend.openid, list.owedBy(friend)[0]!, () => {})
  const all = () => list.getAllAward(() => {})
  return [look, asking('claims for friends', dice.once(2) ? one : all)]
}

/** Takes a present from a friend's board, unless the player has one from it already. */
function presents(dice: Dice): Deed[] {
  const gifts = GiftManager.Instance
  const name = dice.pick(friendNames)!
  const slot = 1 + dice.below(6)
  const take = () =>
    gifts.reqGetData(name, (_error, _code, board) => {
      const isMine = ({ openid }: ShareGiftSlot) => openid === AccountManager.Instance.OpenId
      if (board && !board.items.some(isMine)) gifts.takeFriendsGift(name, slot, () => {})
    })
  return isPause() ? [] : [asking(`takes present ${slot} of ${name}`, take)]
}

/** The player's own board of presents. */
function ownBoard(): Deed[] {
  const gifts = GiftManager.Instance
  const slots = gifts.getShareItems()
  const free = slots.findIndex(slot => !isTaken(slot))
  if (free < 0) return []
  const { type, id, num } = slots[free]!
  const present = goodsOf([{ itemType: type, itemId: id, Num: num }])
  return [
    doing('takes a present from the own board', present, () => gifts.takeOwnGift(free + 1)),
    asking('shares presents', () => gifts.setIsShare()),
    ...milestones.map(({ diamonds }, index) =>
      doing(`reward ${index + 1} for presents`, { diamonds }, () => gifts.claimMilestone(index)),
    ),
  ]
}
