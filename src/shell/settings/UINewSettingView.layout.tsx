import type { NodeProps } from '../../engine/jsx/elements'
import { UILabel } from '../../framework/UILabel'
import { edges, ink } from '../../framework/widgets/look'
import { UINewSettingView } from './UINewSettingView'

const height = 660

interface Row extends NodeProps {
  icon: string
  text: string
  onClick: string
}

const Switch = ({ icon, text, ref, onClick, y }: Row) => (
  <sprite frame="ui/common/inset" y={y} width={540} height={104}>
    <sprite frame={icon} x={-216} width={60} />
    <label text={text} x={-164} anchorX={0} size={34} color={ink} />
    <tap ref={ref} x={180} width={136} height={60} onClick={onClick}>
      <sprite name="open" frame="prefabs:dialogs/switch_on">
        <label text="ON" x={-24} size={26} shadow={edges.green} />
      </sprite>
      <sprite name="close" frame="prefabs:dialogs/switch_off" active={false}>
        <label text="OFF" x={22} size={26} shadow={edges.grey} />
      </sprite>
    </tap>
  </sprite>
)

/** Leads to something else. The text is a row of the table `words`. */
const Tile = ({
  icon,
  text,
  word,
  onClick,
  ...place
}: Omit<Row, 'onClick'> & { word: number; onClick?: string }) => (
  <tap {...place} frame="ui/common/card" width={126} height={146} onClick={onClick ?? null}>
    <sprite frame={icon} y={22} width={72} />
    <label
      text={text}
      y={-44}
      width={112}
      height={34}
      size={26}
      color={ink}
      component={UILabel}
      with={{ cfgId: word }}
    />
  </tap>
)

export default () => (
  <node component={UINewSettingView}>
    <backdrop />
    <panel name="uiNode" width={640} height={height} title="设 置">
      <Switch ref="musicSwitch" icon="prefabs:dialogs/music" text="音 乐" y={190} onClick="onMusicClick" />
      <Switch ref="effectSwitch" icon="prefabs:dialogs/sound" text="音 效" y={72} onClick="onEffectClick" />

      <layout name="ways" type="row" spacing={12} y={-84}>
        <Tile name="czBtn" icon="prefabs:dialogs/reset" text="重置游戏" word={1} onClick="onResetClick" />
        <Tile name="lbBtn" icon="prefabs:dialogs/redeem" text="兑换礼包" word={2} onClick="onRedeemClick" />
        <Tile
          ref="btnService"
          icon="prefabs:dialogs/service"
          text="联系客服"
          word={3}
          onClick="onServiceClick"
        />
        <Tile ref="btnFeedBack" icon="prefabs:dialogs/feedback" text="意见反馈" word={4} />
      </layout>

      <button
        name="privacyBtn"
        look="grey"
        text="隐 私 协 议"
        x={-138}
        y={-222}
        width={264}
        height={76}
        onClick="onPrivacyClick"
      />
      <button name="userBtn" look="grey" text="用户协议" x={138} y={-222} width={264} height={76} />
      <closeButton name="closeBtn" onClick="onCloseBtnClick" />

      <node ref="copyIdContainer" y={-height / 2 - 70}>
        <label text="我的ID" x={-70} size={30} />
        <button text="复制ID" look="grey" x={70} width={150} height={60} onClick="onCopyIdClick" />
      </node>
      <label ref="version" y={-height / 2 - 130} size={24} active={false} />
      <tap ref="testNode" y={height / 2} width={220} height={90} onClick="openTestBtnClick" />
    </panel>
  </node>
)
