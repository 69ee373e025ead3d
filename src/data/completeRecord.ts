/**
 * A stored record with all that a fresh one has. Fields that are missing or have another type are taken from
 * the fresh one, but a number that was stored as a string becomes a number.
 */
export function completeRecord<T>(stored: Partial<T> | null | undefined, fresh: T): T {
  const usable = Object.entries(stored ?? {}).flatMap(([field, value]) => {
    const sample = (fresh as Record<string, unknown> | null)?.[field]
    const mended = typeof sample === 'number' && isNumeric(value) ? Number(value) : value
    return isUsable(mended, sample) ? [[field, mended]] : []
  })
  return { ...fresh, ...Object.fromEntries(usable) }
}

function isNumeric(value: unknown): boolean {
  return typeof value === 'string' && value.trim() !== '' && Number.isFinite(Number(value))
}

function isUsable(value: unknown, sample: unknown): boolean {
  if (value === null || value === undefined) return false
  return sample === null || sample === undefined || kindOf(value) === kindOf(sample)
}

function kindOf(value: unknown): string {
  return Array.isArray(value) ? 'list' : typeof value
}
