import { type ChildProcess, fork } from 'node:child_process'
import { once } from 'node:events'
import { fileURLToPath } from 'node:url'
import type { Tune } from './recorder'

const recorder = fileURLToPath(new URL('studioProcess.ts', import.meta.url))

/** Records tunes in a process of its own, while this one is busy with pictures. It begins with the first tune. */
export class Studio {
  private process: ChildProcess | null = null
  private failure: Promise<never> | null = null

  async record(tune: Tune): Promise<Uint8Array> {
    this.process ??= fork(recorder, { execArgv: ['--import', 'tsx'], serialization: 'advanced' })
    this.failure ??= once(this.process, 'exit').then(() => {
      throw new Error('a tune could not be recorded')
    })
    this.process.send(tune)
    const [data] = await Promise.race([once(this.process, 'message'), this.failure])
    return data
  }

  close(): void {
    this.process?.disconnect()
  }
}
