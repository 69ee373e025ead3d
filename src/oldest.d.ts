/** The oldest browsers that play the game know ES2022 (see `tsconfig.json`), and of ES2023 these two. */
interface ReadonlyArray<T> {
  findLast<S extends T>(fits: (value: T, index: number, array: readonly T[]) => value is S): S | undefined
  findLast(fits: (value: T, index: number, array: readonly T[]) => unknown): T | undefined
  findLastIndex(fits: (value: T, index: number, array: readonly T[]) => unknown): number
}
interface Array<T> {
  findLast<S extends T>(fits: (value: T, index: number, array: T[]) => value is S): S | undefined
  findLast(fits: (value: T, index: number, array: T[]) => unknown): T | undefined
  findLastIndex(fits: (value: T, index: number, array: T[]) => unknown): number
}
