import { log } from '../../framework/log'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId, type RowOf } from '../../framework/tables/ConfigManager'
import { host } from '../../host/Host'
import type { DrawnCard, PassRecords } from './passRecord'

/** The cards of a season pass, storey by storey: each hides a reward, and one of them the grand prize. */
export class PassDraw {
  constructor(private readonly passes: PassRecords) {}

  storey(passId: RowId): number {
    return this.passes.recordOf(passId)?.luckDraw.curStorey || 1
  }

  /** The rewards of a storey, those that are shown beforehand in their order. */
  rewards(passId: RowId, storey = this.storey(passId)): RowOf<'lucky'>[] {
    return ConfigManager.Instance.getDataByLimit(
      'lucky',
      row => row.ActivityId === passId && row.Storey === storey,
    ).sort((a, b) => (a.Show ?? 0) - (b.Show ?? 0))
  }

  private storeys(passId: RowId): RowOf<'luckyvalue'>[] {
    return ConfigManager.Instance.getDataByField('luckyvalue', 'ActivityId', passId)
  }

  value(passId: RowId): RowOf<'luckyvalue'> | undefined {
    const storey = this.storey(passId)
    return this.storeys(passId).find(row => row.Storey === storey)
  }

  /** The cards that were turned; none for a storey that is still shut. */
  turnedCards(passId: RowId, storey = this.storey(passId)): DrawnCard[] | null {
    return this.passes.recordOf(passId)?.luckDraw.allData[storey]?.award ?? null
  }

  isTurned(passId: RowId, index: number): boolean {
    return !!this.turnedCards(passId)?.some(card => card.index === index)
  }

  /** The drop that opens the next storey. */
  grandPrize(passId: RowId): number {
    return this.rewards(passId).find(({ Show }) => Show === 1)?.DropId ?? 0
  }

  /** How many more cards it takes at most until the grand prize; 0 once the player has it. */
  untilGrandPrize(passId: RowId): number {
    const turned = this.turnedCards(passId) ?? []
    const prize = this.rewards(passId).find(({ Show }) => Show === 1)
    if (!prize || turned.some(({ dropId }) => dropId === prize.DropId)) return 0
    const last = prize.Space.at(-1) ?? 0
    return Math.max(last - turned.length, 0)
  }

  /** All storeys from the ground up, with how many cards each has. */
  allStoreys(passId: RowId): { row: RowOf<'luckyvalue'>; cards: number }[] {
    const cardsOf = (storey: number) =>
      this.rewards(passId, storey).reduce((sum, { Quantity }) => sum + Quantity, 0)
    return this.storeys(passId).map(row => ({ row, cards: cardsOf(row.Storey) }))
  }

  turnedInAll(passId: RowId): number {
    const all = this.passes.recordOf(passId)?.luckDraw.allData ?? {}
    return Object.values(all).reduce((sum, { award }) => sum + award.length, 0)
  }

  private open(passId: RowId, storey: number) {
    const draw = this.passes.recordOf(passId)?.luckDraw
    if (!draw) return undefined
    draw.allData[storey] ??= { diamondDiamondCount: 0, award: [] }
    return draw.allData[storey]
  }

  enter(passId: RowId, storey: number): void {
    const draw = this.passes.recordOf(passId)?.luckDraw
    if (!draw) return
    draw.curStorey = storey
    const record = this.open(passId, storey)!
    // Older saves have the cards of a storey right under its number.
    const older = (draw as unknown as Record<string, DrawnCard[] | null>)[storey]
    if (Array.isArray(older)) {
      record.award = older
      delete (draw as unknown as Record<string, unknown>)[storey]
    }
    this.passes.save()
    EventMonitor.Instance.Dispach(GameEvent.SwitchStorey)
  }

  turn(passId: RowId, storey: number, index: number, dropId: number): boolean {
    const draw = this.passes.recordOf(passId)?.luckDraw
    if (!draw) return false
    if (storey !== draw.curStorey) {
      log.error('出问题了,抽奖层数对不上', storey, draw.curStorey)
      draw.curStorey = storey
    }
    this.open(passId, storey)!.award.push({ index, dropId })
    this.passes.save()
    return true
  }

  /** What the next card hides, by chance among what is left; 0 when nothing is. */
  pick(passId: RowId): number {
    const turned = this.turnedCards(passId) ?? []
    const candidates: RowOf<'lucky'>[] = []
    for (const row of this.rewards(passId)) {
      const drawn = turned.filter(({ dropId }) => dropId === row.DropId).length
      const [from, until] = row.Space
      if (until !== undefined && turned.length < from!) continue
      // The last card of the range in which this reward must come.
      if (until !== undefined && drawn === 0 && row.Quantity > 0 && until - turned.length <= 1)
        return row.DropId
      if (drawn < row.Quantity) candidates.push(row)
    }
    let left = host.random() * candidates.reduce((sum, { Probability }) => sum + Probability, 0)
    const picked = candidates.find(({ Probability }) => {
      left -= Probability
      return left <= 0
    })
    return picked?.DropId ?? 0
  }

  /** What the next card costs in diamonds, more after each one paid with them. 0 if diamonds can't buy it. */
  diamondPrice(passId: RowId): number {
    const row = this.value(passId)
    return row?.PriceIncrease === 2 ? row.InitialPrice + 10 * this.paidWithDiamonds(passId) : 0
  }

  paidWithDiamonds(passId: RowId): number {
    return this.passes.recordOf(passId)?.luckDraw.allData[this.storey(passId)]?.diamondDiamondCount ?? 0
  }

  countDiamondTurn(passId: RowId): void {
    const storey = this.open(passId, this.storey(passId))
    if (!storey) return
    storey.diamondDiamondCount++
    this.passes.save()
  }

  /** The storey above the current one; 0 for none. */
  next(passId: RowId): number {
    const rows = this.storeys(passId)
    const index = rows.findIndex(row => row.Storey === this.storey(passId))
    return (index >= 0 && rows[index + 1]?.Storey) || 0
  }

  openNext(passId: RowId): boolean {
    const next = this.next(passId)
    if (!next || !this.open(passId, next)) return false
    this.passes.save()
    return true
  }

  /** Whether a card is left on the current storey that these coins can turn. */
  canTurn(passId: RowId, coins: number): boolean {
    const cards = this.rewards(passId).reduce((sum, { Quantity }) => sum + Quantity, 0)
    const price = this.value(passId)?.Price
    return price !== undefined && coins >= price && (this.turnedCards(passId)?.length ?? 0) < cards
  }
}
