import { ink } from '../../framework/widgets/look'
import { UIRedeemCodeView } from './UIRedeemCodeView'

export default () => (
  <node component={UIRedeemCodeView}>
    <backdrop />
    <panel name="uiNode" width={620} height={520} title="兑换礼包">
      <sprite frame="prefabs:dialogs/present" y={134} width={120} />
      <label text="输入正确的兑换码 可以领取对应的奖励" y={46} size={28} color={ink} maxWidth={540} />
      <editbox ref="codeBox" y={-40} width={480} maxLength={30} onReturn="onConfirmBtnClick" />
      <button look="green" text="完 成" y={-164} width={300} onClick="onConfirmBtnClick" />
      <closeButton isOnlyWay onClick="onCloseBtnClick" />
    </panel>
  </node>
)
