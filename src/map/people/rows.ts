/** People stand between things that are nearer and farther: in rows of this depth, which the map files bring along. */
const rowDepth = 30

export const rowOf = (y: number) => Math.round(y / rowDepth)
export const rowName = (row: number) => `row${row}`
/** Whether a place among the things of the map is one of these rows. */
export const isRow = (name: string) => /^row-?\d+$/.test(name)
/** How many rows there are between the middle of a map of this size and its edge. */
export const rowCountTo = (edge: number) => Math.round(edge / rowDepth)
/** Where a row lies. */
export const yOfRow = (row: number) => row * rowDepth
