import { expect, test } from 'vitest'
import type { Row } from '../../content/kit/rows'
import { checkGoods } from './goods'

const pay = { 9: { price: 6 } }
const row = { dropIds: '1|2', btnType: '7|5', itemPrice: '6|0', goodid: '9|0', shopNums: 1 }
const CoinPic = { 21: { spriteName: 'shop/item_jinbi1' }, 31: { spriteName: 'heaps/diamonds_4' } }

test.each<[string, Row, number]>([
  ['sound', {}, 0],
  ['a bill that says something else', { itemPrice: '12|0' }, 1],
  ['a product that nobody has written', { goodid: '8|0' }, 1],
  ['goods for nothing', { btnType: '8|6', itemPrice: '0|0' }, 2],
  ['a list that is too short for three', { dropIds: '1|2|3' }, 3],
])('%s', (_name, changes, count) => {
  expect(checkGoods({ pay, shop: { 1: { ...row, ...changes } } })).toHaveLength(count)
})

test('an amount shows what it is', () => {
  const shopDrop = { 1: { type: '2,3,5', propId: '21,31,1104' }, 2: { type: '2,3', propId: '31,21' } }
  expect(checkGoods({ CoinPic, shopDrop }).map(({ place }) => place)).toEqual(['shopDrop 2', 'shopDrop 2'])
})
