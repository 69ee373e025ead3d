import { AsyncResource } from 'node:async_hooks'
import { DataManager } from '../../src/data/DataManager'
import { StrengthManager } from '../../src/data/StrengthManager'
import { tell } from '../../src/framework/registers/deeds'
import { EventMonitor } from '../../src/framework/registers/EventMonitor'
import { GameEvent } from '../../src/framework/registers/GameEvent'
import { SettingUtils } from '../../src/framework/tables/SettingUtils'
import { paymentCourses } from '../../src/host/simulation/SimulatedHost'
import { type Fate, type Player, rulesOnly, type WebServer } from '../kit/rulesOnly'
import type { Diary } from './Diary'
import type { Dice } from './Dice'
import { Guest } from './Guest'
import { Phone } from './Phone'
import { followTaps, tappedOrder } from './Till'

const uploadMs = 120_000
/** A player closes the game if it hasn't started after this time. */
const startTimeoutMs = 60_000

/** How the network behaves during a visit. */
export type Network = 'calm' | 'bad' | 'without uploads'

/** A player who comes and goes, with an unreliable phone and network. */
export class Visitor {
  player!: Player
  network: Network = 'calm'
  private device: Phone
  private otherDevice = new Phone()
  /** Other players who sometimes play on one of the devices. What they couldn't upload is only there. */
  private readonly guests = new Map<Phone, Guest>()
  private dialogs: (() => void)[] = []

  constructor(
    readonly name: string,
    private readonly server: WebServer,
    private readonly dice: Dice,
    save: Iterable<readonly [string, string]>,
    private readonly isIos: boolean,
    private readonly diary: Diary,
  ) {
    this.device = new Phone(save)
  }

  changeDevice(): void {
    ;[this.device, this.otherDevice] = [this.otherDevice, this.device]
  }

  /** The device is full after this many more writes. `Infinity` gives it room again. */
  fillDevice(writes: number): void {
    this.device.writesToFull = writes
  }

  async lendDevice(): Promise<void> {
    const { guests, device, name, server, dice } = this
    const guest = guests.get(device) ?? new Guest(`${name}-guest-${guests.size}`, server, dice)
    guests.set(device, guest)
    this.player = await guest.play(device, this.now + 60_000)
  }

  /** The page is being killed: nobody knows whether what happens now is saved. */
  get isDying(): boolean {
    return this.device.writesLeft !== Number.POSITIVE_INFINITY
  }

  /** The page was killed: whatever it still does is neither saved nor sent. */
  get isDead(): boolean {
    return this.device.writesLeft <= 0
  }

  get now(): number {
    return this.player.host.now()
  }

  /** Opens the game at this moment, and once more if it can't start. */
  async come(now: number, network: Network): Promise<void> {
    this.network = network
    this.device.writesLeft = Number.POSITIVE_INFINITY
    this.device.set('simulatedHost', JSON.stringify({ isIos: this.isIos }))
    await this.open(now)
    await this.player.wait(this.player.isStarted ? 0 : startTimeoutMs)
    if (!this.player.isStarted) return this.come(this.now, network)
    SettingUtils.isUseconversationView = this.dice.below(2)
    this.queueDialogs()
    this.playMain()
    await this.wait(1000)
  }

  private async open(now: number): Promise<void> {
    const query = `player=${this.name}`
    const fate = (path: string) => this.decide(path)
    this.player = await rulesOnly(this.device, { server: this.server, now, query, fate })
    followTaps(this.player.host)
  }

  /** Opens the game and kills it while it loads, or a moment later. */
  async dieAtStart(): Promise<void> {
    this.device.writesLeft = this.dice.below(60)
    await this.open(this.now + 60_000)
    if (this.player.isStarted) this.playMain()
    await this.player.wait(this.dice.below(4000))
    this.device.writesLeft = 0
    await this.player.wait(0)
  }

  /** Queues the host's dialogs: it shows one at a time, and the game behind it can't be touched. */
  private queueDialogs(): void {
    const { screen } = this.player
    const leave = screen.goElsewhere.bind(screen)
    this.dialogs = []
    screen.goElsewhere = (excursion, answer) => {
      const show = AsyncResource.bind(() =>
        leave(excursion, isDone => {
          answer(isDone)
          this.dialogs.shift()
          this.dialogs[0]?.()
        }),
      )
      if (this.dialogs.push(show) === 1) show()
    }
  }

  /** Does what the main screen does, apart from showing itself. */
  private playMain(): void {
    const { host } = this.player
    const events = EventMonitor.Instance
    events.Dispach(GameEvent.LoadingFinish)
    events.Dispach(GameEvent.EnterMain)
    host.every(1000, () => {
      StrengthManager.Instance.checkStrength()
      events.Dispach(GameEvent.OnMainUpdate, host.now())
    })
    host.every(uploadMs, () => DataManager.Instance.uploadRemoteData())
    events.on(
      GameEvent.AppEnterBackground,
      () => {
        tell('leaveGame')
        DataManager.Instance.uploadRemoteData()
      },
      this,
    )
  }

  private decide(path: string): Fate {
    const fate = this.fateOf(path)
    const order = tappedOrder()
    if (order) this.diary.note(`${path} ${typeof fate === 'string' ? fate : 'is refused'}`, order)
    return fate
  }

  private fateOf(path: string): Fate {
    // Only requests to the game server fail here. `drawCourse` decides how payments at the host go.
    if (!path.startsWith('/vemo2/')) return 'passes'
    if (this.isDead) return 'fails'
    if (this.network === 'without uploads' && path.endsWith('/uploadUserData')) return 'fails'
    if (this.network === 'calm') return 'passes'
    const refused = { status: 500, text: '{}' }
    const fates: Fate[] = ['fails', 'is overtaken', 'is lost', 'is late', 'comes twice', refused]
    return this.dice.below(3) > 0 ? 'passes' : this.dice.pick(fates)!
  }

  /** Lets time pass, and has the player answer the host's dialogs. */
  async wait(ms: number): Promise<void> {
    await this.player.wait(ms)
    const { screen } = this.player
    while (screen.questions.length > 0 && !this.isDead) {
      screen.reply(this.network === 'calm' || !this.dice.once(4))
      await this.player.wait(0)
    }
    while (this.dialogs.length > 0) await this.player.wait(1000)
  }

  /** Chooses how the next payment, video and shared card go. */
  drawCourse(): void {
    const { simulated, screen } = this.player
    const isCalm = this.network === 'calm'
    simulated.change({ payment: isCalm ? 'pay' : this.dice.pick(paymentCourses)! })
    screen.watchesVideos = !this.dice.once(4)
    screen.sendsCards = isCalm || !this.dice.once(8)
    screen.awayMs = this.dice.pick([500, 500, 3000, 20_000])!
  }

  /** The player does something else for a while, and comes back to the game. */
  async lookAway(): Promise<void> {
    const { simulated } = this.player
    simulated.hide('home')
    await this.wait(this.dice.pick([3000, 60_000])!)
    simulated.show('home')
    await this.wait(5000)
  }

  /** The player goes, and the host ends the game a while later. */
  async leave(): Promise<void> {
    this.player.simulated.hide('home')
    await this.wait(10_000)
    this.device.writesLeft = 0
    await this.player.wait(0)
  }

  /** Kills the page after this many more writes, or within 4 s. What was begun at the host goes on. */
  async die(writes: number, act: () => void): Promise<void> {
    this.device.writesLeft = writes
    act()
    await this.player.wait(this.dice.below(4000))
    this.device.writesLeft = 0
    await this.player.wait(30_000)
  }
}
