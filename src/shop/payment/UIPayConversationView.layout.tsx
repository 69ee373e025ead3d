import { ink } from '../../framework/widgets/look'
import { UIPayConversationView } from './UIPayConversationView'

export default () => (
  <node component={UIPayConversationView}>
    <backdrop />
    <panel name="uiNode" width={620} height={470} title="充值提示">
      <label
        text={'请在打开客服会话后，\n点击右下角卡片发送；\n客服会回复充值链接，\n再点击链接进入支付'}
        y={44}
        size={32}
        lineHeight={50}
        color={ink}
      />
      <button look="green" text="确 认" y={-146} width={260} onClick="onOkClick" />
    </panel>
  </node>
)
