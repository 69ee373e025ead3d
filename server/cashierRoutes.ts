import { Hono } from 'hono'
import { courses, type HostAnswer, type SimulatedCashier } from './cashier'
import { isWhole, playerOf } from './requests'

const maxAmount = 10_000_000

/**
 * Routes by which the simulated host pays for a player. Requests just name the player: no real money is
 * involved, and a server with these routes can only be reached from its own machine.
 */
export function cashierRoutes(cashier: SimulatedCashier): Hono {
  const app = new Hono()
  const answer = (given: HostAnswer | null) =>
    Response.json(given ?? { msg: 'This is no payment' }, {
      status: given ? 200 : 400,
    })

  app.post('/:channel/:openid/:action', async context => {
    const { channel, openid, action } = context.req.param()
    const player = playerOf(channel, openid)
    const { course, amount, game_order_id, Sign, ...more } =
      (await context.req.json().catch(() => null)) ?? {}
    if (action === 'course') {
      if (!courses.includes(course)) return answer(null)
      cashier.change(player, course)
      return answer({ isPaid: false, answers: [] })
    }
    if (!isWhole(amount, 1, maxAmount)) return answer(null)
    if (action === 'buy') return answer(cashier.buy(player, amount))
    // The payment program sends the server's signature of its fields; a link from customer service has none.
    const isGenuine = Sign === undefined || Sign === cashier.sign({ ...more, game_order_id, amount })
    if (action !== 'pay' || typeof game_order_id !== 'string' || !isGenuine) return answer(null)
    return answer(cashier.pay(player, game_order_id, amount))
  })
  return app
}
