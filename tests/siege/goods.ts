import { IntegralManager } from '../../src/activity/IntegralManager'
import { MLAManager } from '../../src/activity/MLAManager'
import { StrengthManager } from '../../src/data/StrengthManager'
import { UserManager } from '../../src/data/UserManager'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { type AwardItemInfo, ConfigUtils } from '../../src/framework/tables/ConfigUtils'
import { DropTpye, MLAGear } from '../../src/framework/tables/LevelUtils'
import { MergeManager } from '../../src/merge/MergeManager'
import { rewardKind } from '../../src/rewards/kinds'
import { GrowthfundManager } from '../../src/shop/GrowthfundManager'
import { BuyState, type ShopItemInfo } from '../../src/shop/model/types'
import { WeeklyCardManager } from '../../src/shop/WeeklyCardManager'

/** Amounts by what they are: "coins", "item 4803". What is taken stands below 0. */
export type Goods = Readonly<Record<string, number>>

export function sum(...lists: Goods[]): Goods {
  const all: Record<string, number> = {}
  for (const list of lists)
    for (const [name, count] of Object.entries(list)) all[name] = (all[name] ?? 0) + count
  return Object.fromEntries(Object.entries(all).filter(([, count]) => count !== 0))
}

export function times(count: number, goods: Goods): Goods {
  return Object.fromEntries(Object.entries(goods).map(([name, one]) => [name, count * one]))
}

/** What the shop takes for clothes and furniture. */
function priceOf(look: string): Goods {
  const [kind, id] = look.split(' ')
  const table = { Skin: 'skin', Hairstyle: 'roleHead', Clothes: 'roleBody', Hat: 'roleHat' } as const
  const name = table[kind as keyof typeof table]
  const { Pricetype, shopPrice = 0 } = (name && ConfigManager.Instance.getDataByID(name, Number(id))) || {}
  const wallet = takenFrom[Pricetype as BuyState]
  return wallet ? { [wallet]: shopPrice } : {}
}

/** What somebody has after getting this. A look that is won again is paid out at its price, if any. */
export function receive(has: Goods, gives: Goods): Goods {
  const again = Object.keys(gives).filter(name => isLook(name) && has[name])
  return sum(has, gives, ...again.map(name => sum({ [name]: -1 }, priceOf(name))))
}

const isLook = (name: string) => /^(Skin|Hairstyle|Clothes|Hat|HeadFrame|Card|Reputation) /.test(name)

/** The wallet that each way to pay takes from. */
export const takenFrom: Partial<Record<BuyState, string>> = {
  [BuyState.DiamondType]: 'diamonds',
  [BuyState.Diamond]: 'diamonds',
  [BuyState.GlodType1]: 'coins',
  [BuyState.GlodType2]: 'coins',
  [BuyState.GlodType3]: 'coins',
  [BuyState.Glod]: 'coins',
  [BuyState.SkinTicket]: 'tickets',
}

const wallets: Partial<Record<DropTpye, string>> = {
  [DropTpye.Coin]: 'coins',
  [DropTpye.Diamonds]: 'diamonds',
  [DropTpye.Strength]: 'energy',
  [DropTpye.skinTicket]: 'tickets',
  [DropTpye.Xp]: 'experience',
}
/** Progress in an event doesn't count, as it ends with the event. */
const uncounted = [DropTpye.MainLineActivityCoin, DropTpye.SevenDayHappyXp]

/** The goods in a list of rewards. Each season pass, `pass`, has a wallet of its own for its draws. */
export function goodsOf(awards: readonly (AwardItemInfo | ShopItemInfo)[], pass?: number): Goods {
  return sum(
    ...awards.map(({ itemType, itemId, Num, replacePropId, choices }): Goods => {
      const kind = Number(itemType)
      if (uncounted.includes(kind)) return {}
      if (kind === DropTpye.LuckyDrawCoin) return { [`draws of pass ${pass}`]: Num }
      if (kind === DropTpye.Prop) return { [`item ${itemId}`]: Num }
      if (kind !== DropTpye.choice)
        return { [wallets[kind as DropTpye] ?? `${DropTpye[kind]} ${itemId}`]: Num }
      const chosen = choices?.find(([id]) => id === Number(replacePropId))
      return chosen ? { [`item ${chosen[0]}`]: chosen[1] } : {}
    }),
  )
}

/** Days of a weekly card and rungs of the fund that still wait to be claimed: they belong to whoever paid for them. */
function paidAhead(): Goods[] {
  const cards = WeeklyCardManager.Instance
  const fund = GrowthfundManager.Instance
  const days = cards
    .getData()
    .buyCardArray.map(({ cardId, everyDayGet }) =>
      times(
        everyDayGet.filter(isClaimed => !isClaimed).length,
        goodsOf(cards.getEveryDayListById(Number(cardId))),
      ),
    )
  const rungs = fund.judgeIsPay() ? fund.rungs.filter(({ id }) => !fund.judgeIfReceive(id)) : []
  return [
    ...days,
    ...rungs.map(({ fundaward }) => goodsOf(ConfigUtils.getItemInfoByDropId(fundaward, 'drop'))),
  ]
}

function points(): Goods[] {
  return Object.entries(IntegralManager.Instance.getData()).map(([id, { instanceNum }]) => ({
    [`points of ${id}`]: instanceNum,
  }))
}

function passCards(): Goods[] {
  const passes = MLAManager.Instance
  const draws = Object.entries(passes.getData()).map(([id, { raffleCoin }]) => ({
    [`draws of pass ${id}`]: raffleCoin,
  }))
  const cards = Object.keys(passes.getData()).flatMap(id =>
    [MLAGear.Gear30, MLAGear.Gear88]
      .filter(gear => passes.judgeIsUnlock(Number(id), gear))
      .map(gear => ({ [`${MLAGear[gear]} of pass ${id}`]: 1 })),
  )
  return [...draws, ...cards]
}

/** Clothes, furniture, and what decorates a profile. */
function looks(): Goods[] {
  return Array.from({ length: 30 }, (_, kind) => rewardKind(String(kind))).flatMap((reward, kind) => {
    if (!reward?.isOwned || !reward.things) return []
    const ids = Object.keys(ConfigManager.Instance.getDataList(reward.things.table) ?? {}).map(Number)
    return ids.filter(id => reward.isOwned!(id)).map(id => ({ [`${DropTpye[kind]} ${id}`]: 1 }))
  })
}

/** What the player has now, wherever it lies. */
export function belongings(): Goods {
  const user = UserManager.Instance
  const { mergeMain, mergeDepot, mergeCache } = MergeManager.Instance.board.data
  const items = [...mergeCache, ...[...mergeMain, ...mergeDepot].flatMap(item => item?.id ?? [])]
  return sum(
    {
      coins: user.getCoin(),
      diamonds: user.getDiamond(),
      tickets: user.getSkinTicket(),
      experience: user.getExperience().experience,
      energy: StrengthManager.Instance.getStrength(),
    },
    ...items.map(id => ({ [`item ${id}`]: 1 })),
    ...paidAhead(),
    ...passCards(),
    ...points(),
    ...looks(),
  )
}
