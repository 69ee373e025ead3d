import { expect, test } from 'vitest'
import type { Building, Cover, Place, Scene } from './scene'
import { hiddenStars } from './stars'

const building = (task: number, name: string, at: Place): Building => {
  return { task, name, at, area: 1, drawing: 'things.pump', icon: '', title: '', des: '' }
}
const sceneWith = (buildings: Building[], cloud: Cover): Scene => {
  const areas = [{ id: 1, name: '', middle: [0, 0] as Place, cloud }]
  return {
    id: 2,
    file: '',
    size: 4000,
    areas,
    buildings,
    scenery: [],
    always: [],
    roads: {},
    stroll: [
      [0, 0],
      [0, 0],
    ],
    routes: [],
  }
}

test('a star is reported if a cloud still covers it or it cannot be scrolled into view', () => {
  const cloud: Cover = { liftedBy: 'gate', pieces: [[0, 0, 1]] }
  const buildings = [
    building(2001, 'early', [100, -40]),
    building(2101, 'gate', [600, 0]),
    // By then the cloud has gone.
    building(2102, 'after', [0, 0]),
    building(2201, 'far', [-1900, 1700]),
    building(2202, 'tooFar', [0, 2500]),
  ]
  expect(hiddenStars(sceneWith(buildings, cloud))).toEqual([
    'the star of "early" lies under the cloud that "gate" lifts',
    'the star of "tooFar" can\'t be scrolled out from under the bars',
  ])
})
