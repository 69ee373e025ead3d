import { log } from '../framework/log'
import { ConfigManager, type RowId } from '../framework/tables/ConfigManager'
import type { AwardItemInfo } from '../framework/tables/ConfigUtils'
import { type Pair, pairs } from '../framework/tables/fields'
import { DropTpye, firstItemId } from '../framework/tables/LevelUtils'
import { rewardKind } from './kinds'
import { getName } from './pictures'

/** A kind of reward and its amount, a cosmetic's kind and id, or an item and its amount. */
export type Reward = Pair

const isItem = (kind: number) => rewardKind(kind)?.things?.table === 'prop'

/** Reads a list such as "2|100,1104|1". */
export function readRewards(text: unknown): Reward[] {
  return pairs(text).filter(([kind, amount]) => kind > 0 && amount > 0)
}

/**
 * The same from a row of `drop`, without points of the seven-day event. `withKind` adds the kind as a string.
 */
export function returnDropArr(dropId: RowId, withKind = false): (number | string)[][] | undefined {
  const row = ConfigManager.Instance.getDataByID('drop', dropId)
  if (!row) return undefined
  const { type: kinds, propId: ids, num: amounts } = row
  if (ids.length > 0 && ids.length !== amounts.length) return undefined
  return amounts.flatMap((amount, n) => {
    const id = ids[n] ?? 0
    const kind = kinds[n]!
    if (kind === DropTpye.SevenDayHappyXp) return []
    const isThing = !!rewardKind(kind)?.things && !isItem(kind)
    const pair = isThing ? [kind, id] : [kind === DropTpye.Prop ? id : kind, amount]
    return [withKind ? [...pair, String(kind)] : pair]
  })
}

/** Converts a list to the form in which rewards are given. Kinds that such a list can't name are left out. */
export function awardsOf(rewards: readonly Pair[]): AwardItemInfo[] {
  return rewards.flatMap(([kind, amount]): AwardItemInfo[] => {
    if (kind >= firstItemId) return [{ itemType: DropTpye.Prop, itemId: kind, Num: amount }]
    const known = rewardKind(kind)
    if (!known || isItem(kind)) {
      log.error('A list has a reward of a kind that can not be paid:', kind)
      return []
    }
    if (known.things) return [{ itemType: kind, itemId: amount, Num: 1 }]
    return [{ itemType: kind, itemId: known.defaultId ?? 0, Num: amount }]
  })
}

/** The lines of a mail that name its rewards, each after a line break. */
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
