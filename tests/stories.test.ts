import { beforeEach, expect, test, vi } from 'vitest'
import { conversations } from '../content/story/conversations'
import { UserManager } from '../src/data/UserManager'
import { trackLoading } from '../src/engine/assets/loading'
import { engine } from '../src/engine/Engine'
import { EventMonitor } from '../src/framework/registers/EventMonitor'
import { GameEvent } from '../src/framework/registers/GameEvent'
import { ConfigManager } from '../src/framework/tables/ConfigManager'
import { readTable } from '../src/framework/tables/fields'
import { guideEnd } from '../src/framework/tables/LevelUtils'
import type { TalkRow } from '../src/framework/tables/Tables'
import type { UIBase } from '../src/framework/windows/UIBase'
import { UIManager } from '../src/framework/windows/UIManager'
import type { UIMaskView } from '../src/framework/windows/UIMaskView'
import { WindowID } from '../src/framework/windows/WindowID'
import type { AnswerItem } from '../src/guide/story/AnswerItem'
import type { UINewDialogPanel } from '../src/guide/story/UINewDialogPanel'
import { NpcAutoMoveManager } from '../src/map/NpcAutoMoveManager'
import type { UIMapView } from '../src/map/view/UIMapView'
import { MapAnimationManager } from '../src/world/MapAnimationManager'
import { type Game, wholeGame } from './kit/wholeGame'

let game: Game
/** The events that conversations have sent, in order. */
let told: string[]

const panel = () => UIManager.Instance.FindWindow<UINewDialogPanel>(WindowID.UINewDialogPanel)
const masks = () => UIManager.Instance.FindWindow<UIMaskView>(WindowID.UIMaskView)!.maskCount

async function enter(again?: Game): Promise<void> {
  game = again ?? (await wholeGame())
  await game.until(() => game.isOpen(WindowID.UIMainView))
  UserManager.Instance.getData().lastGuidStepID = guideEnd
  await game.run(1)
  // Scenes on the map have tests of their own.
  MapAnimationManager.Instance.stage = null
  told = []
  const events = EventMonitor.Instance
  events.on(GameEvent.DialogEnd, () => void told.push('end'), told)
  events.on(
    GameEvent.CloseUI,
    (_name: string, { WindowID: id }: UIBase) => {
      if (id === WindowID.UINewDialogPanel) told.push('closed')
    },
    told,
  )
}

async function begin(id: number): Promise<void> {
  UIManager.Instance.ShowWindow(WindowID.UINewDialogPanel, id)
  expect(await game.until(() => !!panel()?.isOpen)).toBe(true)
}

beforeEach(() => {
  vi.restoreAllMocks()
  return enter()
})

test('every conversation can be finished by tapping "next", whichever answer is chosen', async () => {
  for (const { id } of conversations) {
    told = []
    await begin(id)
    for (let taps = 0; panel() && taps < 100; taps++) {
      const answers = panel()!.answerPres.filter(({ node }) => node.active)
      if (answers.length > 0) game.tap(answers[taps % answers.length]!.node)
      game.tap(panel()!.btnNextNode.active ? panel()!.btnNextNode : panel()!.btnNextNode2)
      await game.run(0.3)
    }
    expect([id, ...told]).toEqual([id, 'closed', 'end'])
  }
  expect(masks()).toBe(0)
})

test('"skip" ends every conversation, and a restart in the middle of one leaves nothing behind', async () => {
  for (const { id } of conversations) {
    told = []
    await begin(id)
    panel()!.OnClickBtnNext()
    panel()!.OnClickBtnNext()
    while (panel()) {
      panel()!.OnClickBtnSkip()
      await game.run(0.6)
    }
    expect([id, ...told]).toEqual([id, 'closed', 'end'])
  }
  await begin(1201)
  await enter(await game.restart())
  expect([panel(), masks()]).toEqual([null, 0])
  await begin(201)
  expect(panel()!.dialogId).toBe(201)
})

test('the first conversation of a new player begins as soon as the title has gone', async () => {
  game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  UserManager.Instance.setExtraData({ dialogByLv: 0 })
  engine.title = { isBelow: false, fill() {}, write() {}, leave() {} }
  EventMonitor.Instance.Dispach(GameEvent.CheckDialogByLevel)
  await game.run(12)
  // While the title covers the town, nobody speaks, and nothing else can begin.
  expect([panel(), masks()]).toEqual([null, 1])
  engine.title = null
  expect(await game.until(() => !!panel()?.isOpen, 0.1)).toBe(true)
  expect(panel()!.dialogId).toBe(101)
})

test('walkers hide only for the conversation after a new building; then the town can be touched again', async () => {
  MapAnimationManager.Instance.stage = UIManager.Instance.FindWindow<UIMapView>(WindowID.UIMapView)
  const walkers = NpcAutoMoveManager.Instance.getAllWalkingNpc()
  const opacities = () => [...new Set(walkers.map(({ npcSpine }) => npcSpine!.opacity))]
  const taskId = 2101
  const built = { showMapIds: [], hideMapIds: [], nextIds: [], taskId }
  EventMonitor.Instance.Dispach(GameEvent.ChangeMapProp, built)
  expect(masks()).toBe(1)
  expect(await game.until(() => !!panel())).toBe(true)
  expect([panel()!.dialogId, masks(), opacities()]).toEqual([201, 0, [0]])
  panel()!.OnClickBtnSkip()
  await game.run(0.7)
  expect([panel(), masks(), opacities()]).toEqual([null, 1, [255]])
  expect(await game.until(() => masks() === 0, 15)).toBe(true)
})

test('a story that was interrupted by closing the game is told again, a finished one is not', async () => {
  const user = () => UserManager.Instance.getData()
  const waits = () => game.until(() => !!panel()?.isOpen, 12)
  Object.assign(user(), { level: 1, extra: { dialogByLv: 0 } })
  UIManager.Instance.FindWindow<UIMapView>(WindowID.UIMapView)!.onCloseUI()
  for (const line of [0, 3, 5]) {
    expect([await waits(), panel()?.dialogId]).toEqual([true, 101])
    for (let taps = 0; taps < line; taps++) {
      panel()!.StopTextShow()
      panel()!.OnClickBtnNext()
    }
    expect(panel()!.dialogId).toBe(101 + line)
    await enter(await game.restart())
  }
  await waits()
  panel()!.OnClickBtnSkip()
  await game.run(1)

  // While it is still being built, and while people talk about it
  const built = { showMapIds: [], hideMapIds: [], nextIds: [], taskId: 2101 }
  EventMonitor.Instance.Dispach(GameEvent.ChangeMapProp, built)
  await game.run(0.1)
  for (let starts = 0; starts < 2; starts++) {
    await enter(await game.restart())
    expect([await waits(), panel()?.dialogId]).toEqual([true, 201])
  }
  panel()!.OnClickBtnSkip()
  await game.run(1)
  expect(await waits()).toBe(false)
  await enter(await game.restart())
  expect(await waits()).toBe(false)
})

/** Plays these lines in place of the story. */
function write(rows: Record<number, Partial<TalkRow>>): void {
  const config = ConfigManager.Instance
  const talks = readTable('talk', rows)
  const real = config.getDataByID.bind(config)
  vi.spyOn(config, 'getDataByID').mockImplementation(((table: string, id: number) =>
    table === 'talk' ? talks[id] : real(table as never, id as never)) as never)
}

test('a single line: one tap completes it, the next one ends the conversation', async () => {
  write({ 1: { jqtype: 1, content: '你好，欢迎！', nextId: '0' } })
  const lowered: unknown[] = []
  EventMonitor.Instance.on(
    GameEvent.ChangeGameMaskState,
    (_name: string, state: unknown) => void lowered.push(state),
    lowered,
  )
  await begin(1)
  await game.run(0.25)
  expect(panel()!.dialogue.text).toBe('你好')
  // On a slow phone, too, words appear letter by letter.
  await game.run(0.2, 0.2)
  expect(panel()!.dialogue.text).toBe('你好，')
  game.tap(panel()!.btnNextNode)
  expect(panel()!.dialogue.text).toBe('你好，欢迎！')
  game.tap(panel()!.btnNextNode)
  game.tap(panel()!.btnNextNode)
  expect(told).toEqual([])
  await game.run(0.6)
  expect([told, lowered]).toEqual([['closed', 'end'], [{ isShow: false, pos: 'firstDialog' }]])
})

test('answers show how many players chose them, and the last one tapped counts', async () => {
  write({
    1: { jqtype: 1, content: '?', nextId: '12|13', option: 'A|6501,B|3499' },
    12: { jqtype: 1, content: 'a', nextId: 0 },
    13: { jqtype: 1, content: 'b', nextId: 0 },
  })
  await begin(1)
  const [a, b] = panel()!.answerPres as [AnswerItem, AnswerItem]
  game.tap(panel()!.maskNode)
  expect([panel()!.dialogue.text, panel()!.btnNextNode.active]).toEqual(['?', false])
  for (const { node } of [b, a]) game.tap(node)
  expect([a, b].map(({ des, maskNode }) => [des.text, maskNode.width])).toEqual([
    ['66%的人选择了\n"A"', expect.closeTo(274 * 0.66)],
    ['35%的人选择了\n"B"', expect.closeTo(274 * 0.35)],
  ])
  game.tap(panel()!.btnNextNode)
  expect(panel()!.dialogId).toBe(12)
})

test('a map scene can come during or after a conversation; a missing line or scene ends it', async () => {
  write({
    1: { jqtype: 1, content: 'a', nextId: 2, tiggerId: 2 },
    2: { jqtype: 3, tiggerId: 10002, nextId: 3 },
    3: { jqtype: 1, content: 'b', nextId: 4 },
    4: { jqtype: 3, tiggerId: 10003, nextId: '0' },
    5: { jqtype: 1, content: 'c', nextId: 0, tiggerId: 99 },
    6: { jqtype: 1, content: 'd', nextId: 99 },
  })
  const scenes: number[] = []
  let isOver = () => {}
  vi.spyOn(MapAnimationManager.Instance, 'showMapAnimation').mockImplementation((id, done) => {
    scenes.push(id)
    isOver = done
  })
  await begin(1)
  // The conversation fills the screen from the start, and never springs open as dialogs do.
  expect(panel()!.node.scaleX).toBe(1)
  panel()!.OnClickBtnSkip()
  expect([scenes, panel()!.black.active]).toEqual([[10002], false])
  // Meanwhile the picture of the box around the words has been dropped from memory.
  const bringBox = trackLoading(panel()!)
  isOver()
  expect([panel()!.dialogId, panel()!.black.active]).toEqual([3, true])
  const seen = () => [panel()!.node.view.renderable, panel()!.dialogue.text]
  await game.run(0.5)
  // Taps don't skip words that can't be read yet.
  for (let taps = 0; taps < 2; taps++) game.tap(panel()!.btnNextNode)
  game.tap(panel()!.btnSkipNode)
  expect(seen()).toEqual([false, ''])
  bringBox()
  await game.run(0.2)
  expect(seen()).toEqual([true, 'b'])
  // The same person with another face that is still being loaded: the words wait for it, but a tap shows them
  // at once.
  const bringFace = trackLoading(panel()!)
  panel()!.Show(5)
  await game.run(0.3)
  expect(seen()).toEqual([true, ''])
  game.tap(panel()!.btnNextNode)
  expect(seen()).toEqual([true, 'c'])
  bringFace()
  panel()!.Show(3)
  game.tap(panel()!.btnNextNode)
  game.tap(panel()!.btnNextNode)
  expect([scenes, told]).toEqual([[10002, 10003], []])
  isOver()
  expect([panel(), told]).toEqual([null, ['closed', 'end']])

  for (const id of [5, 6, 7]) {
    told = []
    UIManager.Instance.ShowWindow(WindowID.UINewDialogPanel, id)
    await game.run(0.5)
    for (let taps = 0; taps < 3; taps++) panel()?.OnClickBtnNext()
    await game.run(0.6)
    expect([id, ...told]).toEqual([id, 'closed', 'end'])
  }
})
