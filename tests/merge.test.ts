import { expect, test } from 'vitest'
import { StrengthManager } from '../src/data/StrengthManager'
import { UserManager } from '../src/data/UserManager'
import { MergeManager } from '../src/merge/boards'
import { BoardPlayer } from './board'
import { Game } from './play'

const step = () => UserManager.Instance.getGuidStepID()

test('the moves that the guide shows make what it says, in the cells that it names', async () => {
  const player = await BoardPlayer.open(await Game.start())
  // Step, from, to, and what comes of it there.
  const merges: [number, number, number, number][] = [
    [2, 30, 31, 1002],
    [3, 31, 32, 1003],
    [4, 32, 37, 1004],
  ]
  for (const [at, from, to, made] of merges) {
    expect(step()).toBe(at)
    await player.drag(from, to)
    expect([player.idAt(from), player.idAt(to), player.seenAt(to)]).toEqual([undefined, made, made])
  }

  // The producer gives what the script wants, each time into the cell beside it.
  const energy = StrengthManager.Instance.getStrength()
  await player.tap(37)
  expect(player.idAt(30)).toBeGreaterThan(1100)
  await player.tap(37)
  expect([player.idAt(31), step()]).toEqual([1101, 7])
  expect(StrengthManager.Instance.getStrength()).toBe(energy - 2)

  await player.drag(31, 24)
  expect([player.idAt(24), step()]).toEqual([1102, 8])
  // Another merge would take what the next steps need.
  await player.drag(24, 29)
  expect([player.idAt(24), player.idAt(29), step()]).toEqual([1102, 1102, 8])
  await player.drag(24, 25)
  expect([player.idAt(25), step()]).toEqual([1103, 9])
})

test('what was done is there after a restart at any moment, and the board is drawn from it', async () => {
  const game = await Game.start()
  const player = await BoardPlayer.open(game)
  await player.drag(30, 31)
  await player.drag(31, 32)
  const before = structuredClone(MergeManager.Instance.board.data.mergeMain)
  const again = await BoardPlayer.open(await game.restart(60_000))
  expect(MergeManager.Instance.board.data.mergeMain).toEqual(before)
  for (const cell of [30, 31, 32, 37]) expect(again.seenAt(cell)).toBe(again.idAt(cell))
  expect(again.idAt(32)).toBe(1003)
})
