import { expect, test } from 'vitest'
import { strangersIn } from './houses'
import { faultsIn } from './judge'
import type { Imports } from './read'

/** "a > b": a imports b. "a ~ b": a imports only types of b. */
const imports = (...arrows: string[]): Imports => {
  const all: Imports = new Map()
  for (const arrow of arrows) {
    const [file, sign, target] = arrow.split(' ')
    all.set(file, new Map([...(all.get(file) ?? []), [target, sign === '>']]))
    if (!all.has(target)) all.set(target, new Map())
  }
  return all
}

test('folders import only from those below them, and rules import no views', () => {
  const sound = imports(
    'parts.ts > merge/part.ts',
    'map/book/pages.ts > merge/MergeManager.ts',
    'merge/MergeManager.ts > world/MapManager.ts',
    'merge/MergeManager.ts > framework/UIManager.ts',
    'merge/view/Checkerboard.ts > merge/MergeManager.ts',
  )
  expect(faultsIn(sound)).toEqual([])
  const faults = [
    'framework/log.ts ~ platform/player.ts',
    'data/UserManager.ts > tasks/TaskManager.ts',
    'tasks/TaskManager.ts > merge/MergeManager.ts',
    'guide/script.ts ~ merge/view/MergeBase.ts',
    'merge/MergeManager.ts > shell/UITopView.ts',
    'merge/MergeManager.ts > parts.ts',
    'merge/rules/drops.ts > merge/screen/UIMergeView.ts',
    'shop/part.ts > shop/UIShopView.ts',
  ]
  for (const fault of faults) {
    const [file, , target] = fault.split(' ')
    expect(faultsIn(imports(fault)), fault).toEqual([expect.stringMatching(`^${file} .* ${target}`)])
  }
})

test('a new folder is reported once, with the place where it has to be declared', () => {
  expect(faultsIn(imports('nowhere/part.ts > framework/log.ts', 'parts.ts > nowhere/part.ts'))).toEqual([
    expect.stringContaining('tools/imports/judge.ts'),
  ])
})

test('game, content, server and tools import from each other only what they may', () => {
  const sound = imports(
    'content/kit/paints.ts > content/kit/colours.ts',
    'content/items/sea.ts > src/framework/tables/LevelUtils.ts',
    'server/ranks.ts ~ src/framework/tables/Tables.ts',
    'tools/play.ts > src/game.ts',
    'tests/player.ts > tools/play/game.ts',
  )
  expect(strangersIn(sound)).toEqual([])
  const faults = [
    'src/merge/MergeManager.ts ~ server/ranks.ts',
    'src/game.ts > content/items/sea.ts',
    'content/items/sea.ts > src/merge/MergeManager.ts',
    'content/kit/collage.ts ~ tools/content/render.ts',
    'server/ranks.ts > src/social/rank/RankManager.ts',
    'tools/play.ts > tests/player.ts',
  ]
  for (const fault of faults) {
    const [file, , target] = fault.split(' ')
    expect(strangersIn(imports(fault)), fault).toEqual([expect.stringMatching(`^${file} .* ${target}`)])
  }
})
