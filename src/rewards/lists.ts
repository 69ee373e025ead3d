import { log } from '../framework/log'
import { ConfigManager, type RowId } from '../framework/tables/ConfigManager'
import { type AwardItemInfo, ConfigUtils } from '../framework/tables/ConfigUtils'
import { DropTpye, firstItemId } from '../framework/tables/LevelUtils'
import { rewardKind } from './kinds'
import { getName } from './pictures'

/** A kind of reward and its amount, a cosmetic's kind and id, or an item and its amount. */
export type Reward = [kind: number, amount: number]

const isItem = (kind: number) => rewardKind(kind)?.things?.table === 'prop'

/** Reads a list such as "2|100,1104|1". */
export function readRewards(text: unknown): Reward[] {
  const pairs = ConfigUtils.calcTaskItemList(String(text ?? '')).map(pair => pair.map(Number) as Reward)
  return pairs.filter(([kind, amount]) => kind > 0 && amount > 0)
}

/** The same from a row of `drop`. Points of the seven-day event are left out. `withKind` adds the kind as a text. */
export function returnDropArr(dropId: RowId, withKind = false): (number | string)[][] | undefined {
  const row = ConfigManager.Instance.getDataByID('drop', dropId)
  if (!row) return undefined
  const list = (field: 'type' | 'propId' | 'num') => String(row[field] ?? '').split(',')
  const [kinds, ids, amounts] = [list('type').map(Number), list('propId'), list('num')]
  if (ids.length !== amounts.length) return undefined
  return ids.flatMap((id, n) => {
    const kind = kinds[n]!
    if (kind === DropTpye.SevenDayHappyXp) return []
    const isThing = !!rewardKind(kind)?.things && !isItem(kind)
    const pair = isThing
      ? [kind, Number(id)]
      : [kind === DropTpye.Prop ? Number(id) : kind, Number(amounts[n])]
    return [withKind ? [...pair, String(kind)] : pair]
  })
}

/** The same as they are given. A kind that such a list can't name is left out. */
export function awardsOf(rewards: Reward[]): AwardItemInfo[] {
  return rewards.flatMap(([kind, amount]): AwardItemInfo[] => {
    if (kind >= firstItemId) return [{ itemType: DropTpye.Prop, itemId: kind, Num: amount }]
    const known = rewardKind(kind)
    if (!known || isItem(kind)) {
      log.error('A list has a reward of a kind that can not be paid:', kind)
      return []
    }
    if (known.things) return [{ itemType: kind, itemId: amount, Num: 1 }]
    return [{ itemType: kind, itemId: known.usualId ?? 0, Num: amount }]
  })
}

/** The lines of a letter that name its rewards, each after a line break. */
export function addRewardStr(rewards: Reward[]): string {
  return awardsOf(rewards).map(lineOf).join('')
}

function lineOf({ itemType, itemId = 0, Num }: AwardItemInfo): string {
  const kind = rewardKind(itemType)!
  if (!kind.things) return `\n${kind.name}*${Num}`
  const name = getName(itemId, itemType)
  if (!name) return ''
  return isItem(itemType) ? `\n${name}*${Num}` : `\n${kind.name}-${name}`
}
