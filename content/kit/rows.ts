export type Row = Record<string, unknown>
export type AllTables = Record<string, Record<string, Row>>

/** Splits a field into its values. Numeric strings become numbers. */
export function listOf(value: unknown, separator: string | RegExp = ','): (number | string)[] {
  if (value === undefined || value === '') return []
  return String(value)
    .split(separator)
    .map(part => (Number.isNaN(Number(part)) ? part : Number(part)))
}
