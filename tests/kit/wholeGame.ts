import '../../src/host/node'
// The game imports this with its first request. It is loaded beforehand, as the simulated clock waits for no
// import.
import '../../src/data/contract/contract'
import { UserManager } from '../../src/data/UserManager'
import { assets } from '../../src/engine/assets/assets'
import { audio } from '../../src/engine/audio'
import { engine } from '../../src/engine/Engine'
import { diskFiles } from '../../src/engine/headless/files'
import { touches } from '../../src/engine/input/touches'
import type { Node } from '../../src/engine/Node'
import { AppUtils } from '../../src/framework/AppUtils'
import { ChannalID } from '../../src/framework/channels'
import { UIManager } from '../../src/framework/windows/UIManager'
import type { WindowID } from '../../src/framework/windows/WindowID'
import { startGame } from '../../src/game'
import { setHost } from '../../src/host/Host'
import { HeadlessHost, MemoryStorage } from '../../src/host/headless'
import { forgetInstances } from '../../src/host/instances'
import { ScriptedScreen } from '../../src/host/simulation/ScriptedScreen'
import { SimulatedHost } from '../../src/host/simulation/SimulatedHost'
import { loadAllLayouts } from '../../src/layouts'
import '../../src/platform/Channal_QQ'
import '../../src/platform/Channal_WeChat'

/**
 * Starts the whole game on this host, without a screen, but with all that would be on it. In a mini-game
 * host, `query` is that of a shared card by which the player comes.
 */
export async function wholeGame(
  host = new HeadlessHost(),
  channel: 'Web' | 'WX' | 'QQ' = 'Web',
  query = '',
): Promise<Game> {
  const layouts = await loadAllLayouts()
  engine.reset()
  audio.reset()
  forgetInstances()
  assets.clear()
  AppUtils.resetSwitches()
  AppUtils.channalID = ChannalID[channel]
  setHost(host)
  const game = new Game(host, channel, query)
  assets.setFiles(diskFiles())
  await startGame(layouts)
  return game
}

/** The game as it runs. Its time moves only when `run` moves it. */
export class Game {
  /** What the mini-game host of a hosted build shows, and how it behaves. */
  readonly screen = new ScriptedScreen()
  readonly simulated: SimulatedHost

  constructor(
    readonly host: HeadlessHost,
    private readonly channel: 'Web' | 'WX' | 'QQ',
    query: string,
  ) {
    this.simulated = new SimulatedHost(this.screen, query)
    if (channel !== 'Web') host.runtime = this.simulated.runtime(channel)
  }

  /** Closes the game and starts it again on the same device, this much later. */
  async restart(laterMs = 0): Promise<Game> {
    const { storage } = this.host
    return wholeGame(
      new HeadlessHost(new MemoryStorage(storage.texts), this.host.now() + laterMs),
      this.channel,
    )
  }

  /** Lets time pass, frame by frame. */
  async run(seconds: number, frame = 1 / 60): Promise<void> {
    for (let left = seconds; left > 0; left -= frame) {
      this.host.advance(frame * 1000)
      // Responses are handled before the next frame, as in a page.
      await new Promise(resolve => setImmediate(resolve))
      knowStories()
      engine.step(frame)
    }
  }

  /** Lets time pass until `isSo` is true. Returns false if it isn't within the given time. */
  async until(isSo: () => boolean, seconds = 30): Promise<boolean> {
    const end = this.host.now() + seconds * 1000
    while (!isSo() && this.host.now() < end) await this.run(1 / 60)
    return isSo()
  }

  isOpen(id: WindowID): boolean {
    return UIManager.Instance.FindWindow(id)?.isOpen ?? false
  }

  /** Taps the middle of a node. */
  tap(node: Node): void {
    const { x, y, width, height } = node.worldRect
    touches.start(1, x + width / 2, y + height / 2)
    touches.end(1, x + width / 2, y + height / 2)
  }
}

/** Stories of levels would cover the town. A test that wants to hear them sets the level back to 0. */
function knowStories(): void {
  const extra = UserManager.Instance.getData()?.extra
  if (extra) extra.dialogByLv ??= 99
}
