// First, as in the page: the game's modules lean on each other.
import '../game'

import { beforeEach, expect, test, vi } from 'vitest'
import { UserManager } from '../data/UserManager'
import { engine } from '../engine/Engine'
import { build } from '../engine/jsx/build'
import { Node } from '../engine/Node'
import { isTweening } from '../engine/Tween'
import { FingerShowMode, UIFingerShow } from '../guide/UIFingerShow'
import fingerLayout from '../guide/UIFingerShow.layout'
import { useHost } from '../host/Host'
import { HeadlessHost } from '../host/headless'
import { forgetInstances } from '../host/instances'
import { PhotoManager } from '../map/PhotoManager'
import { ActivityMergeManager } from '../merge/boards'
import { TaskManager } from '../merge/TaskManager'
import { LoopShopManager } from '../shop/LoopShopManager'
import { ConfigManager } from './ConfigManager'
import { EventMonitor } from './EventMonitor'
import { GameEvent } from './GameEvent'
import { LoaderManager } from './LoaderManager'
import { RedManager } from './RedManager'
import { UIManager } from './UIManager'
import { UIRedTag } from './UIRedTag'

const red = () => RedManager.Instance
let fingers: UIFingerShow[]

beforeEach(() => {
  useHost(new HeadlessHost())
  engine.reset()
  forgetInstances()
  fingers = []
  vi.spyOn(LoaderManager.Instance, 'loadPrefab').mockImplementation((_path, done) => {
    const node = build(fingerLayout())
    fingers.push(node.getComponent(UIFingerShow)!)
    done(node)
  })
})

const pay = (...tasks: number[]) => {
  vi.spyOn(TaskManager.Instance, 'dealIsFinishTrick').mockReturnValue(tasks)
  return red().updateRedTag('TaskRed')
}

test('payable tasks have a dot until the list was opened, and again when there is another', () => {
  expect(pay()).toBe(false)
  expect(pay(1, 2)).toBe(true)
  red().hideTaskRed()
  expect(pay(1, 2)).toBe(false)
  expect(pay(1, 2, 3)).toBe(true)
  red().hideTaskRed()
  expect(pay(1, 2)).toBe(false)
  // One that could not be paid for a while counts as new.
  expect(pay(1, 2, 3)).toBe(true)
  UserManager.Instance.getData().ticket = 5
  const heard: unknown[] = []
  EventMonitor.Instance.on(GameEvent.OnUpdateRed, (_: string, ...news: unknown[]) => heard.push(news), heard)
  EventMonitor.Instance.Dispach(GameEvent.OnUpdateTicket, { type: 0 })
  expect(heard).toEqual([['TaskRed', true, undefined, undefined]])
})

test('a dot is due until its window was opened, and never without what it is about', () => {
  expect([red().updateRedTag('ShopRed'), red().updateRedTag('PlayerClubRed')]).toEqual([true, true])
  red().hideShopBtnRed()
  red().hidePlayerClubRed()
  expect([red().updateRedTag('ShopRed'), red().updateRedTag('PlayerClubRed')]).toEqual([false, false])

  vi.spyOn(LoopShopManager.Instance, 'judgeCurAwardIfShowRed').mockReturnValue(true)
  expect(red().updateRedTag('loopShop', { alterId: 3 })).toBe(true)
  red().hideShowLoopRed(3)
  expect([3, 4, undefined].map(alterId => red().updateRedTag('loopShop', { alterId }))).toEqual([
    false,
    true,
    false,
  ])
  expect(['toString', 'taskred', ''].map(tag => red().updateRedTag(tag))).toEqual([false, false, false])
})

test('the album has a dot for what can be looked at, put in or claimed', () => {
  const rows = { photo: { actId: 206, photoId: '1|2' }, photoDetails: { unlockCost: '1|4', propId: '7|8' } }
  vi.spyOn(ConfigManager.Instance, 'getDataByID').mockImplementation(
    table => rows[table as keyof typeof rows] as never,
  )
  vi.spyOn(PhotoManager.Instance, 'judgeIsCanEnter').mockImplementation((_, photoId) => photoId === '1')
  const onBoard = vi.spyOn(ActivityMergeManager.Instance, 'getSpecifyPropById').mockReturnValue(3)
  const due = (UnlockedNum: number, isPreview: boolean, isGetReward = false, isGroupDone = false) => {
    const next = { UnlockedNum: 0, isPreview: false, isGetReward: false }
    const photoData = { 1: { UnlockedNum, isPreview, isGetReward }, 2: next }
    PhotoManager.Instance.init({ 1: { isGetReward: isGroupDone, photoData } })
    return [red().updateRedTag('photoEnter'), red().updateRedTag('mergePhotoRed')]
  }
  expect(due(1, false)).toEqual([true, true])
  expect(due(1, true)).toEqual([false, false])
  expect(due(2, true)).toEqual([true, true])
  expect(due(2, true, true)).toEqual([false, false])
  onBoard.mockReturnValue(4)
  expect(due(1, true)).toEqual([true, true])
  expect(onBoard).toHaveBeenLastCalledWith(206, 8)
  expect(due(1, true, false, true)[0]).toBe(false)
  PhotoManager.Instance.init({})
  expect(red().updateRedTag('mergePhotoRed')).toBe(false)
})

test('one finger points at the tasks of new players, and goes with its parent', () => {
  const parent = new Node()
  engine.root.addChild(parent)
  red().showFinger(parent, 'taskFinger', false)
  red().showFinger(parent, 'taskFinger', false)
  expect(fingers).toHaveLength(1)
  const isShown = () => fingers[0]!.node.active
  expect(isShown()).toBe(false)
  pay(1)
  expect(isShown()).toBe(true)
  engine.step(0.5)
  expect(fingers[0]!.click2.children.map(hand => hand.active)).toEqual([false, true])

  parent.destroy()
  red().showFinger(new Node(), 'taskFinger')
  expect(fingers).toHaveLength(2)
})

test('of all fingers one is seen, and an order that can be handed in comes first', () => {
  const parent = new Node()
  engine.root.addChild(parent)
  red().showFinger(parent, 'one')
  red().showFinger(parent, 'two')
  const seen = () => {
    engine.step(0.1)
    return fingers.map(({ node }) => node.opacity > 0)
  }
  expect(seen()).toEqual([true, false])
  fingers[1]!.shownodeData({ x: 0, y: 0 }, true, FingerShowMode.UpOrDown)
  expect(seen()).toEqual([false, true])
  red().hideFinger('two')
  expect(seen()[0]).toBe(true)
})

test('from level 7 on nobody is shown to the tasks', () => {
  const parent = new Node()
  engine.root.addChild(parent)
  red().showFinger(parent, 'taskFinger')
  UserManager.Instance.getData().level = 7
  pay(1)
  expect(fingers[0]!.node.active).toBe(false)
  // Whoever else shows it now is left alone.
  fingers[0]!.setFingler('taskFinger')
  pay(2)
  expect(fingers[0]!.node.active).toBe(true)
})

test('a finger points at a full level from the second one on, unless the level dialog is there', () => {
  const parent = new Node()
  const user = UserManager.Instance
  const full = vi.spyOn(user, 'getExperience').mockReturnValue({ curExp: 9, totalExp: 9, experience: 9 })
  red().isCanLevelUp(parent)
  user.getData().level = 2
  const find = vi.spyOn(UIManager.Instance, 'FindWindow').mockReturnValue({} as never)
  red().isCanLevelUp(parent)
  find.mockReturnValue(null)
  full.mockReturnValue({ curExp: 8, totalExp: 9, experience: 8 })
  red().isCanLevelUp(parent)
  expect(fingers).toHaveLength(0)
  full.mockReturnValue({ curExp: 9, totalExp: 9, experience: 9 })
  red().isCanLevelUp(parent)
  expect(fingers).toHaveLength(1)
})

test('an order card keeps its badge off after a tap until the order is ready anew', () => {
  const ready = (isReady: boolean) => {
    red().addMergeTask(5, isReady)
    return red().isShowMergeTask(5)
  }
  expect([ready(false), ready(true)]).toEqual([false, true])
  red().clickMergeTask(5)
  expect([ready(true), ready(false), ready(true)]).toEqual([false, false, true])
})

test('a dot follows its tag, moves once however often it is due, and rests where it was', () => {
  const widget = build(<node y={12} component={UIRedTag} with={{ curName: 'ShopRed' }} />)
  engine.root.addChild(widget)
  const jump = vi.spyOn(widget.getComponent(UIRedTag)!, 'setJump')
  expect([widget.active, isTweening(widget)]).toEqual([true, true])
  engine.step(1.6)
  const { angle } = widget
  expect(angle).not.toBe(0)
  red().RefreshCurRedShow('ShopRed')
  red().RefreshCurRedShow('MailRed')
  expect([jump.mock.calls.length, widget.angle]).toEqual([1, angle])
  red().hideShopBtnRed()
  expect([widget.active, isTweening(widget), widget.y, widget.angle]).toEqual([false, false, 12, 0])
  widget.destroy()
  red().RefreshCurRedShow('ShopRed')
  expect(jump).toHaveBeenCalledTimes(2)
})
