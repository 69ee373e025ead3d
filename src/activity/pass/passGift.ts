import type { MapEntry } from '../../framework/registers/entries'
import type { RowId } from '../../framework/tables/ConfigManager'

/** A gift that is sold beside a season pass, if there is one now. */
type GiftOf = (passId: RowId) => MapEntry | undefined
let giftOf: GiftOf = () => undefined

/** Lets the shop put a gift on the screen of a pass. The pass asks for it every second. */
export function definePassGift(gift: GiftOf): void {
  giftOf = gift
}

export const passGift: GiftOf = passId => giftOf(passId)
