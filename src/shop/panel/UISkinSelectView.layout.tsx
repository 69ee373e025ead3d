import { ink } from '../../framework/widgets/look'
import { UISkinSelectView } from './UISkinSelectView'

export default () => (
  <node component={UISkinSelectView}>
    <backdrop />
    <panel name="uiNode" width={600} height={430} title="购买皮肤">
      <sprite frame="atlas:merge/shop/hb_pifujiang" y={98} width={110} />
      <label ref="des" y={22} width={520} height={44} size={32} color={ink} />
      <label ref="skinName" y={-32} width={520} height={40} size={28} color={0xa07c50} />
      <button look="grey" text="关闭" x={-136} y={-138} width={220} height={88} onClick="onClickCancel" />
      <button look="green" text="购买" x={136} y={-138} width={220} height={88} onClick="onClickBuyBtn" />
      <closeButton onClick="onClickCancel" />
    </panel>
  </node>
)
