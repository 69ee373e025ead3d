import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { inviteAwardLevel, socialDrops } from '../../content/social/rewards'
import { createApp } from '../../server/app'
import { channelsFrom } from '../../server/channels'
import { Device } from '../../server/Device'
import { type Database, openDatabase } from '../../server/database'
import { type Player, rulesOnly } from '../../tests/kit/rulesOnly'
import { SevenDayHappyManager, TaskEnum } from '../activity/SevenDayHappyManager'
import { DataManager } from '../data/DataManager'
import { UserManager } from '../data/UserManager'
import { AppUtils } from '../framework/AppUtils'
import { tell } from '../framework/registers/deeds'
import { DropTpye } from '../framework/tables/LevelUtils'
import type { MemoryStorage } from '../host/headless'
import { MergeManager } from '../merge/MergeManager'
import { AccountManager } from '../platform/AccountManager'
import { nextAwards } from '../rewards/awards'
import { GiftManager, isTaken } from './GiftManager'
import { InviteListManager } from './InviteListManager'

const hour = 3_600_000
/** Ten in the morning, at the island. */
const morning = Date.UTC(2026, 0, 5, 2)
let database: Database
let server: ReturnType<typeof createApp>
let player: Player
let players = 0

beforeAll(async () => {
  database = await openDatabase()
  server = createApp({
    database,
    channels: channelsFrom({}),
    rules: { drop: socialDrops, inviteAwardLevel },
    now: () => player?.host.now() ?? morning,
  })
})
afterAll(() => database.close())

async function play(now = morning, storage?: MemoryStorage, card = ''): Promise<void> {
  player = await rulesOnly(storage, { server, now, query: `player=friend-${players}${card}` })
  Object.assign(UserManager.Instance.getData(), { level: 12, lastGuidStepID: 35 })
}

beforeEach(async () => {
  vi.restoreAllMocks()
  players++
  await play()
})

const gifts = () => GiftManager.Instance
const friends = () => InviteListManager.Instance
const login = (name: string) => Device.login(server, `${name}-${players}`, '', () => player.host.now())
const me = () => AccountManager.Instance.OpenId
const paid = () => {
  const awards = []
  for (let next = nextAwards(); next; next = nextAwards()) awards.push(...next.items)
  return awards.map(({ itemType, Num }) => [itemType, Num])
}
const open = async () => {
  gifts().initGetdata()
  await player.wait(0)
  return gifts().getMyShareInfo()
}

// Gifts

test('the owner takes one gift, and is paid once for what a friend takes', async () => {
  const board = (await open())!
  const [first] = board.items
  expect([gifts().takeOwnGift(1), gifts().takeOwnGift(2), paid()]).toEqual([
    true,
    false,
    [[first!.type, first!.num]],
  ])
  const count = vi.spyOn(SevenDayHappyManager.Instance, 'taskRecord')
  gifts().setIsShare()
  expect(count).toHaveBeenCalledWith(TaskEnum.ShareGoodFriendGift, 1)
  await player.wait(0)
  expect([gifts().claimMilestone(0), gifts().dealHasRed()]).toEqual([false, false])

  const friend = await login('taker')
  const take = { targetOpenid: me(), itemIndex: 3, avatar: '' }
  expect(await friend.ask('gift/select', { data: take })).toMatchObject({ code: 0 })
  await open()
  // From now on the server misses everything.
  player.fate = path => (path.endsWith('/gift/upload') ? 'fails' : 'passes')
  // Nobody has to have a picture.
  expect(gifts().getShareItems().map(isTaken)).toEqual([true, false, false, true, false, false])
  expect([gifts().dealHasRed(), gifts().claimMilestone(0), gifts().claimMilestone(0)]).toEqual([
    true,
    true,
    false,
  ])
  expect([gifts().claimMilestone(1), paid()]).toEqual([false, [[DropTpye.Diamonds, 5]]])

  await player.wait(0)
  await play(morning + hour, player.storage)
  await open()
  expect([gifts().claimMilestone(0), gifts().takeOwnGift(2)]).toEqual([false, false])
})

test('another device goes on with the board of the day', async () => {
  await open()
  gifts().takeOwnGift(3)
  await player.wait(0)
  const { items } = gifts().getMyShareInfo()!
  await play(morning + hour)
  expect([await open(), gifts().takeOwnGift(1)]).toMatchObject([{ items, isGetAward: 1 }, false])
})

test('the gift board is hidden early in the morning, and a new one is drawn at six', async () => {
  const drawn = (await open())!.startDate
  const at = async (time: number) => {
    await play(morning + time * hour, player.storage)
    const board = await open()
    return [board?.startDate === drawn, gifts().isCanShowBtn()]
  }
  // At 03:00, 04:30, 05:30 and 06:00 of the next day.
  expect([await at(17), await at(18.5), await at(19.5), await at(20)]).toEqual([
    [true, true],
    [true, false],
    [true, false],
    [false, true],
  ])
  expect(gifts().dealShareTimeIsOut(player.host.now())).toBe(22 * 3600)
})

/** Somebody with the same board as the player, who has taken the first gift and shares the rest. */
const ownerOfBoard = async () => {
  await open()
  const owner = await login('owner')
  const share = async () => {
    const items = gifts()
      .getShareItems()
      .map((slot, index) => ({ ...slot, ...(index === 0 && { openid: owner.openid, avatar: 'x' }) }))
    const gift = { ...gifts().getMyShareInfo()!, items, isShare: 1 }
    expect(await owner.ask('gift/upload', { data: { gift } })).toEqual({ code: 0 })
    return items.map(({ type, num }) => [type, num])
  }
  return { owner, share, board: await share() }
}

test('a friend’s gift is given once, and counted', async () => {
  const { owner } = await ownerOfBoard()
  const count = vi.spyOn(SevenDayHappyManager.Instance, 'taskRecord')
  const take = async (position: number) => {
    const done = vi.fn()
    gifts().takeFriendsGift(owner.openid, position, done)
    await player.wait(0)
    return [done.mock.calls, paid().length, gifts().getHasgetNums()]
  }
  expect(await take(1)).toEqual([[[null, 2]], 0, 0])
  expect(await take(2)).toEqual([[[null, 0]], 1, 1])
  expect(await take(2)).toEqual([[[null, 0]], 0, 1])
  expect(count.mock.calls).toEqual([[TaskEnum.GetGoodFriendGift, 1]])
  player.fate = () => 'fails'
  expect(await take(3)).toEqual([[[expect.objectContaining({ code: -998 }), undefined]], 0, 1])
  expect(player.tips.at(-1)).toBe('网络错误，请稍后再试')
})

test.each([
  { when: 'is lost and repeated in the same run', fate: 'is lost', hours: 0, counted: 1 },
  { when: 'is lost and repeated after a restart', fate: 'is lost', hours: 1, counted: 1 },
  { when: 'is lost and its board is gone by then', fate: 'is lost', hours: 21, counted: 0 },
  { when: 'is lost and another device goes on', fate: 'is lost', hours: 2, counted: 1 },
  { when: 'fails and is repeated after a restart', fate: 'fails', hours: 1, counted: 1 },
] as const)('a friend’s gift comes once if its request $when', async ({ fate, hours, counted }) => {
  const { owner, share, board } = await ownerOfBoard()
  player.fate = path => (path.endsWith('/gift/select') ? fate : 'passes')
  gifts().takeFriendsGift(owner.openid, 2, () => {})
  await player.wait(0)
  expect([paid(), gifts().getHasgetNums()]).toEqual([[], 0])

  await player.wait(60_000)
  DataManager.Instance.uploadRemoteData()
  await player.wait(0)
  if (hours > 0) await play(morning + hours * hour, hours === 2 ? undefined : player.storage)
  player.fate = () => 'passes'
  if (counted === 0) {
    await open()
    await share()
  }
  const done = vi.fn()
  // Whoever chooses another one meanwhile still gets the first.
  if (hours === 0) gifts().takeFriendsGift(owner.openid, 4, done)
  await open()
  expect([paid(), gifts().getHasgetNums()]).toEqual([[board[1]], counted])
  expect(done.mock.calls).toEqual(hours === 0 ? [[null, 0]] : [])
  for (const later of [1, 2]) {
    await play(morning + (hours + later) * hour, player.storage)
    await open()
    expect(paid()).toEqual([])
  }
})

test('yesterday’s gift still comes when the same friend has given one today', async () => {
  const { owner, share, board } = await ownerOfBoard()
  const onSelect = (fate: 'is lost' | 'fails') => (path: string) =>
    path.endsWith('/gift/select') ? fate : 'passes'
  player.fate = onSelect('is lost')
  gifts().takeFriendsGift(owner.openid, 2, () => {})
  await player.wait(0)

  await play(morning + 24 * hour, player.storage)
  player.fate = onSelect('fails')
  await open()
  const today = await share()
  player.fate = () => 'passes'
  gifts().takeFriendsGift(owner.openid, 4, () => {})
  await player.wait(0)
  expect(paid()).toEqual([today[3]])
  await open()
  expect([paid(), gifts().getHasgetNums()]).toEqual([[board[1]], 1])
})

test('without a network a friend’s gifts are requested three more times in all, not for each request', async () => {
  const { owner } = await ownerOfBoard()
  player.fate = () => 'fails'
  const before = player.asked('/gift/getInfo')
  const requests = []
  for (let n = 0; n < 2; n++) {
    gifts().reqGetData(owner.openid, () => {})
    await player.wait(0)
    requests.push(player.asked('/gift/getInfo') - before)
  }
  expect(requests).toEqual([4, 5])
})

test('with full storage a friend’s gift is requested only after the save was uploaded', async () => {
  const { owner, board } = await ownerOfBoard()
  player.storage.isFull = true
  const take = async (broken: string, fate: 'fails' | 'is lost') => {
    player.fate = path => (path.endsWith(broken) ? fate : 'passes')
    gifts().takeFriendsGift(owner.openid, 2, () => {})
    await player.wait(0)
  }
  await take('/uploadUserData', 'fails')
  expect([player.asked('/gift/select'), player.tips.at(-1)]).toEqual([0, '网络错误，请稍后再试'])
  await take('/gift/select', 'is lost')
  await play(morning + hour, player.storage)
  await open()
  expect(paid()).toEqual([board[1]])
})

test('a shared card opens its gift board once, and only until it expires', async () => {
  const card = { user_invite_openid: 'owner', player_name: '小满', curtiemsnap: String(morning - hour) }
  const opened = () => player.windows.splice(0).filter(({ id }) => id === 'UIShareGiftView').length
  gifts().dealShareClick(card, true)
  expect(opened()).toBe(0)
  gifts().refreshPanelShow()
  await player.wait(0)
  expect(opened()).toBe(1)
  gifts().setRecordOpenId('')
  gifts().dealShareClick(card, true)
  gifts().refreshPanelShow()
  expect([opened(), player.tips]).toEqual([0, []])
  for (const time of [morning - 7 * hour, morning + hour, Number.NaN]) {
    gifts().dealShareClick({ ...card, curtiemsnap: String(time) })
    expect([player.tips.pop(), gifts().getRecordOpenId()]).toEqual(['分享已经过期了', ''])
  }
  UserManager.Instance.getData().level = 3
  gifts().dealShareClick(card)
  expect([player.tips.pop(), gifts().getRecordOpenId()]).toEqual(['4级开启', ''])
})

test('without the game server there are neither gifts nor friends', async () => {
  AppUtils.isEnableRemoteSave = false
  const before = gifts().getMyShareInfo()
  await open()
  expect([gifts().getMyShareInfo(), gifts().isCanShowBtn(), friends().isOpen()]).toEqual([
    before,
    false,
    false,
  ])
})

// Invitations

const update = async () => {
  friends().updateInviteFriendList(() => {})
  await player.wait(0)
}
const invited = async (name: string, channelId: number, level: number) => {
  const friend = await login(name)
  const info = { nickName: name, headerImg: '', headFrameId: '2', level }
  await friend.ask('invite/newInvitation', { data: { inviteId: me(), channelId, info } })
  await friend.ask('invite/upgrade', { data: { level, info } })
  return friend
}

test('a player who joins through an invitation is on the friends list of whoever sent it', async () => {
  const host = await login('host')
  players++
  await play(
    morning,
    undefined,
    `&user_invite_openid=${host.openid}&sharetype=friendsList&curtiemsnap=5&share_key=x`,
  )
  // The channel tells a name later than the server hears of the invitation.
  tell('showProfile', 1, { nickName: '小满', avatarUrl: '' } as never)
  await player.wait(0)
  const { data } = await host.ask('invite/getInfo', { data: {} })
  expect([friends().isHaveInviter(), data.friends]).toMatchObject([
    true,
    [{ openid: me(), channel: 3, info: { nickName: '小满' } }],
  ])
})

test('a claim whose answer gets lost is paid at the next start, once', async () => {
  await invited('list', 3, 7)
  await update()
  const { storage } = player
  player.fate = path => (path.endsWith('/getAward') ? 'is lost' : 'passes')
  const done = vi.fn()
  friends().getAllAward(done)
  await player.wait(0)
  expect([done.mock.calls, paid()]).toEqual([[[false, []]], []])
  const starts = []
  for (let start = 0; start < 3; start++) {
    await play(player.host.now() + hour, storage)
    await update()
    starts.push(paid())
  }
  expect(starts).toEqual([
    [
      [DropTpye.Strength, 30],
      [DropTpye.Coin, 60],
    ],
    [],
    [],
  ])
})

test('friends bring rewards for their levels, each once, and slots of the warehouse', async () => {
  await invited('depot', 2, 5)
  await invited('list', 3, 7)
  const slots = MergeManager.Instance.getFreeDepotDataList().length
  await update()
  expect(friends().getDepotFriendsList()).toMatchObject([{ headFrameId: '2' }])
  expect(MergeManager.Instance.getFreeDepotDataList().length).toBe(slots + 1)
  const [first, second] = friends().getFriendsList()
  expect([friends().owedBy(first!), friends().owedBy(second!), friends().isHaveAward()]).toEqual([
    [0, 5],
    [0, 5],
    true,
  ])
  const claim = async (run: (done: (...answer: unknown[]) => void) => void) => {
    const done = vi.fn()
    run(done)
    await player.wait(0)
    return done.mock.calls[0]
  }
  const single = (level: number) => claim(done => friends().getAwardSingle(first!.openid, level, done))
  expect([await single(5), await single(0), await single(0)]).toEqual([[false], [true], [false]])
  const all = () => claim(done => friends().getAllAward(done))
  expect(await all()).toEqual([
    true,
    [
      expect.objectContaining({ itemType: DropTpye.Strength, Num: 30 }),
      expect.objectContaining({ Num: 120 }),
    ],
  ])
  expect([await all(), friends().isHaveAward()]).toEqual([[false, []], false])
})
