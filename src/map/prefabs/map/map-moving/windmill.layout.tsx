import { MapLXJ } from '../../../scene/MapLXJ'
import { MapSprite } from '../../../scene/MapSprite'

/** The sails of the great windmill, which take their time. */
export default () => (
  <node component={MapLXJ} with={{ isPlayOnLoad: true, calm: 6 }}>
    <node
      nodeRef="center"
      width={392}
      height={392}
      component={MapSprite}
      with={{ sfUuid: 'map/vemo/houses/windmill.sails.new' }}
    />
  </node>
)
