import { host } from './Host'

const retryMs = 3000

/** Waits for the first attempt. Where that fails, others follow by themselves until one succeeds. */
export async function keepTrying(attempt: () => Promise<void>, failure: string): Promise<void> {
  try {
    await attempt()
  } catch (error) {
    console.warn(failure, error)
    host.after(retryMs, () => keepTrying(attempt, failure))
  }
}
