import { leaderboardTables } from '../../content/social/leaderboards'
import { MLAManager } from '../../src/activity/MLAManager'
import { HttpManager } from '../../src/data/HttpManager'
import { UserManager } from '../../src/data/UserManager'
import { AppUtils } from '../../src/framework/AppUtils'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { UIManager } from '../../src/framework/windows/UIManager'
import { WindowID } from '../../src/framework/windows/WindowID'
import { AccountManager } from '../../src/platform/AccountManager'
import { GiftManager } from '../../src/social/GiftManager'
import { PlayerHeaderManager } from '../../src/social/PlayerHeaderManager'
import { RankManager } from '../../src/social/RankManager'
import { runningRanks } from '../../src/social/rank/tables'
import { season } from './passes'

const ui = () => UIManager.Instance
const names = [
  '橘子海',
  '小岛船长',
  '稻草人小姐',
  '老码头阿福',
  '草莓奶昔',
  '兔子不吃草',
  '星星收集员',
  '阿狸',
]

const cardOf = (index: number) => ({
  nickName: names[index % names.length],
  headerImg: '',
  level: 41 - 3 * (index % 12),
  roleHeadId: 1 + index,
  roleBodyId: 1 + index,
  roleHatId: 1 + index,
  headFrameId: String(1 + (index % 14)),
  cardId: String(1 + (index % 12)),
  reputationId: String(index % 13),
})

const rank = Array.from({ length: 40 }, (_, index) => ({
  openid: index === 27 ? 'me' : `neighbour${index}`,
  score: Math.round(28_640 / (1 + index / 12)),
  info: cardOf(index),
}))
const friends = names.map((_, index) => ({
  openid: `friend${index}`,
  level: [46, 31, 18, 12, 4, 3, 2, 1][index],
  channel: 3,
  info: cardOf(index),
  awardGet: [[0, 5, 10, 20, 30], [0, 5, 10, 20], [0, 5], [0, 5, 10], [0], [0], [0], [0]][index],
}))

/** The responses of a simulated game server. */
const answers: Record<string, object> = {
  getRankList: {
    bRank: { rank, rankIndex: 27 },
    sRank: { rank: rank.slice(4), rankIndex: 23 },
    self: { group: 4, levelStep: 0, allScore: 8812, dayScore: 240, allAward: [], allState: [], dayAward: [] },
  },
  getOriginGroup: [4, 1, 0, 3, 2, 5, 6, 7, 8] as never,
  addScore: {},
  getInfo: { friends },
  upload: {},
}

/** Sets up a player among others, as in a build with a game server. */
function meetNeighbours(): void {
  AppUtils.isEnableRemoteSave = true
  AccountManager.Instance.resetData({ openid: 'me' })
  PlayerHeaderManager.Instance.nickName = '海盐汽水'
  Object.assign(UserManager.Instance.getData(), { level: 12, lastGuidStepID: 99 })
  ConfigManager.Instance['onLoadConfig'](leaderboardTables(new Date()) as never)
  HttpManager.Instance.Post = (_server, path, _query, _body, done) =>
    done(null, JSON.stringify({ code: 0, data: answers[path.split('/').at(-1)!] }))
}

const board = () => runningRanks()[0]!

/** Screens with other players, as `tools/gallery/samples.ts` lists them. */
export const neighbours: Record<string, () => void> = {
  UIRankView() {
    meetNeighbours()
    RankManager.Instance.chooseGroup(board(), 4, () => {})
    ui().ShowWindow(WindowID.UIRankView, { rankId: board() })
  },
  UIMapView_boards: meetNeighbours,
  UIRankRewardsView() {
    meetNeighbours()
    ui().ShowWindow(WindowID.UIRankRewardsView, { rankId: board(), rankType: 2 })
  },
  UIRankTipsView() {
    meetNeighbours()
    ui().ShowWindow(WindowID.UIRankTipsView, { rankId: board() })
  },
  UIRankChooseGroupView() {
    meetNeighbours()
    ui().ShowWindow(WindowID.UIRankChooseGroupView, { rankId: board() })
  },
  UIMLAView_team() {
    meetNeighbours()
    ui().ShowWindow(WindowID.UIMLAView, { MLAId: season() })
  },
  UIMLAView_ended() {
    meetNeighbours()
    RankManager.Instance.chooseGroup(board(), 4, () => {})
    const MLAId = season()
    MLAManager.Instance.getSurplusTime = () => 0
    ui().ShowWindow(WindowID.UIMLAView, { MLAId })
  },
  UIInviteListView() {
    meetNeighbours()
    ui().ShowWindow(WindowID.UIInviteListView)
  },
  UIShareGiftView() {
    meetNeighbours()
    const gifts = GiftManager.Instance
    gifts.resetData()
    gifts.getMyShareInfo()!.isGetAward = 1
    Object.assign(gifts.getShareItems()[1]!, { openid: 'me', avatar: 'normalAvatar' })
    for (const index of [0, 4])
      Object.assign(gifts.getShareItems()[index]!, { openid: 'friend', avatar: 'https://pictures.test/a' })
    ui().ShowWindow(WindowID.UIShareGiftView, undefined)
  },
}
