import type { ShareGiftSlot } from '../../data/contract/gifts'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { host } from '../../host/Host'

/** The rows of `drop` that fill the two halves of a board, three gifts each. */
const halves = [5001, 5002]
const giftsEach = 3

/** Six gifts, of which none comes twice in its half. */
export function drawGifts(): ShareGiftSlot[] {
  return halves.flatMap(drawHalf)
}

function drawHalf(dropId: RowId): ShareGiftSlot[] {
  const left = ConfigUtils.calcDropList(ConfigManager.Instance.getDataByID('drop', dropId))
  const gifts: ShareGiftSlot[] = []
  while (gifts.length < giftsEach) {
    let chance = host.random() * left.reduce((sum, [, , , weight]) => sum + weight, 0)
    const index = left.findIndex(([, , , weight]) => {
      chance -= weight
      return chance < 0
    })
    if (index < 0) break
    const [[type, id = 0, num]] = left.splice(index, 1) as [(typeof left)[number]]
    gifts.push({ type, num, id, avatar: '', openid: 0 })
  }
  return gifts
}
