import { md5 } from 'js-md5'
import { expect, test } from 'vitest'
import type { RowOf } from './ConfigManager'
import { ConfigUtils } from './ConfigUtils'
import { readTable } from './fields'

test.each([
  ['1,,a', [1, 0, 'a']],
  ['', []],
  [7, [7]],
  [undefined, []],
])('the list %j reads as %j', (text, parts) => {
  expect(ConfigUtils.splitStr2n(text, ',')).toEqual(parts)
})

const dropsOf = (row: object) => ConfigUtils.calcDropList(readTable('drop', { 1: row })[1] as RowOf<'drop'>)

test('drop rows become rewards', () => {
  expect(dropsOf({ type: '5,2,17,23', propId: '1101,0,3,0', num: '1,50,1,9' })).toEqual([
    [5, 1101, 1, 10000, 0],
    [2, 0, 50, 10000, 0],
    [17, 3, 1, 10000, 0],
    [23, 0, 9, 10000, 0],
  ])
  expect(dropsOf({ type: 2, propId: '', num: 50, weight: '0', extra: 4 })).toEqual([[2, undefined, 50, 0, 4]])
  expect(ConfigUtils.calcDropList(undefined)).toEqual([])
  expect(ConfigUtils.calcTaskItemList('1104|1,1105|1')).toEqual([
    [1104, 1],
    [1105, 1],
  ])
})

test('dates in the tables are read as local time', () => {
  const start = new Date(2024, 0, 20, 10)
  expect(ConfigUtils.calcConfigTime('2024|1|20|10')).toEqual(start)
  expect(ConfigUtils.calcConfigTime('2024|1|20|10|30').getMinutes()).toBe(30)
  for (const text of ['2024/01/20_10:00:00', '2024_1_20_10', '2024|1|20|10']) {
    expect(ConfigUtils.getTimeWithFormatString(text), `text ${text}`).toBe(start.getTime())
  }
  expect(ConfigUtils.getTimeWithFormatString('')).toBeNaN()
})

test.each([
  [{ ts: 5, platform: 'WX', openid: 'abc' }, 'openid=abcplatform=WXts=5'],
  [
    { b: '00', B: false, '1.5': 1, 10: 'x', 9: [1, 'a'], ver: 3, zero: 0, text: '0', empty: '' },
    '9=[1,"a"]10=xB=falseb=001.5=1',
  ],
  [null, ''],
])('the request %j is signed as %s', (fields, text) => {
  expect(ConfigUtils.createSign(fields, 'key')).toBe(md5(`${text}key`))
})
