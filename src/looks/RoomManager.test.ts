import { expect, test } from 'vitest'
import { rulesWith } from '../../tests/kit/withTables'
import { UserManager } from '../data/UserManager'
import { SectionStorage } from '../framework/save/SectionStorage'
import { HeadlessHost } from '../host/headless'
import { RoomManager } from './RoomManager'

const row = (typeId: number, consume: number) => ({ typeId, consume })
/** Rooms of type 0 start at the second row. The last row has no price. */
const room = { 1: row(0, 5), 2: row(0, 10), 3: row(0, 20), 4: row(0, 0), 5: row(1, 5), 6: row(1, 30) }
const rooms = () => RoomManager.Instance
const levels = () => [rooms().getData()[0]!.room1, rooms().getData()[0]!.room2]
const coins = () => UserManager.Instance.getCoin()

test('rooms are upgraded for coins, as far as table and money allow; only a reset takes that back', () => {
  const host = rulesWith({ room }, new HeadlessHost())
  expect([rooms().getRoomInfo(0, 1), levels()]).toEqual([{ id: 5, ...room[5] }, [1, 0]])
  expect(rooms().getRoomInfo(0)).toMatchObject([room[2], room[5], undefined, undefined, undefined, undefined])
  UserManager.Instance.getData().coin = 45
  const upgrades = [
    [0, [2, 0], 25],
    // What has no price isn't free.
    [0, [2, 0], 25],
    [1, [2, 0], 25],
    [5, [2, 0], 25],
  ] as const
  for (const [type, reached, left] of upgrades) {
    rooms().upgradeRoomType(0, type)
    expect([levels(), coins()]).toEqual([reached, left])
  }
  rulesWith({ room }, host)
  expect([levels(), coins()]).toEqual([[2, 0], 25])
  rooms().resetData()
  expect(levels()).toEqual([1, 0])
})

test.each([[[]], [{}], ['x'], [[{ room1: '2' }]]])('a record such as %j does no harm', stored => {
  const host = rulesWith({ room }, new HeadlessHost())
  SectionStorage.Instance.setLocalStorage('roomData', stored)
  rulesWith({ room }, host)
  expect(levels()).toEqual([Array.isArray(stored) && stored.length ? 2 : 1, 0])
})
