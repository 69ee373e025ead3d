import { expect, test } from 'vitest'
import type { Row } from '../../content/kit/rows'
import { checkGoods } from './goods'

const pay = { 9: { price: 6 } }
const row = { dropIds: '1|2', btnType: '7|5', itemPrice: '6|0', goodid: '9|0', shopNums: 1 }
const CoinPic = { 21: { spriteName: 'shop/item_jinbi1' }, 31: { spriteName: 'heaps/diamonds_4' } }

test.each<[string, Row, number]>([
  ['goods at the price of their product are accepted', {}, 0],
  ['goods at another price than their product are refused', { itemPrice: '12|0' }, 1],
  ['goods of an unknown product are refused', { goodid: '8|0' }, 1],
  ['goods without a price are refused', { btnType: '8|6', itemPrice: '0|0' }, 2],
  ['goods with lists of different length are refused', { dropIds: '1|2|3' }, 3],
])('%s', (_name, changes, count) => {
  expect(checkGoods({ pay, shop: { 1: { ...row, ...changes } } })).toHaveLength(count)
})

test('an amount of coins with a picture of diamonds is refused, and the other way round', () => {
  const shopDrop = { 1: { type: '2,3,5', propId: '21,31,1104' }, 2: { type: '2,3', propId: '31,21' } }
  expect(checkGoods({ CoinPic, shopDrop }).map(({ place }) => place)).toEqual(['shopDrop 2', 'shopDrop 2'])
})
