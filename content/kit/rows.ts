export type Row = Record<string, unknown>
export type AllTables = Record<string, Record<string, Row>>

/** Splits a field into its values. Numeric strings become numbers. */
export function listOf(value: unknown, separator: string | RegExp = ','): (number | string)[] {
  if (value === undefined || value === '') return []
  return String(value)
    .split(separator)
    .map(part => (Number.isNaN(Number(part)) ? part : Number(part)))
}

/** Makes a table of rows with their ids. Of two with the same id, one would hide the other: that ends the build. */
export function tableOf<Row>(rows: (readonly [id: number | string, row: Row])[]): Record<string, Row> {
  const table = new Map<string, Row>()
  for (const [id, row] of rows) {
    if (table.has(String(id))) throw new Error(`${id} is used twice: give one of the two another number`)
    table.set(String(id), row)
  }
  return Object.fromEntries(table)
}
