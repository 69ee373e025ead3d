import { expect, test } from 'vitest'
import { DataManager } from '../src/data/DataManager'
import { UserManager } from '../src/data/UserManager'
import { assets } from '../src/engine/assets/assets'
import { AppUtils } from '../src/framework/AppUtils'
import { AudioManager } from '../src/framework/assets/AudioManager'
import { PoolManager } from '../src/framework/assets/PoolManager'
import { EventMonitor } from '../src/framework/registers/EventMonitor'
import { GameEvent } from '../src/framework/registers/GameEvent'
import { ConfigManager } from '../src/framework/tables/ConfigManager'
import { UIManager } from '../src/framework/windows/UIManager'
import { WindowID } from '../src/framework/windows/WindowID'
import { HeadlessHost, MemoryStorage } from '../src/host/headless'
import type { UILoading } from '../src/shell/UILoading'
import { type Game, wholeGame } from './kit/wholeGame'

const loading = () => UIManager.Instance.FindWindow<UILoading>(WindowID.UILoading)!
const reachesMain = (game: Game, seconds?: number) =>
  game.until(() => game.isOpen(WindowID.UIMainView), seconds)

test('a new player reaches the main screen within 5 s, with less than 2 s of processor time', async () => {
  const start = process.cpuUsage()
  const game = await wholeGame()
  const events: string[] = []
  for (const event of [
    GameEvent.LoadingConfigFinish,
    GameEvent.LoadUserDataFinish,
    GameEvent.LoadingFinish,
  ]) {
    EventMonitor.Instance.on(event, (name: string) => events.push(name), game)
  }
  expect(await reachesMain(game, 5)).toBe(true)
  // The processor time of this process, whatever else the machine does.
  const { user, system } = process.cpuUsage(start)
  expect((user + system) / 1e6).toBeLessThan(2)

  expect(events).toEqual(['LoadingConfigFinish', 'LoadUserDataFinish', 'LoadingFinish'])
  expect(UIManager.Instance.FindWindow(WindowID.UILoading)).toBeNull()
  const { analytics } = game.host
  expect(analytics.named('new_loadingstart')).toHaveLength(1)
  expect(analytics.named('new_loading')).toEqual([{ progress: 25 }, { progress: 50 }, { progress: 75 }])
  expect(analytics.named('new_loadingsucc')).toHaveLength(1)
  expect(game.host.requests).toEqual([])
  await game.run(0.1)
  expect(AudioManager.Instance.getSoundDuration('bgm_game')).toBeGreaterThan(30)
})

test('a restart keeps what the player has, and a new day resets only the daily counters', async () => {
  let game = await wholeGame()
  await reachesMain(game)
  expect(UserManager.Instance.getData()).toMatchObject({
    coin: 188,
    diamond: 30,
    level: 1,
    lastGuidStepID: 2,
    signDay: 1,
  })
  UserManager.Instance.watchAd()
  UserManager.Instance.addDiamond(5)
  const { saveCount } = ConfigManager.Instance

  game = await game.restart(60_000)
  await reachesMain(game)
  expect(UserManager.Instance.getData()).toMatchObject({
    diamond: 35,
    dayWatchAdCnt: 1,
    loginDay: 0,
    signDay: 1,
  })
  expect(ConfigManager.Instance.saveCount).toBeGreaterThan(saveCount)
  expect(game.host.analytics.named('new_loadingstart')).toEqual([])

  game = await game.restart(24 * 3600_000)
  await reachesMain(game)
  expect(UserManager.Instance.getData()).toMatchObject({
    diamond: 35,
    dayWatchAdCnt: 0,
    watchAdCnt: 1,
    loginDay: 1,
    signDay: 2,
  })
  expect(game.host.analytics.named('new_loading')).toEqual([])
})

test('nothing is loaded before the player has agreed to the privacy terms', async () => {
  const host = new HeadlessHost()
  host.sdk.agrees = false
  const game = await wholeGame(host)
  await game.run(10, 0.05)
  expect([loading().m_loadLabel.text, loading().m_upProgressRate]).toEqual(['0%', 0])
  expect(assets.bundle('configs')).toBeNull()
})

test('a main window whose layout fails to load delays the start by 8 s, and no longer', async () => {
  const game = await wholeGame()
  assets.addLayouts('resources', { 'prefabs/ui/UIMaskView': () => Promise.reject(new Error('no network')) })
  const start = game.host.now()
  expect(await reachesMain(game)).toBe(true)
  expect(Math.round((game.host.now() - start) / 1000)).toBe(8)
})

test('a pooled node that fails to load at first is fetched again', async () => {
  const game = await wholeGame()
  let attempts = 0
  const coin = async () => {
    if (++attempts === 1) throw new Error('no network')
    return { default: () => ({ type: 'node', props: {} }) }
  }
  assets.addLayouts('resources', { 'prefabs/pool/coin': coin })
  expect(await reachesMain(game, 10)).toBe(true)
  expect(PoolManager.Instance.createItemByKey('coin')?.name).toBe('coin')
})

test('the loading bar creeps on while a bundle is missing, and offers a restart after a while', async () => {
  const game = await wholeGame()
  const { loadBundle } = assets
  assets.loadBundle = name => (name === 'atlas' ? new Promise(() => {}) : loadBundle.call(assets, name))
  try {
    await game.run(9)
    expect(loading().m_loadLabel.text).toMatch(/^[89]\d%$/)
    expect(loading().m_tipsNode2.active).toBe(false)
    await game.run(20)
    expect(loading().m_tipsNode2.active).toBe(true)
    game.tap(loading().m_tipsNode2.children[1]!)
    expect(game.host.restarts).toBe(1)
  } finally {
    assets.loadBundle = loadBundle
  }
})

test('a banned player sees the loading bar fill up and gets no further', async () => {
  const game = await wholeGame()
  DataManager.Instance.checkIsBan = () => true
  expect(await reachesMain(game, 5)).toBe(false)
  expect(loading().m_loadLabel.text).toBe('100%')
  expect(game.host.analytics.named('new_loadingsucc')).toHaveLength(1)
})

test('a full storage does not keep the game from starting', async () => {
  const storage = new MemoryStorage()
  storage.isFull = true
  const game = await wholeGame(new HeadlessHost(storage))
  expect(await reachesMain(game)).toBe(true)
  expect(AppUtils.isBase64).toBe(false)
})
