import { touches } from '../src/engine/input/touches'
import { UIManager } from '../src/framework/windows/UIManager'
import { WindowID } from '../src/framework/windows/WindowID'
import { MergeManager } from '../src/merge/MergeManager'
import type { UIMergeView } from '../src/merge/screen/UIMergeView'
import { centreOf } from '../src/merge/view/boardPoints'
import type { Game } from './kit/wholeGame'

/** Plays on the main board with a finger, as a player would. */
export class BoardPlayer {
  private constructor(readonly game: Game) {}

  /** Opens the merge screen of a game that has reached its main screen. */
  static async open(game: Game): Promise<BoardPlayer> {
    await game.until(() => game.isOpen(WindowID.UIMainView))
    UIManager.Instance.ShowWindow(WindowID.UIMergeView)
    await game.until(() => game.isOpen(WindowID.UIMergeView))
    await game.run(1)
    return new BoardPlayer(game)
  }

  get view(): UIMergeView {
    return UIManager.Instance.FindWindow<UIMergeView>(WindowID.UIMergeView)!
  }

  /** The item on a cell, according to the rules' data. */
  idAt(cell: number): number | undefined {
    return MergeManager.Instance.board.at(cell)?.id
  }

  /** The item that the player sees on a cell. */
  seenAt(cell: number): number | undefined {
    return this.view.checkerboardView.at(cell)?.itemId
  }

  pointOf(cell: number): { x: number; y: number } {
    const { x, y } = centreOf(cell)
    return this.view.checkerboardView.node.toWorld(x, y)
  }

  async tap(cell: number): Promise<void> {
    const { x, y } = this.pointOf(cell)
    touches.start(1, x, y)
    await this.game.run(0.05)
    touches.end(1, x, y)
    await this.game.run(0.5)
  }

  async drag(from: number, to: number): Promise<void> {
    await this.dragTo(from, this.pointOf(to))
  }

  async dragTo(from: number, end: { x: number; y: number }): Promise<void> {
    const start = this.pointOf(from)
    touches.start(1, start.x, start.y)
    for (const share of [0.3, 0.6, 1]) {
      touches.move(1, start.x + share * (end.x - start.x), start.y + share * (end.y - start.y))
      await this.game.run(1 / 60)
    }
    touches.end(1, end.x, end.y)
    await this.game.run(0.5)
  }
}
