import { host } from './Host'

const retryMs = 3000

/** Resolves after the first attempt. If that fails, it is retried in the background until it succeeds. */
export async function keepTrying(attempt: () => Promise<void>, failure: string): Promise<void> {
  try {
    await attempt()
  } catch (error) {
    console.warn(failure, error)
    host.after(retryMs, () => keepTrying(attempt, failure))
  }
}
