import { ink } from '../../framework/widgets/look'
import { UIMLAGetFinalAwardView } from './UIMLAGetFinalAwardView'

export default () => (
  <node component={UIMLAGetFinalAwardView}>
    <backdrop />
    <tap width={750} height={1720} onClick="OnCloseBtnClicked" />
    <panel name="uiNode" width={600} height={560} title="本层大奖">
      <sprite frame="ui/award/rays" y={126} width={200} height={200} opacity={170} />
      <sprite frame="prefabs:pass/crown" y={128} width={120} height={120} />
      <label ref="text" y={6} width={510} height={100} size={32} lineHeight={44} color={ink} />
      <label ref="note" y={-78} size={24} maxWidth={520} color={0x8d6a44} />
      <button look="green" text="确 认" y={-186} width={280} height={100} onClick="OnCloseBtnClicked" />
    </panel>
  </node>
)
