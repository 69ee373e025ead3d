import { expect, test } from 'vitest'
import { scene as sky } from '../../maps/sky'
import { scene as town } from '../../maps/town'
import { actions, acts, routes } from '../../story/townLife'
import { isFree, pathsOf } from './paths'
import type { Place, Scene, Way } from './scene'

const along = ([x1, y1]: Place, [x2, y2]: Place): Place[] =>
  Array.from({ length: 20 }, (_, n) => [x1 + ((x2 - x1) * n) / 19, y1 + ((y2 - y1) * n) / 19])

/** How far a place is from the middle of a river, as a share of half its width. */
function depthIn(river: Way, [x, y]: Place): number {
  return Math.min(
    ...river.slice(1).flatMap(([x2, y2, width], index) => {
      const [x1, y1] = river[index]!
      return along([x1, y1], [x2, y2]).map(([a, b]) => Math.hypot(a - x, b - y) / (width / 2))
    }),
  )
}

function isOnBridge({ land, buildings }: Scene, [x, y]: Place): boolean {
  const built = buildings
    .filter(({ drawing }) => /bridge/i.test(drawing))
    .map(({ at }) => ({ at, size: [300, 120] }))
  return [...(land?.bridges ?? []), ...built].some(({ at, size }) => {
    return Math.abs(x - at[0]) < size[0]! / 2 + 20 && Math.abs(y - at[1]) < size[1]!
  })
}

test.each([town, sky])('on map $id, nobody walks through water or what stands in the way', scene => {
  const { points } = pathsOf(scene)
  const placeOf = (id: string): Place | undefined => {
    const point = points.find(({ i }) => i === Number(id))
    return point && [point.x, point.y]
  }
  const ways = [
    ...Object.values(routes)
      .filter(({ mapFileId }) => mapFileId === scene.id)
      .map(({ moveWay }) => `${moveWay}|${String(moveWay).split('|')[0]}`),
    ...Object.values(acts).flatMap(({ actions: list }) =>
      list.split(',').map(id => actions[id]!.progressNode),
    ),
  ].map(way =>
    String(way)
      .split('|')
      .flatMap(id => [placeOf(id) ?? []].filter(place => place.length) as Place[]),
  )
  const wrong: string[] = []
  for (const way of ways) {
    for (const [index, to] of way.slice(1).entries()) {
      const from = way[index]!
      if (!isFree(scene, from, to)) wrong.push(`${from} to ${to}: something stands there`)
      const wet = along(from, to).find(
        place => !isOnBridge(scene, place) && scene.land?.waters.some(river => depthIn(river, place) < 0.9),
      )
      if (wet) wrong.push(`${from} to ${to}: water at ${wet.map(Math.round)}`)
    }
  }
  expect(ways.length).toBeGreaterThan(10)
  expect([...new Set(wrong)]).toEqual([])
})
