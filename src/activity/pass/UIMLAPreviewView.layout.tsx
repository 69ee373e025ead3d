import { ink } from '../../framework/widgets/look'
import { UIMLAPreviewView } from './UIMLAPreviewView'

export default () => (
  <node component={UIMLAPreviewView}>
    <backdrop />
    <sprite name="uiNode" frame="ui/common/paper" width={690} height={860}>
      <blocker />
      <clip y={150} width={660} height={530} round={34}>
        <sprite ref="background" y={-36} width={690} height={570} />
      </clip>
      <sprite ref="heading" x={-110} y={306} fit={400} />
      <sprite frame="ui/common/label_red" y={-118} width={430} height={56}>
        <label ref="time" y={1} size={28} maxWidth={400} />
      </sprite>
      <label
        ref="story"
        y={-216}
        width={580}
        height={120}
        size={29}
        lineHeight={42}
        align="left"
        color={ink}
      />
      <button nodeRef="enterBtn" text="进入活动" y={-336} width={340} height={108} onClick="onEnterClick" />
      <closeButton onClick="OnCloseBtnClicked" />
    </sprite>
  </node>
)
