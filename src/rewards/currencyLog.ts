import { CurrencyNumChangeManager } from '../data/CurrencyNumChangeManager'
import type { AwardItemInfo } from '../framework/tables/ConfigUtils'
import { CurrencyChangeChannel, type DropTpye } from '../framework/tables/LevelUtils'
import { type GrantParam, rewardKind } from './kinds'

/** Sources whose rewards are logged here, and whether with the amount. Others log their own, or nothing. */
const channels: Record<string, [channel: CurrencyChangeChannel, withCount: boolean] | undefined> = {
  merge: [CurrencyChangeChannel.MergeGet, true],
  sell: [CurrencyChangeChannel.MergeSell, true],
  MLALuckyDraw: [CurrencyChangeChannel.Remake, true],
  rank: [CurrencyChangeChannel.RankReward, true],
  worldMapArea: [CurrencyChangeChannel.RankReward, true],
  shopVideo: [CurrencyChangeChannel.ShopGet, false],
  shopGroup: [CurrencyChangeChannel.ShopGet, false],
  shopItem: [CurrencyChangeChannel.ShopGet, false],
  shopRmb: [CurrencyChangeChannel.ShopGet, false],
  levelGiftBag: [CurrencyChangeChannel.LevelGiftBagGet, false],
}

/** Logs a reward, if its source is one of these. */
export function recordAward({ itemType, Num }: AwardItemInfo, { msg = '', exter }: GrantParam): void {
  const [channnal, withCount] = channels[msg] ?? []
  if (channnal) recordReward(itemType, channnal, { ...(withCount && { count: Num }), ...exter })
}

export function mlaGetRecord(reward: DropTpye, gear: number, index: number): void {
  recordReward(reward, CurrencyChangeChannel.MLAGet, { index, gear })
}

export function inviteGetRecord(reward: DropTpye, num: number): void {
  recordReward(reward, CurrencyChangeChannel.InviteGet, { num })
}

export function mailRecord(reward: DropTpye, num: number): void {
  recordReward(reward, CurrencyChangeChannel.mailGet, { num })
}

function recordReward(reward: DropTpye, channnal: CurrencyChangeChannel, fields: object): void {
  const type = rewardKind(reward)?.log
  if (type !== undefined) CurrencyNumChangeManager.Instance.recordChange({ type, channnal, ...fields })
}
