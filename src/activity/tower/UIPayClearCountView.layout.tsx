import { ink } from '../../framework/widgets/look'
import { UIPayClearCountView } from './UIPayClearCountView'

export default () => (
  <node component={UIPayClearCountView}>
    <backdrop />
    <panel name="uiNode" width={620} height={520} title="温馨提示">
      <layout type="row" spacing={6} y={120}>
        <label ref="price" size={34} color={ink} />
        <sprite frame="ui/common/icon_diamond" width={44} />
      </layout>
      <label ref="goods" y={34} size={34} lineHeight={50} color={ink} />
      <button
        ref="buyBtn"
        look="green"
        text="购买"
        y={-90}
        width={280}
        height={100}
        onClick="onPayBtnClicked"
      />
      <checkbox ref="toggle" x={-150} y={-190} />
      <label text="本次登录内不再弹出" x={26} y={-190} size={26} color={ink} />
      <closeButton onClick="onCloseBtnClicked" />
    </panel>
  </node>
)
