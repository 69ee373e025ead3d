import { beforeEach, expect, test, vi } from 'vitest'
import { engine } from '../../engine/Engine'
import { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { setHost } from '../../host/Host'
import { HeadlessHost } from '../../host/headless'
import { forgetInstances } from '../../host/instances'
import { log } from '../log'
import { EventMonitor } from '../registers/EventMonitor'
import { GameEvent } from '../registers/GameEvent'
import { play } from './Script'

let played: string[]
let masks: boolean[]
const say = (text: string) => () => void played.push(text)
const pass = (seconds: number) => {
  for (let left = seconds; left > 0.001; left -= 0.1) engine.step(0.1)
}

beforeEach(() => {
  forgetInstances()
  setHost(new HeadlessHost())
  engine.reset()
  played = []
  masks = []
  EventMonitor.Instance.on(
    GameEvent.ChangeGameMaskState,
    (_name: string, { isShow }: { isShow: boolean }) => void masks.push(isShow),
    masks,
  )
})

test('steps run one after another, and those grouped with "together" at the same time', async () => {
  const node = engine.root
  const script = play(
    [
      say('a'),
      0.3,
      say('b'),
      { together: [[0.2, say('c')], tween(node).by(0.5, { x: 10 }), say('d')] },
      { decide: () => (node.x === 10 ? say('e') : say('not there')) },
    ],
    { mask: 'test' },
  )
  expect([played, masks]).toEqual([['a'], [true]])
  pass(0.4)
  expect(played).toEqual(['a', 'b', 'd'])
  pass(0.6)
  expect(played).toEqual(['a', 'b', 'd', 'c', 'e'])
  expect([masks, await script.done]).toEqual([[true, false], true])
})

test('a step that fails, hangs or loses its node does not hold up the next one', () => {
  vi.spyOn(log, 'error').mockReturnValue()
  vi.spyOn(log, 'warn').mockReturnValue()
  const fail = () => {
    throw new Error('on purpose')
  }
  const gone = new Node('gone')
  engine.root.addChild(gone)
  const stop = vi.fn()
  play(
    [
      fail,
      { run: fail },
      { decide: fail },
      say('failed'),
      tween(gone).to(5, { x: 9 }),
      say('gone'),
      { run: () => {}, stop, limit: 2 },
      say('end'),
    ],
    {
      mask: 'test',
    },
  )
  expect(played).toEqual(['failed'])
  gone.destroy()
  pass(0.1)
  expect(played).toEqual(['failed', 'gone'])
  pass(2)
  expect([played.at(-1), stop.mock.calls.length, masks]).toEqual(['end', 1, [true, false]])
})

test('a script stops when it is cancelled or its node is destroyed', async () => {
  const { root } = engine
  const home = new Node('home')
  root.addChild(home)
  const first = play([tween(root).to(1, { x: 10 }), say('never')], { mask: 'first' })
  const second = play([{ event: GameEvent.DialogEnd }, say('never')], { mask: 'second', node: home })
  pass(0.5)
  first.cancel()
  home.destroy()
  pass(1)
  EventMonitor.Instance.Dispach(GameEvent.DialogEnd)
  expect([played, Math.round(root.x), await first.done, await second.done]).toEqual([[], 5, false, false])
  expect(masks).toEqual([true, true, false, false])
  stopTweens(root)
})

test('touches are allowed while a script waits for the player, however long that takes', () => {
  const ask = () => EventMonitor.Instance.Dispach(GameEvent.OnUpdateRed, 'other', true)
  play(
    [
      0.1,
      { event: GameEvent.OnUpdateRed, accepts: (name: string) => name === 'mine', call: ask, free: true },
      0.1,
    ],
    {
      mask: 'test',
    },
  )
  pass(60)
  expect(masks).toEqual([true, false])
  EventMonitor.Instance.Dispach(GameEvent.OnUpdateRed, 'mine', true)
  expect(masks).toEqual([true, false, true])
  pass(0.2)
  expect(masks).toEqual([true, false, true, false])

  let isReady = false
  play([{ until: () => isReady }, say('ready')], { mask: 'test' })
  pass(60)
  expect([played, masks.length]).toEqual([[], 4])
  isReady = true
  pass(0.1)
  expect(played).toEqual(['ready'])
})

test('finish runs the remaining steps at once, up to the next one that waits for the player', () => {
  const { root } = engine
  const script = play([
    tween(root).by(2, { x: 10 }),
    3,
    say('a'),
    { event: GameEvent.DialogEnd, free: true },
    say('b'),
    1,
    say('c'),
  ])
  pass(1)
  script.finish()
  expect([played, root.x]).toEqual([['a'], 10])
  EventMonitor.Instance.Dispach(GameEvent.DialogEnd)
  expect(played).toEqual(['a', 'b'])
  script.finish()
  expect([played, script.isRunning]).toEqual([['a', 'b', 'c'], false])
})
