import { type AllTables, listOf, type Row } from '../../content/kit/rows'
import { DropTpye } from '../../src/framework/tables/LevelUtils'
import { BuyState } from '../../src/shop/model/types'
import type { Problem } from './output'

/** Tables whose rows sell, and the field that holds their prices for money. */
const sellers = {
  shop: 'itemPrice',
  shopFree: 'itemPrice',
  showLB: 'itemPrice',
  HBLack: 'giftPrice',
  HBLackFree: 'giftPrice',
}
/** Fields that hold a value for each of a row's goods, or one for all. */
const lists = ['btnType', 'itemPrice', 'giftPrice', 'goodid', 'vedioNum', 'shopNums', 'dicount', 'lifeNums']
const unpriced = [BuyState.GetFree, BuyState.GetByAd]

/** Finds goods that cost nothing or not what `pay` says, or that don't show what they contain. */
export function checkGoods(tables: AllTables): Problem[] {
  const rows = Object.entries(sellers).flatMap(([table, priceField]) =>
    Object.entries(tables[table] ?? {}).flatMap(([id, row]) =>
      checkRow(row, priceField, tables.pay ?? {}).map(message => ({ place: `${table} ${id}`, message })),
    ),
  )
  return [...rows, ...checkPictures(tables)]
}

function checkRow(row: Row, priceField: string, pay: Record<string, Row>): string[] {
  const goods = listOf(row.dropIds, '|')
  const uneven = lists.filter(field => {
    const { length } = listOf(row[field], '|')
    return length > 1 && goods.length > 0 && length !== goods.length
  })
  if (uneven.length > 0) return uneven.map(field => `${field} must hold a value for each of the goods`)
  const valueAt = (field: string, index: number) => {
    const values = listOf(row[field], '|')
    return Number(values.length > 1 ? values[index] : (values[0] ?? 0))
  }
  return goods.flatMap((_, index): string[] => {
    const [kind, price] = [valueAt('btnType', index), valueAt(priceField, index)]
    if (unpriced.includes(kind)) return []
    if (!(price > 0) && (kind === BuyState.RMB || priceField === 'itemPrice')) {
      return [`goods ${index + 1} have no price`]
    }
    const bill = Number(pay[valueAt('goodid', index)]?.price)
    return kind === BuyState.RMB && bill !== price
      ? [`goods ${index + 1} are offered for ${price} yuan and cost ${bill}`]
      : []
  })
}

/** `CoinPic` finds the picture of an amount by its id, which must be one of the right currency. */
function checkPictures({ shopDrop = {}, CoinPic = {} }: AllTables): Problem[] {
  const currencies = [DropTpye.Coin, DropTpye.Diamonds, DropTpye.Strength, DropTpye.skinTicket]
  const words = ['jinbi', /zuanshi|diamonds/, 'tili', 'pifujiang']
  return Object.entries(shopDrop).flatMap(([id, { type, propId }]) => {
    const pictures = listOf(propId)
    return listOf(type).flatMap((kind, index) => {
      const word = words[currencies.indexOf(Number(kind))]
      const picture = String(CoinPic[String(pictures[index])]?.spriteName ?? '')
      return word && !picture.match(word)
        ? [{ place: `shopDrop ${id}`, message: `entry ${index + 1} shows "${picture}"` }]
        : []
    })
  })
}
