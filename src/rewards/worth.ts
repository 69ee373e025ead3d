import { ConfigManager, type RowId } from '../framework/tables/ConfigManager'
import { ConfigUtils } from '../framework/tables/ConfigUtils'
import { DropTpye } from '../framework/tables/LevelUtils'
import { grantAndShowAwards } from './awards'

/** The shelf of the shop that sells diamonds. */
const diamondShelf = 7

/**
 * The price of a product in yuan. The server can replace the table of products, so a price that is written on
 * a shelf may be outdated.
 */
export function yuanFor(product: RowId | undefined): number {
  return ConfigManager.Instance.getDataByID('pay', product)?.price ?? 0
}

/** How many diamonds a sum in yuan buys: as many for each yuan as in the largest pack that it pays for. */
function diamondsFor(yuan: number): number {
  const { dropIds = [], goodid = [] } = ConfigManager.Instance.getDataByID('shop', diamondShelf) ?? {}
  const packs = dropIds.flatMap((dropId, index) => {
    const price = yuanFor(goodid[index])
    return price > 0 ? [{ price, diamonds: ConfigUtils.getItemInfoByDropId(dropId)[0]?.Num ?? 0 }] : []
  })
  const pack = packs.findLast(({ price }) => price <= yuan) ?? packs[0]
  return pack ? Math.ceil((yuan * pack.diamonds) / pack.price) : 0
}

/** Gives diamonds for a payment whose goods can't be delivered, mostly because the player owns them. */
export function refundAsDiamonds(yuan: number, reason = '您已经拥有它了，多付的'): boolean {
  const Num = diamondsFor(yuan)
  if (Num === 0) return false
  const titleDesc = `${reason}${yuan}元换成了钻石`
  grantAndShowAwards({ msg: 'shopRmb', data: [{ itemType: DropTpye.Diamonds, Num }], titleDesc })
  return true
}
