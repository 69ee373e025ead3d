import { expect, test } from 'vitest'
import { type Host, setHost } from '../../host/Host'
import { StringType } from '../tables/LevelUtils'
import { StringUtils } from './StringUtils'

const plain = (stringArr: string) => ({ type: StringType.Common, color: '', stringArr })
const coloured = (color: string, stringArr: string) => ({ type: StringType.Special, color, stringArr })

test.each([
  ['', []],
  ['合成', [plain('合成')]],
  ['<color=#FF8800>串串</c>', [coloured('FF8800', '串串')]],
  [
    '收集<color=#ff8800>5\n个</c>和<color=#00aa00>2</color><color=#0000ff></c>。',
    [
      plain('收集'),
      coloured('ff8800', '5\n个'),
      plain('和'),
      coloured('00aa00', '2'),
      coloured('0000ff', ''),
      plain('。'),
    ],
  ],
  ['<color=#ff8800>never closed', [plain('<color=#ff8800>never closed')]],
])('cutRickTextString splits %j into plain and coloured parts', (text, runs) => {
  expect(StringUtils.cutRickTextString(text)).toEqual(runs)
})

test.each([
  { weights: [1, undefined, 3], drawn: [0, 2, 2, 2] },
  { weights: [0, 5, 0], drawn: [1, 1, 1, 1] },
  { weights: [0, 0], drawn: [0, 0, 1, 1] },
])('randomByWeight draws an index in proportion to the weights $weights', ({ weights, drawn }) => {
  const draw = (random: number) => {
    setHost({ random: () => random } as Host)
    return StringUtils.randomByWeight(weights)
  }
  expect([0, 0.25, 0.5, 0.999].map(draw)).toEqual(drawn)
})

test('"/n" in table texts becomes a line break, and weekday numbers become Chinese names', () => {
  expect(StringUtils.lineFeed('一/n二/n三')).toBe('一\n二\n三')
  expect(StringUtils.lineFeed(null)).toBe('')
  expect([0, '1', 6, 7].map(StringUtils.num2chs)).toEqual(['日', '一', '六', '日'])
})
