import { PayManager } from '../../src/shop/payment/PayManager'
import { PayOrderState } from '../../src/shop/payment/PayOrder'
import { Diary } from './Diary'
import type { Earning } from './earnings'
import { belongings, type Goods, receive, sum, times } from './goods'

/** Something that the player has tapped to buy for money. */
export interface Order {
  what: string
  /** In fen. */
  price: number
  gives: Goods
  /** For goods that nobody can have twice: whoever pays for them again gets `instead`. */
  unique?: { name: string; instead: Goods }
  /** The id that the server has given it. */
  id?: string
  /** What the host has taken from the player for it, in fen. */
  paid: number
  /** The money appeared in the balance only minutes later. */
  isBookedLate?: boolean
}

/** What a save must hold. */
export interface Balance {
  readonly goods: Goods
  /** The orders, and the names of earnings, that have arrived. */
  readonly delivered: ReadonlySet<Order>
  readonly arrived: ReadonlySet<string>
}

/** What is wrong, and with which order, if it is about one. */
export class Wrong extends Error {
  constructor(
    what: string,
    readonly order?: Order,
  ) {
    super(what)
  }
}

/**
 * What the player has paid, what was promised for it, and what the player must therefore have. The game is
 * only asked which orders it has delivered, never for its own sums.
 */
export class Books {
  readonly diary = new Diary()
  readonly orders: Order[] = []
  balance: Balance = { goods: {}, delivered: new Set(), arrived: new Set() }
  /** What a page did while it was being killed. Only the first few of these may have been saved. */
  private doubtful: Goods[] = []
  /** What the server has granted, and the player doesn't have yet. */
  private owed: Earning[] = []
  /** Names of earnings in a save that another device's has replaced. They may arrive again, or not. */
  private readonly lapsed = new Set<string>()

  /** Begins with what the player has now. */
  open(): void {
    this.balance = { ...this.balance, goods: belongings() }
  }

  order(id: string): Order | undefined {
    return this.orders.find(order => order.id === id)
  }

  /** Notes a deal that was made, or a reward that was claimed. */
  book(gives: Goods, isDoubtful: boolean): void {
    if (isDoubtful) this.doubtful.push(gives)
    else this.balance = { ...this.balance, goods: receive(this.balance.goods, gives) }
  }

  /**
   * Checks that the player has all that is due, and nothing else. Whatever the server has granted may have
   * arrived or not yet. After a change of device, any one of `saves` may count.
   */
  compare(granted: Earning[], saves = [this.balance]): void {
    const has = belongings()
    const cases = saves.map(save => this.withDeliveries(save)).flatMap(save => this.casesOf(save, granted))
    const wrongs = cases.map(({ goods }) => sum(has, times(-1, goods)))
    const right = cases[wrongs.findIndex(wrong => Object.keys(wrong).length === 0)]
    if (!right) throw new Wrong(`The player has this too much: ${told(wrongs[0]!)}`)
    for (const name of right.arrived) {
      if (!this.balance.arrived.has(name)) this.diary.note(`${name} has arrived`)
    }
    for (const order of right.delivered) {
      if (!this.balance.delivered.has(order)) this.diary.note('delivered', order)
    }
    for (const { arrived } of [...saves, this.balance]) {
      for (const name of arrived) if (!right.arrived.has(name)) this.lapsed.add(name)
    }
    this.owed = granted.filter(({ name }) => !right.arrived.has(name) && !this.lapsed.has(name))
    this.doubtful = []
    this.balance = right
  }

  private withDeliveries(save: Balance): Balance {
    let { goods } = save
    const delivered = new Set(save.delivered)
    for (const [id, { state }] of Object.entries(PayManager.Instance.getData())) {
      const order = this.order(id)
      if (state !== PayOrderState.Delivered || (order && delivered.has(order))) continue
      if (!order) throw new Wrong(`Nobody has ordered what was delivered as ${id}`)
      if (order.paid < order.price) this.takeFromLike(order)
      const { unique, gives } = order
      const isSecond = unique && [...delivered].some(other => other.unique?.name === unique.name)
      goods = receive(goods, isSecond ? unique.instead : gives)
      delivered.add(order)
    }
    return { ...save, goods, delivered }
  }

  /** If money arrived much later, it may have paid for another order of the same price. */
  private takeFromLike(order: Order): void {
    const orders = PayManager.Instance.getData()
    const isOpen = ({ id = '' }: Order) => orders[id]?.state !== PayOrderState.Delivered
    const same = this.orders.filter(({ price }) => price === order.price)
    const like = same.find(other => other.paid === order.price && isOpen(other))
    if (!like || !same.some(({ isBookedLate }) => isBookedLate))
      throw new Wrong(`${order.what} was delivered, and never paid`, order)
    this.diary.note('was delivered for the money of another one', order)
    order.paid += like.paid
    like.paid = 0
  }

  private casesOf(save: Balance, granted: Earning[]): Balance[] {
    const open = granted.filter(({ name }) => !save.arrived.has(name))
    const doubts = [...this.doubtful.keys(), this.doubtful.length]
    return doubts.flatMap(kept =>
      subsetsOf(open).map(come => ({
        ...save,
        goods: [...this.doubtful.slice(0, kept), ...come.map(({ gives }) => gives)].reduce(
          receive,
          save.goods,
        ),
        arrived: new Set([...save.arrived, ...come.map(({ name }) => name)]),
      })),
    )
  }

  /** What was paid, and has not come yet. */
  get awaited(): Order | undefined {
    return this.orders.find(order => order.paid > 0 && !this.balance.delivered.has(order))
  }

  /** Checks that each order has its own money, and the player all that was paid and granted. */
  close(leftAtHost: number): void {
    const { awaited } = this
    if (awaited) throw new Wrong(`${awaited.what} was paid, and never delivered`, awaited)
    for (const order of this.orders) {
      const { what, paid, price } = order
      if (paid > price) throw new Wrong(`${paid} fen were paid for ${what}`, order)
    }
    const owed = this.owed.map(({ name }) => name)
    if (owed.length > 0) throw new Wrong(`This was granted, and has never come: ${owed}`)
    if (leftAtHost > 0) throw new Wrong(`${leftAtHost} fen are left at the host`)
  }
}

function subsetsOf<T>([first, ...others]: T[]): T[][] {
  if (first === undefined) return [[]]
  const rest = subsetsOf(others)
  return [...rest, ...rest.map(subset => [first, ...subset])]
}

function told(goods: Goods): string {
  return Object.entries(goods)
    .map(([name, count]) => `${count} ${name}`)
    .join(', ')
}
