import { Firework } from '../../../scene/Firework'

export default () => (
  <node component={Firework}>
    <sprite nodeRef="fashe" frame="atlas:map/fireworks/streak" active={false} />
    <sprite nodeRef="yanhua" width={220} height={220} active={false} />
  </node>
)
