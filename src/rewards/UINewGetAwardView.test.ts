import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type Game, wholeGame } from '../../tests/kit/wholeGame'
import { MLAManager } from '../activity/MLAManager'
import { SevenDayHappyManager } from '../activity/SevenDayHappyManager'
import { CurrencyNumChangeManager } from '../data/CurrencyNumChangeManager'
import { StrengthManager } from '../data/StrengthManager'
import { UserManager } from '../data/UserManager'
import { assets } from '../engine/assets/assets'
import { trackLoading } from '../engine/assets/loading'
import { JsonAsset, type Prefab } from '../engine/assets/types'
import { Sprite } from '../engine/widgets/Sprite'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import type { ShowEffectParam } from '../framework/registers/landings'
import type { AwardItemInfo } from '../framework/tables/ConfigUtils'
import { CurrencyChangeChannel, CurrencyChangeType, DropTpye } from '../framework/tables/LevelUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { FurnitureSkinManager } from '../looks/FurnitureSkinManager'
import { RoleSkinManager } from '../looks/RoleSkinManager'
import { MergeManager } from '../merge/MergeManager'
import type { UITopView } from '../shell/UITopView'
import { PlayerHeaderManager } from '../social/PlayerHeaderManager'
import { AwardItem } from './AwardItem'
import { type GetAwardParam, grantAndShowAwards } from './awards'
import type { UINewGetAwardView } from './UINewGetAwardView'

const passOf = (id: number) => {
  const { exp, raffleCoin } = MLAManager.Instance.getData()[id]!
  return { exp, raffleCoin }
}

const ui = () => UIManager.Instance
const popup = () => ui().FindWindow<UINewGetAwardView>(WindowID.UINewGetAwardView)
const give = (param: Partial<GetAwardParam>) => grantAndShowAwards({ data: [], ...param })
const choices: AwardItemInfo['choices'] = [
  [5201, 1],
  [5202, 3],
]
const coins = (Num: number): AwardItemInfo => ({ itemType: DropTpye.Coin, Num })

/** Rows that the rewards need beside those of the game. */
const tables = {
  house: { 1: { time: -1, maxNum: 8 } },
  skinGroup: { 7: { furniture: '71|72' } },
  MainlineActivity: { 102: { type: 1, startTime: '2020|1|1', endTime: '2099|1|1' } },
}

beforeEach(() => {
  const { loadAsset } = LoaderManager.prototype
  vi.spyOn(LoaderManager.prototype, 'loadAsset').mockImplementation(function (this: LoaderManager, ...args) {
    const [bundle, path, type, done, ...rest] = args
    const add = (asset: unknown) =>
      asset instanceof JsonAsset && path === 'GameJsonCfg'
        ? new JsonAsset(path, { ...(asset.json as object), ...structuredClone(tables) })
        : asset
    loadAsset.call(this, bundle, path, type, asset => done(add(asset) as never), ...rest)
  })
})

afterEach(() => {
  vi.restoreAllMocks()
})

async function start(game?: Game): Promise<Game> {
  const started = await (game ? game.restart() : wholeGame())
  await started.until(() => started.isOpen(WindowID.UIEffectView))
  // The popup's layout comes right after it.
  await started.run(0.3)
  return started
}

/** Presses the collect button as soon as it is there. */
async function collect(game: Game): Promise<void> {
  expect(await game.until(() => popup()?.getBtn.node.active ?? false, 5)).toBe(true)
  game.tap(popup()!.getBtn.node)
}

/** What a player owns, as far as rewards go. */
function owned() {
  const user = UserManager.Instance
  const header = PlayerHeaderManager.Instance
  const role = RoleSkinManager.Instance
  return {
    experience: user.getExperience().experience,
    coin: user.getCoin(),
    diamond: user.getDiamond(),
    strength: StrengthManager.Instance.getStrength(),
    cap: StrengthManager.Instance.getAutoStrength(),
    waiting: [...MergeManager.Instance.getMergeCache()],
    slots: MergeManager.Instance.getRealDepotNum(),
    skinTicket: user.getSkinTicket(),
    furniture: FurnitureSkinManager.Instance.getData().owner,
    header: (['headFrame', 'card', 'reputation'] as const).map(kind => header.isSkinUnlock(kind, 2)),
    role: (['roleHead', 'roleBody', 'roleHat'] as const).map(slot => role.isSkinUnlock(slot, 4)),
    pass: passOf(102),
    happy: SevenDayHappyManager.Instance.getData().exp,
  }
}

test('rewards of every kind are granted when the popup opens, even if nobody taps its button', async () => {
  let game = await start()
  UserManager.Instance.getData().level = 12
  SevenDayHappyManager.Instance.getData().exp = 1
  const before = owned()
  const got = vi.fn(() => expect(owned().coin).toBe(before.coin + 100))
  const cosmetics = [DropTpye.HeadFrame, DropTpye.Card, DropTpye.Reputation]
  const clothes = [DropTpye.Hairstyle, DropTpye.Clothes, DropTpye.Hat]
  give({
    MLAId: 102,
    isHead: true,
    getAwardCb: got,
    data: [
      { itemType: DropTpye.Xp, Num: 7 },
      coins(100),
      { itemType: DropTpye.Diamonds, Num: 5 },
      { itemType: DropTpye.Strength, Num: 3 },
      { itemType: DropTpye.StrengthMax, Num: 2 },
      { itemType: DropTpye.Prop, itemId: 5301, Num: 2 },
      { itemType: DropTpye.choice, Num: 1, choices, replacePropId: 5202 },
      { itemType: DropTpye.choice, Num: 1, choices },
      { itemType: DropTpye.DepotMax, itemId: 1, Num: 2 },
      { itemType: DropTpye.skinTicket, Num: 4 },
      { itemType: DropTpye.Skin, itemId: 71, Num: 1 },
      ...cosmetics.map(itemType => ({ itemType, itemId: 3, Num: 1 })),
      ...clothes.map(itemType => ({ itemType, itemId: 4, Num: 1 })),
      { itemType: DropTpye.MainLineActivityCoin, Num: 6 },
      { itemType: DropTpye.LuckyDrawCoin, Num: 8 },
      { itemType: DropTpye.SevenDayHappyXp, Num: 9 },
    ],
  })
  expect(got).toHaveBeenCalledOnce()
  const after = {
    experience: before.experience + 7,
    coin: before.coin + 100,
    diamond: before.diamond + 5,
    strength: before.strength + 3,
    cap: before.cap + 2,
    waiting: [5202, 5202, 5202, 5301, 5301, ...before.waiting],
    slots: before.slots + 2,
    skinTicket: 4,
    furniture: [71],
    header: [true, true, true],
    role: [true, true, true],
    pass: { exp: 6, raffleCoin: 8 },
    happy: 10,
  }
  expect(owned()).toEqual(after)
  game = await start(game)
  expect(owned()).toEqual(after)
})

test('rewards that come while the popup loads or is open are granted once and shown in turn', async () => {
  const game = await start()
  // As on a device where the popup has not loaded in time.
  const known = Reflect.get(ui(), 'm_uiResDic') as Map<string, Prefab>
  known.delete('UINewGetAwardView')
  const late = vi.spyOn(assets.bundle('prefabs')!, 'get').mockReturnValue(null)
  const before = owned().coin
  const steps: string[] = []
  const ask = (Num: number, more: Partial<GetAwardParam> = {}) =>
    give({
      data: [coins(Num)],
      getAwardCb: () => steps.push(`got ${Num}`),
      getBtnCb: () => steps.push(`collected ${Num}`),
      hideCb: () => steps.push(`gone ${Num}`),
      ...more,
    })
  ask(1)
  ask(20)
  expect(popup()).toBeNull()
  await game.until(() => popup() !== null)
  late.mockRestore()
  expect(owned().coin).toBe(before + 21)
  ask(300, { getBtnCb: () => ask(4000) })
  expect(owned().coin).toBe(before + 321)
  const shown: string[] = []
  for (let n = 0; n < 4; n++) {
    await game.until(() => popup()?.isOpen ?? false)
    shown.push(
      ...popup()!
        .node.getComponentsInChildren(AwardItem)
        .map(item => item.countLabel.text),
    )
    await collect(game)
    await game.run(0.5)
  }
  expect(shown).toEqual(['x1', 'x20', 'x300', 'x4000'])
  expect(popup()).toBeNull()
  expect(owned().coin).toBe(before + 4321)
  expect(steps.filter(step => step.startsWith('got'))).toEqual(['got 1', 'got 20', 'got 300', 'got 4000'])
  expect(steps.slice(2, 5)).toEqual(['got 300', 'collected 1', 'gone 1'])
})

test('collected rewards fly to their counters, but not while a merge board is open', async () => {
  const game = await start()
  const flights: [string, boolean][] = []
  const note = (_name: string, { effectName, node }: ShowEffectParam) =>
    flights.push([effectName, node.getComponent(Sprite)?.spriteFrame !== null])
  EventMonitor.Instance.on(GameEvent.OnShowEffect, note, flights)
  const kinds: [DropTpye, string?, (number | undefined)?][] = [
    [DropTpye.Xp, 'coin'],
    [DropTpye.Coin, 'coin'],
    [DropTpye.Diamonds, 'diamond'],
    [DropTpye.Strength, 'strength'],
    [DropTpye.Prop, 'prop', 5301],
    [DropTpye.DepotMax, 'strength', 1],
    [DropTpye.DepotMax, 'prop', 2],
    [DropTpye.DepotMax, undefined, 3],
    [DropTpye.skinTicket],
    [DropTpye.MainLineActivityCoin, 'mainLineActivityCoin'],
    [DropTpye.LuckyDrawCoin, 'luckyDrawCoin'],
    [DropTpye.SevenDayHappyXp, 'sevenDayHappy'],
  ]
  const data = kinds.map(([itemType, , itemId]) => ({ itemType, itemId, Num: 1 }))
  give({ data })
  await collect(game)
  const expected = kinds.flatMap(([, effect]) => (effect ? [[effect, true]] : []))
  expect(flights).toEqual(expected)

  await game.run(0.5)
  flights.length = 0
  const find = ui().FindWindow.bind(ui())
  vi.spyOn(ui(), 'FindWindow').mockImplementation(id =>
    find(id === WindowID.UIMergeView ? WindowID.UIMainView : id),
  )
  give({ data })
  await collect(game)
  expect([flights, popup()]).toEqual([[], null])
})

test('a counter includes a reward only after it has been collected and has flown there', async () => {
  const game = await start()
  await game.until(() => game.isOpen(WindowID.UITopView))
  const { coinNum } = ui().FindWindow<UITopView>(WindowID.UITopView)!
  const before = owned().coin
  give({ data: [coins(100)] })
  give({ data: [coins(20)] })
  // Something else changes the counter meanwhile.
  UserManager.Instance.addCoin(3)
  const seen = [Number(coinNum.text)]
  for (let n = 0; n < 2; n++) {
    await collect(game)
    await game.run(0.3)
    seen.push(Number(coinNum.text))
    await game.run(0.5)
    seen.push(Number(coinNum.text))
  }
  expect(seen.map(count => count - before)).toEqual([3, 3, 103, 103, 123])
})

test('the popup has room for 20 rewards, and any more are granted without being shown', async () => {
  const game = await start()
  const rows = async (count: number) => {
    const before = owned().coin
    give({ data: Array.from({ length: count }, () => coins(1)) })
    expect(owned().coin).toBe(before + count)
    await game.run(2)
    const { layOutNode, getBtn } = popup()!
    const button = getBtn.node.worldRect
    for (const { medal } of popup()!.node.getComponentsInChildren(AwardItem)) {
      const { x, y, width } = medal.node.worldRect
      expect([x > 20, x + width < 730, y > button.y + button.height]).not.toContain(false)
    }
    const lengths = layOutNode.map(row => row.children.length)
    await collect(game)
    await game.run(0.4)
    return lengths.filter(Boolean)
  }
  expect(await rows(0)).toEqual([])
  expect(await rows(3)).toEqual([3])
  expect(await rows(4)).toEqual([2, 2])
  expect(await rows(5)).toEqual([2, 3])
  expect(await rows(10)).toEqual([5, 5])
  expect(await rows(11)).toEqual([5, 5, 1])
  expect(await rows(22)).toEqual([5, 5, 5, 5])
})

test('rewards come one by one, however long the popup waits for its pictures', async () => {
  const game = await start()
  let arrive = () => {}
  EventMonitor.Instance.on(GameEvent.ShowUI, (_name, window) => (arrive = trackLoading(window)), game)
  give({ data: [coins(1), coins(2), coins(3)] })
  await game.run(1)
  const count = () =>
    popup()!
      .node.getComponentsInChildren(AwardItem)
      .filter(({ isRunning }) => isRunning).length
  expect(count()).toBe(0)
  arrive()
  await game.run(0.1)
  expect(count()).toBe(1)
  await game.run(0.4)
  expect(count()).toBe(3)
})

test('further skins for the same furniture open the skin window instead of the popup', async () => {
  await start()
  const show = vi.spyOn(ui(), 'ShowWindow')
  const [getAwardCb, hideCb] = [vi.fn(), vi.fn()]
  const skin = (itemId: number) => ({ itemType: DropTpye.Skin, itemId, Num: 1 })
  const skins = () => show.mock.calls.filter(([id]) => id === WindowID.UIGetSkinView).map(([, data]) => data)
  give({ data: [skin(71)] })
  expect([skins(), owned().furniture]).toEqual([[], [71]])
  ui().DestroyWindow(WindowID.UINewGetAwardView)
  give({ data: [skin(71), skin(72)], getAwardCb, hideCb })
  expect([skins(), owned().furniture]).toEqual([[[skin(72), skin(71)]], [71, 72]])
  expect([popup(), getAwardCb.mock.calls.length, hideCb.mock.calls.length]).toEqual([null, 0, 1])
})

test('a cosmetic the player already has is marked, and coins are logged by their source', async () => {
  const game = await start()
  const log = vi.spyOn(CurrencyNumChangeManager.Instance, 'recordChange')
  const logged = (msg: string, exter?: object) => {
    log.mockClear()
    give({ msg, data: [coins(5)], ...(exter && { exter: { ...exter } }) })
    ui().DestroyWindow(WindowID.UINewGetAwardView)
    return log.mock.calls.map(([record]) => record)
  }
  const type = CurrencyChangeType.GetGoldCoin
  expect(logged('shopVideo', { shopType: 2 })).toEqual([
    { type, channnal: CurrencyChangeChannel.ShopGet, shopType: 2 },
  ])
  expect(logged('rank')).toEqual([{ type, channnal: CurrencyChangeChannel.RankReward, count: 5 }])
  expect(logged('mail')).toEqual([])

  await game.run(0.5)
  const frame = { itemType: DropTpye.HeadFrame, itemId: 2, Num: 1 }
  const line = async (titleDesc?: string) => {
    give({ data: [frame], titleDesc })
    const { titleDescLabel } = popup()!
    const text = titleDescLabel.node.active ? titleDescLabel.text : null
    ui().DestroyWindow(WindowID.UINewGetAwardView)
    await game.run(0.5)
    return text
  }
  expect([await line(), await line(), await line('恭喜')]).toEqual([
    null,
    '(装扮类道具只能获得1次)',
    '恭喜\n(装扮类道具只能获得1次)',
  ])
})
