import { Component } from '../../engine/Component'

/** Base of the rows of a `scrollViewIntegrate`. */
export class scrollViewItemBase extends Component {
  /** Draws the row completely: it may have shown other data before. */
  init(_data: never, _index: number): void {}
}
