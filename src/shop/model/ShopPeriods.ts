import { UserManager } from '../../data/UserManager'
import { gameNow } from '../../framework/gameClock'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { SectionStorage } from '../../framework/save/SectionStorage'
import type { RowOf } from '../../framework/tables/ConfigManager'
import { ChangingStock } from './ChangingStock'
import { leftOfPeriod, lengthOfPeriod } from './periods'
import { ShopType } from './types'

declare module '../../framework/windows/payloads' {
  interface EventPayloads {
    /** The block that has changed; 0 for all. */
    [GameEvent.RefreshShopInfo]: [shopType?: number]
  }
}

/** Stands in place of a time for a block that is never filled again. */
const never = 1

/** Whether a period has ended. An end that is more than a whole period away was noted while the clock was ahead. */
function isOver(
  end: number,
  { resetTime1 = 0, resetTime2 = 0 }: Pick<RowOf<'shop'>, 'resetTime1' | 'resetTime2'>,
): boolean {
  return gameNow() > end || end - gameNow() > 1000 * lengthOfPeriod(resetTime1, resetTime2)
}

/** When blocks are filled again, and what was bought until then. */
export abstract class ShopPeriods extends ChangingStock {
  /** Seconds until the end of a period. */
  getCurTypeShopLeftTime(resetTime1: number, resetTime2: number): number {
    return leftOfPeriod(resetTime1, resetTime2, gameNow(), UserManager.Instance.getRegisterDate())
  }

  /**
   * Refills a block whose period is over. No timer does this: it happens at the start of the game, and when
   * the time left is read.
   */
  refreshNextRefTime(shopType: number, save = true): void {
    const row = this.getShopInfo(shopType)
    if (!row) return
    const { shopRef } = this.data
    const { resetTime1: minutes = 0, resetTime2: sixHours = 0 } = row
    const known = shopRef[shopType]
    SectionStorage.Instance.inOneSave(() => {
      if (minutes + sixHours === 0) {
        shopRef[shopType] = never
        // A block that had no period until now counts as over.
      } else if (known === undefined || known === never || isOver(known, row)) {
        shopRef[shopType] = gameNow() + 1000 * this.getCurTypeShopLeftTime(minutes, sixHours)
        if (known !== undefined) this.rollBlock(shopType)
        this.clearCounts(shopType)
      }
      if (save) this.save('shopRef')
    })
  }

  private clearCounts(shopType: number): void {
    this.data.shop[shopType] = []
    this.data.shopVedioTime[shopType] = []
    this.save('shop', 'shopVedioTime')
    EventMonitor.Instance.Dispach(GameEvent.RefreshShopInfo, shopType)
  }

  /** Whole seconds until a block is filled again, 0 for one that never is. */
  getShopRefreshTimeByType(shopType: number): number | undefined {
    const row = this.getShopInfo(shopType)
    if (!row) return undefined
    const { shopRef } = this.data
    const known = shopRef[shopType] ?? 0
    if (known !== never && isOver(known, row)) this.refreshNextRefTime(shopType)
    const end = shopRef[shopType]!
    return end === never ? 0 : Math.floor((end - gameNow()) / 1000)
  }

  /** Refills a block before its time, which the player has paid for. */
  refreshShopInfo(shopType: number): void {
    SectionStorage.Instance.inOneSave(() => {
      this.data.shop[shopType] = []
      if (shopType === ShopType.LimitTimeGift) this.rollBlock(shopType)
      if (shopType === ShopType.LimitTimeSkinGift) this.getLimitTimeSkinShop(true)
      this.save('shop', 'randomGift')
    })
    EventMonitor.Instance.Dispach(GameEvent.RefreshShopInfo, shopType)
  }

  // Counting

  /** How often one of the goods was bought in this period. */
  getCurShopItemBuyTime(shopType: number, index: number): number {
    return this.data.shop[shopType]?.[index] ?? 0
  }

  /** Videos watched for each of a block's goods. */
  getVedioTimes(shopType: number): readonly (number | null | undefined)[] {
    return this.data.shopVedioTime[shopType] ?? []
  }

  /** Counts a video that was watched to its end. */
  RecordVedioTimes(shopType: number, index: number): void {
    this.count(this.data.shopVedioTime, shopType, index)
    this.save('shopVedioTime')
    EventMonitor.Instance.Dispach(GameEvent.RefreshShopInfo, shopType)
  }

  /** Counts a purchase, and starts counting videos for the next one from 0. */
  protected countPurchase(shopType: number, index: number): void {
    this.count(this.data.shop, shopType, index)
    if (shopType === ShopType.SelectGift) this.noteWholeGift()
    const videos = this.data.shopVedioTime[shopType]
    if (videos) videos[index] = 0
    this.save('shop', 'selectBuy', 'shopVedioTime')
    EventMonitor.Instance.Dispach(GameEvent.RefreshShopInfo, shopType)
  }

  private count(counts: Record<string, (number | null)[]>, shopType: number, index: number): void {
    counts[shopType] ??= []
    const list = counts[shopType]
    list[index] = (list[index] ?? 0) + 1
  }

  /** Remembers a gift whose groups were all bought, so that it isn't offered again soon. */
  private noteWholeGift(): void {
    const gift = this.getCurSelectGiftData()
    const isWhole = gift?.dropIds.every(
      (_, group) => this.getCurShopItemBuyTime(ShopType.SelectGift, group) > 0,
    )
    if (gift && isWhole) this.data.selectBuy.hasBuyGiftId.push(gift.id)
  }
}
