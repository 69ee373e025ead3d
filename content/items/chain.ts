import { DropTpye, PackMode } from '../../src/framework/tables/LevelUtils'
import type {
  DropRow,
  PackRow,
  PropRow,
  SelfDropPropRow,
  UseDropPropRow,
} from '../../src/framework/tables/Tables'
import { tableOf } from '../kit/rows'

export interface Level extends Partial<PropRow> {
  name: string
  des: string
  /** The path below "merge/", if the picture isn't one of the chain's own. */
  picture?: string
  /** What a tap on it gives. */
  taps?: Omit<UseDropPropRow, 'useDropId'> & { gives: DropRow }
  /** What it drops by itself. */
  drops?: Omit<SelfDropPropRow, 'selfDropId'> & { gives: DropRow }
  /**
   * The lists of items that it may ask for, and what it becomes when one list is complete. `likely` is the
   * weight of a list. With `after`, the list comes at the latest after this many others.
   */
  asks?: { items: Record<number, number>; becomes: number; likely?: number; after?: number }[]
}

/** Items that merge into each other: two of one level make one of the next. */
export interface Chain {
  /** An item's id is this times 100 plus its level. */
  group: number
  name: string
  /** Below "merge/", without the level: "garden/flower" for "merge/garden/flower_1" and so on. */
  pictures?: string
  /** Ordinary goods: merging them sometimes brings a bubble, they can be sold, and trash cans take them. */
  isGoods?: boolean
  /** Items that belong together but can't be merged. */
  isCollection?: boolean
  levels: Level[]
}

/** The ids of an item's drops: one of these numbers plus the item's id. */
const [mergeDrops, tapDrops, selfDrops] = [100_000, 200_000, 300_000]
/** What a burst bubble leaves behind, for cheap and for valuable goods. */
export const [smallChange, goodChange] = [400_001, 400_002]

/** The lowest level of goods that can appear in a bubble, and a bubble's weight, against 10,000 for none. */
const [firstBubble, bubbleChance] = [5, 400]
const bubbleSeconds = 60
/** The state of a new item that says "in a bubble". */
const inBubble = 6

/** Coins for selling an item, by its level. */
const prices = [1, 2, 4, 7, 12, 20, 35, 60, 100, 170, 280, 450]
/** From this level on, players have to confirm a sale. */
const firstValuable = 6

/** Gives one of these items. The numbers are their weights. */
export function oneOf(weights: Record<number, number>): DropRow {
  const ids = Object.keys(weights)
  return {
    type: ids.map(() => DropTpye.Prop).join(),
    propId: ids.join(),
    num: ids.map(() => 1).join(),
    weight: Object.values(weights).join(),
  }
}

export function amountOf(kind: DropTpye, amount: number): DropRow {
  return { type: kind, propId: 0, num: amount }
}

/**
 * The items that give goods of a chain when they are tapped, each in its first level that does: the game
 * sends players there. Empty for chains that give something themselves.
 */
export function sourcesOf(group: number, chains: Chain[]): number[] {
  if (chains.some(chain => chain.group === group && chain.levels.some(({ taps }) => taps))) return []
  return chains.flatMap(({ group: source, levels }) => {
    const index = levels.findIndex(({ taps }) => taps && groupsIn(taps.gives).includes(group))
    return index < 0 ? [] : [source * 100 + index + 1]
  })
}

const groupsIn = ({ propId }: DropRow) =>
  String(propId)
    .split(',')
    .map(id => Math.floor(Number(id) / 100))

function eachLevel<Row>(chains: Chain[], rowOf: (level: Level, id: number, chain: Chain) => Row | undefined) {
  const rows = chains.flatMap(chain =>
    chain.levels.map((level, index) => {
      const id = chain.group * 100 + index + 1
      return [id, rowOf(level, id, chain)] as const
    }),
  )
  return tableOf(rows.filter(([, row]) => row)) as Record<string, Row>
}

/** Rows of the table `prop`. */
export const itemsOf = (chains: Chain[]) =>
  eachLevel<PropRow>(chains, ({ picture, taps, drops, asks, ...level }, id, chain) => {
    const { group, pictures, isGoods } = chain
    const itemLv = id % 100
    return {
      imgPath: picture ?? `${pictures}_${itemLv}`,
      itemGroup: group,
      itemLv,
      mergeDropId: isTop(id, chain) ? 0 : mergeDrops + id,
      ...(isGoods && trade(itemLv)),
      ...level,
    }
  })

const isTop = (id: number, { levels, isCollection }: Chain) => isCollection || id % 100 === levels.length

function trade(itemLv: number): Partial<PropRow> {
  const sale = { sellCoin: prices[itemLv - 1], ...(itemLv >= firstValuable && { sellTips: 1 }) }
  if (itemLv < firstBubble) return sale
  return {
    ...sale,
    bubbleTime: bubbleSeconds,
    bubbleBurst: itemLv < firstValuable ? smallChange : goodChange,
    // Cheap goods cost a video, others diamonds.
    buyBubbleValue: itemLv < firstValuable ? 0 : 4 * 2 ** (itemLv - firstValuable),
  }
}

/** Rows of the table `useDropProp`. */
export const producersOf = (chains: Chain[]) =>
  eachLevel<UseDropPropRow>(chains, ({ taps }, id) => {
    if (!taps) return undefined
    const { gives, ...row } = taps
    return { useDropId: tapDrops + id, ...row }
  })

/** Rows of the table `selfDropProp`. */
export const selfDroppersOf = (chains: Chain[]) =>
  eachLevel<SelfDropPropRow>(chains, ({ drops }, id) => {
    if (!drops) return undefined
    const { gives, ...row } = drops
    return { selfDropId: selfDrops + id, ...row }
  })

/** Rows of the table `drop`: the results of merging, of tapping, and of waiting. */
export function dropsOf(chains: Chain[]): Record<string, DropRow> {
  const merges = eachLevel(chains, (_, id, chain) => {
    if (isTop(id, chain)) return undefined
    const result = { type: DropTpye.Prop, propId: id + 1, num: 1, weight: 10_000 }
    if (!chain.isGoods || (id % 100) + 1 < firstBubble) return result
    const [kind, item] = [DropTpye.Prop, id + 1]
    return {
      type: `${kind},${kind}`,
      propId: `${item},${item}`,
      num: '1,1',
      weight: `10000,${bubbleChance}`,
      extra: `0,${inBubble}`,
    }
  })
  return {
    ...shifted(merges, mergeDrops),
    ...shifted(
      eachLevel(chains, ({ taps }) => taps?.gives),
      tapDrops,
    ),
    ...shifted(
      eachLevel(chains, ({ drops }) => drops?.gives),
      selfDrops,
    ),
  }
}

function shifted(rows: Record<string, DropRow>, start: number): Record<string, DropRow> {
  return Object.fromEntries(Object.entries(rows).map(([id, row]) => [start + Number(id), row]))
}

/** Rows of the table `pack`: everything that an item may ask for. `fixedProp` refers to this order. */
export const wishesOf = (chains: Chain[]): Record<string, PackRow> =>
  Object.assign(
    {},
    ...Object.values(
      eachLevel(chains, ({ asks }, itemId) => {
        const rows = asks?.map(({ items, becomes, likely = 1, after }, index) => {
          const itemList = Object.entries(items).map(pair => pair.join('|'))
          const row = {
            itemId,
            mode: PackMode.Single,
            itemList: itemList.join(),
            changeItemId: becomes,
            ratio: likely,
            ...(after && { bottomLine: after }),
          }
          return [itemId * 10 + index, row]
        })
        return rows && Object.fromEntries(rows)
      }),
    ),
  )
