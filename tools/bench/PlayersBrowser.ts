import { type ChildProcess, spawn } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Readable, Writable } from 'node:stream'
import { findChromium } from '../chromium.mjs'

const args = [
  '--headless',
  '--no-first-run',
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-sync',
  '--enable-unsafe-swiftshader',
  '--remote-debugging-pipe',
]

interface Message {
  id?: number
  method?: string
  sessionId?: string
  params?: object
  result?: unknown
  error?: { message: string }
}

type Hear = (params: never) => void

/**
 * The installed browser as a player has it: with a profile on disk, where it caches compiled scripts, and
 * without developer tools that listen in. Commands reach it through a pipe.
 */
export class PlayersBrowser {
  private readonly profile = mkdtempSync(join(tmpdir(), 'lanyu-bench-'))
  private readonly process: ChildProcess
  private readonly answers = new Map<number, (message: Message) => void>()
  private readonly listeners = new Map<string, Hear>()
  private asked = 0
  private rest = ''

  constructor() {
    const asRoot = process.getuid?.() === 0 ? ['--no-sandbox'] : []
    this.process = spawn(findChromium()!, [...args, ...asRoot, `--user-data-dir=${this.profile}`], {
      stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'],
    })
    const heard = this.process.stdio[4] as Readable
    heard.setEncoding('utf8').on('data', text => this.hear(text))
  }

  async openTab(): Promise<Tab> {
    const { targetId } = await this.ask<{ targetId: string }>('Target.createTarget', { url: 'about:blank' })
    const how = { targetId, flatten: true }
    const { sessionId } = await this.ask<{ sessionId: string }>('Target.attachToTarget', how)
    return {
      ask: (method, params) => this.ask(method, params, sessionId),
      on: (method, hear) => this.listeners.set(sessionId + method, hear),
      close: () => this.ask('Target.closeTarget', { targetId }),
    }
  }

  async close(): Promise<void> {
    const gone = new Promise(resolve => this.process.once('exit', resolve))
    await this.ask('Browser.close')
    await gone
    rmSync(this.profile, { recursive: true, force: true, maxRetries: 5 })
  }

  private ask<T>(method: string, params: object = {}, sessionId?: string): Promise<T> {
    const id = ++this.asked
    const talk = this.process.stdio[3] as Writable
    talk.write(`${JSON.stringify({ id, method, params, sessionId })}\0`)
    return new Promise((resolve, reject) =>
      this.answers.set(id, ({ result, error }) =>
        error ? reject(new Error(`${method}: ${error.message}`)) : resolve(result as T),
      ),
    )
  }

  private hear(text: string): void {
    const messages = (this.rest + text).split('\0')
    this.rest = messages.pop()!
    for (const one of messages) {
      const message: Message = JSON.parse(one)
      const { id, sessionId = '', method, params } = message
      if (id === undefined) this.listeners.get(sessionId + method)?.(params as never)
      else this.answers.get(id)?.(message)
    }
  }
}

export interface Tab {
  ask<T>(method: string, params?: object): Promise<T>
  on<T>(method: string, hear: (params: T) => void): void
  close(): Promise<unknown>
}
