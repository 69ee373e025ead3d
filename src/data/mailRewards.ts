import { ConfigManager, type RowId, type TableName } from '../framework/ConfigManager'
import { type AwardItemInfo, ConfigUtils } from '../framework/ConfigUtils'
import { DropTpye, firstItemId } from '../framework/LevelUtils'
import { log } from '../framework/log'

/** A kind of reward and its amount, a cosmetic's kind and id, or an item and its amount. */
export type Reward = [kind: number, amount: number]

/** The row of the table `house` that lends slots of the warehouse which were given as a reward. */
const rewardSlots = 2

const amounts: Partial<Record<DropTpye, string>> = {
  [DropTpye.Xp]: '经验',
  [DropTpye.Coin]: '金币',
  [DropTpye.Diamonds]: '钻石',
  [DropTpye.Strength]: '体力',
  [DropTpye.DepotMax]: '仓库格子',
  [DropTpye.StrengthMax]: '体力上限',
  [DropTpye.skinTicket]: '皮肤券',
  [DropTpye.MainLineActivityCoin]: '通行证经验',
  [DropTpye.LuckyDrawCoin]: '抽奖券',
  [DropTpye.SevenDayHappyXp]: '活动积分',
}

const cosmetics: Partial<Record<DropTpye, [name: string, table: TableName]>> = {
  [DropTpye.Skin]: ['装扮', 'skin'],
  [DropTpye.HeadFrame]: ['头像框', 'headFrame'],
  [DropTpye.Card]: ['名片框', 'card'],
  [DropTpye.Reputation]: ['称号', 'reputation'],
  [DropTpye.Hairstyle]: ['发型', 'roleHead'],
  [DropTpye.Clothes]: ['服装', 'roleBody'],
  [DropTpye.Hat]: ['帽子', 'roleHat'],
}

/** Reads a list such as "2|100,1104|1". */
export function readRewards(text: unknown): Reward[] {
  const pairs = ConfigUtils.calcTaskItemList(String(text)).map(pair => pair.map(Number) as Reward)
  return pairs.filter(([kind, amount]) => kind > 0 && amount > 0)
}

/** What the reward popup gets. A kind that no mail can carry is left out. */
export function awardsOf(rewards: Reward[]): AwardItemInfo[] {
  return rewards.flatMap(([kind, amount]): AwardItemInfo[] => {
    if (kind >= firstItemId) return [{ itemType: DropTpye.Prop, itemId: kind, Num: amount }]
    if (kind in cosmetics) return [{ itemType: kind, itemId: amount, Num: 1 }]
    if (kind === DropTpye.DepotMax) return [{ itemType: kind, itemId: rewardSlots, Num: amount }]
    if (kind in amounts) return [{ itemType: kind, itemId: 0, Num: amount }]
    log.error('A mail has a reward of a kind that can not be paid:', kind)
    return []
  })
}

/** The lines of a letter that name its rewards, each after a line break. */
export function addRewardStr(rewards: Reward[]): string {
  return rewards.map(([kind, amount]) => lineOf(kind, amount)).join('')
}

function lineOf(kind: number, amount: number): string {
  if (kind in amounts) return `\n${amounts[kind as DropTpye]}*${amount}`
  const [title, table] = cosmetics[kind as DropTpye] ?? []
  const name = nameOf(table ?? 'prop', table ? amount : kind)
  if (!name) return ''
  return title ? `\n${title}-${name}` : `\n${name}*${amount}`
}

function nameOf(table: TableName, id: RowId): string | undefined {
  return (ConfigManager.Instance.getDataByID(table, id) as { name?: string } | undefined)?.name
}
