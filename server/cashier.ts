import { createHmac, randomBytes } from 'node:crypto'

/** An order as the payment provider knows it. */
export interface Bill {
  order: string
  player: string
  /** In fen. */
  price: number
}

/** The fields that are signed for a payment outside the game. */
export type PaymentFields = Readonly<
  Record<'appId' | 'game_order_id' | 'orderTitle' | 'orderDesc', string>
> & {
  amount: number
}

/** "short": too little money at the host. "pending": no answer in time, so `isPaid` tells later. */
export type ChargeResult = 'paid' | 'short' | 'refused' | 'pending'

/** The payment provider. Nothing else in the server knows where the money is. */
export interface Cashier {
  /** The timeout of a call, 10 s by default. */
  readonly timeoutMs?: number
  /** The player's balance at the host, in fen. The host doesn't say for which order that money was bought. */
  balanceOf(player: string): number | Promise<number>
  /** Takes the price from that balance: once for each order, however often it is called. */
  charge(bill: Bill): Promise<ChargeResult>
  /** Whether the order has been paid, in whatever way. */
  isPaid(bill: Bill): Promise<boolean>
  sign(payment: PaymentFields): string
}

/** Adds the timeout, so that no player waits for a payment provider that never answers. */
export function withTimeout(cashier: Cashier): Cashier {
  const { timeoutMs = 10_000 } = cashier
  const inTime = async <T>(answer: T | Promise<T>): Promise<T> => {
    let timer: NodeJS.Timeout
    const end = new Promise<never>((_, reject) => {
      timer = setTimeout(() => reject(new Error('The money’s side does not answer')), timeoutMs)
    })
    return Promise.race([answer, end]).finally(() => clearTimeout(timer))
  }
  return {
    balanceOf: player => inTime(cashier.balanceOf(player)),
    // A call that timed out may have taken the money all the same.
    charge: bill => inTime(cashier.charge(bill)).catch(() => 'pending'),
    isPaid: bill => inTime(cashier.isPaid(bill)),
    sign: payment => cashier.sign(payment),
  }
}

export const courses = ['pay', 'refuse', 'late', 'twice', 'never'] as const
/** How a player's payments go. "never": nothing is paid, and no answer comes. */
export type PaymentCourse = (typeof courses)[number]

/** What the host tells the game: whether it was paid, and the delay in ms of each answer, if any comes at all. */
export interface HostAnswer {
  isPaid: boolean
  answers: number[]
}

const lateMs = 8000

/** Simulates the payment provider without real money. It forgets everything when the server stops. */
export class SimulatedCashier implements Cashier {
  private readonly key = randomBytes(32)
  private readonly courses = new Map<string, PaymentCourse>()
  /** In fen. */
  private readonly balances = new Map<string, number>()
  /** The amount paid for each order, and the time from which `isPaid` confirms it. */
  private readonly paid = new Map<string, { amount: number; toldAt: number }>()

  constructor(private readonly now = Date.now) {}

  /** Decides how this player's payments go from now on. */
  change(player: string, course: PaymentCourse): void {
    this.courses.set(player, course)
  }

  async charge({ order, player, price }: Bill): Promise<ChargeResult> {
    const course = this.courseOf(player)
    if (!this.paid.has(order)) {
      if (this.balanceOf(player) < price) return 'short'
      if (course === 'refuse') return 'refused'
      if (course === 'never') return 'pending'
      this.balances.set(player, this.balances.get(player)! - price)
      this.settle(order, player, price)
    }
    return (await this.isPaid({ order, player, price })) ? 'paid' : 'pending'
  }

  async isPaid({ order, price }: Bill): Promise<boolean> {
    const payment = this.paid.get(order)
    return payment !== undefined && payment.amount >= price && payment.toldAt <= this.now()
  }

  sign({ appId, game_order_id, amount, orderTitle, orderDesc }: PaymentFields): string {
    const text = JSON.stringify([appId, game_order_id, amount, orderTitle, orderDesc])
    return createHmac('sha256', this.key).update(text).digest('hex')
  }

  // What the player does at the host

  /** Buys the host's currency, from which orders are charged. */
  buy(player: string, amount: number): HostAnswer {
    const answer = this.answerTo(player)
    if (answer.isPaid) this.balances.set(player, (this.balances.get(player) ?? 0) + amount)
    return answer
  }

  /** Pays an order outside the game: in the host's payment program, or by a link from customer service. */
  pay(player: string, order: string, amount: number): HostAnswer {
    const answer = this.answerTo(player)
    if (answer.isPaid && !this.paid.has(order)) this.settle(order, player, amount)
    return answer
  }

  balanceOf(player: string): number {
    return this.balances.get(player) ?? 0
  }

  private courseOf(player: string): PaymentCourse {
    return this.courses.get(player) ?? 'pay'
  }

  private answerTo(player: string): HostAnswer {
    const course = this.courseOf(player)
    const answers = { pay: [0], refuse: [0], late: [lateMs], twice: [0, 0], never: [] }
    return { isPaid: course !== 'refuse' && course !== 'never', answers: answers[course] }
  }

  private settle(order: string, player: string, amount: number): void {
    const delay = this.courseOf(player) === 'late' ? lateMs : 0
    this.paid.set(order, { amount, toldAt: this.now() + delay })
  }
}
