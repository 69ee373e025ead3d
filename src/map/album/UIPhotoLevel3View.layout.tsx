import { edges, ink } from '../../framework/widgets/look'
import { Reward } from '../../rewards/RewardIcon'
import { Picture } from './Picture'
import { printAngle, UIPhotoLevel3View } from './UIPhotoLevel3View'

const art = (name: string) => `prefabs:album/${name}`
/** One index for each piece. No photo has more than nine. */
const pieceIndexes = [...Array(9).keys()]

const Print = () => (
  <node ref="print" y={180} angle={printAngle}>
    <sprite frame={art('print')} y={-18} width={640} height={736} />
    <Picture ref="picture" y={42} scale={1.66} onNext="OnPhotoClicked" />
    <label ref="title" y={-291} size={40} maxWidth={360} color={ink} />
    <label ref="des" y={-346} size={25} maxWidth={420} color={0x9a6536} />
    <sprite frame={art('tape')} x={-258} y={336} angle={20} />
    <sprite nodeRef="pic1" frame={art('shell')} x={-266} y={-322} />
    <sprite nodeRef="pic2" frame={art('camera')} x={272} y={316} />
    <sprite nodeRef="pic3" frame={art('flower')} x={266} y={-322} />
  </node>
)

const Gifts = () => (
  <sprite frame="ui/common/inset" y={-304} width={618} height={122}>
    <label ref="giftLabel" x={-284} y={22} anchorX={0} size={31} color={ink} />
    <sprite frame={art('gift')} x={-62} y={24} width={48} />
    {pieceIndexes.map(index => (
      <sprite ref="ticks" x={-270 + index * 30} y={-28} width={28} height={28} />
    ))}
    <Reward ref="rewards" size={70} onTile countSize={26} />
    <Reward ref="rewards" size={70} onTile countSize={26} />
    <Reward ref="rewards" size={70} onTile countSize={26} />
  </sprite>
)

const Buttons = () => (
  <node y={-456}>
    <tap
      nodeRef="deliverBtn"
      frame="ui/common/btn_green"
      width={420}
      height={112}
      onClick="OnDeliverBtnClicked"
    >
      <label ref="deliverText" x={-112} y={4} size={46} shadow={edges.green} />
      <sprite nodeRef="wanted" x={-12} y={4} fit={80} />
      <label ref="deliverLabel" x={96} y={4} size={42} maxWidth={140} shadow={edges.green} />
      <sprite nodeRef="redPoint" frame="ui/common/badge_news" x={196} y={46} />
    </tap>
    <button
      nodeRef="receiveBtn"
      look="orange"
      text="领 取"
      width={420}
      height={112}
      onClick="OnReceiveBtnClicked"
    />
    <button
      nodeRef="shareBtn"
      look="blue"
      text="分 享"
      width={420}
      height={112}
      onClick="onShareBtnClicked"
    />
  </node>
)

export default () => (
  <node component={UIPhotoLevel3View}>
    <backdrop />
    <node name="uiNode">
      <sprite frame={art('cover')} y={-10}>
        <blocker />
        <closeButton onClick="OnCloseBtnClicked" />
      </sprite>
      <Print />
      <Gifts />
      <Buttons />
      <title text="小镇相册" y={588} />
      <tap
        nodeRef="leftBtn"
        frame="ui/common/btn_back"
        x={-325}
        y={198}
        width={84}
        onClick="OnLeftBtnClicked"
      />
      <node nodeRef="rightBtn" x={325} y={198} scaleX={-1}>
        <tap frame="ui/common/btn_back" width={84} onClick="OnRightClicked" />
      </node>
      <node nodeRef="moment" active={false}>
        <sprite nodeRef="flash" frame="ui/common/white" width={1000} height={2000} />
        <confetti width={750} height={1700} />
        <tap width={1000} height={2000} onClick="endMoment" />
      </node>
    </node>
  </node>
)
