import { cashierRoutes } from '../../server/cashierRoutes'
import type { Database } from '../../server/database'
import { Neighbours } from '../../server/neighbours'
import type { Tables } from '../../src/framework/tables/Tables'
import { host } from '../../src/host/Host'
import type { WebServer } from '../kit/rulesOnly'
import { Wrong } from './Books'
import type { Dice } from './Dice'
import { Friends } from './Friends'
import { disasters, type GameServer } from './GameServer'
import { type Till, tappedOrder } from './Till'

/** All that a player's device can reach: the game server, the payment provider, and the neighbours. */
export class Town implements WebServer {
  /** One request in this many meets with a disaster; none does while this is infinite. */
  calmness = Number.POSITIVE_INFINITY
  /** Others on the leaderboards, who also come as invited friends. */
  private readonly neighbours: Neighbours
  private readonly friends: Friends
  private readonly counter
  /** Serves one request after another, so that a seed repeats its run. Only payments overlap. */
  private served: Promise<unknown> = Promise.resolve()
  private payments: Promise<unknown> = Promise.resolve()
  /** A fault that a request has found. The game takes it for a bad network, so it is thrown again later. */
  private wrong?: Wrong

  constructor(
    private readonly server: GameServer,
    readonly till: Till,
    rules: Partial<Tables>,
    private readonly dice: Dice,
  ) {
    this.counter = cashierRoutes(till)
    const random = () => dice.below(2 ** 32) / 2 ** 32
    const { database } = server
    this.friends = new Friends(this)
    this.neighbours = new Neighbours({ server: this, database, rules, now: () => host.now(), random })
  }

  /** Lets the neighbours play, and friends share presents. */
  async live(isFirst: boolean): Promise<void> {
    if (isFirst) await this.neighbours.moveIn()
    else await this.neighbours.takeTurn()
    await this.friends.share()
  }

  /** Reads the server's database once all open requests are answered. */
  async look<T>(into: (database: Database) => Promise<T>): Promise<T> {
    await Promise.all([this.served, this.payments])
    if (this.wrong) throw this.wrong
    return into(this.server.database)
  }

  request(path: string, options: RequestInit): Promise<Response> {
    const isPayment = path.includes('/pay/')
    const before = isPayment ? this.served : Promise.all([this.served, this.payments])
    const answer = before.then(() => this.serve(path, options))
    const end = answer.catch(error => {
      if (error instanceof Wrong) this.wrong = error
    })
    if (isPayment) this.payments = Promise.all([this.payments, end])
    else this.served = end
    return answer
  }

  private async serve(path: string, options: RequestInit): Promise<Response> {
    if (path.startsWith('/cashier')) return this.counter.request(path.slice('/cashier'.length), options)
    const isGame = path.startsWith('/vemo2')
    const hasDisaster = isGame && this.calmness < Number.POSITIVE_INFINITY && this.dice.once(this.calmness)
    const disaster = hasDisaster
      ? { what: this.dice.pick(disasters)!, queries: this.dice.below(8) }
      : undefined
    const order = tappedOrder()
    if (disaster)
      this.till.books.diary.note(`${path}: ${disaster.what} after ${disaster.queries} queries`, order)
    const answer = await this.server.request(path, options, disaster)
    const text = await answer.text()
    if (path.endsWith('/pay/getOrderid') && order) order.id = JSON.parse(text).orderid
    return new Response(text, { status: answer.status })
  }
}
