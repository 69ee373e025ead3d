import { UserManager } from '../../data/UserManager'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { WindowID } from '../../framework/windows/WindowID'
import { offerInTown } from '../../guide/townFree'
import { ShopManager } from '../../shop/ShopManager'
import { GiftManager } from '../../social/GiftManager'
import { TaskManager } from '../../tasks/TaskManager'

/** A gift may open after every this many returns from the board. The count starts anew each day. */
const giftEvery = 3

/** Offers something to players who come back from the board and have nothing to build. */
export function offerAfterBoard(): void {
  const user = UserManager.Instance
  const canBuild = TaskManager.Instance.judgeCurTaskListHaveProFinish()
  user.addMergeToMapCount()
  if (canBuild) return
  const count = user.getMergeToMapCount()
  const hasGifts = isOpen('shareGift') && GiftManager.Instance.isCanShowBtn()
  if (count === 1 && hasGifts) offerInTown(WindowID.UIShareGiftView)
  if (count % giftEvery !== 0 || !isOpen('showLB')) return
  const [shopType] = ShopManager.Instance.getMainScreenShopType()
  if (shopType) offerInTown(WindowID.UIOpenScreenGiftView, { shopType })
}

/** Without a level in its row, a system never opens by itself. */
function isOpen(system: string): boolean {
  const level = Number(ConfigManager.Instance.getDataByID('system', system)?.openLevel)
  return UserManager.Instance.getLevel() >= level
}
