import type { RolePartRow } from '../../src/framework/tables/Tables'
import { lookPrice } from '../shop/shops'

/** The quality from 0 to 5, where players get it, and a short text. */
export type Notes<Name extends string> = Record<Name, [quality: number, access: string, text: string]>

export const [atStart, inShop, onLadder] = ['初到澜屿', '商店', '排行榜']

/** Table rows for pieces that the heroine wears, in the order of their drawings. */
export function partRows<Name extends string>(
  kind: string,
  parts: Record<Name, { name: string }>,
  notes: Notes<Name>,
): RolePartRow[] {
  return Object.entries<{ name: string }>(parts).map(([key, { name }]) => {
    const [quality, access, text] = notes[key as Name]
    const sale = access === atStart ? {} : lookPrice(quality, access === inShop)
    const spineName = access === atStart ? 'base' : key
    return { name, text, access, quality, icon: `${kind}_${key}`, spineName, fileIndex: 1, ...sale }
  })
}

/** Ids count from 1, without gaps. */
export const numbered = <Row>(rows: Row[]): Record<string, Row> =>
  Object.fromEntries(rows.map((row, index) => [index + 1, row]))

/** Table rows for ornaments of the player's name. The picture has the key of the drawing in its name. */
export function ornamentRows<Name extends string>(
  kind: string,
  ornaments: Record<Name, { name: string }>,
  notes: Notes<Name>,
): { name: string; text: string; access: string; quality: number; icon: string }[] {
  return Object.entries<{ name: string }>(ornaments).map(([key, { name }]) => {
    const [quality, access, text] = notes[key as Name]
    return { name, text, access, quality, icon: `${kind}_${key}` }
  })
}
