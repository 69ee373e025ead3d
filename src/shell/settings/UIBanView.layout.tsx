import { ink } from '../../framework/widgets/look'
import { UIBanView } from './UIBanView'

const lineHeight = 44
const textHeight = 8 * lineHeight
/** The countdown stands over the two empty lines, the third and fourth from below. */
const gap = 3 * lineHeight

export default () => (
  <node component={UIBanView}>
    <backdrop />
    <blocker name="block" />
    <panel name="uiNode" width={640} height={640} title="温馨提示">
      <richtext
        ref="m_desc"
        y={60 - textHeight / 2}
        anchorY={0}
        width={560}
        size={28}
        lineHeight={lineHeight}
        color={ink}
      >
        <label ref="cdTime" y={gap} size={48} color={0xd53c48} active={false} />
      </richtext>
      <button
        ref="m_btnOk"
        look="orange"
        text="误封了？找客服申诉"
        y={-222}
        width={420}
        onClick="showBtnFeedBack"
      />
    </panel>
  </node>
)
