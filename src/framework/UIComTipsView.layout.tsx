import { UIComTipsView } from './UIComTipsView'
import { ink } from './widgets/look'

const icons = { m_videoIcon: 'atlas:common/adIcon', m_shareIcon: 'atlas:common/share' }

export default () => (
  <node component={UIComTipsView} with={icons}>
    <backdrop />
    <node name="uiNode">
      <panel width={630} height={450} title="温馨提示">
        <layout type="column" spacing={14} y={45}>
          <sprite ref="icon" fit={120} active={false} />
          <richtext ref="m_desc2" size={36} lineHeight={48} color={ink} maxWidth={530} />
        </layout>
        <button
          ref="m_btnCancel"
          look="grey"
          text="取 消"
          x={-142}
          y={-142}
          height={94}
          onClick="onCancelClick"
        />
        <button ref="m_btnOk" look="green" text="确 认" x={142} y={-142} height={94} onClick="onOkClick" />
      </panel>
    </node>
  </node>
)
