import type { NodeProps } from '../../engine/jsx/elements'
import { Edges } from '../../engine/widgets/Edges'
import { edges, ink } from '../../framework/widgets/look'
import { UILabel } from '../../framework/windows/UILabel'
import { UINewSettingView } from './UINewSettingView'

const [cardWidth, gap] = [276, 22]
const rowWidth = 2 * cardWidth + gap
/** A muted colour for the terms, which few players look for. */
const quiet = 0xa5763f

interface Way extends NodeProps {
  text: string
  icon?: string
  onClick?: string
}

const Switch = ({ icon, text, ref, onClick }: Way) => (
  <sprite frame="ui/common/card" width={cardWidth} height={224}>
    <layout type="row" spacing={12} y={54} height={60}>
      <sprite frame={icon} fit={60} />
      <label text={text} height={50} size={34} color={ink} />
    </layout>
    <tap ref={ref} y={-42} width={200} height={100} onClick={onClick}>
      <sprite name="open" frame="prefabs:dialogs/switch_on">
        <label text="ON" x={-24} size={26} shadow={edges.green} />
      </sprite>
      <sprite name="close" frame="prefabs:dialogs/switch_off" active={false}>
        <label text="OFF" x={22} size={26} shadow={edges.grey} />
      </sprite>
    </tap>
  </sprite>
)

/** A button that opens something else. Its text is a row of the table `words`. */
const WayButton = ({ icon, text, word, look, ...rest }: Way & { word: number; look: keyof typeof edges }) => (
  <textButton frame={`ui/common/btn_${look}`} width={cardWidth} height={104} {...rest}>
    <label
      text={text}
      maxWidth={170}
      height={50}
      size={34}
      color={look === 'grey' ? ink : 0xffffff}
      shadow={look === 'grey' ? null : edges[look]}
      component={UILabel}
      with={{ cfgId: word }}
    />
    <sprite frame={icon} fit={54} />
  </textButton>
)

const Terms = ({ text, ...rest }: Way) => (
  <tap width={180} height={64} {...rest}>
    <label text={text} size={28} height={40} color={quiet} />
    <sprite frame="ui/common/white" color={quiet} y={-20} width={126} height={2} />
  </tap>
)

const Note = ({ name, ...rest }: NodeProps) => <sprite frame={`prefabs:settings/note_${name}`} {...rest} />

export default () => (
  <node component={UINewSettingView}>
    <backdrop />
    <node ref="paper" name="uiNode" y={-50} width={650} height={800}>
      <edges top={-266} height={266} width={0}>
        <Note name="red" x={-210} y={-36} width={74} />
        <Note name="orange" x={-130} y={54} width={40} />
        <Note name="violet" x={186} y={76} width={58} />
        <Note name="blue" x={230} y={14} width={56} />
        <Note name="green" x={262} y={-96} width={38} />
        <sprite frame="prefabs:settings/listener" y={-14} width={340} />
      </edges>
      <sprite frame="ui/common/paper" component={Edges} with={{ left: 0, right: 0, top: 0, bottom: 0 }}>
        <blocker />
      </sprite>
      <layout nodeRef="rows" type="column" spacing={18} y={-12}>
        <layout type="row" spacing={gap} height={224}>
          <Switch ref="musicSwitch" icon="prefabs:dialogs/music" text="音乐" onClick="onMusicClick" />
          <Switch ref="effectSwitch" icon="prefabs:dialogs/sound" text="音效" onClick="onEffectClick" />
        </layout>
        <layout name="ways" type="grid" columns={2} spacing={14}>
          <WayButton
            name="lbBtn"
            look="orange"
            icon="prefabs:dialogs/redeem"
            text="兑换礼包"
            word={2}
            onClick="onRedeemClick"
          />
          <WayButton
            ref="btnService"
            look="blue"
            icon="prefabs:dialogs/service"
            text="联系客服"
            word={3}
            onClick="onServiceClick"
          />
          <WayButton ref="btnFeedBack" look="blue" icon="prefabs:dialogs/feedback" text="意见反馈" word={4} />
          <WayButton
            name="czBtn"
            look="grey"
            icon="prefabs:dialogs/reset"
            text="重置游戏"
            word={1}
            onClick="onResetClick"
          />
        </layout>
        <sprite nodeRef="copyIdContainer" frame="ui/common/inset" width={rowWidth} height={84}>
          <label text="我的ID" x={-262} anchorX={0} size={28} color={quiet} />
          <label ref="playerId" x={-164} anchorX={0} size={28} maxWidth={260} height={40} color={ink} />
          <button text="复制ID" look="green" x={205} width={136} height={66} onClick="onCopyIdClick" />
        </sprite>
        <layout name="terms" type="row" spacing={30} height={64}>
          <Terms name="privacyBtn" text="隐私协议" onClick="onPrivacyClick" />
          <Terms name="userBtn" text="用户协议" />
        </layout>
      </layout>
      <edges top={-36} height={86} width={400}>
        <title text="设 置" />
        <tap ref="testNode" width={220} height={90} onClick="openTestBtnClick" />
      </edges>
      <closeButton name="closeBtn" onClick="onCloseBtnClick" />
      <edges bottom={-70} height={40} width={400}>
        <label ref="version" size={24} active={false} />
      </edges>
    </node>
  </node>
)
