import { expect, test, vi } from 'vitest'
import { scene } from '../content/maps/town'
import { UserManager } from '../src/data/UserManager'
import type { Point } from '../src/engine/Node'
import { Skeleton } from '../src/engine/skeleton/Skeleton'
import { EventMonitor } from '../src/framework/registers/EventMonitor'
import { GameEvent } from '../src/framework/registers/GameEvent'
import { UIManager } from '../src/framework/windows/UIManager'
import { WindowID } from '../src/framework/windows/WindowID'
import { NpcAutoMoveManager } from '../src/map/NpcAutoMoveManager'
import { Direction } from '../src/map/people/direction'
import { MoveBase } from '../src/map/people/MoveBase'
import { MoveManage } from '../src/map/people/MoveManage'
import { Resident } from '../src/map/people/Resident'
import { rowName, rowOf } from '../src/map/people/rows'
import { isBehindSign, SpeechBubble } from '../src/map/people/SpeechBubble'
import { NpcId } from '../src/map/people/who'
import { item } from '../src/map/scene/item'
import type { UIMapView } from '../src/map/view/UIMapView'
import { MapManager } from '../src/world/MapManager'
import { type Game, wholeGame } from './kit/wholeGame'

const map = () => UIManager.Instance.FindWindow<UIMapView>(WindowID.UIMapView)!
const heroine = () => map().people!.npcNvZhu!
const isOnScreen = ({ node }: MoveBase) => {
  const { x, y } = node.toWorld()
  return x > 0 && x < 750 && y > 0 && y < 1700
}

async function enterTown(game: Game): Promise<void> {
  await game.until(() => !!map()?.people?.npcNvZhu)
  UserManager.Instance.setGuidStepID(99)
  await game.run(6)
}

test('the heroine comes to where the player looks, and no post or house stands in front of her', async () => {
  const game = await wholeGame()
  await enterTown(game)
  expect(isOnScreen(heroine())).toBe(true)
  const first = heroine().getCurrentNpcPos()
  expect(heroine().node.parent!.name).toBe(rowName(rowOf(first.y)))

  // The player looks elsewhere, where nothing can be built.
  map().camera.lookAt({ x: 1500, y: 1200 })
  expect(isOnScreen(heroine())).toBe(false)
  map().camera.lookAt({ x: -940, y: -600 })
  map().people!.roleInWin()
  await game.run(6)
  expect(isOnScreen(heroine())).toBe(true)

  // She stays where she is as long as she is seen.
  const place = heroine().getCurrentNpcPos()
  map().people!.roleInWin()
  await game.run(1)
  expect(heroine().getCurrentNpcPos()).toEqual(place)

  // Wherever she ends up, no post and no house stands in front of her.
  const paths = MapManager.Instance.getMapPath()!
  const points = [...paths.recordPath].map(([id, point]) => ({ id, point }))
  const isPassed = (id: number | string) => !!MapManager.Instance.getMapItemPathById(Number(id))?.isPassed
  expect(points.filter(({ id }) => isPassed(id)).length).toBeGreaterThan(10)
  const ends = points.map(({ point }) => paths.getWayNear(point, place)![0].split('|').at(-1)!)
  expect(ends.filter(isPassed)).toEqual([])
})

test('the heroine is seen from behind only when she walks up the screen', async () => {
  const game = await wholeGame()
  await enterTown(game)
  const { x, y } = heroine().node
  const looks = [
    [300, 20],
    [-300, 20],
    [20, 300],
    [20, -300],
  ].map(([aside, up]) => {
    heroine().setDirectionWithNextPoint({ x: x + aside!, y: y + up! })
    return Direction[heroine().getDirection()]
  })
  expect(looks).toEqual(['RightDown', 'LeftDown', 'RightUp', 'RightDown'])
})

test('the family appears at the building that brings it, and is still there after a restart', async () => {
  let game = await wholeGame()
  await enterTown(game)
  const family = () => map().mapNode!.getComponentsInChildren(MoveBase)
  const shown = () => family().filter(({ npcId, node }) => npcId >= 2 && npcId <= 4 && node.active).length
  expect(shown()).toBe(0)
  MoveManage.Instance.setNpcMoveId(2001)
  expect(shown()).toBe(3)
  await game.run(2)
  EventMonitor.Instance.Dispach(GameEvent.DialogOrTaskStart, { talkId: NpcId.MaMa })
  EventMonitor.Instance.Dispach(GameEvent.DialogEnd)
  expect(shown()).toBe(0)

  game = await game.restart()
  await enterTown(game)
  expect(shown()).toBe(3)
  // A building that needs nobody sends the family away.
  vi.spyOn(MoveManage.Instance, 'getNpcActionById').mockReturnValue(0)
  EventMonitor.Instance.Dispach(GameEvent.OnUpdateLevel, 5)
  expect(shown()).toBe(0)
})

test('people walk about, greet the heroine and can be hidden; level 5 brings more of them', async () => {
  const game = await wholeGame()
  await enterTown(game)
  const wanderers = NpcAutoMoveManager.Instance
  const ids = () => wanderers.getAllWalkingNpc().map(({ npcId }) => npcId)
  expect(ids()).toEqual([NpcId.NanZhu, NpcId.Mechanic])

  // People stop to greet the heroine, so she is moved out of their way.
  heroine().node.setPosition(9000, 0)
  const places = wanderers.getAllWalkingNpc().map(() => new Set<number>())
  for (let seconds = 0; seconds < 30; seconds++) {
    await game.run(1)
    for (const [index, { npcSpine }] of wanderers.getAllWalkingNpc().entries())
      places[index]!.add(npcSpine!.x)
  }
  expect(Math.min(...places.map(({ size }) => size))).toBeGreaterThan(5)

  UserManager.Instance.getData().level = 5
  EventMonitor.Instance.Dispach(GameEvent.OnUpdateLevel, 5)
  await game.run(1)
  expect(ids()).toEqual(expect.arrayContaining([NpcId.NaiChaMei, NpcId.Gardener, NpcId.Boy]))

  heroine().node.setPosition(9000, 0)
  await game.run(0.1)
  const [sailor] = wanderers.getAllWalkingNpc()
  const { x, y } = sailor!.npcSpine!
  // A greeting appears only where it can be seen whole and covers no star.
  map().camera.lookAt({ x, y })
  for (const star of Object.values(map().starCache)) star.setPosition(x, y + 2000)
  const speech = sailor!.npcSpine!.child('frame_duihua')!
  const walker = sailor!.npcSpine!.getComponent(MoveBase)!
  heroine().node.setPosition(x + 60, y)
  await game.run(0.1)
  expect([sailor!.isCloseZhuJue, speech.active, walker.isGreeting]).toEqual([true, true, true])
  heroine().node.setPosition(x + 2000, y)
  await game.run(0.1)
  expect([sailor!.isCloseZhuJue, speech.active]).toEqual([false, false])

  wanderers.tempHideAllNpc()
  expect(wanderers.getAllWalkingNpc().every(({ npcSpine }) => npcSpine!.opacity === 0)).toBe(true)
  wanderers.removeAll()
  expect(ids()).toEqual([])
})

test('a resident on the quay speaks when tapped, but not below a star', async () => {
  const game = await wholeGame()
  await enterTown(game)
  NpcAutoMoveManager.Instance.removeAll()
  heroine().node.setPosition(9000, 0)
  const fisher = map()
    .mapNode!.getComponentsInChildren(Resident)
    .find(({ says }) => says.includes('大船'))!.node.parent!
  const speaks = () =>
    map()
      .mapNode!.getComponentsInChildren(SpeechBubble)
      .some(({ node }) => node.active)
  game.tap(fisher)
  await game.run(0.5)
  expect(speaks()).toBe(true)

  const star = map().starCache[2001]!
  star.setPosition(fisher.x, fisher.y + 150)
  await game.run(0.5)
  expect(speaks()).toBe(false)
  game.tap(fisher)
  expect(speaks()).toBe(false)
  star.setPosition(0, 0)
  game.tap(fisher)
  expect(speaks()).toBe(true)
})

test('residents behind the closed front of a house show no speech bubbles', async () => {
  const game = await wholeGame()
  await enterTown(game)
  NpcAutoMoveManager.Instance.removeAll()
  const words = () =>
    map()
      .mapNode!.getComponentsInChildren(SpeechBubble)
      .filter(({ node }) => node.active).length
  const resident = map()
    .mapNode!.getComponentsInChildren(Resident)
    .find(({ says }) => says.includes('欢迎回来'))!
  const clerk = resident.node.parent!
  for (const part of Object.values(MapManager.Instance.propCache)) {
    if (part.getComponent(item)?.house === clerk.getComponent(item)!.house) part.active = true
  }
  map().camera.lookAt(clerk)
  for (const star of Object.values(map().starCache)) star.setPosition(0, 3000)
  const heard = []
  for (const scale of [1, 0.6, 0.6, 1]) {
    map().camera.setMapScale(scale)
    await game.run(1)
    heard.push(words())
    Object.assign(resident, { secondsLeft: 0 })
    await game.run(0.1)
    heard.push(words())
  }
  expect(heard).toEqual([0, 1, 0, 0, 0, 0, 0, 1])
})

test('nobody stops where somebody else stands, or stays behind a star', async () => {
  const game = await wholeGame()
  await enterTown(game)
  UserManager.Instance.getData().level = 40
  EventMonitor.Instance.Dispach(GameEvent.OnUpdateLevel, 40)
  const last = new Map<MoveBase, Point>()
  const merged = new Set<string>()
  /** For how many samples in a row each person has stood behind a star. */
  let covered = new Map<MoveBase, number>()
  // Puts all stars where many people come by.
  for (const star of Object.values(map().starCache)) star.setPosition(-864, -620)
  let longest = 0
  let pauses = 0
  for (let n = 0; n < 600; n++) {
    await game.run(0.5, 0.05)
    const standing = map()
      .mapNode!.getComponentsInChildren(MoveBase)
      .filter(person => {
        const [before, place] = [last.get(person), person.getCurrentNpcPos()]
        last.set(person, place)
        return person.node.active && before?.x === place.x && before.y === place.y
      })
    pauses += standing.length
    const behind = standing.filter(one => one.isAutoMoveNpc && isBehindSign(one.node))
    covered = new Map(behind.map(one => [one, (covered.get(one) ?? 0) + 1]))
    longest = Math.max(longest, ...covered.values())
    for (const [index, one] of standing.entries()) {
      const { x, y } = last.get(one)!
      const other = standing.slice(0, index).find(near => {
        const place = last.get(near)!
        return Math.hypot(place.x - x, place.y - y) < 60
      })
      if (other) merged.add(`${NpcId[one.npcId]} in ${NpcId[other.npcId]}`)
    }
  }
  expect(pauses).toBeGreaterThan(1000)
  expect([...merged]).toEqual([])
  // People who meet the heroine there greet her before they go on.
  expect(longest).toBeLessThan(7)
})

test('nobody walks into the heroine, glides without walking, or walks on the spot', async () => {
  const game = await wholeGame()
  await enterTown(game)
  const last = new Map<MoveBase, Point>()
  /** For how many samples in a row each person has glided, or walked on the spot. */
  const wrong = new Map<MoveBase, number>()
  const [inHer, limping] = [new Set<string>(), new Set<string>()]
  let meetings = 0
  for (const { task, at, name } of scene.buildings.filter((_, index) => index % 9 === 1)) {
    MoveManage.Instance.setNpcMoveId(task)
    map().camera.lookAt({ x: at[0], y: at[1] })
    map().people!.roleInWin()
    // Leaves people whom she meets the time to step aside.
    await game.run(3, 0.05)
    const her = heroine().getCurrentNpcPos()
    for (let n = 0; n < 500; n++) {
      await game.run(0.05, 0.05)
      for (const one of map().mapNode!.getComponentsInChildren(MoveBase)) {
        if (one === heroine() || !one.node.active) continue
        const [before, { x, y }] = [last.get(one), one.getCurrentNpcPos()]
        last.set(one, { x, y })
        const who = `${NpcId[one.npcId]} at the ${name}`
        const [aside, behind] = [Math.abs(x - her.x), y - her.y]
        if (aside < 120 && Math.abs(behind) < 80) meetings++
        if (aside < 35 && Math.abs(behind) < 25) inHer.add(who)
        const skeleton = one.node.getComponentsInChildren(Skeleton).find(({ node }) => node.isLive)!
        const walks = /_(walk|aside)$/.test(skeleton.animation ?? '')
        const isWrong = walks === (before?.x === x && before.y === y)
        wrong.set(one, isWrong ? (wrong.get(one) ?? 0) + 1 : 0)
        if (wrong.get(one)! > 3) limping.add(who)
      }
    }
  }
  expect(meetings).toBeGreaterThan(500)
  expect([...inHer]).toEqual([])
  expect([...limping]).toEqual([])
})

test('one second after a new building the game goes on, whether the heroine claps or walks', async () => {
  const game = await wholeGame()
  await enterTown(game)
  const { x, y } = heroine().getCurrentNpcPos()
  for (const walks of [false, true]) {
    if (walks) heroine().walkTo({ x: x + 500, y }, () => {})
    const done = vi.fn()
    heroine().finishTaskAction([1, done])
    await game.run(0.9)
    const calls = [done.mock.calls.length]
    await game.run(0.3)
    calls.push(done.mock.calls.length)
    expect([calls, !!heroine().walk.goal]).toEqual([[0, 1], walks])
  }
})

test('the heroine does not disappear if a conversation ends while she is on her way to it', async () => {
  const game = await wholeGame()
  await enterTown(game)
  const act = { passId: '7|8', action: 2, scaleX: '1' }
  EventMonitor.Instance.Dispach(GameEvent.DialogOrTaskStart, { talkId: NpcId.ZhuJue, [NpcId.ZhuJue]: act })
  await game.run(0.5)
  EventMonitor.Instance.Dispach(GameEvent.DialogEnd)
  await game.run(20)
  expect(heroine().node.active).toBe(true)
})
