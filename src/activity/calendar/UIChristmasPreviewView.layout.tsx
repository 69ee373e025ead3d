import { ink } from '../../framework/widgets/look'
import { UIChristmasPreviewView } from './UIChristmasPreviewView'

export default () => (
  <node component={UIChristmasPreviewView}>
    <backdrop />
    <panel name="uiNode" width={680} height={600} title="限时活动">
      <sprite ref="picture" y={94} width={620} height={232} />
      <label ref="title" x={-284} y={160} anchorX={0} size={52} outlineWidth={7} />
      <layout type="row" spacing={10} y={-74}>
        <sprite frame="prefabs:activities/clock" width={44} />
        <label ref="period" size={32} maxWidth={540} color={ink} />
      </layout>
      <label nodeRef="hint" text="活动未开启，敬请期待~" y={-178} size={30} color={0xa8672a} />
      <button nodeRef="enterBtn" text="进入活动" y={-190} active={false} onClick="onEnterBtnClicked" />
      <closeButton onClick="onCloseBtnClicked" />
    </panel>
  </node>
)
