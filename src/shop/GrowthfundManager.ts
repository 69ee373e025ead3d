import { SavedSection } from '../data/SavedSection'
import { UserManager } from '../data/UserManager'
import { AppUtils } from '../framework/AppUtils'
import { ChannalID } from '../framework/channels'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { SectionStorage } from '../framework/save/SectionStorage'
import { ConfigManager, type RowId, type RowOf } from '../framework/tables/ConfigManager'
import { ConfigUtils } from '../framework/tables/ConfigUtils'
import { DropTpye } from '../framework/tables/LevelUtils'
import { instanceOf } from '../host/instances'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { grantAndShowAwards } from '../rewards/awards'
import { isBeingPaid, oneTimeOrder, purchase } from '../rewards/purchase'
import { refundAsDiamonds, yuanFor } from '../rewards/worth'

interface GrowthFund {
  isPay: boolean
  /** The rungs that were claimed. */
  reward: Record<string, number>
}

/** The fund among the products of the table `pay`. */
const product = 10_001
const order = oneTimeOrder('growthFund', { payName: 'growthFund' })

/** Bought once, and then each of its rungs pays when the player has reached its level. */
export class GrowthfundManager extends SavedSection<GrowthFund | null> {
  static get Instance(): GrowthfundManager {
    return instanceOf(GrowthfundManager)
  }

  protected readonly key = 'growthfund'

  protected fresh(): GrowthFund | null {
    return { isPay: false, reward: {} }
  }

  /** Also clears the stored record. The next start makes a new one. */
  override resetData(): void {
    super.resetData()
    ConfigManager.Instance.setLocalStorage(this.key, null)
  }

  /** All rungs, the lowest first. */
  get rungs(): RowOf<'growthfund'>[] {
    return ConfigManager.Instance.getDataByLimit('growthfund', () => true)
  }

  /** What the fund costs, and how many diamonds all its rungs bring together. */
  get offer(): { price: number; diamonds: number } {
    const rewards = this.rungs.flatMap(({ fundaward }) => ConfigUtils.getItemInfoByDropId(fundaward, 'drop'))
    const diamonds = rewards
      .filter(({ itemType }) => itemType === DropTpye.Diamonds)
      .reduce((sum, { Num }) => sum + Num, 0)
    return { price: yuanFor(product), diamonds }
  }

  buy(): void {
    if (AppUtils.isTest && AppUtils.channalID !== ChannalID.WX) this.payGrowthFund()
    else if (!this.judgeIsPay()) {
      purchase({ price: { kind: 'money', product }, gives: order, reason: order.sale })
    }
  }

  /** Whether a payment for the fund may still be waiting for its confirmation. */
  isBeingPaid(): boolean {
    return !this.judgeIsPay() && isBeingPaid(order)
  }

  judgeIsPay(): boolean {
    return !!this.data?.isPay
  }

  judgeIfReceive(id: RowId): boolean {
    return !!this.data?.reward[id]
  }

  /** Whether a rung has been reached and paid for, and waits to be claimed. */
  isDue({ id, level }: RowOf<'growthfund'>): boolean {
    return this.judgeIsPay() && level <= UserManager.Instance.getLevel() && !this.judgeIfReceive(id)
  }

  receiveSaveData(id: RowId): void {
    if (this.data) this.data.reward[id] = 1
    this.saveData()
  }

  /** Pays a rung, once. False, and nothing changes, if it isn't due. */
  claimRung(rung: RowOf<'growthfund'>, collected?: () => void): boolean {
    if (!this.isDue(rung)) return false
    SectionStorage.Instance.inOneSave(() => {
      this.receiveSaveData(rung.id)
      const data = ConfigUtils.getItemInfoByDropId(rung.fundaward, 'drop')
      grantAndShowAwards({ msg: 'growthFund', data, isHead: false, getBtnCb: collected })
    })
    return true
  }

  /** Delivers a paid order. A player who has the fund already gets a refund in diamonds. */
  deliverOrder(yuan: number): boolean {
    if (this.judgeIsPay()) return refundAsDiamonds(yuan)
    this.payGrowthFund()
    return true
  }

  /** Unlocks the fund once it has been paid for. */
  payGrowthFund(): void {
    this.data ??= this.fresh()
    this.data!.isPay = true
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.PayGrowthFund)
    AnalyticsManager.Instance.sendEvent('Growthfund', { level: UserManager.Instance.getLevel() })
  }

  judgeShowRed(flag: boolean): boolean {
    return this.judgeIsPay() ? this.rungs.some(rung => this.isDue(rung)) : flag
  }
}
