/** Calls `action` with each item. One that fails keeps no other from its turn; the error follows at the end. */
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
