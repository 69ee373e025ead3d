import { SavedSection } from '../data/SavedSection'
import { UserManager } from '../data/UserManager'
import { AppUtils } from '../framework/AppUtils'
import { ChannalID } from '../framework/channels'
import { dayMs, gameNow } from '../framework/gameClock'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { SectionStorage } from '../framework/save/SectionStorage'
import { ConfigManager, type RowId, type RowOf, type SavedId } from '../framework/tables/ConfigManager'
import { type AwardItemInfo, ConfigUtils } from '../framework/tables/ConfigUtils'
import { UIManager } from '../framework/windows/UIManager'
import { instanceOf } from '../host/instances'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { grantAndShowAwards } from '../rewards/awards'
import { deliver, isBeingPaid, oneTimeOrder, purchase } from '../rewards/purchase'

interface BoughtCard {
  cardId: SavedId
  /** Which of the seven days have been claimed. */
  everyDayGet: boolean[]
}

interface WeeklyCards {
  buyCardArray: BoughtCard[]
  /** The newest card that the player has looked at. */
  haveLookId: number
}

const daysOfCard = 7
/** In the last hour of its week a card isn't sold any more, but payments for it may still arrive. */
export const minSecondsForSale = 3600
/** No card is on sale now. */
export const noCard = 0

const orderFor = (cardId: RowId) => oneTimeOrder('weeklyCard', { weeklyCardId: String(cardId) })

/**
 * Weekly cards, one after the other. The buyer gets something at once, and something for each of its seven days, even
 * those before the purchase.
 */
export class WeeklyCardManager extends SavedSection<WeeklyCards> {
  static get Instance(): WeeklyCardManager {
    return instanceOf(WeeklyCardManager)
  }

  protected readonly key = 'weeklyCardData'
  /** Whether the player had paid for anything before the last purchase began. */
  private wasPayer = false

  protected fresh(): WeeklyCards {
    return { buyCardArray: [], haveLookId: 0 }
  }

  // Cards

  getCurrentWeeklyId(): RowId {
    const now = gameNow()
    const [current] = ConfigManager.Instance.getDataByLimit('weeklyCard', ({ startTime }) => {
      const start = ConfigUtils.getTimeWithFormatString(startTime)
      return now >= start && now < start + daysOfCard * dayMs
    })
    return current?.id ?? noCard
  }

  cardOf(cardId: RowId): RowOf<'weeklyCard'> | undefined {
    return ConfigManager.Instance.getDataByID('weeklyCard', cardId)
  }

  /** When a card begins and ends. Nothing if there is no such card. */
  getStartEndTime(cardId: RowId): [start: number, end: number] | [] {
    const card = this.cardOf(cardId)
    if (!card) return []
    const start = ConfigUtils.getTimeWithFormatString(card.startTime)
    return [start, start + daysOfCard * dayMs]
  }

  /** Whole seconds that are left of a card. */
  secondsLeft(cardId: RowId): number {
    const [, end = 0] = this.getStartEndTime(cardId)
    return Math.max(0, Math.floor((end - gameNow()) / 1000))
  }

  /** How many days of a card have begun. */
  getTheDayOfWeek(cardId: RowId): number {
    const [start = Number.POSITIVE_INFINITY] = this.getStartEndTime(cardId)
    const days = Math.floor((gameNow() - start) / dayMs) + 1
    return Math.min(Math.max(days, 0), daysOfCard)
  }

  getGetNowListById(cardId: RowId): AwardItemInfo[] {
    return ConfigUtils.getItemInfoByDropId(this.cardOf(cardId)?.getNowId ?? 0)
  }

  getEveryDayListById(cardId: RowId): AwardItemInfo[] {
    return ConfigUtils.getItemInfoByDropId(this.cardOf(cardId)?.everyDayGetId ?? 0)
  }

  // Buying

  getPlayerWeeklyById(cardId: RowId): BoughtCard | null {
    return this.data.buyCardArray.find(bought => Number(bought.cardId) === cardId) ?? null
  }

  /** Buys a card. `ended` is called when none is on sale any more. */
  payForWeeklyCard(cardId: RowId, ended: () => void): void {
    if (cardId === noCard) {
      UIManager.Instance.ShowTips('好像已经不在活动时间内了哦')
      ended()
      return
    }
    if (this.getPlayerWeeklyById(cardId)) {
      UIManager.Instance.ShowTips('你好像已经购买过了，刷新游戏吧')
      return
    }
    this.wasPayer = UserManager.Instance.checkIsPay()
    const order = orderFor(cardId)
    const product = this.cardOf(cardId)?.payId ?? 0
    // Nobody can pay in a browser.
    if (AppUtils.channalID === ChannalID.Web) deliver({ gives: order, reason: order.sale })
    else purchase({ price: { kind: 'money', product }, gives: order, reason: order.sale })
  }

  /** Whether a payment for this card may still be waiting for its confirmation. */
  isBeingPaid(cardId: RowId): boolean {
    return !this.getPlayerWeeklyById(cardId) && isBeingPaid(orderFor(cardId))
  }

  /**
   * Delivers a card that was paid for; false when its row is missing. If the player has the card already, or
   * its week is nearly over, its days could no longer be claimed, so they are paid at once.
   */
  RMBCostCallBack(cardId: RowId): boolean {
    const atOnce = this.getGetNowListById(cardId)
    if (atOnce.length === 0) return false
    const isPaidWhole = !!this.getPlayerWeeklyById(cardId) || this.secondsLeft(cardId) < minSecondsForSale
    const days = this.getEveryDayListById(cardId).map(award => ({ ...award, Num: daysOfCard * award.Num }))
    SectionStorage.Instance.inOneSave(() => {
      this.data.buyCardArray.push({
        cardId: String(cardId),
        everyDayGet: Array(daysOfCard).fill(isPaidWhole),
      })
      this.saveData()
      if (isPaidWhole) {
        const titleDesc = '周卡七天的奖励，一次全部送到'
        grantAndShowAwards({ msg: 'weeklyCard', data: [...atOnce, ...days], titleDesc })
      } else grantAndShowAwards({ msg: 'weeklyCard', data: atOnce })
    })
    EventMonitor.Instance.Dispach(GameEvent.OnUpdateWeeklyCard)
    EventMonitor.Instance.Dispach(GameEvent.RefreshWeeklyCardRedPoint)
    AnalyticsManager.Instance.sendEvent('weeklyCardBuy', {
      id: String(cardId),
      date: this.getTheDayOfWeek(cardId),
      level: UserManager.Instance.getLevel(),
      isPayUser: Number(this.wasPayer),
    })
    return true
  }

  /** Claims a day from 1 to 7. */
  getDailyAward(cardId: RowId, day: number): boolean {
    const claimed = this.getPlayerWeeklyById(cardId)?.everyDayGet
    if (claimed?.[day - 1] !== false) return false
    SectionStorage.Instance.inOneSave(() => {
      claimed[day - 1] = true
      this.saveData()
      grantAndShowAwards({ msg: 'weeklyCard', data: this.getEveryDayListById(cardId) })
    })
    EventMonitor.Instance.Dispach(GameEvent.RefreshWeeklyCardRedPoint)
    AnalyticsManager.Instance.sendEvent('weeklyCardGet', { id: String(cardId), date: day })
    return true
  }

  // Red dots

  /** The player has seen what this card offers. */
  lookWeeklyWithId(cardId: RowId): void {
    if (this.data.haveLookId >= cardId) return
    this.data.haveLookId = cardId
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.RefreshWeeklyCardRedPoint)
  }

  /** Whether a day, the first one being 0, waits to be claimed. */
  getDailyRedPoint(cardId: RowId, index: number): boolean {
    const claimed = this.getPlayerWeeklyById(cardId)?.everyDayGet
    return claimed?.[index] === false && index < this.getTheDayOfWeek(cardId)
  }

  getMapRedPoint(): boolean {
    const cardId = this.getCurrentWeeklyId()
    if (this.data.haveLookId < cardId) return true
    return Array.from({ length: daysOfCard }, (_, index) => index).some(index =>
      this.getDailyRedPoint(cardId, index),
    )
  }
}
