import { UIEffectView } from './UIEffectView'

export default () => (
  <node component={UIEffectView}>
    <node ref="content" />
  </node>
)
