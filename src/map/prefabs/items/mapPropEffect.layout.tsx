import { MapPropEffect } from '../../scene/MapPropEffect'

export default () => (
  <node component={MapPropEffect}>
    <template ref="spark">
      <sprite frame="atlas:merge/effect/spark" />
    </template>
    <template ref="puff">
      <sprite frame="atlas:map/sky/puff" />
    </template>
  </node>
)
