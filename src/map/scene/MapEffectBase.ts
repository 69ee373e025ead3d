import { Component } from '../../engine/Component'

/** Marks an effect around a thing on the map, which doesn't count in the thing's size. */
export class MapEffectBase extends Component {
  /** The id of the effect's layout. */
  effectPrefab = ''
}
