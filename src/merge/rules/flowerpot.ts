import { ConfigManager } from '../../framework/tables/ConfigManager'
import type { MergeBoard } from '../MergeBoard'
import type { PotInputData } from '../types'
import { findFreeCells } from './cells'
import { emptyPotId, fullPotId } from './kinds'
import { type Arrival, type Production, placeItem, productionDrop } from './produce'

// A flowerpot takes two items. If they go together, they become a product, which a tap takes out.

/** Puts an item into a flowerpot. */
export function feedPot(board: MergeBoard, from: number, pot: number): void {
  board.inOneSave(() => {
    if (board.flowerpotInputProp(pot, from)) board.removeMultipleItemInMain([from])
  })
}

/** What two things make, in either order; nothing when they don't go together. */
export function recipeOf(inputs: PotInputData[]): number | undefined {
  const codes = inputs.flatMap(({ data }) =>
    ConfigManager.Instance.getDataByField('putinto39301', 'propid', data.id)
      .slice(0, 1)
      .map(row => row.id),
  )
  if (codes.length < 2) return undefined
  const [first, second] = codes
  const [recipe] = [`${first}|${second}`, `${second}|${first}`].flatMap(pair =>
    ConfigManager.Instance.getDataByField('mergepack39301', 'position', pair),
  )
  return recipe?.merge
}

/**
 * Settles a pot that holds two items: they become a product, or go back onto the nearest free cells. Nothing
 * happens before there are two, or while there is no room for them.
 */
export function settlePot(board: MergeBoard, pot: number): Arrival[] | undefined {
  const inputs = board.board.at(pot)?.extra?.inputProp ?? []
  if (inputs.length < 2) return undefined
  const product = recipeOf(inputs)
  if (product && board.canMake(product)) {
    exchange(board, pot, fullPotId, product)
    return [{ cell: pot, item: board.board.at(pot)!, from: pot }]
  }
  const cells = findFreeCells(board.board.isFree, pot, 2)
  if (cells.length < 2) return undefined
  board.pushItemToMainFromPot(pot, cells[0]!, cells[1]!)
  return cells.map(cell => ({ cell, item: board.board.at(cell)!, from: pot }))
}

/** Takes the product out of a full pot, which is empty again then. */
export function tapPot(board: MergeBoard, pot: number, pay: () => boolean): Production | undefined {
  const product = board.board.at(pot)?.extra?.dropPropId
  if (!product) return undefined
  return board.inOneSave(() => {
    const production = productionDrop(board, { id: product }, pot, pay)
    if (production.kind === 'made' || production.kind === 'waits') exchange(board, pot, emptyPotId)
    return production
  })
}

function exchange(board: MergeBoard, cell: number, id: number, fullPotDropPropId?: number): void {
  board.inOneSave(() => {
    board.removeMultipleItemInMain([cell])
    placeItem(board, { id, fullPotDropPropId }, cell)
  })
}
