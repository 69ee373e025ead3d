import { definePassGift } from '../../activity/pass/passGift'
import { UserManager } from '../../data/UserManager'
import { AppUtils } from '../../framework/AppUtils'
import { defineMapEntries, type MapEntry, shortTime } from '../../framework/registers/entries'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { SettingUtils } from '../../framework/tables/SettingUtils'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { GiftBagManager } from '../GiftBagManager'
import { groupDealFor } from '../model/deals'
import { balloonGift } from '../model/types'
import { ShopManager } from '../ShopManager'
import { leftText } from './leftText'

// The map's buttons for gifts that are on offer now.

/** The map and the screens of season passes, among the places of gifts. */
const [onMap, onPass] = [0, 7]

definePassGift(passId => {
  const [shopType] = ShopManager.Instance.getExtraScreenShopType('mla', onPass, passId) ?? []
  if (!shopType || SettingUtils.iosNoRMB) return undefined
  const icon = ConfigManager.Instance.getDataByID('showLB', shopType)?.mapIcon
  const seconds = ShopManager.Instance.getShopRefreshTimeByType(shopType) ?? 0
  return {
    key: `gift${shopType}`,
    picture: `showLB/icon/${icon ?? 'gift'}`,
    text: seconds > 0 ? TimeUtils.cdTimeToString(seconds) : '',
    open: () => UIManager.Instance.ShowWindow(WindowID.UIOpenScreenGiftView, { shopType }),
  }
})

/** Once the balloon has gone for today, this keeps its gift at hand. */
defineMapEntries('left', 5, () => {
  const shop = ShopManager.Instance
  const isOld = UserManager.Instance.getLevel() >= shop.getBalloonLevel(balloonGift)
  const isGone = !shop.checkBalloonTodayShow(balloonGift) && shop.checkIsBalloonTime(balloonGift)
  if (AppUtils.isVideoVersion || !isOld || !isGone || !groupDealFor(balloonGift, 0).isForSale) return []
  const open = () =>
    UIManager.Instance.ShowWindow(WindowID.UIOpenScreenGiftView, { shopType: balloonGift, uiType: 1 })
  return [
    {
      key: 'balloon',
      picture: 'showLB/icon/balloon',
      // Now and then the button shows the gift that hangs from the balloon.
      blink: 'entry/gift',
      text: leftText(balloonGift).replace('小时', '时'),
      open,
    },
  ]
})

/** Each gift stays until its shelf is refilled. */
defineMapEntries('left', 60, () => {
  const shop = ShopManager.Instance
  if (AppUtils.isVideoVersion || !UserManager.Instance.checkSystemIsOpen('showLB')) return []
  const gifts = [
    ...shop.getMainScreenShopType(),
    ...(shop.getExtraScreenShopType('mla', onMap) ?? []),
    ...(shop.getExtraScreenShopType('activity', onMap) ?? []),
  ]
  return gifts.flatMap((shopType): MapEntry[] => {
    const seconds = shop.getShopRefreshTimeByType(shopType) ?? 0
    const icon = ConfigManager.Instance.getDataByID('showLB', shopType)?.mapIcon
    const open = () => UIManager.Instance.ShowWindow(WindowID.UIOpenScreenGiftView, { shopType })
    return seconds > 0 && icon
      ? [{ key: `gift${shopType}`, picture: `showLB/icon/${icon}`, text: shortTime(seconds), open }]
      : []
  })
})

/** Gifts that stand one below the other look different. */
const wrappings = ['entry/levelGift', 'entry/levelGift1', 'entry/levelGift2']

defineMapEntries('left', 70, () => {
  const gifts = GiftBagManager.Instance
  return gifts.getMainViewBtns().flatMap((id): MapEntry[] => {
    const seconds = gifts.getCurLeftTime(id) ?? 0
    const open = () => gifts.showLevelGift(id)
    return seconds > 0
      ? [
          {
            key: `levelGift${id}`,
            picture: wrappings[id % wrappings.length]!,
            text: shortTime(seconds),
            open,
          },
        ]
      : []
  })
})
