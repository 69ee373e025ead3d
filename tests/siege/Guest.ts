import { DataManager } from '../../src/data/DataManager'
import { UserManager } from '../../src/data/UserManager'
import { type Player, rulesOnly, type WebServer } from '../kit/rulesOnly'
import { Wrong } from './Books'
import type { Dice } from './Dice'
import type { Phone } from './Phone'

/** Somebody who plays for a moment on another player's device, and knows how many coins must be there. */
export class Guest {
  /** The possible counts: after a page was killed, its last coins may be saved or not. */
  private coins?: number[]

  constructor(
    private readonly name: string,
    private readonly server: WebServer,
    private readonly dice: Dice,
  ) {}

  /** Comes a few times. The page is killed at any moment, or closed once all is uploaded. */
  async play(device: Phone, now: number): Promise<Player> {
    let player: Player | undefined
    for (let visits = 1 + this.dice.below(3); visits > 0; visits--) {
      const isKilled = this.dice.once(2)
      device.writesLeft = isKilled ? this.dice.below(120) : Number.POSITIVE_INFINITY
      now = (player?.host.now() ?? now) + 60_000
      player = await rulesOnly(device, { server: this.server, now, query: `player=${this.name}` })
      if (player.isStarted) await this.earn(player, isKilled)
      device.writesLeft = 0
      await player.wait(0)
    }
    return player!
  }

  private async earn(player: Player, isKilled: boolean): Promise<void> {
    const user = UserManager.Instance
    const before = user.getCoin()
    this.coins ??= [before]
    if (!this.coins.includes(before))
      throw new Wrong(`The guest has ${before} coins in place of ${this.coins.join(' or ')}`)
    user.addCoin(7)
    this.coins = isKilled ? [before, user.getCoin()] : [user.getCoin()]
    await player.wait(6000)
    if (!isKilled) DataManager.Instance.uploadRemoteData()
    await player.wait(0)
  }
}
