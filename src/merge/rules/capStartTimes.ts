/** The moments in the records of a board from which something counts. */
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
 * What began while the clock was ahead would wait for as long as that, once the clock is right again. So nothing in a
 * record begins later than now.
 */
export function capStartTimes(record: unknown, now: number): void {
  if (typeof record !== 'object' || record === null) return
  const fields = record as Record<string, unknown>
  for (const [field, value] of Object.entries(fields)) {
    if (typeof value !== 'number') capStartTimes(value, now)
    else if (value > now && starts.includes(field)) fields[field] = now
  }
}
