import { Component } from '../Component'

/**
 * A widget that gives its node a size of its own, a picture's or a text's, along each side that the game
 * hasn't set.
 */
export abstract class SizedWidget extends Component {
  static override copied = ['givenWidth', 'givenHeight', 'knownWidth', 'knownHeight']

  /** The size that the game has set; null along a side that it leaves to the widget. */
  protected givenWidth: number | null = null
  protected givenHeight: number | null = null
  private knownWidth = 0
  private knownHeight = 0
  private isWriting = false

  /** Brings the looks in line with the settings and the node. */
  abstract refresh(): void

  override onNodeChange(): void {
    if (!this.isWriting) this.refresh()
  }

  /** Notices what the game has set since the last call. */
  protected readSize(): void {
    const { width, height } = this.node
    if (width !== this.knownWidth) this.givenWidth = this.knownWidth = width
    if (height !== this.knownHeight) this.givenHeight = this.knownHeight = height
  }

  protected writeSize(width: number, height: number): void {
    this.knownWidth = width
    this.knownHeight = height
    this.isWriting = true
    this.node.setSize(width, height)
    this.isWriting = false
  }
}
