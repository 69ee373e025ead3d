import { expect, test } from 'vitest'
import { faultsIn } from './judge'
import type { Imports } from './read'

/** "a > b" loads b before a, "a ~ b" knows only its types. */
const imports = (...arrows: string[]): Imports => {
  const all: Imports = new Map()
  for (const arrow of arrows) {
    const [file, sign, target] = arrow.split(' ')
    all.set(file, new Map([...(all.get(file) ?? []), [target, sign === '>']]))
    if (!all.has(target)) all.set(target, new Map())
  }
  return all
}

test('each folder knows what stands below it, and rules know no view', () => {
  const sound = imports(
    'parts.ts > merge/part.ts',
    'shop/ShopManager.ts > merge/MergeManager.ts',
    'merge/MergeManager.ts > map/MapManager.ts',
    'merge/MergeManager.ts > framework/UIManager.ts',
    'merge/MergeManager.ts ~ shell/UITopView.ts',
    'merge/view/Checkerboard.ts > merge/MergeManager.ts',
  )
  expect(faultsIn(sound)).toEqual([])
  const faults = [
    'framework/log.ts ~ platform/player.ts',
    'data/UserManager.ts > merge/TaskManager.ts',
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

test('a circle is told by its files, once, and types make none', () => {
  const circle = ['data/a.ts > data/b.ts', 'data/b.ts > data/c.ts', 'data/c.ts > data/a.ts']
  const [told, ...others] = faultsIn(imports(...circle, 'data/z.ts > data/a.ts'))
  expect([told, others]).toEqual([
    expect.stringContaining('data/a.ts → data/b.ts → data/c.ts → data/a.ts'),
    [],
  ])
  expect(faultsIn(imports(circle[0], circle[1], 'data/c.ts ~ data/a.ts'))).toEqual([])
})
