import { beforeEach, expect, test, vi } from 'vitest'
import { type Game, wholeGame } from '../../../tests/kit/wholeGame'
import { TaskEnum } from '../../activity/SevenDayHappyManager'
import { goTo } from '../../activity/week/weekTasks'
import { DataManager } from '../../data/DataManager'
import { UserManager } from '../../data/UserManager'
import { SpriteFrame } from '../../engine/assets/types'
import { Label } from '../../engine/widgets/Label'
import { AppUtils } from '../../framework/AppUtils'
import { AudioManager } from '../../framework/assets/AudioManager'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import { ChannalID } from '../../framework/channels'
import { mapEntries } from '../../framework/registers/entries'
import { RedManager } from '../../framework/registers/RedManager'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { SettingUtils } from '../../framework/tables/SettingUtils'
import { TimeUtils } from '../../framework/text/TimeUtils'
import type { PayloadOf } from '../../framework/windows/payloads'
import type { UIBase } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { privacyTerms } from './terms'
import type { UIBanView } from './UIBanView'
import type { UINewSettingView } from './UINewSettingView'
import type { UIPlayerClubView } from './UIPlayerClubView'
import type { UIPrivacyPolicyDesView2 } from './UIPrivacyPolicyDesView2'
import type { UIRealNameAuth } from './UIRealNameAuth'
import type { UIResetDataView } from './UIResetDataView'
import type { UIStatementView } from './UIStatementView'

let game: Game
let tips: string[]
const find = <T extends UIBase>(id: WindowID) => UIManager.Instance.FindWindow<T>(id)

beforeEach(async () => {
  vi.restoreAllMocks()
  game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  tips = []
  vi.spyOn(UIManager.Instance, 'ShowTips').mockImplementation(text => void tips.push(text))
})

const user = () => UserManager.Instance.getData()

async function open<T extends UIBase>(id: WindowID, data?: PayloadOf<WindowID>): Promise<T> {
  UIManager.Instance.ShowWindow(id, data)
  await game.until(() => !!find(id))
  await game.run(0.5)
  return find<T>(id)!
}

test('the sound switches in the settings keep their state when reopened', async () => {
  const settings = await open<UINewSettingView>(WindowID.UINewSettingView)
  const { musicSwitch, effectSwitch } = settings
  const isOn = () => [musicSwitch, effectSwitch].map(one => one.node.child('open')!.active)
  expect(isOn()).toEqual([true, true])
  game.tap(musicSwitch.node)
  expect([isOn(), AudioManager.Instance.getEnablePlayMusic()]).toEqual([[false, true], false])
  game.tap(musicSwitch.node)
  game.tap(effectSwitch.node)
  settings.onCloseBtnClick()
  await game.run(0.5)
  const { effectSwitch: again } = await open<UINewSettingView>(WindowID.UINewSettingView)
  expect([again.node.child('open')!.active, again.node.child('close')!.active]).toEqual([false, true])
})

test('where the channel has no page for the privacy terms, the game shows its own to read', async () => {
  const settings = await open<UINewSettingView>(WindowID.UINewSettingView)
  const show = vi.spyOn(game.host.sdk, 'showPrivacy')
  const button = settings.rows.find('terms/privacyBtn')!
  game.tap(button)
  expect(await game.until(() => game.isOpen(WindowID.UIPrivacyPolicyDesView2))).toBe(true)
  UIManager.Instance.DestroyWindow(WindowID.UIPrivacyPolicyDesView2)
  await game.run(0.5)
  game.host.sdk.hasPrivacyPage = true
  game.tap(button)
  expect([find(WindowID.UIPrivacyPolicyDesView2), show.mock.calls.length]).toEqual([null, 1])
})

test('the test mode takes twelve quick taps on the hidden place', async () => {
  const tapOften = async (count: number) => {
    const { testNode } = await open<UINewSettingView>(WindowID.UINewSettingView)
    for (let i = 0; i < count; i++) game.tap(testNode.node)
  }
  await tapOften(11)
  expect(AppUtils.isTest).toBe(false)
  await game.run(10, 0.1)
  await tapOften(3)
  expect(AppUtils.isTest).toBe(false)
  UIManager.Instance.DestroyWindow(WindowID.UINewSettingView)
  await tapOften(13)
  expect([AppUtils.isTest, tips]).toEqual([true, ['测试打开']])
})

test('a release without developer hooks has no hidden spot for test mode', async () => {
  AppUtils.hasDevHooks = false
  const { testNode } = await open<UINewSettingView>(WindowID.UINewSettingView)
  expect(testNode.node.active).toBe(false)
})

test('only the right code resets the game, once, and then it starts again', async () => {
  const reset = vi.spyOn(DataManager.Instance, 'resetGame')
  UserManager.Instance.addCoin(500)
  const settings = await open<UINewSettingView>(WindowID.UINewSettingView)
  game.tap(settings.rows.find('ways/czBtn')!)
  await game.until(() => game.isOpen(WindowID.UIResetDataView))
  await game.run(0.5)
  const { editBox, node } = find<UIResetDataView>(WindowID.UIResetDataView)!
  const confirm = () => game.tap(node.find('uiNode/btn_ok')!)
  for (const wrong of ['', '7284', '7283 ']) {
    editBox.text = wrong
    confirm()
  }
  expect([tips.splice(0), UserManager.Instance.getCoin()]).toEqual([Array(3).fill('确认码错误'), 688])
  editBox.text = '7283'
  confirm()
  confirm()
  editBox.onReturn?.(editBox)
  expect([tips, reset.mock.calls.length]).toEqual([['重置成功，请重新启动！'], 1])
  // Closing everything doesn't prevent the restart.
  UIManager.Instance.DestroyWindow(WindowID.UIResetDataView)
  UIManager.Instance.DestroyWindow(WindowID.UINewSettingView)
  await game.run(1.9)
  expect(game.host.restarts).toBe(0)
  await game.run(0.2)
  expect([game.host.restarts, UserManager.Instance.getCoin()]).toEqual([1, 188])
})

test('clearing the save brings it back to its beginning, without a restart', async () => {
  UserManager.Instance.addCoin(500)
  const { node } = await open(WindowID.UIClearArchiveView)
  const button = node.find('uiNode')!.children.at(-1)!.child('determineBtn')!
  game.tap(button)
  expect([UserManager.Instance.getCoin(), tips]).toEqual([188, ['存档已清除']])
  await game.run(3)
  expect(game.host.restarts).toBe(0)
})

test('a ban counts down, and the game restarts when it ends', async () => {
  const end = new Date(game.host.now() + (2 * 24 + 5) * 3_600_000 + 59_000)
  const data = { timeArr: TimeUtils.moment(end), nextStr: '3' }
  const { cdTime, m_desc } = await open<UIBanView>(WindowID.UIBanView, data)
  expect(cdTime.text).toBe('2天5时0分')
  expect(m_desc.text).toContain('>3天0时0分</color>')
  await game.run(60, 0.5)
  expect(cdTime.text).toBe('2天4时59分')
  game.host.advance(53 * 3_600_000 - 4_000)
  await game.run(2)
  expect([cdTime.text, game.host.restarts]).toEqual(['0天0时0分', 0])
  await game.run(4)
  expect(game.host.restarts).toBeGreaterThan(0)
})

test('a ban whose end cannot be read shows zeros and keeps the player out', async () => {
  const window = await open<UIBanView>(WindowID.UIBanView, { timeArr: 'soon', nextStr: '1|2|30' })
  const { cdTime, m_desc } = window
  await game.run(3)
  expect([cdTime.text, game.host.restarts]).toEqual(['0天0时0分', 0])
  expect(m_desc.text).toContain('>1天2时30分</color>')
  window.Show({ timeArr: 'soon' })
  expect(m_desc.text).toContain('>0天0时0分</color>')
})

test('nobody passes the statement without consent, which is remembered', async () => {
  const statement = await open<UIStatementView>(WindowID.UIStatementView)
  game.tap(statement.confirm.node)
  expect([tips, !!find(WindowID.UIStatementView)]).toEqual([['请先阅读并同意游戏相关协议'], true])
  game.tap(statement.toggle.node)
  expect(game.host.storage.get('statementStatus')).toBe('true')
  statement.Show()
  expect(statement.toggle.isChecked).toBe(true)
  const show = vi.spyOn(UIManager.Instance, 'ShowWindow').mockReturnValue()
  game.tap(statement.confirm.node)
  expect([show.mock.calls, find(WindowID.UIStatementView)]).toEqual([[[WindowID.UILoading]], null])
})

test('on hosts where players can refuse, the privacy agreement opens until it is accepted', async () => {
  AppUtils.channalID = ChannalID.WX
  const { refuse, confirm, toggleRow } = await open<UIStatementView>(WindowID.UIStatementView)
  expect([refuse.node.active, toggleRow.active, confirm.node.width]).toEqual([true, false, 247])
  await game.until(() => game.isOpen(WindowID.UIPrivacyAgreementView))
  const agreement = find(WindowID.UIPrivacyAgreementView)!
  game.tap(agreement.node.find('uiNode')!.children.at(-1)!.child('agree')!)
  expect(find(WindowID.UIPrivacyAgreementView)).toBeNull()
  await open(WindowID.UIStatementView)
  expect(find(WindowID.UIPrivacyAgreementView)).toBeNull()
  game.tap(refuse.node)
  expect(game.host.exits).toBe(1)
})

test('the QQ build remembers consent to the policy, and asks before a refusal exits the game', async () => {
  AppUtils.channalID = ChannalID.QQ
  const exit = vi.spyOn(PlatAdaptorManager.Instance, 'exit').mockReturnValue()
  PlatAdaptorManager.Instance.setAppPlatAdaptor()
  PlatAdaptorManager.Instance.reportMonitor()
  const policy = await open<UIPrivacyPolicyDesView2>(WindowID.UIPrivacyPolicyDesView2)
  for (const [answer, exits] of [
    ['ok', 0],
    ['cancel', 1],
  ] as const) {
    game.tap(policy.refuse.node)
    await game.until(() => game.isOpen(WindowID.UIPolicyConfirmView))
    await game.run(0.5)
    const { node } = find(WindowID.UIPolicyConfirmView)!
    expect(
      node.find('uiNode')!.children.some(one => one.getComponent(Label)?.text === '是否退出游戏？'),
      answer,
    ).toBe(true)
    game.tap(node.find('uiNode')!.children.at(-1)!.child(answer)!)
    expect([game.isOpen(WindowID.UIPolicyConfirmView), exit.mock.calls.length], answer).toEqual([
      false,
      exits,
    ])
    await game.run(0.5)
  }
  game.tap(policy.confirm.node)
  expect(UserManager.Instance.getExtraData().policy).toBe(1)
  await game.run(0.5)
  const reading = await open<UIPrivacyPolicyDesView2>(WindowID.UIPrivacyPolicyDesView2, { hideBtn: 1 })
  expect([reading.refuse.node.active, reading.confirm.node.x, reading.confirm.text]).toEqual([
    false,
    0,
    '关闭',
  ])
})

test('the real-name check stores only its result, never the name or identity number', async () => {
  const window = await open<UIRealNameAuth>(WindowID.UIRealNameAuth)
  window.codeEdit.text = '11010519491231002X'
  window.onConfirmClick()
  window.nameEdit.text = '张三'
  window.onConfirmClick()
  expect(tips).toEqual(['真实姓名不合法', '认证成功'])
  expect(ConfigManager.Instance.getLocalStorage('realNameInfo')).toEqual({ passed: true })
  const stored = [...game.host.storage.texts.values()].join()
  expect(stored).not.toMatch(/张三|19491231/)
})

test('the terms mention a server copy and customer service only where they exist', () => {
  const promises = /服务器|客服|[{}]/
  expect(privacyTerms()).not.toMatch(promises)
  AppUtils.isEnableRemoteSave = true
  vi.spyOn(PlatAdaptorManager.Instance, 'offers').mockReturnValue(true)
  expect(privacyTerms()).toMatch(/服务器.*客服/s)
})

test('the player club appears on the map and in texts only where there is one', async () => {
  const isOnMap = () => mapEntries('top').some(({ key }) => key === 'playerClubBtn')
  const ask = async () => {
    goTo(TaskEnum.GetGoodFriendGift)
    await game.run(0.5)
    return [isOnMap(), !!find(WindowID.UIPlayerClubView), tips.some(text => text.includes('玩家群'))]
  }
  user().level = 4
  expect(await ask()).toEqual([false, false, false])
  SettingUtils.playerClub = 'https://club/picture.png'
  expect(await ask()).toEqual([true, true, true])
  expect(RedManager.Instance.updateRedTag('PlayerClubRed'), 'a red dot for what was seen').toBe(false)
  user().level = 3
  expect(isOnMap()).toBe(false)
  SettingUtils.playerClub = undefined
})

test('the picture of the club is loaded once, even when the window has gone before it came', async () => {
  const arrive: ((picture: unknown) => void)[] = []
  const load = vi.spyOn(LoaderManager.Instance, 'loadRemoteAsset')
  load.mockImplementation((_address, done) => void arrive.push(done as never))
  SettingUtils.playerClub = 'https://club/picture.png'
  const first = await open<UIPlayerClubView>(WindowID.UIPlayerClubView)
  first.OnBtnClose()
  await game.run(0.5)
  const picture = await new Promise(done =>
    LoaderManager.Instance.loadAsset('prefabs', 'dialogs/club', SpriteFrame, done),
  )
  arrive[0]!(picture)
  const second = await open<UIPlayerClubView>(WindowID.UIPlayerClubView)
  expect([second.path.spriteFrame, arrive.length]).toEqual([picture, 1])
})
