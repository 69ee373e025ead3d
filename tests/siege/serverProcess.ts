import { readFileSync } from 'node:fs'
import { serve } from '@hono/node-server'
import type { Cashier } from '../../server/cashier'
import { openDatabase } from '../../server/database'
import { FragileDatabase } from './FragileDatabase'
import { type Disaster, oneOfTwo, settings } from './GameServer'
import type { Message } from './realServer'
import { signatureOf } from './Till'

// The game server as a process of its own. The test has the clock and the payment provider, and says with each request
// what is to happen meanwhile.

const [url, file] = process.argv.slice(2)
const tables = JSON.parse(readFileSync(file!, 'utf8'))
const questions = new Map<number, (answer: never, failure?: string) => void>()
let asked = 0
let now = 0

const tell = (message: Message) => process.send!(message)
process.on('message', ({ id, answer, failure }: { id: number; answer: never; failure?: string }) =>
  questions.get(id)!(answer, failure),
)

function ask<T>(question: (id: number) => Message): Promise<T> {
  const id = ++asked
  tell(question(id))
  return new Promise((resolve, reject) =>
    questions.set(id, (answer, failure) => (failure ? reject(new Error(failure)) : resolve(answer))),
  )
}

const cashier: Cashier = {
  balanceOf: player => ask(id => ({ call: 'balanceOf', about: player as never, id })),
  charge: bill => ask(id => ({ call: 'charge', about: bill as never, id })),
  isPaid: bill => ask(id => ({ call: 'isPaid', about: bill as never, id })),
  sign: signatureOf,
}

const whole = await openDatabase({ url })
const database = new FragileDatabase(whole)
const endings: Record<Disaster['what'], () => Promise<unknown>> = {
  'the server ends': async () => process.kill(process.pid, 'SIGKILL'),
  'its connections break': () =>
    whole.query('select pg_terminate_backend(pid) from pg_stat_activity where pid <> pg_backend_pid()'),
  'the database ends': () => ask(id => ({ restart: id })),
}

const answerer = oneOfTwo({ ...settings(tables), database, cashier, now: () => now })

async function answer(request: Request): Promise<Response> {
  now = Number(request.headers.get('x-now'))
  const disaster: Disaster | null = JSON.parse(request.headers.get('x-disaster')!)
  if (!disaster) return answerer(request)
  const end = endings[disaster.what]
  database.plan(disaster.queries, async () => {
    database.calm()
    await end()
  })
  const response = await answerer(request)
  database.calm()
  if (disaster.what === 'the server ends') await end()
  return response
}

serve({ fetch: answer, port: 0, hostname: '127.0.0.1' }, ({ port }) => tell({ port }))
