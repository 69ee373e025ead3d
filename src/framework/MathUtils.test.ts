import { beforeEach, expect, test } from 'vitest'
import { setHost } from '../host/Host'
import { HeadlessHost } from '../host/headless'
import { MathUtils } from './MathUtils'

beforeEach(() => setHost(new HeadlessHost()))

const draws = (draw: () => number) => [...new Set(Array.from({ length: 300 }, draw))].sort((a, b) => a - b)

test('random numbers cover their whole range, and equal seeds give equal numbers', () => {
  expect(draws(() => MathUtils.getRandom(2, 5))).toEqual([2, 3, 4, 5])
  expect(draws(() => MathUtils.random(0, 2))).toEqual([0, 1])
  expect(draws(() => new Set(MathUtils.roa(3, 5, 9)).size)).toEqual([3])
  expect(MathUtils.roa(9, 5, 8).sort()).toEqual([5, 6, 7])
  expect(MathUtils.creatorRandomUUID(12)).toMatch(/^\d{12}$/)
  expect(MathUtils.creatorRandomUUID(0)).toBeUndefined()
  const [a, b] = [MathUtils.createRandomHandle(7), MathUtils.createRandomHandle(7)]
  const numbers = [a(), a(20, 10)]
  expect([b(), b(20, 10)]).toEqual(numbers)
  expect(numbers[1]).toBeGreaterThanOrEqual(10)
})

test.each([
  [5, 0, 0],
  [1, 1, 45],
  [0, 4, 90],
  [-4, 0, 180],
  [-1, -1, 225],
  [0, -5, 270],
  [0, 0, 0],
])('the point (%d, %d) lies in the direction of %d degrees', (x, y, angle) => {
  expect(MathUtils.getAngle({ x: 0, y: 0 }, { x, y })).toBeCloseTo(angle)
})

test('rows of one or two items are centred', () => {
  const row = (count: number) =>
    Array.from({ length: count }, (_, index) => MathUtils.computePosX(index, 100, count) + 0)
  expect([1, 2, 3].map(row)).toEqual([[0], [-50, 50], [-50, 50, 150]])
})

test('numeric texts are recognised, and differences, hexadecimal and binary numbers become texts', () => {
  const texts = ['12', '1.5', '-1.5', '-0', '1.', '', 'abc', '1e3', 7]
  expect(texts.filter(MathUtils.isNumber)).toEqual(['12', '1.5', '-1.5', 7])
  const values = ['5', true, -1, 0, '0', '', false, null, undefined, Number.NaN, 'abc']
  expect(values.filter(MathUtils.judegeIsTrue)).toEqual(['5', true, -1])
  expect([MathUtils.Subtr(0.3, 0.1), MathUtils.Subtr(1.25, 1), MathUtils.Subtr(5, 7)]).toEqual([
    '0.2',
    '0.25',
    '-2',
  ])
  expect(['a', 'A2', 'x1', undefined].map(text => MathUtils.hex_to_bin(text))).toEqual([
    '1010',
    '10100010',
    '0001',
    '',
  ])
  expect([101, '11110001', '12', '0012' + '1111'].map(MathUtils.bin_to_hex)).toEqual(['5', 'f1', '', 'f'])
})

test('getMin and getMinIdex find the smallest number of a list and its first place', () => {
  expect([MathUtils.getMin([3, 1, 2, 1]), MathUtils.getMinIdex([3, 1, 2, 1])]).toEqual([1, 1])
  expect([MathUtils.getMin([]), MathUtils.getMinIdex([])]).toEqual([undefined, undefined])
})
