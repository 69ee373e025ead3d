import { beforeEach, expect, test, vi } from 'vitest'
import { MortalStorage, rulesOnly } from '../../tests/kit/rulesOnly'
import { IntegralManager } from '../activity/IntegralManager'
import { SectionStorage } from '../framework/save/SectionStorage'
import { ConfigManager } from '../framework/tables/ConfigManager'
import type { UIBase } from '../framework/windows/UIBase'
import { UIManager } from '../framework/windows/UIManager'
import { setHost } from '../host/Host'
import { HeadlessHost, MemoryStorage } from '../host/headless'
import { forgetInstances } from '../host/instances'
import { RoleSkinManager } from '../looks/RoleSkinManager'
import { MergeManager } from '../merge/MergeManager'
import { sellItem } from '../merge/rules/selling'
import { AccountManager } from '../platform/AccountManager'
import { ShopManager, ShopType, shopKeys } from '../shop/ShopManager'
import { DataManager } from './DataManager'
import { StrengthManager } from './StrengthManager'
import { UserManager } from './UserManager'

beforeEach(() => {
  vi.restoreAllMocks()
})

/** Things that a player does, each of which changes some section. */
const actions = [
  () => UserManager.Instance.addCoin(7),
  () => UserManager.Instance.useCoin(5),
  () => UserManager.Instance.addDiamond(2),
  () => UserManager.Instance.useDiamond(1),
  () => UserManager.Instance.addTicket(1),
  () => UserManager.Instance.addExperience(9),
  () => UserManager.Instance.upgrade(),
  () => UserManager.Instance.setGuidStepID(UserManager.Instance.getGuidStepID() + 1),
  () => StrengthManager.Instance.useStrength(1),
  () => StrengthManager.Instance.addStrength(1),
  () => MergeManager.Instance.createItemToCache(1001),
  () => MergeManager.Instance.pushItemToMainFromCache(MergeManager.Instance.calcNewIdx(31)),
  () => sellItem(MergeManager.Instance, 31),
  () => ShopManager.Instance.BuyShopItem(ShopType.VitalityGift, 1),
  () => RoleSkinManager.Instance.unlockSkinById('roleHat', 2),
  () => IntegralManager.Instance.addIntegral(101, 5),
]

test('a first start saves every section, a second one changes none, and a reset clears them', async () => {
  const first = await rulesOnly()
  const { texts } = first.storage
  expect(texts.get('vemo_resetCount')).toBe('0')
  expect(UserManager.Instance.getData()).toMatchObject({
    coin: 188,
    diamond: 30,
    ticket: 0,
    level: 1,
    lastGuidStepID: 2,
  })
  // The sections that are written before the count is known don't take part in it.
  const uncounted = ['vemo_timeCoolDown', 'vemo_accountData', 'vemo_saveCount', 'vemo_resetCount']
  const written = [...texts.keys()].filter(key => !uncounted.includes(key))
  expect(ConfigManager.Instance.saveCount).toBeGreaterThanOrEqual(written.length)
  expect(written.length).toBeGreaterThanOrEqual(33)

  const sections = (...without: string[]) => {
    const left = [...texts].filter(([key]) => ![...without, 'vemo_saveCount'].includes(key))
    return Object.fromEntries(left)
  }
  const before = sections()
  await rulesOnly(first.storage)
  expect(sections()).toEqual(before)

  for (const act of actions) act()
  AccountManager.Instance.OpenId = 'me'
  const gift = texts.get('vemo_giftData')
  DataManager.Instance.resetGame()
  expect(texts.get('vemo_resetCount')).toBe('1')
  expect([texts.get('vemo_giftData'), AccountManager.Instance.OpenId]).toEqual([gift, 'me'])
  await rulesOnly(first.storage)
  const kept = ['vemo_accountData', 'vemo_resetCount']
  const { vemo_accountData, vemo_resetCount, ...fresh } = before
  expect(sections(...kept)).toEqual(fresh)
})

test('a page that is killed at any moment of 1,000 actions loses no section and leaves none half written', async () => {
  const storage = new MortalStorage()
  let { host } = await rulesOnly(storage)
  let kills = 0
  for (let done = 0; done < 1000; done++) {
    const isLast = host.random() < 0.2
    if (isLast) storage.writesLeft = Math.floor(host.random() * 5)
    actions[Math.floor(host.random() * actions.length)]!()
    if (!isLast) continue
    kills++
    const left = new Map(storage.texts)
    storage.writesLeft = Number.POSITIVE_INFINITY
    const known = new Map([...storage.seen].map(([key, texts]) => [key, new Set(texts)]))
    host = (await rulesOnly(storage)).host
    for (const [key, text] of storage.texts) {
      // The start goes on from what was there; only the counter has moved.
      if (key !== 'vemo_saveCount') expect(known.get(key), key).toContain(text)
      expect(left.has(key), key).toBe(true)
    }
  }
  expect(kills).toBeGreaterThan(100)
  expect(ConfigManager.Instance.saveCount).toBeGreaterThan(1000)
})

/** A device that is full after this many writes. */
class FillingStorage extends MortalStorage {
  override set(key: string, value: string): void {
    if (this.writesLeft <= 0) throw new Error('No room')
    super.set(key, value)
  }

  override remove(key: string): void {
    this.texts.delete(key)
  }
}

test.each([
  ['the page is killed while saving, and again at the next start', MortalStorage],
  ['the device runs full while saving, and again at the next start', FillingStorage],
])('several sections are saved together or not at all, even if %s', (_case, Storage) => {
  const open = (storage: MortalStorage, writesLeft: number) => {
    forgetInstances()
    setHost(new HeadlessHost(storage))
    storage.writesLeft = writesLeft
    return SectionStorage.Instance
  }
  const keys = ['goods', 'payment', 'claims']
  const write = (storage: SectionStorage, value: number) =>
    storage.inOneSave(() => {
      for (const key of keys) storage.setLocalStorage(key, { value })
    })
  const read = (storage: SectionStorage) =>
    keys.map(key => storage.getLocalStorage<{ value: number }>(key).value).join()
  const seen = new Set<string>()
  for (const [first, second] of Array.from(
    { length: 144 },
    (_, n) => [n % 12, Math.floor(n / 12)] as const,
  )) {
    const device = new Storage()
    write(open(device, Number.POSITIVE_INFINITY), 1)
    write(open(device, first), 2)
    const next = open(device, second)
    // On a full device the player sees this state, too. A killed page shows nothing.
    if (Storage === FillingStorage) seen.add(read(next))
    seen.add(read(open(device, Number.POSITIVE_INFINITY)))
  }
  expect([...seen].sort()).toEqual(['1,1,1', '2,2,2'])
})

test('a change that did not fit on the device is still complete after several restarts', () => {
  const device = new MemoryStorage()
  const open = () => {
    forgetInstances()
    setHost(new HeadlessHost(device))
    return SectionStorage.Instance
  }
  const write = (storage: SectionStorage, value: number) =>
    storage.inOneSave(() => {
      for (const key of ['goods', 'payment']) storage.setLocalStorage(key, { value })
    })
  write(open(), 1)
  const { set } = device
  device.set = (key, text) => {
    if (key === 'vemo_payment') throw new Error('No room for that')
    set.call(device, key, text)
  }
  write(SectionStorage.Instance, 2)
  for (let starts = 0; starts < 3; starts++) {
    const storage = open()
    storage.countAsOneChange(() => {})
    expect(['goods', 'payment'].map(key => storage.getLocalStorage(key))).toEqual([
      { value: 2 },
      { value: 2 },
    ])
  }
})

test('once the game is opened in a second page, the first page saves nothing more', async () => {
  const { storage } = await rulesOnly()
  const [user, first] = [UserManager.Instance, SectionStorage.Instance]
  // The first page still writes while the second one loads.
  const second = rulesOnly(storage)
  first.setLocalStorage('userData', { ...user.getData(), coin: 189 })
  const { windows, host } = await second
  expect(UserManager.Instance.getCoin()).toBe(189)
  UserManager.Instance.addCoin(100)
  const newer = new Map(storage.texts)
  // Back in the first page.
  vi.spyOn(SectionStorage, 'Instance', 'get').mockReturnValue(first)
  const find = vi.spyOn(UIManager.Instance, 'FindWindow')
  user.addTicket(1)
  find.mockReturnValue({ isOpen: true } as UIBase)
  user.addTicket(1)
  expect(windows.map(({ id }) => id)).toEqual(['UIComTipsView'])
  // Another window has closed the message.
  find.mockReturnValue(null)
  user.addTicket(1)
  expect(windows).toHaveLength(2)
  expect(storage.texts).toEqual(newer)
  ;(windows[0]!.data.okCb as () => void)()
  expect(host.restarts).toBe(1)
})

test('a reset that is killed halfway is complete after the next start', async () => {
  const { storage } = await rulesOnly()
  const fresh = storage.get('vemo_mergeData')
  for (const act of actions) act()
  const played = new Map(storage.texts)
  for (let writes = 0; writes < 80; writes += 5) {
    const device = new MortalStorage(played)
    await rulesOnly(device)
    device.writesLeft = writes
    DataManager.Instance.clearGame()
    device.writesLeft = Number.POSITIVE_INFINITY
    await rulesOnly(device)
    const isReset = UserManager.Instance.getCoin() === 188
    expect(device.get('vemo_mergeData') === fresh, `killed after ${writes} writes`).toBe(isReset)
    expect(isReset, `writes ${writes}`).toBe(writes > 0)
  }
})

test('a corrupt section damages no other one, and its text is kept under a backup key', async () => {
  const { storage } = await rulesOnly()
  for (const act of actions) act()
  const saved = new Map(storage.texts)
  const keys = [...saved.keys()].filter(key => !/(saveCount|resetCount)$/.test(key))
  // The shop's section has several keys, and goods that are drawn anew are counted anew.
  const isOfShop = (key: string) => (Object.values(shopKeys) as string[]).includes(key.slice('vemo_'.length))
  for (const key of keys) {
    for (const rubbish of ['{"half":', '["a","list"]', 'no text of ours', '"text"']) {
      const device = new MemoryStorage(saved)
      device.set(key, rubbish)
      const player = await rulesOnly(device)
      expect(player.isStarted).toBe(true)
      for (const other of keys.filter(other => other !== key && !(isOfShop(other) && isOfShop(key))))
        expect(device.get(other), `${key} → ${other}`).toBe(saved.get(other))
      // The log of currency changes is no section, and worth nothing to the player.
      if (key === 'vemo_currencyNumChangeData') continue
      expect([device.get(key), device.get(`${key}_unreadable`)], key).toContain(rubbish)
    }
  }
})

test('a full device keeps the last whole state, and the player hears of it once', async () => {
  const { storage, tips } = await rulesOnly()
  const bought = () => [UserManager.Instance.getCoin(), MergeManager.Instance.getData().mergeCache.length]
  const buy = () =>
    SectionStorage.Instance.inOneSave(() => {
      UserManager.Instance.addCoin(-1)
      MergeManager.Instance.createItemToCache(1001)
    })
  buy()
  const { set } = storage
  // Short strings still fit, so single sections would get through.
  storage.set = (key, text) => {
    if (text.length > 2000) throw new Error('QuotaExceededError')
    set.call(storage, key, text)
  }
  for (let n = 0; n < 3; n++) buy()
  UserManager.Instance.addCoin(100)
  expect(tips.filter(text => text.includes('存储空间'))).toHaveLength(1)
  await rulesOnly(new MemoryStorage(storage.texts))
  expect(bought()).toEqual([187, 1])
  storage.set = set
})

test('changes that a full device refused are saved once there is room again', async () => {
  const { storage } = await rulesOnly()
  const { set } = storage
  storage.set = () => {
    throw new Error('QuotaExceededError')
  }
  UserManager.Instance.addCoin(100)
  storage.set = set
  MergeManager.Instance.createItemToCache(1001)
  await rulesOnly(new MemoryStorage(storage.texts))
  expect([UserManager.Instance.getCoin(), MergeManager.Instance.getData().mergeCache.length]).toEqual([
    288, 1,
  ])
})

test('a timer that began while the clock was ahead restarts once the clock is right', async () => {
  const { storage, host } = await rulesOnly()
  const now = host.now()
  const chest = { id: 4801, timeStamp: now + 9e8, lockTime: now + 9e8 }
  const board = JSON.parse(storage.get('vemo_mergeData')!)
  board.mergeMain[31] = chest
  storage.set('vemo_mergeData', JSON.stringify(board))
  await rulesOnly(storage)
  expect(MergeManager.Instance.getData().mergeMain[31]).toMatchObject({ lockTime: now, timeStamp: now })
})
