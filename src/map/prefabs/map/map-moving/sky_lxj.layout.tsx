import { MapLXJ } from '../../../scene/MapLXJ'
import { MapSprite } from '../../../scene/MapSprite'

/** The propeller of the sky islands. */
export default () => (
  <node component={MapLXJ} with={{ isPlayOnLoad: true }}>
    <node
      nodeRef="center"
      width={464}
      height={484}
      anchorX={276 / 464}
      anchorY={1 - 264 / 484}
      component={MapSprite}
      with={{ sfUuid: 'map/tkd/skythings/propeller.sails.new' }}
    />
  </node>
)
