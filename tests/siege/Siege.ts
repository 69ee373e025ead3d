import { StrengthManager } from '../../src/data/StrengthManager'
import type { Balance, Books, Order, Wrong } from './Books'
import { claims, winnings } from './claims'
import type { Deed } from './Deed'
import type { Diary } from './Diary'
import type { Dice } from './Dice'
import { earningsOf, hasPlacesToClaim } from './earnings'
import { festivals } from './festivals'
import { play } from './play'
import { offers, yuanFor } from './shopping'
import { tap } from './Till'
import type { Town } from './Town'
import { type Network, Visitor } from './Visitor'

const [minute, hour] = [60_000, 3_600_000]
/** While the network is bad, one request in this many meets with a disaster. */
const requestsToDisaster = 100

/** One player's life in a world where everything goes wrong at times. */
export class Siege {
  private readonly books: Books
  private readonly visitor: Visitor

  constructor(
    private readonly town: Town,
    private readonly dice: Dice,
    name: string,
    save: Iterable<readonly [string, string]>,
  ) {
    this.books = town.till.books
    this.visitor = new Visitor(name, town, dice, save, dice.once(3), this.diary)
  }

  private get diary(): Diary {
    return this.books.diary
  }

  /** Plays from this time on. If anything gets lost, the error tells what led there. */
  async run(start: number, steps: number): Promise<void> {
    try {
      await this.live(start, steps)
    } catch (error) {
      const { message, order } = error as Wrong
      throw new Error(`${message}\n\n${this.diary.read(order)}`, { cause: error })
    }
  }

  private async live(start: number, steps: number): Promise<void> {
    await this.visitor.come(start, 'calm')
    await this.town.live(true)
    StrengthManager.Instance.addStrength(200)
    this.books.open()
    while (this.diary.step < steps) {
      if (this.dice.once(6)) await this.changeWays()
      else await this.visit()
    }
    await this.end()
  }

  private async visit(): Promise<void> {
    await this.act(1 + this.dice.below(12))
    if (this.dice.once(2)) await this.leave()
    else {
      this.diary.note('The game is being killed')
      this.visitor.drawCourse()
      const deed = this.choose()
      await this.visitor.die(this.dice.below(12), () => this.perform(deed))
    }
    this.payLate()
    if (this.dice.once(6)) {
      this.diary.note('The game is killed while it starts')
      await this.visitor.dieAtStart()
    }
    const later = [untilNight(this.visitor.now), minute, hour, 5 * hour, 20 * hour, 50 * hour]
    await this.come(this.dice.pick(later)!, this.dice.pick(['calm', 'bad', 'bad', 'without uploads'])!)
  }

  private async changeWays(): Promise<void> {
    await this.leave()
    await this.come(hour, 'calm')
    const ways = [this.changeDevices, this.lookElsewhere, this.fillDevice, this.lendDevice]
    await this.dice.pick(ways)!.call(this)
  }

  /** Leaves once everything is uploaded: what is done within seconds of an upload waits for the next one. */
  private async leaveUploaded(): Promise<void> {
    await this.visitor.wait(6000)
    await this.leave()
  }

  /** Moves to another device before the first has uploaded what was done last, and comes back to it. */
  private async changeDevices(): Promise<void> {
    await this.leaveUploaded()
    const uploaded = this.books.balance
    await this.come(hour, 'without uploads')
    await this.act(this.dice.below(5))
    await this.leave()
    const left = this.books.balance
    this.visitor.changeDevice()
    await this.come(hour, 'calm', [uploaded])
    await this.act(this.dice.below(5))
    await this.leaveUploaded()
    this.visitor.changeDevice()
    await this.come(hour, 'calm', [this.books.balance, left])
  }

  /** Looks at the game on another device, and plays on here. The other one must take that over later. */
  private async lookElsewhere(): Promise<void> {
    await this.leaveUploaded()
    this.visitor.changeDevice()
    await this.come(hour, 'without uploads')
    await this.leave()
    this.visitor.changeDevice()
    await this.come(hour, 'calm')
    await this.act(6)
    await this.leaveUploaded()
    this.visitor.changeDevice()
    await this.come(hour, 'calm')
  }

  /** The device gets full, perhaps while the game is still starting. From then on only what is uploaded stays. */
  private async fillDevice(): Promise<void> {
    await this.leaveUploaded()
    this.diary.note('The device gets full')
    this.visitor.fillDevice(this.dice.below(80))
    await this.come(hour, 'calm')
    this.visitor.fillDevice(0)
    await this.act(this.dice.below(5))
    await this.leaveUploaded()
    const uploaded = this.books.balance
    await this.come(hour, 'without uploads')
    await this.act(this.dice.below(5))
    await this.leave()
    if (this.dice.once(2)) this.visitor.fillDevice(Number.POSITIVE_INFINITY)
    await this.come(hour, 'calm', [uploaded])
    this.visitor.fillDevice(Number.POSITIVE_INFINITY)
  }

  /** Somebody else plays here, though what was done last could not be uploaded. */
  private async lendDevice(): Promise<void> {
    await this.leaveUploaded()
    await this.come(hour, 'without uploads')
    await this.act(this.dice.below(5))
    await this.leave()
    this.diary.note('Somebody else plays on this device')
    await this.visitor.lendDevice()
    await this.come(hour, 'calm')
  }

  /** Some deeds, one after the other. */
  private async act(deeds: number): Promise<void> {
    for (let done = 0; done < deeds; done++) {
      this.diary.step++
      this.visitor.drawCourse()
      this.town.till.drawTrouble(this.dice, this.visitor.network === 'bad')
      const deed = this.choose()
      this.perform(deed)
      // A second tap, before the first one has had its effect.
      if (deed?.isEager && this.dice.once(6)) this.perform(deed)
      await this.visitor.wait(this.dice.pick([0, 1000, 5000, minute])!)
      if (this.dice.once(10)) await this.visitor.lookAway()
      await this.compare()
    }
  }

  private async leave(): Promise<void> {
    this.diary.note('The player leaves')
    await this.visitor.leave()
  }

  private async come(later: number, network: Network, saves?: Balance[]): Promise<void> {
    const { town, visitor } = this
    this.diary.note(
      `The player comes ${Math.round(later / minute)} minutes later, and the network is ${network}`,
    )
    const calmness = network === 'bad' ? requestsToDisaster : Number.POSITIVE_INFINITY
    town.calmness = calmness
    await visitor.come(visitor.now + later, network)
    await this.compare(saves)
    town.calmness = Number.POSITIVE_INFINITY
    await town.live(false)
    town.calmness = calmness
  }

  /** Now and then the player pays by a link that was left unpaid. */
  private payLate(): void {
    const link = this.dice.once(4) && this.dice.pick([...this.town.till.links.keys()])
    if (link) this.town.till.payLink(link)
  }

  /** One of the things that the player can do now. */
  private choose(kinds = [offers, offers, offers, claims, claims, festivals, play]): Deed | undefined {
    return this.dice.pick(this.dice.pick(kinds)!(this.dice))
  }

  private perform(deed: Deed | undefined): void {
    if (!deed) return
    const { what, product, gives, unique, act } = deed
    if (!product) {
      this.diary.note(what)
      act(outcome => {
        if (outcome === 'paid') this.books.book(gives, this.visitor.isDying)
      })
      return
    }
    const order: Order = { what, price: 100 * yuanFor(product), gives, unique, paid: 0 }
    this.books.orders.push(order)
    this.diary.note('tapped', order)
    tap(order, () => act(() => {}))
  }

  private async compare(saves?: Balance[]): Promise<void> {
    const player = `WX/${this.visitor.name}`
    this.books.compare(await this.town.look(database => earningsOf(database, player)), saves)
  }

  /** In the end all is well again. Nobody waits for money any more, and the player claims whatever was won. */
  private async end(): Promise<void> {
    const player = `WX/${this.visitor.name}`
    for (const later of [hour, 5 * hour, hour]) {
      await this.leave()
      await this.come(later, 'calm')
      const isOpen = () => this.town.look(database => hasPlacesToClaim(database, player))
      for (let deeds = 0; deeds < 20 || (deeds < 200 && (await isOpen())); deeds++) {
        this.perform(this.choose([winnings]))
        await this.visitor.wait(1000)
        await this.compare()
      }
    }
    // The server asks the host about a few orders at a time, so one that was paid days later may need some
    // more visits.
    for (let visits = 0; visits < 10 && this.books.awaited; visits++) {
      await this.leave()
      await this.come(5 * hour, 'calm')
      await this.visitor.wait(5000)
      await this.compare()
    }
    this.books.close(this.town.till.balanceOf(player))
  }
}

/** The time until 20 s before a new day, which begins at midnight for the game, at four for the server. */
function untilNight(now: number): number {
  const ends = [new Date(now).setHours(24, 0, 0, 0), new Date(now).setHours(28, 0, 0, 0)]
  return ends[now % 2]! - now - 20_000
}
