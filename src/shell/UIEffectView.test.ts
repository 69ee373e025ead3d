import { afterEach, expect, test, vi } from 'vitest'
import { wholeGame } from '../../tests/kit/wholeGame'
import { Node, type Point } from '../engine/Node'
import { Sprite } from '../engine/widgets/Sprite'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { defineLanding } from '../framework/registers/landings'
import { UIBase } from '../framework/windows/UIBase'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import type { UIMergeView } from '../merge/screen/UIMergeView'
import type { UIEffectView } from './UIEffectView'

afterEach(() => {
  vi.restoreAllMocks()
})

async function start() {
  const game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIEffectView))
  // Things would fly to the map.
  UIManager.Instance.DestroyWindow(WindowID.UIMapView)
  const view = UIManager.Instance.FindWindow<UIEffectView>(WindowID.UIEffectView)!
  const source = new Node()
  source.setPosition(375, 500)
  source.addComponent(Sprite).frame = 'ui/common/icon_coin'
  game.host.random = () => 0.5
  await game.until(() => source.getComponent(Sprite)!.spriteFrame !== null)
  const fly = (effectName: string, more: object = {}) =>
    EventMonitor.Instance.Dispach(GameEvent.OnShowEffect, { effectName, node: source, ...more })
  /** Where a flight was last seen. */
  const follow = async (effectName: string, seconds = 0.49): Promise<Point | null> => {
    fly(effectName)
    const flyer = view.content.children[0]
    if (!flyer) return null
    await game.run(seconds)
    const { x, y } = flyer
    await game.run(1)
    expect(view.content.children).toEqual([])
    return { x: Math.round(x), y: Math.round(y) }
  }
  return { game, view, source, fly, follow }
}

const near = (point: Point | null, x: number, y: number) => Math.hypot(point!.x - x, point!.y - y) < 40

test('each reward lands where it is counted, and what has no target stays', async () => {
  const { game, view, follow } = await start()
  const bar = UIManager.Instance.FindWindow(WindowID.UITopView) as unknown as { root: Node }
  const diamond = bar.root.child('diamond')!.children[0]!.toWorld()
  const { x, y } = view.content.toLocal(diamond.x, diamond.y)
  expect(near(await follow('diamond'), x, y)).toBe(true)
  for (const name of ['level', 'passExp', '', 'constructor', 'prop', 'ticket', 'luckyDrawCoin']) {
    expect([name, await follow(name)]).toEqual([name, null])
  }
  // Without their windows these two go aside.
  expect(near(await follow('actExp'), -220, 500)).toBe(true)
  expect(near(await follow('integral'), -220, 500)).toBe(true)

  UIManager.Instance.ShowWindow(WindowID.UIMergeView)
  await game.until(() => game.isOpen(WindowID.UIMergeView))
  await game.run(1)
  const board = UIManager.Instance.FindWindow<UIMergeView>(WindowID.UIMergeView)!
  const pointOf = (node: Node, above = 0) => {
    const world = node.toWorld(0, above)
    const point = view.content.toLocal(world.x, world.y)
    return [point.x, point.y] as const
  }
  const waiting = pointOf(board.mergeCacheCtrl)
  expect(near(await follow('prop'), ...waiting)).toBe(true)
  expect(near(await follow('ticket'), ...pointOf(board.mergeTaskCtrl.ticketBtn, 25))).toBe(true)
  expect(near(await follow('actExp'), -220, 700)).toBe(true)
  // There is no button of a pass.
  expect(await follow('passAct')).toBeNull()
  // Once found, a target stays where it was.
  board.mergeCacheCtrl.x += 200
  expect(near(await follow('prop'), ...waiting)).toBe(true)
})

test('rewards fly to the first open window that counts them, and to the next once it is gone', async () => {
  const { view, follow } = await start()
  const centre = view.content.toWorld()
  const open = (x: number, y: number) => {
    const window = new Node().addComponent(UIBase)
    defineLanding('shells', { point: () => ({ x: centre.x + x, y: centre.y + y }), way: 'line' }, window)
    return window
  }
  const [first] = [open(100, 200), open(-100, -200)]
  expect(near(await follow('shells'), 100, 200)).toBe(true)
  first.node.destroy()
  expect(near(await follow('shells'), -100, -200)).toBe(true)
})

test('coins burst, follow each other to the counter and wait there to be used again', async () => {
  const { game, view, fly } = await start()
  fly('coin')
  const coins = [...view.content.children]
  expect(coins).toHaveLength(8)
  await game.run(0.2)
  expect(new Set(coins.map(({ x, y }) => `${Math.round(x)} ${Math.round(y)}`)).size).toBe(8)
  await game.run(0.6)
  expect(view.content.children).toEqual([])
  fly('coin')
  expect(coins).toEqual(expect.arrayContaining([...view.content.children]))
})
