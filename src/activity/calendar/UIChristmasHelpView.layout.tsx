import { ink } from '../../framework/widgets/look'
import { UIChristmasHelpView } from './UIChristmasHelpView'

export default () => (
  <node component={UIChristmasHelpView}>
    <backdrop />
    <panel name="uiNode" width={660} height={800} title="规则说明">
      <sprite frame="ui/common/inset" y={-14} width={592} height={630}>
        <richtext
          ref="rules"
          text="完成大家的订单，赚取积分，到积分商店换礼物。"
          y={290}
          anchorY={1}
          width={540}
          size={28}
          lineHeight={44}
          align="left"
          color={ink}
        />
      </sprite>
      <closeButton onClick="onCloseBtnClick" />
    </panel>
  </node>
)
