import { afterEach, expect, test, vi } from 'vitest'
import { TimeUtils } from './TimeUtils'

afterEach(() => {
  vi.unstubAllEnvs()
})

const [minute, hour, day] = [60, 3600, 86400]

test.each([
  [0, '00:00', '00:00', '00时00分', '0时0分0秒'],
  [hour - 0.5, '59:59', '59:59', '00时59分', '0时59分59秒'],
  [hour + minute + 1, '01:01:01', '01:01', '01时01分', '1时1分1秒'],
  [day + hour + minute + 1, '25:01:01', '25:01', '01天01时', '1天1时1分'],
  [100 * hour, '100:00:00', '100:00', '04天04时', '4天4时0分'],
])('%d seconds are shown as %s, %s, %s or %s', (seconds, full, short, words, label) => {
  expect(TimeUtils.cdTimeToString(seconds)).toBe(full)
  expect(TimeUtils.cdTimeToString2(seconds)).toBe(short)
  expect(TimeUtils.cdTimeToString4(seconds)).toBe(words)
  const target = { text: '' }
  TimeUtils.setTime(seconds, target, '倒计时')
  expect(target.text).toBe(`倒计时${label}`)
})

test('dates are read as local time, with dashes, slashes or a T', () => {
  const local = new Date(2023, 5, 6, 10)
  for (const text of ['2023-06-06 10:00:00', '2023/06/06 10:00:00', '2023-06-06T10:00:00']) {
    expect(TimeUtils.transformDate(text), `text ${text}`).toEqual(local)
  }
  expect(TimeUtils.getDifSeconds('2023-06-06', local)).toBe(10 * hour)
  expect(TimeUtils.getDifSeconds(local, '2023-06-06')).toBe(-10 * hour)
  expect(TimeUtils.getMillTime('soon')).toBeNaN()
})

test.each([
  ['2024|1|20', new Date(2024, 0, 20).getTime()],
  ['2024|1|20|10||5', new Date(2024, 0, 20, 10, 0, 5).getTime()],
  ['2024|1', 0],
  ['2024|1|20|10|0|5|1', 0],
  ['0', 0],
  ['', 0],
  [undefined, 0],
])('the table date %j is read as the timestamp %d', (text, time) => {
  expect(TimeUtils.stringConvertToTimeStamp(text)).toBe(time)
})

test('a day begins at local midnight, also when the clocks change during it', () => {
  vi.stubEnv('TZ', 'America/New_York')
  for (const [month, date] of [
    [2, 10],
    [10, 3],
    [6, 1],
  ] as const) {
    const midnight = new Date(2024, month, date).getTime()
    const last = new Date(2024, month, date, 23, 59, 59, 999).getTime()
    expect([midnight, midnight + 5 * hour * 1000, last].map(TimeUtils.normalTime), `${month}`).toEqual(
      Array(3).fill(midnight),
    )
    expect(TimeUtils.isSameDayTimestamp(midnight, last), `${month}`).toBe(true)
    expect(TimeUtils.isSameDayTimestamp(midnight, last + 1), `${month}`).toBe(false)
  }
  const lengthOfMarch10 = new Date(2024, 2, 11).getTime() - new Date(2024, 2, 10).getTime()
  expect(lengthOfMarch10, 'the time zone is in force').toBe(23 * hour * 1000)
})

test('months and days are written with two digits', () => {
  const spring = new Date(2024, 2, 5, 9, 7, 3)
  expect(TimeUtils.moment(spring)).toBe('2024-03-05 09:07:03')
  expect(TimeUtils.moment(spring, 'YYYY-MM-DD')).toBe('2024-03-05')
  expect(TimeUtils.getCurDate(spring)).toEqual([2024, '03', '05', 9])
  expect(TimeUtils.getCurDate(new Date(2024, 10, 15))).toEqual([2024, 11, 15, 0])
})
