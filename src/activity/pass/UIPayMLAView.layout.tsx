import { ink } from '../../framework/widgets/look'
import { UIPayMLAView } from './UIPayMLAView'

export default () => (
  <node component={UIPayMLAView}>
    <backdrop />
    <panel name="uiNode" width={620} height={700} title="银卡" titleRef="heading">
      <sprite frame="ui/award/rays" y={120} width={480} height={480} opacity={170} />
      <sprite ref="ka" y={120} />
      <label ref="des" y={-76} width={530} height={96} size={30} lineHeight={44} color={ink} />
      <sprite frame="ui/common/counter" y={-160} width={340} height={50}>
        <sprite frame="prefabs:pass/clock" x={-140} width={38} height={38} />
        <label ref="downTime" x={18} size={26} maxWidth={260} />
      </sprite>
      <button ref="btn" look="blue" text="30元" y={-258} width={300} height={108} onClick="OnPayBtnClicked" />
      <closeButton onClick="OnCloseBtnClicked" />
    </panel>
  </node>
)
