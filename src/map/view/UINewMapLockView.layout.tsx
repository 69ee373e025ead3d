import { ink } from '../../framework/widgets/look'
import { UINewMapLockView } from './UINewMapLockView'

export default () => (
  <node component={UINewMapLockView}>
    <backdrop />
    <panel name="uiNode" width={600} height={480} title="" titleRef="title">
      <sprite frame="atlas:map/locked" y={84} />
      <label ref="dec" y={-62} width={500} height={90} size={30} lineHeight={40} color={ink} />
      <sprite frame="ui/common/counter" y={-160} width={250} height={64}>
        <label ref="level" width={220} height={54} size={34} />
      </sprite>
      <closeButton onClick="onCloseBtnClicked" />
    </panel>
  </node>
)
