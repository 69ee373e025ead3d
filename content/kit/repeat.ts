export const times = <T>(count: number, make: (index: number) => T): T[] =>
  Array.from({ length: Math.max(0, Math.round(count)) }, (_, index) => make(index))
/** 0, 1, 2 … */
export const steps = (count: number): number[] => times(count, index => index)
export const many = (count: number, make: (index: number) => string): string => times(count, make).join('')
export const each = <T>(list: readonly T[], make: (item: T, index: number) => string): string =>
  list.map(make).join('')

/** A random number generator that returns the same sequence for the same seed. */
export function dice(seed: number): () => number {
  let state = seed * 7919 + 13
  return () => {
    state = (state * 16807) % 2147483647
    return state / 2147483647
  }
}

/** A random number from 0 to 1 that is the same in every build, for this index and salt. */
export function chance(index: number, salt: number): number {
  const wave = Math.sin(index * 12.9898 + salt * 78.233) * 43758.5453
  return wave - Math.floor(wave)
}
