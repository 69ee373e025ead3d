/** Fields that players read. They stay texts, even where one is "100". */
const texts = new Set(
  'name Name title des desc text content caption zh en groupName dialogName popText titleDesc'.split(' '),
)

/** The tables come as their tools write them: a number may stand there as a text. From here on it is a number. */
export function readNumbers(row: Record<string, unknown>): void {
  for (const [field, value] of Object.entries(row)) {
    if (typeof value !== 'string' || value === '' || texts.has(field)) continue
    const number = Number(value)
    // "007" and "1e3" are names, not numbers.
    if (String(number) === value && Number.isFinite(number)) row[field] = number
  }
}
