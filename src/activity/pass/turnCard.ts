import { UserManager } from '../../data/UserManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { RedManager } from '../../framework/registers/RedManager'
import { SectionStorage } from '../../framework/save/SectionStorage'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { type AwardItemInfo, ConfigUtils } from '../../framework/tables/ConfigUtils'
import { DropTpye, MLAType } from '../../framework/tables/LevelUtils'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import { grantAndShowAwards } from '../../rewards/awards'
import { purchase } from '../../rewards/purchase'
import { MLAManager } from '../MLAManager'
import { reportPoints } from './claims'

export interface TurnedCard {
  dropId: number
  award: AwardItemInfo
  /** It was the grand prize; `hasNext` if there is a storey above, which is open now. */
  grand?: { hasNext: boolean }
}

/** Passes in which a card is being turned. Each turns one at a time. */
const turning = new Set<RowId>()

/**
 * Turns a card for draw coins, or for diamonds where these are too few. `done` gets the card, or nothing if
 * it stays face down. `collected` is called once the player has seen the reward.
 */
export function turnCard(
  passId: RowId,
  index: number,
  pays: 'coins' | 'diamonds',
  done: (card?: TurnedCard) => void,
  collected: (card: TurnedCard) => void = () => {},
): void {
  const passes = MLAManager.Instance
  const { draw } = passes
  const dropId = turning.has(passId) ? 0 : draw.pick(passId)
  const award = dropId ? ConfigUtils.getItemInfoByDropId(dropId, 'drop')[0] : undefined
  const isOpen = passes.judgePassOpen(passId) === MLAType.Open
  if (!isOpen || !award || draw.isTurned(passId, index) || !canPay(passId, pays)) {
    done()
    return
  }
  turning.add(passId)
  // A player short of diamonds is led to the shop, and no points are reported.
  const isShort = pays === 'diamonds' && UserManager.Instance.getDiamond() < draw.diamondPrice(passId)
  reportPoints(passId, isShort ? 0 : pointsFor(passId, award), isTaken => {
    if (!isTaken) {
      turning.delete(passId)
      done()
      return
    }
    pay(passId, pays, { index, dropId, award }, collected, card => {
      turning.delete(passId)
      done(card)
      if (!card) return
      RedManager.Instance.RefreshCurRedShow('toggle_luckyDraw', { MLAId: passId })
      EventMonitor.Instance.Dispach(GameEvent.LuckyDrawSuc)
    })
  })
}

function canPay(passId: RowId, pays: 'coins' | 'diamonds'): boolean {
  const { draw } = MLAManager.Instance
  if (pays === 'diamonds') return draw.diamondPrice(passId) > 0
  const price = draw.value(passId)?.Price
  return price !== undefined && MLAManager.Instance.getRaffleCoin(passId) >= price
}

/** What a card adds to the leaderboard. */
function pointsFor(passId: RowId, { itemType, Num }: AwardItemInfo): number {
  const counts = ConfigManager.Instance.getDataByID('activityInfo', passId)?.cardPoints
  if (counts === 'each') return 1
  const isExperience = itemType === DropTpye.MainLineActivityCoin
  return isExperience && counts === 'experience' ? Num : 0
}

function pay(
  passId: RowId,
  pays: 'coins' | 'diamonds',
  { index, dropId, award }: { index: number; dropId: number; award: AwardItemInfo },
  collected: (card: TurnedCard) => void,
  done: (card?: TurnedCard) => void,
): void {
  const passes = MLAManager.Instance
  const { draw } = passes
  const storey = draw.storey(passId)
  let card: TurnedCard | undefined
  const turn = () => {
    if (draw.isTurned(passId, index)) return false
    draw.turn(passId, storey, index, dropId)
    card = { dropId, award }
    // The next storey opens at once, not only after the popup: the game may be closed before that.
    if (dropId === draw.grandPrize(passId)) card.grand = { hasNext: draw.openNext(passId) }
    const turned = card
    grantAndShowAwards({
      msg: 'MLALuckyDraw',
      MLAId: passId,
      data: [award],
      getBtnCb: () => collected(turned),
    })
    const count = draw.turnedCards(passId)?.length ?? 0
    AnalyticsManager.Instance.sendEvent('lucky', { count, type: 'ticket' })
    return true
  }
  if (pays === 'coins') {
    SectionStorage.Instance.inOneSave(() => {
      if (passes.useRaffleCoin(passId, draw.value(passId)?.Price ?? 0)) turn()
    })
    done(card)
    return
  }
  const gives = () => {
    if (!turn()) return false
    draw.countDiamondTurn(passId)
    return true
  }
  const price = { kind: 'diamond', amount: draw.diamondPrice(passId) } as const
  purchase({ price, gives, reason: 'mlaPay' }, () => done(card))
}
