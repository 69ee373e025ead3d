import { beforeEach, expect, test, vi } from 'vitest'
import { type Game, wholeGame } from '../../../tests/kit/wholeGame'
import { touches } from '../../engine/input/touches'
import { screen } from '../../engine/screen'
import { Sprite } from '../../engine/widgets/Sprite'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { CommerceType } from '../channels'
import { showForemost } from './showForemost'
import type { ComTipsParam, UIComTipsView } from './UIComTipsView'
import { UIManager } from './UIManager'
import { WindowID } from './WindowID'

const { UIComTipsView: general, UIComTipsView2: shortage } = WindowID
let game: Game
/** What the caller of the dialog hears, and which of the two dialogs are open then. */
let heard: string[]

beforeEach(async () => {
  game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  heard = []
})

async function open(id: WindowID, data: Partial<ComTipsParam> = {}): Promise<UIComTipsView> {
  const hear = (name: string) => () => {
    heard.push(
      [name, ...[general, shortage].filter(one => game.isOpen(one)).map(one => WindowID[one])].join(' '),
    )
  }
  const calls = { okCb: hear('ok'), cancelCb: hear('cancel'), clickCb: hear('click'), failCb: hear('fail') }
  UIManager.Instance.ShowWindow(id, { desc: '确定吗？', ...calls, ...data })
  await game.until(() => game.isOpen(id))
  await game.run(0.5)
  return UIManager.Instance.FindWindow<UIComTipsView>(id)!
}

test('a plain question is answered once, however often it is tapped', async () => {
  const { m_btnOk } = await open(general)
  game.tap(m_btnOk.node)
  game.tap(m_btnOk.node)
  expect(heard).toEqual(['ok'])
  await open(general)
  const { m_btnCancel } = await open(shortage)
  game.tap(m_btnCancel.node)
  await game.run(0.1)
  game.tap(m_btnCancel.node)
  expect(heard).toEqual(['ok', 'cancel'])
})

test('if OK starts a video, the question stays open until a video has been watched to its end', async () => {
  const { m_btnOk } = await open(general, { adType: CommerceType.AdVideo })
  const [text, icon] = m_btnOk.node.children
  expect(icon!.active).toBe(true)
  expect(text!.x).toBeGreaterThan(20)
  game.host.sdk.videoPhase = 'videoPlayBreak'
  game.tap(m_btnOk.node)
  await game.run(4)
  expect(heard).toEqual(['click UIComTipsView', 'fail UIComTipsView'])
  game.host.sdk.videoPhase = 'videoPlayFinish'
  game.tap(m_btnOk.node)
  await game.run(4)
  expect(heard.slice(2)).toEqual(['click UIComTipsView', 'ok UIComTipsView'])
  expect(game.isOpen(general)).toBe(false)
})

test('a notice that replaces a question during its video stays open when the video ends', async () => {
  const { m_btnOk } = await open(general, { adType: CommerceType.AdVideo })
  game.tap(m_btnOk.node)
  showForemost(general, { desc: '请重新登录' })
  await game.run(4)
  expect([heard.at(-1), game.isOpen(general)]).toEqual(['ok UIComTipsView', true])
})

test('lifting a finger from a button below does not close a notice that has just appeared', async () => {
  await open(general)
  const { x, y, width, height } = (await open(shortage)).m_btnCancel.node.worldRect
  touches.start(1, x + width / 2, y + height / 2)
  showForemost(general, { desc: '请重新登录' })
  touches.end(1, x + width / 2, y + height / 2)
  expect([heard, game.isOpen(general)]).toEqual([[], true])
})

test('a dialog opened after an urgent notice lies below it, out of reach of taps', async () => {
  showForemost(general, { desc: '请重新登录', isSingleBtn: true })
  await game.until(() => game.isOpen(general))
  const { m_btnCancel } = await open(shortage)
  game.tap(m_btnCancel.node)
  expect([heard, game.isOpen(general)]).toEqual([[], true])
})

test('a failed share leaves the question open, a successful one answers it', async () => {
  const answers = [false, true]
  const share = vi.spyOn(PlatAdaptorManager.Instance, 'shareAppMessage')
  share.mockImplementation((_withReward, done) => done(answers.shift()!))
  const { m_btnOk } = await open(general, { adType: CommerceType.Share })
  game.tap(m_btnOk.node)
  game.tap(m_btnOk.node)
  expect(heard).toEqual(['fail UIComTipsView', 'ok UIComTipsView'])
  expect(share.mock.calls.map(([withReward]) => withReward)).toEqual([false, false])
})

test('texts, buttons and pictures follow the options; a second call keeps those it leaves out', async () => {
  const view = await open(general, { isSingleBtn: true, sureDes: '确认', fontSize: 30, propId: 5204 })
  await open(general, { desc: '第二个' })
  expect(view.m_btnOk).toMatchObject({ text: '确认' })
  expect(view.m_btnOk.node.x).toBe(0)
  expect(view.m_btnCancel.node.active).toBe(false)
  expect(view.m_desc2).toMatchObject({ text: '第二个', size: 30, lineHeight: 40 })
  expect(view.icon!.spriteFrame).not.toBeNull()

  const lack = await open(shortage, { isLockType: 1, backDes: '算了' })
  const picture = () => lack.iconType!.getComponent(Sprite)!.frame
  expect([lack.m_desc!.node.x, picture(), lack.m_btnCancel.text]).toEqual([34, lack.spriteFrames[0], '算了'])
  await open(shortage, { isLockType: 2 })
  expect(picture()).toBe(lack.spriteFrames[1])
  await open(shortage, { isLockType: 10 })
  expect([lack.m_desc!.node.x, picture()]).toEqual([0, null])
})

test('the user info button of the host is placed exactly over OK', async () => {
  const show = vi.spyOn(PlatAdaptorManager.Instance, 'showGetUserInfo').mockImplementation(() => {})
  screen.fit(412, 900)
  const { m_btnOk } = await open(shortage, { isGetUserInfo: true })
  const [{ posx, posy, width, height }] = show.mock.lastCall!
  const { x, y } = screen.toWorld(posx + width / 2, posy + height / 2)
  const rect = m_btnOk.node.worldRect
  expect(Math.abs(x - rect.x - rect.width / 2)).toBeLessThan(2)
  expect(Math.abs(y - rect.y - rect.height / 2)).toBeLessThan(2)
  expect(width / rect.width).toBeCloseTo(412 / 750, 1)
  screen.fit(750, 1624)
})
