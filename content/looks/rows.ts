import type { RolePartRow } from '../../src/framework/tables/Tables'
import { lookPrice } from '../shop/shops'

/** How good it is, from 0 to 5; where it comes from; and a word about it. */
export type Notes<Name extends string> = Record<Name, [quality: number, access: string, text: string]>

export const [atStart, inShop, onLadder] = ['初到澜屿', '商店', '排行榜']

/** Rows of what the heroine wears, in the order of its drawings. All are made for her one figure. */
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

/** Rows of what stands around the player's name. The picture's file bears the name of its drawing. */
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
