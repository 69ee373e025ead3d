import { ink } from '../../framework/widgets/look'
import { UIRealNameAuth } from './UIRealNameAuth'

export default () => (
  <node component={UIRealNameAuth}>
    <backdrop />
    <panel name="uiNode" width={640} height={580} title="实名认证">
      <label
        text="依照国家规定，请填写真实姓名和身份证号码。我们只核对，不保存。"
        y={170}
        width={540}
        size={26}
        lineHeight={38}
        color={ink}
      />
      <editbox ref="nameEdit" y={66} width={520} maxLength={30} placeholder="真实姓名" />
      <editbox
        ref="codeEdit"
        y={-42}
        width={520}
        maxLength={18}
        placeholder="身份证号码"
        onReturn="onConfirmClick"
      />
      <button name="confirmBtn" look="green" text="确 认" y={-186} width={300} onClick="onConfirmClick" />
      <closeButton isOnlyWay name="closeBtn" onClick="onCloseClick" />
    </panel>
  </node>
)
