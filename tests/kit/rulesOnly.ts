// The game imports this with its first request. It is loaded beforehand, as the simulated clock waits for no
// import.
import '../../src/data/contract/contract'
import { DataManager } from '../../src/data/DataManager'
import '../../src/parts'
import { assets } from '../../src/engine/assets/assets'
import { diskFiles } from '../../src/engine/headless/files'
import { AppUtils } from '../../src/framework/AppUtils'
import { EventMonitor } from '../../src/framework/registers/EventMonitor'
import { GameEvent } from '../../src/framework/registers/GameEvent'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { UIManager } from '../../src/framework/windows/UIManager'
import { WindowID } from '../../src/framework/windows/WindowID'
import type { HttpAnswer } from '../../src/host/Host'
import { type HeadlessHost, MemoryStorage } from '../../src/host/headless'
import type { ScriptedScreen } from '../../src/host/simulation/ScriptedScreen'
import type { SimulatedHost } from '../../src/host/simulation/SimulatedHost'
import { answersArrive, startChannel } from './channel'

/**
 * What becomes of a request: it passes, it never arrives, later ones overtake it, it arrives twice, its answer gets lost or
 * takes long, or something else answers.
 */
export type Fate = 'passes' | 'fails' | 'is overtaken' | 'comes twice' | 'is lost' | 'is late' | HttpAnswer
const lateMs = 8000

/** A device whose page can be killed: from then on nothing is written any more. */
export class MortalStorage extends MemoryStorage {
  writesLeft = Number.POSITIVE_INFINITY
  /** Every text that each key has ever held. */
  readonly seen = new Map<string, Set<string>>()

  override set(key: string, value: string): void {
    if (this.writesLeft-- <= 0) return
    super.set(key, value)
    this.seen.set(key, (this.seen.get(key) ?? new Set()).add(value))
  }

  override remove(key: string): void {
    if (this.writesLeft-- > 0) super.remove(key)
  }
}

/** Whatever answers requests as a web server does. */
export interface WebServer {
  request(path: string, options: RequestInit): Response | Promise<Response>
}

/**
 * Starts all managers with the save of this device, and no window. With a server it is the build of a mini-game host.
 */
export async function rulesOnly(
  storage = new MemoryStorage(),
  {
    server,
    now,
    query,
    fate,
  }: { server?: WebServer; now?: number; query?: string; fate?: Player['fate'] } = {},
): Promise<Player> {
  const { host, simulated, screen } = startChannel(server ? 'WX' : 'Web', { storage, now, query })
  Object.assign(AppUtils, {
    HttpServerUrl: 'game.test/vemo2',
    CfgServerUrl: 'game.test/config/vemo',
    TimeServerUrl: 'game.test/time/',
  })
  const player = new Player(host, storage, simulated, screen, server)
  if (fate) player.fate = fate
  assets.setFiles(diskFiles())
  await assets.loadBundle('configs')
  await new Promise(done => ConfigManager.Instance.preload(done))
  EventMonitor.Instance.Dispach(GameEvent.LoadingConfigFinish)
  DataManager.Instance.init(() => {
    player.isStarted = true
  })
  await player.wait(0)
  return player
}

/** Plays by the rules alone. Time passes only while no request is under way. */
export class Player {
  /** The texts of the tips that were shown, and the windows that were opened. */
  readonly tips: string[] = []
  readonly windows: { id: string; data: Record<string, unknown> }[] = []
  /** Paths and bodies of the requests to the game server. */
  readonly requests: { path: string; body: Record<string, unknown> }[] = []
  isStarted = false
  /** Decides what becomes of each request, by its path. */
  fate: (path: string) => Fate = () => 'passes'
  private pending = 0

  constructor(
    readonly host: HeadlessHost,
    readonly storage: MemoryStorage,
    /** The mini-game host, and what the player does there. */
    readonly simulated: SimulatedHost,
    readonly screen: ScriptedScreen,
    private readonly server?: WebServer,
  ) {
    this.watch()
  }

  private watch(): void {
    Object.assign(UIManager.Instance, {
      ShowTips: (text: string) => void this.tips.push(text),
      ShowLoading() {},
      HideLoading() {},
      ShowWindow: (id: WindowID, data: Record<string, unknown>) =>
        void this.windows.push({ id: WindowID[id], data }),
    })
    this.host.request = async (url, { body = '', ...options } = {}) => {
      const path = new URL(url).pathname
      const fate = this.fate(path)
      const delay = () => new Promise<void>(done => this.host.after(lateMs, done))
      if (fate === 'is overtaken') await delay()
      this.pending++
      const answer = await this.send(path, { ...options, body: body || undefined }, fate).finally(() => {
        this.pending--
      })
      if (fate === 'is late') await delay()
      return answer
    }
  }

  private async send(path: string, options: RequestInit, fate: Fate): Promise<HttpAnswer> {
    if (path.startsWith('/vemo2/') && !path.endsWith('/login')) {
      this.requests.push({ path: path.slice('/vemo2/WX'.length), body: JSON.parse(String(options.body)) })
    }
    if (fate === 'fails' || !this.server) throw new Error('no network')
    if (typeof fate === 'object') return fate
    if (fate === 'comes twice') await this.server.request(path, options)
    const answer = await this.server.request(path, options)
    if (fate === 'is lost') throw new Error('The connection has broken')
    return { status: answer.status, text: await answer.text() }
  }

  /** Lets this time pass, and everything happen that follows from it. */
  async wait(ms: number): Promise<void> {
    const end = this.host.now() + ms
    for (let idle = 0; idle < 3; ) {
      await answersArrive()
      if (this.pending > 0) idle = 0
      else if (this.host.now() < end) this.host.advance(Math.min(100, end - this.host.now()))
      else {
        idle++
        this.host.advance(0)
      }
    }
  }

  /** How often the game has sent this request. */
  asked(path: string): number {
    return this.requests.filter(request => request.path === path).length
  }
}
