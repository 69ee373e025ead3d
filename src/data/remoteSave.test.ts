import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { createApp } from '../../server/app'
import { channelsFrom } from '../../server/channels'
import { type Database, openDatabase } from '../../server/database'
import { type Fate, MortalStorage, rulesOnly } from '../../tests/kit/rulesOnly'
import { IntegralManager } from '../activity/IntegralManager'
import { SectionStorage } from '../framework/save/SectionStorage'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { CurrencyChangeType } from '../framework/tables/LevelUtils'
import { SettingUtils } from '../framework/tables/SettingUtils'
import { TimeUtils } from '../framework/text/TimeUtils'
import { MemoryStorage } from '../host/headless'
import { PhotoManager } from '../merge/activity/PhotoManager'
import { MergeManager } from '../merge/MergeManager'
import { AccountManager } from '../platform/AccountManager'
import { ShopManager } from '../shop/ShopManager'
import { GiftManager } from '../social/GiftManager'
import { RankManager } from '../social/RankManager'
import { CurrencyNumChangeManager } from './CurrencyNumChangeManager'
import { DataManager } from './DataManager'
import { OnlineManager } from './OnlineManager'
import { readSections } from './saveSections'
import { UserManager } from './UserManager'

const start = Date.UTC(2026, 0, 5, 4)
const day = 86_400_000
const kicked = '发现另一设备登录，如希望继续，请重新登录'
let database: Database
let server: ReturnType<typeof createApp>
let players = 0
let query: string

beforeAll(async () => {
  database = await openDatabase()
  server = createApp({ database, channels: channelsFrom({}), now: () => start })
})
afterAll(() => database.close())

beforeEach(() => {
  vi.restoreAllMocks()
  query = `player=player-${++players}`
})

/** A start of the game on this device, always by the same player within a test. */
const play = (storage?: MemoryStorage, fate?: (path: string) => Fate) =>
  rulesOnly(storage, { server, query, now: start, fate })

const user = () => UserManager.Instance
const upload = () => DataManager.Instance.uploadRemoteData()

test('a cleared device gets the save back from the server, and the player goes on from there', async () => {
  const first = await play()
  expect(first.isStarted).toBe(true)
  expect(first.host.analytics.named('create_role')).toMatchObject([{ is_share: false }])
  user().addCoin(100)
  // The first upload has gone with the start.
  expect(first.asked('/uploadUserData')).toBe(1)
  upload()
  await first.wait(5000)
  expect(first.asked('/uploadUserData')).toBe(1)
  upload()
  await first.wait(0)

  const second = await play()
  expect([second.isStarted, user().getCoin()]).toEqual([true, 288])
  expect(second.host.analytics.named('create_role')).toEqual([])
  user().addCoin(1)
  // Not uploaded, but written more often.
  await play(second.storage)
  expect(user().getCoin()).toBe(289)
})

test('an upload leaves out the sections of the device, and its signature is not in the log', async () => {
  const lines = (['info', 'warn', 'error'] as const).map(level => vi.spyOn(console, level))
  const player = await play(undefined, path => (path.endsWith('/uploadUserData') ? 'fails' : 'passes'))
  const { data, sign, online } = player.requests.at(-1)!.body as Record<string, Record<string, unknown>>
  const leftOut = Object.keys(readSections()).filter(name => !(name in data!))
  expect(leftOut).toEqual(['gift', 'rank'])
  expect(online).toEqual(OnlineManager.Instance.getOnlineData())
  expect(JSON.stringify(lines.map(({ mock }) => mock.calls))).not.toContain(sign)
})

test('a reset stays in effect, even if the server never hears of it', async () => {
  const first = await play()
  user().addCoin(100)
  await first.wait(5000)
  upload()
  await first.wait(5000)
  first.fate = () => 'fails'
  DataManager.Instance.resetGame()
  await first.wait(0)
  const again = await play(first.storage)
  expect([again.isStarted, user().getCoin(), DataManager.Instance.getResetCount()]).toEqual([true, 188, 1])
  upload()
  await again.wait(0)
  await play()
  expect([user().getCoin(), DataManager.Instance.getResetCount()]).toEqual([188, 1])
})

test('a reset uploads the new save together with the old one, and nothing is uploaded after it', async () => {
  const player = await play()
  user().addCoin(100)
  MergeManager.Instance.createItemToCache(1001)
  const before = JSON.parse(JSON.stringify(DataManager.Instance.serialize))
  DataManager.Instance.resetGame()
  await player.wait(10_000)
  upload()
  await player.wait(0)
  expect(player.asked('/uploadUserData')).toBe(2)
  const { data, resetGameData } = player.requests.at(-1)!.body as Record<string, { user: { coin: number } }>
  expect(data!.user.coin).toBe(188)
  expect(resetGameData).toEqual(before)
})

test('a new player on a device used by another starts with a new save', async () => {
  const { storage } = await play()
  user().addCoin(100)
  query = `player=player-${++players}`
  await play(storage)
  expect([user().getCoin(), AccountManager.Instance.OpenId]).toEqual([188, `player-${players}`])
})

test('a player whose first start fails neither gets nor destroys the save of the last player', async () => {
  const { storage } = await play()
  user().addCoin(100)
  const [last, next] = [query, `player=player-${++players}`]
  query = next
  const failed = await play(storage, path => (path.endsWith('/getUserData') ? 'fails' : 'passes'))
  await failed.wait(50_000)
  expect(failed.isStarted).toBe(false)
  await play(new MemoryStorage(storage.texts))
  expect([user().getCoin(), AccountManager.Instance.OpenId]).toEqual([188, `player-${players}`])
  query = last
  await play(storage)
  expect(user().getCoin()).toBe(288)
})

test('progress that was never uploaded is still there after another player has used the device', async () => {
  const { storage } = await play()
  user().addCoin(100)
  const last = query
  query = `player=player-${++players}`
  await play(storage)
  user().addCoin(5)
  query = last
  await play(storage)
  expect(user().getCoin()).toBe(288)
  query = `player=player-${players}`
  await play(storage)
  expect(user().getCoin()).toBe(193)
})

test('a player whose first start on a reset device is killed still gets the save of the server', async () => {
  const { storage } = await play()
  DataManager.Instance.clearGame()
  query = `player=player-${++players}`
  const first = await play()
  await first.wait(5000)
  user().addCoin(100)
  upload()
  await first.wait(0)
  for (let left = 0; left < 80; left += 3) {
    const device = new MortalStorage(storage.texts)
    device.writesLeft = left
    await play(device)
    device.writesLeft = Number.POSITIVE_INFINITY
    await play(device)
    expect(user().getCoin(), `killed after ${left} writes`).toBe(288)
  }
})

/** A device that holds this many characters. */
class SmallStorage extends MortalStorage {
  constructor(
    texts: Map<string, string>,
    private readonly room: number,
  ) {
    super(texts)
  }

  get size(): number {
    return [...this.texts].reduce((sum, [key, text]) => sum + key.length + text.length, 0)
  }

  override set(key: string, value: string): void {
    const old = this.texts.get(key)?.length ?? -key.length
    if (this.size - old + value.length > this.room) throw new Error('No room')
    super.set(key, value)
  }
}

test.each([
  [1.2, 188],
  [1.9, 195],
  [2.3, 195],
])(
  'a device with room for %f saves keeps the progress that two players did not upload, if it fits',
  async (saves, second) => {
    const { storage } = await play()
    const { size } = new SmallStorage(storage.texts, 0)
    const small = new SmallStorage(storage.texts, size * saves)
    const [one, other] = [query, `player=player-${++players}`]
    const coins = async (player: string) => {
      query = player
      await play(small)
      return user().getCoin()
    }
    await coins(one)
    user().addCoin(100)
    await coins(other)
    user().addCoin(7)
    expect([await coins(one), await coins(one), await coins(other), await coins(one)]).toEqual([
      288,
      288,
      second,
      288,
    ])
  },
)

test('on a full device, small changes that still fit are saved', async () => {
  const { storage } = await rulesOnly()
  const { size } = new SmallStorage(storage.texts, 0)
  for (let spare = 5000; spare < 5010; spare += 3) {
    const device = new SmallStorage(storage.texts, size + spare)
    await rulesOnly(device)
    for (let n = 0; n < 140; n++) {
      SectionStorage.Instance.inOneSave(() => {
        user().addCoin(1)
        MergeManager.Instance.createItemToCache(1001)
      })
    }
    await rulesOnly(device)
    const coins = user().getCoin()
    for (let n = 0; n < 50; n++) user().addCoin(1)
    await rulesOnly(device)
    expect(user().getCoin() - coins, `with room for ${spare} signs`).toBe(50)
  }
})

test('progress not uploaded from a shared device is kept, even if the page is killed there', async () => {
  const first = await play()
  user().addCoin(1)
  await first.wait(5000)
  upload()
  await first.wait(0)
  const noUpload = (path: string): Fate => (path.endsWith('/uploadUserData') ? 'fails' : 'passes')
  await play(first.storage, noUpload)
  user().addCoin(99)
  const [owner, guest] = [query, `player=player-${++players}`]
  const visits = [
    { before: [], killed: guest, writes: 40, after: [owner] },
    { before: [guest], killed: owner, writes: 120, after: [owner] },
    { before: [guest], killed: owner, writes: 120, after: [guest, owner] },
  ]
  for (const { before, killed, writes, after } of visits) {
    const shared = new MemoryStorage(first.storage.texts)
    for (query of before) await play(shared, noUpload)
    for (let left = 0; left < writes; left++) {
      const device = new MortalStorage(shared.texts)
      device.writesLeft = left
      query = killed
      await play(device, noUpload)
      device.writesLeft = Number.POSITIVE_INFINITY
      for (query of after) await play(device, noUpload)
      const visitors = [...before, `${killed} killed after ${left} writes`, ...after]
      expect(user().getCoin(), visitors.join(', ')).toBe(288)
    }
  }
})

test.each(['{"openid":""}', '{"open'])(
  'a save with the invalid account %s is taken over by the next player',
  async account => {
    const { storage } = await play()
    user().addCoin(100)
    storage.set('vemo_accountData', account)
    await play(storage)
    expect([user().getCoin(), AccountManager.Instance.OpenId]).toEqual([288, `player-${players}`])
  },
)

test('progress made on one device wins, however often another device was only opened', async () => {
  const { storage: tablet } = await play()
  for (let visits = 0; visits < 4; visits++) {
    await play(tablet, path => (path.endsWith('/uploadUserData') ? 'fails' : 'passes'))
  }
  const phone = await play()
  for (let n = 0; n < 5; n++) user().addCoin(20)
  upload()
  await phone.wait(0)
  await play(tablet)
  expect(user().getCoin()).toBe(288)
})

test('a full phone gets its uploaded progress back, and saves again once it has room', async () => {
  const first = await play()
  const { storage } = first
  storage.isFull = true
  user().addCoin(100)
  await first.wait(5000)
  upload()
  await first.wait(0)
  await play(storage)
  expect(user().getCoin()).toBe(288)
  storage.isFull = false
  user().addCoin(1)
  await play(storage)
  expect(user().getCoin()).toBe(289)
})

test('a cleared save stays cleared, even if the page is killed and another player comes first', async () => {
  const { storage } = await play()
  user().addCoin(100)
  const [one, other] = [query, `player=player-${++players}`]
  for (let left = 1; left < 60; left += 6) {
    const device = new MortalStorage(storage.texts)
    query = one
    await play(device)
    device.writesLeft = left
    DataManager.Instance.clearGame()
    device.writesLeft = Number.POSITIVE_INFINITY
    for (query of [other, one]) await play(device)
    expect([user().getCoin(), DataManager.Instance.getResetCount()], `killed after ${left} writes`).toEqual([
      188, 1,
    ])
  }
})

test('a half-written save of one player is never taken for the save of the next one', async () => {
  const { storage } = await play()
  DataManager.Instance.resetGame()
  const begun = await play(storage)
  const older = new Map(storage.texts)
  const one = query
  user().addCoin(100)
  await begun.wait(5000)
  upload()
  await begun.wait(0)
  const other = `player=player-${++players}`
  query = other
  const first = await play()
  await first.wait(5000)
  user().addCoin(200)
  upload()
  await first.wait(0)
  for (let left = 1; left < 90; left += 4) {
    const tablet = new MortalStorage(older)
    tablet.writesLeft = left
    query = one
    await play(tablet)
    tablet.writesLeft = Number.POSITIVE_INFINITY
    query = other
    await play(tablet)
    expect([user().getCoin(), DataManager.Instance.getResetCount()], `killed after ${left} writes`).toEqual([
      388, 0,
    ])
  }
})

test('invalid fields of a save are replaced by those of a new player', async () => {
  const { storage } = await play()
  const fields = () => [
    ShopManager.Instance.getData().balloonGift,
    PhotoManager.Instance.getData(),
    RankManager.Instance.getData(),
    GiftManager.Instance.getData(),
  ]
  const usual = JSON.stringify(fields())
  storage.set('vemo_balloonGiftData', '{"lastShowTime":null}')
  storage.set('vemo_photoData', storage.get('vemo_userData')!)
  storage.set('vemo_rankData', '{"groupDataArray":[null,{}]}')
  storage.set('vemo_giftData', '{"items":{},"startDate":1}')
  await play(storage)
  expect(JSON.stringify(fields())).toBe(usual)
})

/** What an upload holds of the game, without its counters and clocks. */
const content = () => {
  const { saveCnt, Time, account, ...save } = JSON.parse(JSON.stringify(DataManager.Instance.serialize))
  return { ...save, user: { ...save.user, uploadDate: 0, lastLoginDate: 0 } }
}

test('a device that has lost any one section takes over the complete save from the server', async () => {
  const { storage } = await play()
  Object.assign(user().getData(), { coin: 5149, level: 12 })
  user().saveData()
  IntegralManager.Instance.addIntegral(201, 7)
  // What the level opens is open from the next start on.
  const first = await play(storage)
  await first.wait(5000)
  upload()
  await first.wait(0)
  const [whole, uploaded] = [content(), first.requests.at(-1)!.body.data as Record<string, unknown>]
  const isLocal = /_((gift|rank|ad|currencyNumChange|account|TA)Data|resetCount)$/
  const keys = [...first.storage.texts.keys()].filter(key => {
    const section = ConfigManager.Instance.getLocalStorage<unknown>(key.replace('vemo_', ''))
    return !isLocal.test(key) && typeof section === 'object' && Object.keys(section ?? {}).length > 0
  })
  expect(keys.length).toBeGreaterThan(20)
  expect(uploaded.user).toMatchObject({ coin: 5149, level: 12 })
  for (const key of keys) {
    for (const damage of [undefined, 'null', '{}']) {
      // No damage: boards go when their festival ends, and points begin with the first one.
      if (damage === '{}' && /(integral|actMerge)Data$/.test(key)) continue
      const device = new MemoryStorage(first.storage.texts)
      device.set('vemo_saveCount', '99999')
      if (damage === undefined) device.remove(key)
      else device.set(key, damage)
      await play(device)
      expect(content(), `${key} ${damage}`).toEqual(whole)
    }
  }
})

test('a local save with damage only in unimportant sections is still used', async () => {
  const { storage } = await play()
  user().addCoin(100)
  for (const key of ['giftData', 'rankData', 'adData', 'TAData', 'payData', 'cousumeData']) {
    const device = new MemoryStorage(storage.texts)
    device.set(`vemo_${key}`, '{"cut":')
    await play(device)
    expect(user().getCoin(), key).toBe(288)
  }
  const device = new MemoryStorage(storage.texts)
  device.set('vemo_saveCount', String(2 ** 40))
  const player = await play(device)
  await player.wait(5000)
  user().addCoin(1)
  upload()
  await player.wait(0)
  await play()
  expect(user().getCoin()).toBe(289)
})

test('progress that was not uploaded is kept after a visit to a festival', async () => {
  const first = await play()
  await first.wait(5000)
  IntegralManager.Instance.enterIntegral(201)
  upload()
  await first.wait(0)
  user().addCoin(100)
  await play(first.storage)
  expect(user().getCoin()).toBe(288)
})

test('a player record without coins, diamonds or level is replaced by the one on the server', async () => {
  const first = await play()
  await first.wait(5000)
  user().addCoin(100)
  upload()
  await first.wait(0)
  for (const wallet of ['coin', 'diamond', 'level']) {
    const device = new MemoryStorage(first.storage.texts)
    device.set('vemo_userData', JSON.stringify({ ...user().getData(), [wallet]: null }))
    device.set('vemo_saveCount', '99999')
    await play(device)
    expect(user().getCoin(), wallet).toBe(288)
  }
})

/** What belongs together: a coin paid for each thing that waits for the board. */
const state = () => [user().getCoin(), MergeManager.Instance.getData().mergeCache.length]

test.each([Number.POSITIVE_INFINITY, 1200, 600, 0])(
  'with room for %d characters, killing a start that takes over the save of the server never mixes two saves',
  async room => {
    const first = await play()
    const older = new Map(first.storage.texts)
    user().addCoin(100)
    for (let n = 0; n < 200; n++) MergeManager.Instance.createItemToCache(1001)
    await first.wait(5000)
    upload()
    await first.wait(0)
    for (let writes = 0; writes < 110; writes += 7) {
      const device = new SmallStorage(older, new SmallStorage(older, 0).size + room)
      device.writesLeft = writes
      await play(device)
      device.writesLeft = Number.POSITIVE_INFINITY
      // The second start would go on with whatever the first one has left unfinished.
      for (let starts = 0; starts < 2; starts++) {
        await play(device)
        expect(state(), `killed after ${writes} writes`).toEqual([288, 200])
      }
    }
  },
)

test('a device with a broken section takes over the save of the server and does not damage it', async () => {
  const first = await play()
  user().addCoin(100)
  MergeManager.Instance.createItemToCache(1001)
  await first.wait(5000)
  upload()
  await first.wait(5000)
  // Written more often than the copy, but no longer whole.
  for (let n = 0; n < 20; n++) user().addCoin(1)
  first.storage.set('vemo_mergeData', '{"mergeMain":[nu')
  await play(first.storage)
  expect(state()).toEqual([288, 1])
  upload()
  await play()
  expect(state()).toEqual([288, 1])
})

test('a lost or refused upload does no harm; at most three retries are made in a run', async () => {
  const player = await play()
  const { host } = player
  const send = async (fate: Fate) => {
    const done = vi.fn()
    player.fate = () => fate
    const before = player.asked('/uploadUserData')
    DataManager.Instance.uploadNow(done)
    await player.wait(0)
    return [player.asked('/uploadUserData') - before, ...done.mock.calls.flat()]
  }
  const code = (value: number): Fate => ({ status: 200, text: JSON.stringify({ code: value }) })
  user().addCoin(12)
  expect(await send('is lost')).toEqual([4, { code: -998, msg: '服务器未知错误' }])
  expect(await send({ status: 413, text: '<html>' })).toEqual([1, { code: -998, msg: '服务器未知错误' }])
  expect(host.analytics.named('upload_failed')).toMatchObject([{ size: expect.any(Number) }])
  expect(await send(code(-98))).toEqual([1, { code: -98 }])
  expect(player.windows).toEqual([])
  expect(await send(code(-1))).toEqual([1, { code: -1 }])
  expect(player.windows).toMatchObject([
    { id: 'UIComTipsView', data: { desc: '请重新启动！', isSingleBtn: true } },
  ])
  expect(await send('passes')).toEqual([1, null, true])
  expect(await send('fails')).toMatchObject([1, { code: -998 }])
  expect(host.restarts).toBe(0)
  await play()
  expect(user().getCoin()).toBe(200)
})

test('the log of currency changes is uploaded on request, and retried three times', async () => {
  const player = await play()
  SettingUtils.closeCurrency = 1
  CurrencyNumChangeManager.Instance.recordChange({ type: CurrencyChangeType.GetXp, count: 5 })
  const send = async (fate: Fate) => {
    player.fate = () => fate
    CurrencyNumChangeManager.Instance.reqUploadData()
    await player.wait(0)
    return [player.asked('/consume/upload'), ...player.tips]
  }
  expect(await send('passes')).toEqual([1])
  expect(player.requests.at(-1)!.body.data).toEqual({
    currencyChangeData: { 20260105: [{ type: CurrencyChangeType.GetXp, count: 5 }] },
  })
  expect(await send('fails')).toEqual([5, '网络错误，请稍后再试'])
  expect(await send('fails')).toHaveLength(3)
})

test('no upload follows within 5 s of another, even if forced; a forced one delays no others', async () => {
  const player = await play()
  const done = vi.fn()
  const { serialize } = DataManager.Instance
  DataManager.Instance.uploadUserData(serialize, true, done)
  expect(done).toHaveBeenCalledWith({ code: -666, msg: '上传cd' }, false)
  await player.wait(5000)
  const before = player.asked('/uploadUserData')
  DataManager.Instance.uploadRemoteData(true)
  DataManager.Instance.uploadRemoteData()
  DataManager.Instance.uploadLevelData()
  await player.wait(0)
  expect(player.asked('/uploadUserData') - before).toBe(3)
  const { data, levelGameData } = player.requests.at(-1)!.body as Record<string, object>
  expect(Object.keys(levelGameData!)).toEqual(Object.keys(data!))
})

test('when a second device logs in, the first is told so and uploads no more', async () => {
  const player = await play()
  const isKicked = async () => {
    const answer = vi.fn()
    OnlineManager.Instance.checkState(answer)
    await player.wait(5000)
    return answer.mock.calls.flat()
  }
  expect(await isKicked()).toEqual([false])
  const login = { method: 'POST', body: `{"code":"player-${players}.the-other-device"}` }
  await server.request('/vemo2/WX/login', login)
  user().addCoin(1)
  upload()
  await player.wait(5000)
  const dialog = { id: 'UIComTipsView', data: { desc: kicked, isSingleBtn: true } }
  expect(player.windows).toMatchObject([dialog])
  expect(await isKicked()).toEqual([true])
  upload()
  await player.wait(0)
  expect(player.asked('/uploadUserData')).toBe(2)
  await play()
  expect(user().getCoin()).toBe(188)
})

test('a banned player sees the ban window and uploads nothing until the ban ends', async () => {
  const { storage } = await play()
  const ban = async (end: number) => {
    const endText = TimeUtils.moment(new Date(end))
    const id = `WX/player-${players}`
    await database.query("update player set ban_end = $2, ban_next = '3|0|0' where id = $1", [id, endText])
    return { player: await play(storage), endText }
  }
  const banned = await ban(start + day)
  expect([banned.player.isStarted, DataManager.Instance.checkIsBan()]).toEqual([true, true])
  expect(banned.player.windows).toEqual([
    { id: 'UIBanView', data: { timeArr: banned.endText, nextStr: '3|0|0' } },
  ])
  upload()
  await banned.player.wait(0)
  expect(banned.player.asked('/uploadUserData')).toBe(0)
  const free = await ban(start - 1000)
  expect([free.player.windows, DataManager.Instance.checkIsBan()]).toEqual([[], false])
  upload()
  await free.player.wait(0)
  expect(free.player.asked('/uploadUserData')).toBe(1)
})

test('if the server does not answer with a save, the game retries for 20 s and does not start', async () => {
  const { storage } = await play()
  const before = new Map(storage.texts)
  for (const fate of [
    'fails',
    { status: 200, text: 'no json' },
    { status: 200, text: '{"msg":"busy"}' },
  ] as Fate[]) {
    const player = await play(storage, path => (path.endsWith('/getUserData') ? fate : 'passes'))
    await player.wait(19_900)
    expect([player.asked('/getUserData'), player.tips], JSON.stringify(fate)).toEqual([10, []])
    await player.wait(30_000)
    expect([player.asked('/getUserData'), player.tips, player.isStarted], JSON.stringify(fate)).toEqual([
      11,
      ['网络错误'],
      false,
    ])
  }
  expect(storage.texts).toEqual(before)
})

test('a start that fails at first goes on as soon as the server answers', async () => {
  let failures = 3
  const player = await play(undefined, path =>
    path.endsWith('/getUserData') && failures-- > 0 ? 'fails' : 'passes',
  )
  await player.wait(6000)
  expect([player.isStarted, player.asked('/getUserData')]).toEqual([true, 4])
})

test('nobody plays without a player id', async () => {
  const player = await play(undefined, path => (path.endsWith('/login') ? 'fails' : 'passes'))
  await player.wait(50_000)
  expect([player.isStarted, player.tips]).toEqual([false, ['用户id获取错误,请重启试试！']])
})

test('the device id is kept, and an unreadable one is replaced', async () => {
  const { storage } = await play()
  const { uuid } = OnlineManager.Instance
  expect(uuid).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/)
  expect([OnlineManager.Instance.uuid, storage.get('vemo_onlineData')]).toEqual([
    uuid,
    JSON.stringify({ uuid }),
  ])
  for (const broken of ['{', '{}', 'null', '{"uuid":5}']) {
    storage.set('vemo_onlineData', broken)
    const next = OnlineManager.Instance.uuid
    expect(next, JSON.stringify(broken)).toHaveLength(36)
    expect(OnlineManager.Instance.uuid, JSON.stringify(broken)).toBe(next)
  }
})
