import { ink } from '../widgets/look'
import { UICommonHelpView } from './UICommonHelpView'

export default () => (
  <node component={UICommonHelpView}>
    <backdrop />
    <panel name="uiNode" width={640} height={720} title="活动帮助" titleRef="titleLabel">
      <sprite frame="ui/common/inset" y={-10} width={560} height={540}>
        <scroll width={536} height={508}>
          <label
            ref="des"
            y={240}
            anchorY={1}
            width={490}
            size={28}
            lineHeight={46}
            align="left"
            color={ink}
          />
        </scroll>
      </sprite>
      <closeButton onClick="onCloseCallBack" />
    </panel>
  </node>
)
