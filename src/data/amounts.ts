/** Amounts are numbers, or strings from the tables. Anything else counts as 0 and never spoils a wallet. */
export type Amount = number | string | undefined

export function numberOf(amount: Amount): number {
  const value = Number(amount ?? 0)
  return Number.isFinite(value) ? value : 0
}

export function wholeOf(amount: Amount): number {
  return Math.floor(numberOf(amount))
}
