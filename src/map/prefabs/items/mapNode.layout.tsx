import { MapScene } from '../../scene/MapScene'

/** What a map is built in. */
export default () => <node component={MapScene} />
