import { afterEach, expect, test, vi } from 'vitest'
import { Game } from '../../tests/play'
import { Node, type Point } from '../engine/Node'
import { Sprite } from '../engine/widgets/Sprite'
import { EventMonitor } from '../framework/EventMonitor'
import { GameEvent } from '../framework/GameEvent'
import { UIManager } from '../framework/UIManager'
import { WindowID } from '../framework/WindowID'
import type { UIEffectView } from './UIEffectView'

afterEach(() => {
  vi.restoreAllMocks()
})

async function start() {
  const game = await Game.start()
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

/** Stands in for windows that are not there, each by what flights look for in it. */
function pretend(windows: Partial<Record<WindowID, object>>): void {
  const find = UIManager.Instance.FindWindow
  vi.spyOn(UIManager.Instance, 'FindWindow').mockImplementation(function (this: UIManager, id) {
    return (windows[id] as never) ?? find.call(this, id)
  })
}

/** A node that stands at this place of the screen. */
function at(x: number, y: number, ...children: Node[]): Node {
  const node = new Node()
  node.setPosition(x, y)
  for (const child of children) node.addChild(child)
  return node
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

  const centre = view.content.toWorld()
  const place = (dx: number, dy: number, ...children: Node[]) => at(centre.x + dx, centre.y + dy, ...children)
  const mergeTaskCtrl = { ticketBtn: place(100, 200), getMLABtn: () => null }
  const board = { mergeCacheCtrl: place(-200, -300), mergeTaskCtrl, node: new Node() }
  const header = { xpNode: place(50, 60), totalRaffleCoinNode: place(70, 80) }
  pretend({
    [WindowID.UIMergeView]: board,
    [WindowID.UIMLAView]: { mlaSubjectItem: { components: [header] } },
    [WindowID.UISevenDayHappyView]: { xpNode: place(-30, 40) },
  })
  expect(near(await follow('prop'), -200, -300)).toBe(true)
  expect(near(await follow('ticket'), 100, 225)).toBe(true)
  expect(near(await follow('luckyDrawCoin'), 70, 80)).toBe(true)
  expect(near(await follow('mainLineActivityCoin'), 50, 60)).toBe(true)
  expect(near(await follow('sevenDayHappy'), -30, 40)).toBe(true)
  expect(await follow('passAct')).toBeNull()
  // Once found, a target stays where it was.
  board.mergeCacheCtrl.x += 200
  expect(near(await follow('prop'), -200, -300)).toBe(true)
  expect(game.isOpen(WindowID.UIEffectView)).toBe(true)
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
