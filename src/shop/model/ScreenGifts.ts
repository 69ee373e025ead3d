import { ActivityManager } from '../../activity/ActivityManager'
import { MLAManager } from '../../activity/MLAManager'
import { UserManager } from '../../data/UserManager'
import { AppUtils } from '../../framework/AppUtils'
import { gameNow } from '../../framework/gameClock'
import { log } from '../../framework/log'
import type { Offer } from '../../framework/registers/start'
import { ConfigManager, type RowId, type RowOf } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { DropTpye, guideEnd, MLAType } from '../../framework/tables/LevelUtils'
import { StringUtils } from '../../framework/text/StringUtils'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { WindowID } from '../../framework/windows/WindowID'
import { host } from '../../host/Host'
import { ShopPeriods } from './ShopPeriods'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIOpenScreenGiftView]: ScreenGiftParam
    [WindowID.UIBalloonGiftView]: { callFunc?: () => void } | undefined
  }
}

export interface ScreenGiftParam {
  /** The gift to show; by default the one that opens at the start. */
  shopType?: number
  /** 1 for a gift of a single group. */
  uiType?: number
  /** Shows the gift below the window for energy. */
  isInStrength?: boolean
  /** Called when the player closes the gift by its button. */
  callFunc?: () => void
}

type Gift = RowOf<'showLB'>

/** The map among the places. A gift with its own icon can stand there even if its row doesn't name it. */
const onMap = 0
/** The level of a balloon that nobody sees. */
const outOfReach = 999
/** How long a gift waits for its pictures. */
const pictureTimeoutMs = 5000

const timeOf = (text: Gift['startTime'] = '') => ConfigUtils.getTimeWithFormatString(text)

/** Gifts that come to the player, each a block of the shop. Each place of the screen shows one of them. */
export abstract class ScreenGifts extends ShopPeriods {
  private gifts(test: (gift: Gift) => unknown): Gift[] {
    return ConfigManager.Instance.getDataByLimit('showLB', gift => !!test(gift))
  }

  /** Whether it is sold now, to anybody. */
  private isOnSale(gift: Gift): boolean {
    const now = gameNow()
    const isStarted = !gift.startTime || timeOf(gift.startTime) <= now
    const isOver = gift.endTime && !(timeOf(gift.endTime) >= now)
    return isStarted && !isOver && (this.checkLifeTimes(gift.id)?.includes(true) ?? true)
  }

  private isForPlayer(gift: Gift): boolean {
    const [minLevel = Number.NaN, maxLevel = Number.NaN] = gift.level
    const level = UserManager.Instance.getLevel()
    return this.isOnSale(gift) && minLevel <= level && level <= maxLevel
  }

  /** The gift of a place, which stays there until its period ends; 0 when there is none. */
  getCurScreenShopType(place: number): number {
    if (AppUtils.isVideoVersion) return 0
    const { lbData } = this.data.screenGift
    const shown = lbData[place]
    const current = ConfigManager.Instance.getDataByID('showLB', shown?.shopType)
    if (shown && current && shown.ts >= gameNow() && this.isOnSale(current)) return shown.shopType
    const gifts = this.gifts(
      gift => !gift.activityId && !gift.MLAId && gift.showWay.includes(place) && this.isForPlayer(gift),
    )
    const gift = gifts[StringUtils.randomByWeight(gifts.map(({ weight }) => weight))]
    if (!gift) return 0
    const shopType = gift.id
    const ts = gameNow() + 1000 * this.getShopRefreshTimeByType(shopType)!
    for (const each of gift.showWay) lbData[each] = { ts, shopType }
    this.updateShopRefreshTimeByEndTime(shopType)
    this.saveData()
    return shopType
  }

  /** The gifts that stand on the map. */
  getMainScreenShopType(): number[] {
    const places = Object.entries(this.data.screenGift.lbData).filter(
      ([, { shopType }]) => ConfigManager.Instance.getDataByID('showLB', shopType)?.mapIconShow,
    )
    const shown = places.map(([place]) => this.getCurScreenShopType(Number(place)))
    return [...new Set(shown)].filter(id => id > 0)
  }

  /** The gifts of a place that come with season passes or activities, or with one of them. */
  getExtraScreenShopType(kind: 'mla' | 'activity', place: number, owner?: RowId): number[] | null {
    if (AppUtils.isVideoVersion) return null
    const ownerOf = (gift: Gift) => ({ mla: gift.MLAId, activity: gift.activityId })[kind]
    const isOpen = (id: RowId) =>
      kind === 'mla'
        ? MLAManager.Instance.judgePassOpen(id) === MLAType.Open
        : ActivityManager.Instance.checkActIsOpen(id)
    const gifts = this.gifts(gift => {
      const id = ownerOf(gift)
      const isHere = (place === onMap && gift.mapIconShow) || gift.showWay.includes(place)
      return id && (!owner || owner === id) && isHere && isOpen(id) && this.isForPlayer(gift)
    })
    for (const { id } of gifts) this.updateShopRefreshTimeByEndTime(id)
    return gifts.length > 0 ? gifts.map(({ id }) => id) : null
  }

  /** Lets a gift's period end no later than the gift. */
  updateShopRefreshTimeByEndTime(shopType: number): void {
    const { endTime } = ConfigManager.Instance.getDataByID('showLB', shopType) ?? {}
    const end = endTime ? timeOf(endTime) : Number.POSITIVE_INFINITY
    if ((this.data.shopRef[shopType] ?? 0) > end) this.data.shopRef[shopType] = end
  }

  // Lifetime limits

  /** Which groups of a gift the player may still buy; undefined for a gift without such limits. */
  checkLifeTimes(shopType: RowId): boolean[] | undefined {
    const { dropIds = [], lifeNums = [] } = ConfigManager.Instance.getDataByID('showLB', shopType) ?? {}
    if (lifeNums.length === 0) return undefined
    const bought = this.data.screenGift.slifeTimes
    return dropIds.map((drop, group) => {
      const maxPurchases = lifeNums[group] || 0
      return maxPurchases === 0 || (bought[drop] ?? 0) < maxPurchases
    })
  }

  /** Counts a group that was paid for with money. Gifts with the same contents share the count. */
  setLifeTimes(shopType: RowId, group: number): void {
    const row = ConfigManager.Instance.getDataByID('showLB', shopType)
    log.info('终生限购', shopType, row)
    const drop = row?.dropIds[group]
    if (!drop || !row?.lifeNums[group]) return
    const bought = this.data.screenGift.slifeTimes
    bought[drop] = (bought[drop] ?? 0) + 1
    this.saveData()
  }

  // At the start

  /** Loads the pictures of what is in these gifts. `done` isn't kept waiting for one that doesn't come. */
  preloadScreenIcon(shopTypes = this.getMainScreenShopType(), done?: () => void): void {
    const items = shopTypes
      .flatMap(id => ConfigManager.Instance.getDataByID('showLB', id)?.dropIds ?? [])
      .flatMap(drop => ConfigUtils.getItemInfoByDropId(drop))
      .filter(({ itemType, itemId }) => itemType === DropTpye.Prop && isItem(itemId))
    let waiting = done
    const finish = () => {
      const callback = waiting
      waiting = undefined
      callback?.()
    }
    let missing = items.length
    for (const { itemId } of items) {
      ConfigUtils.setImg(itemId!, () => {
        missing--
        if (missing === 0) finish()
      })
    }
    if (missing > 0) host.after(pictureTimeoutMs, finish)
    else finish()
  }

  /** The gifts that open by themselves, one after the other; none before the guide is over. */
  getSreenShowQueue(place: number): Offer[] | null {
    const user = UserManager.Instance
    if (user.getGuidStepID() < guideEnd) return null
    if (!user.checkSystemIsOpen('showLB')) return []
    const gifts = [
      this.getCurScreenShopType(place),
      ...(this.getExtraScreenShopType('mla', place) ?? []),
      ...(this.getExtraScreenShopType('activity', place) ?? []),
    ]
    return gifts
      .filter(id => id > 0)
      .map(shopType => ({
        window: WindowID.UIOpenScreenGiftView,
        data: { shopType },
        prepare: done => this.preloadScreenIcon([shopType], done),
      }))
  }

  // The balloon, which comes by once a day

  checkIsBalloonTime(shopType: RowId): boolean {
    const { startTime, endTime } = ConfigManager.Instance.getDataByID('showLB', shopType) ?? {}
    const now = gameNow()
    return timeOf(startTime) <= now && now <= timeOf(endTime)
  }

  /** True when it hasn't been there today. */
  checkBalloonTodayShow(shopType: RowId): boolean {
    const last = this.data.balloonGift.lastShowTime[shopType]
    return !last || !TimeUtils.isSameDayTimestamp(last, gameNow())
  }

  setBalloonLastShowTime(shopType: RowId): void {
    this.data.balloonGift.lastShowTime[shopType] = gameNow()
    this.saveData()
  }

  getBalloonLevel(shopType: RowId): number {
    const row = ConfigManager.Instance.getDataByID('showLB', shopType)
    const [minLevel, maxLevel] = row?.level ?? []
    return minLevel === undefined || maxLevel === undefined ? outOfReach : minLevel
  }
}

const isItem = (id?: RowId) => ConfigManager.Instance.getDataByID('prop', id) !== undefined
