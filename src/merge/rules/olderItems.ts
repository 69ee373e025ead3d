import type { MergeCellData, MergeData } from '../types'

// Since older builds, the dream's greenhouse and its flowers have swapped chain numbers with the rabbit and
// the cauldron. Saves keep the older numbers, so nobody loses anything, and a device that still has an older
// build shows the same greenhouse.

/** Chains that have changed places between the game and its saves. */
const exchanged = new Map([
  [394, 402],
  [395, 404],
  [402, 394],
  [404, 395],
])

function otherId(id: number): number {
  const chain = exchanged.get(Math.floor(id / 100))
  return chain ? 100 * chain + (id % 100) : id
}

/** A board as a save has it, from the one in the game; and the other way round. */
export function swapRenumberedItems(board: MergeData): MergeData {
  const book = Object.entries(board.mergeCartography)
  return {
    ...board,
    mergeMain: board.mergeMain.map(exchangeItem),
    mergeDepot: board.mergeDepot.map(exchangeItem),
    mergeCache: board.mergeCache.map(otherId),
    mergeCartography: Object.fromEntries(book.map(([id, state]) => [otherId(Number(id)), state])),
  }
}

function exchangeItem<Item extends MergeCellData | null>(item: Item): Item {
  if (!item) return item
  const { id, extra } = item
  if (!extra) return { ...item, id: otherId(id) }
  const { dropPropId, inputProp } = extra
  return {
    ...item,
    id: otherId(id),
    extra: {
      ...extra,
      ...(dropPropId && { dropPropId: otherId(dropPropId) }),
      ...(inputProp && { inputProp: inputProp.map(input => ({ ...input, data: exchangeItem(input.data) })) }),
    },
  }
}
