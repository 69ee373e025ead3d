import { setTimeout as wait } from 'node:timers/promises'
import type { Queries } from './database'

const answerTimeoutMs = 1000
/** A connection can be dead without an error. After this time the next question uses another one. */
const queryTimeoutMs = 10_000

/** Returns a check of the database. Calls share one query, or queries would pile up while it hangs. */
export function healthCheckOf(database: Queries): () => Promise<boolean> {
  let answer: Promise<boolean> | undefined
  const ask = () => {
    const asked = database.query('select 1').then(
      () => true,
      () => false,
    )
    Promise.race([asked, wait(queryTimeoutMs, null, { ref: false })]).then(() => {
      answer = undefined
    })
    return asked
  }
  return () => {
    answer ??= ask()
    return Promise.race([answer, wait(answerTimeoutMs, false, { ref: false })])
  }
}
