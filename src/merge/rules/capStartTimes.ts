/** The fields in the records of a board that say since when something has been running. */
const starts = [
  'timeStamp',
  'storgeTime',
  'autoStorgeTime',
  'bubbleTime',
  'lockTime',
  'accelerateStartTime',
  'depotTime',
  'inputPotTime',
  'startTime',
]

/**
 * What began while the clock was ahead would have to wait that much longer once the clock is right again. So nothing
 * in a record begins later than now.
 */
export function capStartTimes(record: unknown, now: number): void {
  if (typeof record !== 'object' || record === null) return
  const fields = record as Record<string, unknown>
  for (const [field, value] of Object.entries(fields)) {
    if (typeof value !== 'number') capStartTimes(value, now)
    else if (value > now && starts.includes(field)) fields[field] = now
  }
}
