import type { PropRow } from '../../src/framework/config/Tables'

interface Level extends Partial<PropRow> {
  name: string
  des: string
  /** Below "merge/". */
  picture: string
}

/** Things that grow out of each other: two of one level make one of the next. */
export interface Chain {
  /** An item's id is this times 100 plus its level. */
  group: number
  name: string
  levels: Level[]
}

/** The drop that merging two items of this id yields. */
const mergeDropOf = (id: number) => 100_000 + id

/** Rows of the table `prop`: one for each level of a chain. */
export function itemsOf({ group, levels }: Chain): Record<string, PropRow> {
  const rows = levels.map(({ picture, ...level }, index) => {
    const id = group * 100 + index + 1
    const isTop = index === levels.length - 1
    const row = {
      imgPath: picture,
      itemGroup: group,
      itemLv: index + 1,
      mergeDropId: isTop ? 0 : mergeDropOf(id),
    }
    return [id, { ...row, ...level }]
  })
  return Object.fromEntries(rows)
}

/** Rows of the table `drop`: what merging two of a level yields. */
export function mergesOf({ group, levels }: Chain) {
  const rows = levels.slice(1).map((_, index) => {
    const id = group * 100 + index + 1
    return [mergeDropOf(id), { type: 5, propId: id + 1, num: 1, weight: 10_000 }]
  })
  return Object.fromEntries(rows)
}
