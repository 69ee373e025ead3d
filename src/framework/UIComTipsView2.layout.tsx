import { UIComTipsView } from './UIComTipsView'
import { ink } from './widgets/look'

const pictures = {
  m_videoIcon: 'atlas:common/adIcon',
  m_shareIcon: 'atlas:common/share',
  spriteFrames: ['atlas:merge/shop/item_zuanshi2', 'atlas:merge/shop/item_jinbi3'],
}

export default () => (
  <node component={UIComTipsView} with={pictures}>
    <backdrop />
    <node name="uiNode">
      <panel width={630} height={430} title="温馨提示">
        <sprite ref="iconType" fit={140} x={-168} y={45} />
        <label ref="m_desc" size={36} lineHeight={50} color={ink} y={45} maxWidth={530} />
        <button
          ref="m_btnCancel"
          look="grey"
          text="取 消"
          x={-142}
          y={-132}
          height={94}
          onClick="onCancelClick"
        />
        <button ref="m_btnOk" look="orange" text="前往" x={142} y={-132} height={94} onClick="onOkClick" />
      </panel>
    </node>
  </node>
)
