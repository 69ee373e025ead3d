import { Component } from '../engine/Component'

/** A stretch of the map, with the points where the heroine may walk while the player looks there. */
export class FlashMap extends Component {
  /** The ids of its points, with "|" between. */
  path = ''
  /** Its own id. */
  propIds = ''
}
