import type { ComponentType } from '../../engine/Component'
import { ink } from '../../framework/widgets/look'

/** A paper with rules. */
export const PassRules = ({ component }: { component: ComponentType }) => (
  <node component={component}>
    <backdrop />
    <panel name="uiNode" width={660} height={760} title="规则" titleRef="heading">
      <sprite frame="ui/common/inset" y={-14} width={592} height={600}>
        <label
          ref="text"
          y={274}
          anchorY={1}
          width={536}
          size={28}
          lineHeight={43}
          align="left"
          verticalAlign="top"
          color={ink}
        />
      </sprite>
      <closeButton onClick="OnCloseBtnClicked" />
    </panel>
  </node>
)
