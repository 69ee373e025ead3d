import { setTimeout as wait } from 'node:timers/promises'
import type { Queries } from './database'

const patienceMs = 1000
/** A connection may be dead without a word. Then another one is tried. */
const longestQuestionMs = 10_000

/** Tells whether the database answers. All who ask share one question, or questions would pile up while it hangs. */
export function watchOver(database: Queries): () => Promise<boolean> {
  let answer: Promise<boolean> | undefined
  const ask = () => {
    const asked = database.query('select 1').then(
      () => true,
      () => false,
    )
    Promise.race([asked, wait(longestQuestionMs, null, { ref: false })]).then(() => {
      answer = undefined
    })
    return asked
  }
  return () => {
    answer ??= ask()
    return Promise.race([answer, wait(patienceMs, false, { ref: false })])
  }
}
