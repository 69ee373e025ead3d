import { ink } from '../../framework/widgets/look'
import { UIRankTipsView } from './UIRankTipsView'

export default () => (
  <node component={UIRankTipsView}>
    <backdrop />
    <panel name="uiNode" width={640} height={560} title="排行规则">
      <scroll ref="page" y={-24} width={560} height={420}>
        <richtext
          ref="body"
          y={210}
          text="和邻居们比一比吧！"
          width={540}
          size={29}
          lineHeight={46}
          align="left"
          color={ink}
        />
      </scroll>
      <closeButton onClick="onCloseBtnClick" />
    </panel>
  </node>
)
