import { Clip } from '../../engine/widgets/Clip'
import { ink, white } from '../../framework/widgets/look'
import { UIShareGiftItem } from './UIShareGiftItem'
import { UIShareGiftView } from './UIShareGiftView'

const soft = 0x8a5a30
const numbers = { color: white, outline: ink, outlineWidth: 4 }

const Stamp = ({ name, text, look, color }: { name: string; text: string; look: string; color: number }) => (
  <sprite nodeRef={name} frame={`prefabs:gifts/stamp_${look}`} y={-29} angle={14}>
    <label text={text} size={33} color={color} />
  </sprite>
)

const Cell = ({ position }: { position: number }) => (
  <node
    ref="cells"
    component={UIShareGiftItem}
    with={{ position }}
    x={214 * ((position - 1) % 3) - 214}
    y={position > 3 ? -144 : 78}
  >
    <tap width={198} height={204} data={position} onClick="onCellClick">
      <sprite ref="plate" frame={`prefabs:gifts/free${position}`} width={198} height={204} />
      <node nodeRef="present">
        <sprite frame={`prefabs:gifts/behind${position}`} x={6} y={-5} />
        <sprite nodeRef="icon" y={18} fit={96} />
        <sprite frame={`prefabs:gifts/before${position}`} x={6} y={-5} />
      </node>
      <Stamp name="takenStamp" text="已领" look="green" color={0x4a9a3c} />
      <Stamp name="mineStamp" text="我的" look="red" color={0xee5a34} />
      <sprite nodeRef="mineTick" frame="ui/common/tick" x={78} y={83} width={52} height={52} />
      <label ref="count" x={92} y={-82} anchorX={1} size={35} {...numbers} />
    </tap>
    <tap
      nodeRef="info"
      frame="prefabs:offers/info"
      x={-72}
      y={78}
      width={40}
      height={40}
      onClick="onInfoClick"
    />
    <node nodeRef="taker" x={-71} y={78}>
      <sprite frame="ui/common/card" width={66} height={66} />
      <node width={58} height={58} component={Clip} with={{ round: 29 }}>
        <sprite ref="takerAvatar" width={58} height={58} />
      </node>
    </node>
  </node>
)

/** Behind the prize for all gifts. */
const greatLight = { y: 20, width: 230, height: 230, color: 0xffb43c }

const Milestone = ({ index, x, diamonds }: { index: number; x: number; diamonds: number }) => (
  <tap ref="btnGetDiamond" x={x} y={-408} width={96} height={96} data={index} onClick="onBtnGetDiamond">
    <sprite name="light" frame="ui/award/rays" {...(index < 2 ? { width: 170, height: 170 } : greatLight)} />
    {index < 2 ? (
      <sprite frame="ui/common/tile" width={84} height={84}>
        <sprite frame="ui/common/icon_diamond" width={52} height={52} />
      </sprite>
    ) : (
      <sprite frame="prefabs:gifts/all" y={20} />
    )}
    <label text={`x${diamonds}`} x={24} y={-26} size={28} {...numbers} />
    <sprite name="done" frame="ui/common/tick" x={26} y={30} width={44} height={44} />
  </tap>
)

export default () => (
  <node component={UIShareGiftView}>
    <backdrop />
    <blocker />
    <node name="uiNode">
      <sprite frame="prefabs:gifts/cart" x={-78} y={477} />
      <sprite frame="prefabs:gifts/girl" x={219} y={481} />
      <sprite frame="ui/common/paper" y={-204} width={706} height={1016} />
      <title text="分享礼物" y={304} />
      <tap frame="ui/common/btn_close" x={315} y={298} width={84} height={84} onClick="onBtnClose" />
      <label nodeRef="placeholder" text="loading..." size={36} color={ink} />
      <node nodeRef="board">
        {[1, 2, 3, 4, 5, 6].map(position => (
          <Cell position={position} />
        ))}
        <layout type="row" spacing={8} y={-538}>
          <label text="剩余时间" size={26} color={soft} />
          <label ref="timeDes" size={26} color={0xd0521f} />
        </layout>
      </node>
      <node nodeRef="myInfo">
        <label text="自己领一个,剩下的分给朋友吧！" y={218} size={30} color={ink} />
        <sprite frame="ui/common/inset" y={-387} width={654} height={222} />
        <label text="分完指定数量的礼物，即可领取奖励" y={-308} size={25} color={soft} />
        <bar ref="progress" x={-33} y={-410} width={520} height={36} />
        <label ref="numDes" x={-230} y={-410} size={27} {...numbers} />
        <Milestone index={0} x={-120} diamonds={5} />
        <Milestone index={1} x={54} diamonds={5} />
        <Milestone index={2} x={238} diamonds={40} />
        <label text="2份" x={-120} y={-474} size={23} color={soft} />
        <label text="4份" x={54} y={-474} size={23} color={soft} />
        <label text="满进度奖励" x={242} y={-474} size={23} color={0xc4561a} />
      </node>
      <node nodeRef="otherInfo">
        <richtext
          ref="otherPlayerDes"
          y={214}
          size={26}
          lineHeight={31}
          width={620}
          align="center"
          color={ink}
        />
        <sprite frame="ui/common/inset" y={-387} width={654} height={150} />
        <label ref="numDes1" y={-387} size={34} color={ink} />
      </node>
      <button
        nodeRef="btnGet"
        look="green"
        text="领 取"
        y={-630}
        width={450}
        height={108}
        onClick="onBtnGet"
      />
      <button
        nodeRef="btnShare"
        look="orange"
        text="分给朋友"
        icon="atlas:entry/mail"
        y={-630}
        width={450}
        height={108}
        onClick="onBtnShare"
      />
      <button
        nodeRef="btnReset"
        look="grey"
        text="重 置"
        x={290}
        y={-630}
        width={110}
        height={60}
        onClick="onBtnReset"
      />
    </node>
  </node>
)
