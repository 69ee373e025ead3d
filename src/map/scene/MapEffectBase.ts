import { Component } from '../../engine/Component'

/** Marks what only moves around a thing on the map, so that it doesn't count in the thing's size. */
export class MapEffectBase extends Component {
  /** The id of the layout that moves there. */
  effectPrefab = ''
}
