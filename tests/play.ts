import '../src/host/node'
import { assets } from '../src/engine/assets/assets'
import { audio } from '../src/engine/audio'
import { engine } from '../src/engine/Engine'
import { diskFiles } from '../src/engine/headless/files'
import { touches } from '../src/engine/input/touches'
import type { Node } from '../src/engine/Node'
import { AppUtils } from '../src/framework/AppUtils'
import { UIManager } from '../src/framework/UIManager'
import type { WindowID } from '../src/framework/WindowID'
import { startGame } from '../src/game'
import { useHost } from '../src/host/Host'
import { HeadlessHost, MemoryStorage } from '../src/host/headless'
import { forgetInstances } from '../src/host/instances'
import { loadAllLayouts } from '../src/layouts'

/** The whole game without a screen. Its time moves only when `run` moves it. */
export class Game {
  private constructor(readonly host: HeadlessHost) {}

  /** Starts the game as a player would who has this in the storage of the device. */
  static async start(host = new HeadlessHost()): Promise<Game> {
    const layouts = await loadAllLayouts()
    engine.reset()
    audio.reset()
    forgetInstances()
    assets.clear()
    AppUtils.resetSwitches()
    useHost(host)
    assets.use(diskFiles())
    await startGame(layouts)
    return new Game(host)
  }

  /** Closes the game and starts it again on the same device, so much later. */
  async restart(laterMs = 0): Promise<Game> {
    const { storage } = this.host
    return Game.start(new HeadlessHost(new MemoryStorage(storage.texts), this.host.now() + laterMs))
  }

  /** Lets time pass, frame by frame. */
  async run(seconds: number, frame = 1 / 60): Promise<void> {
    for (let left = seconds; left > 0; left -= frame) {
      this.host.advance(frame * 1000)
      // What was waiting for an answer goes on before the next frame, as in a page.
      await new Promise(resolve => setImmediate(resolve))
      engine.step(frame)
    }
  }

  /** Lets time pass until something is so; false when it isn't within the time given. */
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
