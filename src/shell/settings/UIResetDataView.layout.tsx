import { ink } from '../../framework/widgets/look'
import { confirmationCode, UIResetDataView } from './UIResetDataView'

export default () => (
  <node component={UIResetDataView}>
    <backdrop />
    <panel name="uiNode" width={620} height={560} title="温馨提示">
      <label
        name="text"
        text={'重置账号后，数据清零且无法恢复！\n确定重置账号吗？'}
        y={142}
        size={32}
        lineHeight={50}
        color={ink}
      />
      <richtext
        text={`重置账号，输入确认码：<color=#e5391f>${confirmationCode}</color>`}
        y={34}
        size={32}
        color={ink}
      />
      <editbox ref="editBox" y={-54} width={300} maxLength={8} onReturn="onConfirmBtnClick" />
      <button
        name="btn_cancel"
        look="grey"
        text="取 消"
        x={-134}
        y={-186}
        width={236}
        onClick="onCloseBtnClick"
      />
      <button
        name="btn_ok"
        look="green"
        text="确 认"
        x={134}
        y={-186}
        width={236}
        onClick="onConfirmBtnClick"
      />
    </panel>
  </node>
)
