/** Calls `action` with each item. If one call throws, the others still run; the error is thrown last. */
export function forEachSafely<T>(items: Iterable<T>, action: (item: T) => void): void {
  const errors: unknown[] = []
  for (const item of items) {
    try {
      action(item)
    } catch (error) {
      errors.push(error)
    }
  }
  if (errors.length > 0) throw errors.length === 1 ? errors[0] : new AggregateError(errors)
}
