import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type Game, wholeGame } from '../../../tests/kit/wholeGame'
import { UserManager } from '../../data/UserManager'
import { assets } from '../../engine/assets/assets'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { RoleSkinManager } from '../../looks/RoleSkinManager'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import type { UITopView } from '../../shell/UITopView'
import { PlayerHeaderManager } from '../PlayerHeaderManager'
import { ownCard } from '../playerCard'
import { LookCell } from './LookCell'
import type { UIPlayerHeaderView } from './UIPlayerHeaderView'

let game: Game
const header = () => PlayerHeaderManager.Instance
const window = () => UIManager.Instance.FindWindow<UIPlayerHeaderView>(WindowID.UIPlayerHeaderView)!
const topBar = () => UIManager.Instance.FindWindow<UITopView>(WindowID.UITopView)!

async function start(): Promise<void> {
  await game.until(() => game.isOpen(WindowID.UITopView) && game.isOpen(WindowID.UIMapView))
}

async function open(data: unknown = 3): Promise<UIPlayerHeaderView> {
  UIManager.Instance.ShowWindow(WindowID.UIPlayerHeaderView, data as never)
  await game.until(() => game.isOpen(WindowID.UIPlayerHeaderView))
  await game.run(0.5)
  return window()
}

/** Taps the thing at this index of the open page. */
async function tapLook(index: number): Promise<void> {
  const { grid, wideGrid } = window()
  const list = grid.node.active ? grid : wideGrid
  game.tap(list.getItemRootComponet(LookCell, index)!.plate.node)
  await game.run(0.2)
}

beforeEach(async () => {
  game = await wholeGame()
  await start()
  UserManager.Instance.getData().lastGuidStepID = 99
})
afterEach(() => vi.restoreAllMocks())

test('a new avatar frame shows a dot, is put on with two taps, and stays on after a restart', async () => {
  expect(ownCard()).toMatchObject({ headFrameId: '1', cardId: '1', reputationId: '0' })
  const dot = topBar().header.child('red_point')!
  header().unlockSkinById('headFrame', 2)
  header().unlockSkinById('headFrame', 2)
  expect(header().getHeaderSkinData('headFrame').unlockTimes[2]).toBe(2)
  expect(dot.active).toBe(true)

  const { headerEdit, btn_changeSkin, btn_useing } = await open()
  expect(headerEdit.child('red')!.active).toBe(true)
  game.tap(headerEdit)
  await game.run(0.5)
  await tapLook(2)
  expect(dot.active).toBe(false)
  expect([btn_changeSkin.node.active, btn_useing.active]).toEqual([true, false])
  game.tap(btn_changeSkin.node)
  await game.run(0.2)
  expect([btn_changeSkin.node.active, btn_useing.active]).toEqual([false, true])
  expect(topBar().headFrame.spriteFrame!.name).toBe('frame_sushi')

  game = await game.restart()
  await start()
  expect(ownCard().headFrameId).toBe('3')
  expect(topBar().headFrame.spriteFrame!.name).toBe('frame_sushi')
})

test('what is not owned can be tried on, and is gone with the editor', async () => {
  const { roleSkinEdit, btn_changeSkin, btn_useing, figure, getWayLabel } = await open()
  game.tap(roleSkinEdit)
  await game.run(0.5)
  await tapLook(4)
  expect(figure.tempId!.body).toBe(5)
  expect(getWayLabel.text).toContain('4月通行证')
  expect([btn_changeSkin.node.active, btn_useing.active]).toEqual([false, false])

  // Titles can't be taken off, but at first there is none.
  window().closeEditor()
  game.tap(window().tabs[1]!.node)
  await tapLook(5)
  await game.run(0.5)
  expect(figure.tempId!.body).toBe(1)
  window().onButtonHeaderEdit()
  window().onTab(window().tabs[2]!)
  await game.run(0.3)
  expect(window().reputation.node.active).toBe(true)
  window().closeEditor()
  expect(window().reputation.node.active).toBe(false)
  expect(RoleSkinManager.Instance.getRoleSkinData('roleBody').currentId).toBe('1')
})

test('the heroine stays in her garden until the dressing room has loaded', async () => {
  const { roleSkinEdit, headerEdit, editor, stage, tabs } = await open()
  const startY = stage.y
  let bring = () => {}
  vi.spyOn(assets, 'loadPicture').mockReturnValue(new Promise(done => (bring = () => done([]))))
  game.tap(roleSkinEdit)
  await game.run(0.3)
  expect([editor.active, stage.y]).toEqual([false, startY])
  const { text } = tabs[0]!
  // It is too late to choose the other one.
  game.tap(headerEdit)
  expect(tabs[0]!.text).toBe(text)
  bring()
  await game.run(0.1)
  expect([editor.active, stage.y > startY]).toEqual([true, true])
})

test('the heroine can be turned, and claps only while she faces the player', async () => {
  const { figure } = await open()
  const played = () => figure.getCurrentBodySp().animation
  window().onClickNpc()
  expect(played()).toBe('model_nvzhu1_guzhang')
  window().leftTurnButton()
  expect(played()).toBe('model_nvzhu1_guzhang')
  await game.run(1.5)
  expect(played()).toBe('model_nvzhu1_idle')
  window().rightTurnButton()
  window().onClickNpc()
  expect(played()).toBe('model_nvzhu2_idle')

  const changed = vi.fn()
  EventMonitor.Instance.on(GameEvent.ChangeRoleSkin, changed, changed)
  window().OnBtnClose()
  await game.run(0.5)
  expect(game.isOpen(WindowID.UIPlayerHeaderView)).toBe(false)
  expect(changed).toHaveBeenCalled()
})

test('other players are shown with their own looks, and long names are cut short', async () => {
  const player = {
    ...{ roleBodyId: '3', roleHeadId: '2', roleHatId: '1', headFrameId: '4', cardId: '2', reputationId: '0' },
    ...{ nickName: '一二三四五六七', level: 9, rankIndex: 5, headerImgUrl: '' },
  }
  const { nickName, reputation, flowerLabel, levelLabel, figure, headerEdit, roleSkinEdit } = await open({
    otherPlayer: true,
    skinData: player,
  })
  expect([nickName.text, flowerLabel.text, levelLabel.text]).toEqual(['一二三四五六七', '第5名', '9'])
  expect([reputation, headerEdit, roleSkinEdit].map(one => ('node' in one ? one.node : one).active)).toEqual([
    false,
    false,
    false,
  ])
  EventMonitor.Instance.Dispach(GameEvent.ChangeRoleSkin)
  expect(figure.tempId).toEqual({ body: '3', head: '2', hat: '1' })
  window().OnBtnClose()
  await game.run(0.5)
  await open({ otherPlayer: true, skinData: { ...player, nickName: '一二三四五六七八' } })
  expect(window().nickName.text).toBe('一二三四五六七八...')
})

test('a save that lacks some avatar parts gets the default ones', () => {
  const sent = vi.spyOn(AnalyticsManager.Instance, 'sendEvent')
  header().init({ headFrame: { currentId: 1, unlockId: [true, true] } } as never)
  header().unlockSkinById('card', 1)
  header().setCurrentHeaderSkinById('reputation', 3)
  expect(sent.mock.calls).toEqual([['headerSkinGet', { type: 'card', id: 1, times: 1 }]])
  expect(ownCard()).toMatchObject({ headFrameId: '2', cardId: '1', reputationId: '0' })
})
