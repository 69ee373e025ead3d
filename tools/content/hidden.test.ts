import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test } from 'vitest'
import { pathsOf } from '../../content/kit/map/paths'
import type { Place, Scene } from '../../content/kit/map/scene'
import { hiddenOn } from './hidden'
import { Output } from './output'

const folder = mkdtempSync(join(tmpdir(), 'hidden-'))
afterAll(() => rmSync(folder, { recursive: true }))

const [behind, beside, before, onTop]: Place[] = [
  [0, 40],
  [200, 40],
  [0, -40],
  [600, 80],
]
const scene: Scene = {
  id: 2,
  file: '',
  size: 4000,
  areas: [{ id: 1, name: '', middle: [900, 900] }],
  buildings: [],
  scenery: [],
  always: [
    { name: 'lantern', at: [0, 0], drawing: 'things.lantern' },
    { name: 'steps', at: [600, 0], drawing: 'things.quaySteps' },
  ],
  roads: {},
  stroll: [beside, beside],
  routes: [{ who: 'sailor', about: 'round the lantern', points: [behind, beside, before, onTop] }],
  people: [
    { who: 'pupil', at: behind },
    { who: 'reader', at: before },
  ],
}

test('people and stops behind a post, or seemingly on top of something, are reported', async () => {
  const { points, people } = await hiddenOn(scene, new Output(folder, folder))
  const pathPointOf = (id: number) => pathsOf(scene).points.find(({ i }) => i === id)!
  expect([...points].map(pathPointOf).map(({ x, y }) => [x, y])).toEqual([behind, onTop])
  expect(people).toEqual(['pupil at 0,40'])
})
