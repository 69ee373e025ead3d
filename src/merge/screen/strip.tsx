import { MLABtn } from '../../activity/pass/MLABtn'
import { MLARedTag } from '../../activity/pass/MLARedTag'
import { IntegralBtn, rewardMergeBtn } from '../../activity/stripButtons'
import { UIRedTag } from '../../framework/registers/UIRedTag'
import { edges, ink, white } from '../../framework/widgets/look'
import Finger from '../../guide/UIFingerShow.layout'
import { Heroine } from '../../looks/heroine/Heroine'
import { UIBtnGiftItem } from '../../shop/UIBtnGiftItem'
import { MergeTaskItemCtrl } from './MergeTaskItemCtrl'
import { mergeMainLineTask } from './mergeMainLineTask'
import { chipPitch } from './stackInPairs'

const art = (name: string) => `atlas:merge/board/${name}`
const star = 'atlas:ui/mergeItem/star'

/** The cards, and the whole row with the people who look over them. It stands on the board. */
const cardHeight = 152
export const height = 272
const cardY = 9 + (cardHeight - height) / 2
/** The y of a card's reward and button. The origin of the strip is at this height, where guides point. */
const row = -50
export const stripY = height / 2 + cardY + row

/** The orders, and what stands beside them. */
export const orderRow = {
  nodeRef: 'rootNode',
  type: 'row',
  x: 3,
  y: height / 2 - stripY,
  width: 744,
  height,
  resizes: false,
} as const

/** The fingers lie on the upper edge of the card. */
const handY = cardHeight / 2 - 5

const Claim = (props: { field: string; text: string; onClick: string }) => (
  <tap
    ref={props.field}
    frame="ui/common/btn_green"
    y={row - 4}
    width={112}
    height={54}
    active={false}
    onClick={props.onClick}
  >
    <label text={props.text} size={28} color={white} shadow={edges.green} />
  </tap>
)

/** One more thing that orders of passes and activities pay. */
const Extra = (props: { name: string; frame?: string }) => (
  <sprite name={props.name} frame={props.frame} fit={40} active={false}>
    <label x={21} anchorX={0} size={24} maxWidth={26} height={30} color={ink} />
  </sprite>
)

/** An order. It is as wide as what it holds. */
export const Card = () => (
  <node component={MergeTaskItemCtrl} height={cardHeight}>
    <node nodeRef="body" y={cardY}>
      <sprite ref="asker" />
      <node ref="bgFrame">
        <sprite name="open" frame="ui/common/card" height={cardHeight} />
        <sprite name="complete" frame={art('card_ready')} height={cardHeight} active={false} />
      </node>
      <sprite ref="hands" x={-62} y={handY} />
      <sprite ref="hands" x={62} y={handY} />
      <layout nodeRef="content" type="row" spacing={8} y={24} />
      <template ref="taskSubItemTemp">
        <node width={88} height={88}>
          <sprite name="plate" frame={art('plate')} />
          <sprite name="img" fit={70} y={4} />
          <sprite name="count" frame={art('count')} x={18} y={-30} width={52} />
          <label name="label" x={18} y={-30} size={20} color={0xffffff} outlineWidth={2} />
          {/* It covers the count. */}
          <sprite name="labelBg" frame={art('count_met')} x={18} y={-30} width={52} active={false} />
          <sprite name="isFinish" frame={art('tick')} x={18} y={-29} active={false} />
        </node>
      </template>
      <sprite nodeRef="ticket" frame={star} y={row} width={40}>
        <label ref="ticketNum" x={24} anchorX={0} size={30} color={ink} />
      </sprite>
      <sprite nodeRef="exp" frame="atlas:ui/common/img_dengji" y={row} width={30} active={false}>
        <label x={15} anchorX={0} width={36} height={30} size={24} align="left" color={ink} />
      </sprite>
      <sprite nodeRef="actExpNode" y={row} fit={42} active={false}>
        <label name="num" x={24} anchorX={0} size={26} maxWidth={32} height={32} color={ink} />
        <Extra name="ticket" frame={star} />
        <Extra name="extraIcon1" />
        <Extra name="extraIcon2" />
      </sprite>
      <Claim field="btn_linqu" text="领取" onClick="linquClickEvent" />
      <Claim field="btn_wancheng" text="完成" onClick="wanchengClickEvent" />
      <node ref="redNode" component={UIRedTag} with={{ isInRedManamger: false }} y={cardHeight / 2 - 4}>
        <sprite nodeRef="hot" frame="ui/common/badge" width={26} height={26} active={false} />
      </node>
    </node>
    <template ref="recordFingerPre">
      <Finger />
    </template>
  </node>
)

export const sideButton = { y: cardY, width: 98, height: cardHeight }
/** The buttons of events are half as high as an order: see `stackInPairs`. */
const chip = { width: 92, height: 75 }
const chipRoom = { y: cardY, width: chipPitch, height: cardHeight }
/** On a chip: the picture on the left, the time beside it, below them what the player has there. */
const [pictureX, timeX, upperY, lowerY] = [-22, 21, 13, -20]

const ChipTime = ({ field }: { field: string }) => (
  <label ref={field} x={timeX} y={upperY} size={21} maxWidth={46} color={ink} />
)

/** The button of a pass, with its level and the time left. */
const PassEntry = () => (
  <node component={MLABtn} {...chipRoom}>
    <tap frame="ui/common/card" {...chip} onClick="onClicked">
      <sprite ref="pic" x={pictureX + 3} y={upperY - 5} fit={50} />
      <skeleton ref="commonSpine" x={pictureX} y={upperY} loop />
      <clip nodeRef="figure" x={pictureX} y={upperY} width={44} height={44} round={14}>
        <Heroine ref="nvSpine" isUserUpdateSkin={false} animation="" isLarge={false} scale={0.6} y={-18} />
      </clip>
      <ChipTime field="time" />
      <bar ref="progress" y={lowerY} width={80} height={28}>
        <label ref="progressNum" size={20} width={76} height={26} outline={ink} outlineWidth={3} />
      </bar>
      <sprite ref="icon" x={36} y={-8} width={22} height={22} />
      <sprite frame="ui/common/label_red" x={-34} y={32} width={34} height={28}>
        <label ref="level" y={1} size={20} maxWidth={28} />
      </sprite>
      <node ref="tip" component={MLARedTag} with={{ curName: 'MLA' }} x={40} y={32}>
        <sprite nodeRef="hot" frame="ui/common/badge" width={24} height={24} active={false} />
      </node>
    </tap>
  </node>
)

/** The button of an activity, with what the player has there and how long it lasts. */
const ActivityEntry = (props: { component: typeof rewardMergeBtn | typeof IntegralBtn }) => (
  <node component={props.component} {...chipRoom}>
    <tap frame="ui/common/card" {...chip} onClick="onChristmasBtnClicked">
      <sprite ref="pic" x={pictureX} y={upperY} fit={46} />
      <sprite nodeRef="tip" frame="ui/common/label_blue" y={lowerY} width={80} height={28}>
        <label text="预告" size={20} />
      </sprite>
      <layout type="row" spacing={2} y={lowerY}>
        <sprite ref="xpIcon" fit={26} />
        <label ref="num" size={22} maxWidth={50} height={28} outline={ink} outlineWidth={3} />
      </layout>
      <ChipTime field="coolDown" />
    </tap>
  </node>
)

export const Cards = () => (
  <scroll ref="mainScrollView" horizontal vertical={false} height={height}>
    <node name="view" height={height}>
      <layout nodeRef="content" type="row" spacing={6} padding={4} height={height} />
    </node>
  </scroll>
)

export const Strip = () => (
  <node ref="mergeTaskCtrl" component={mergeMainLineTask} y={stripY}>
    <layout {...orderRow}>
      <tap nodeRef="ticketBtn" frame="ui/common/card" {...sideButton} onClick="lookTaskBtnClick">
        <label ref="ticketNum" y={-42} width={80} height={42} size={36} color={ink} />
        <sprite name="star" frame={star} y={22} width={70} />
      </tap>
      <layout nodeRef="IntegralView" type="row" />
      <layout nodeRef="rewardMergeView" type="row" />
      <node nodeRef="giftNode" component={UIBtnGiftItem} {...chipRoom} active={false}>
        <tap frame="ui/common/card" {...chip} onClick="onClick">
          <sprite nodeRef="picture" frame="atlas:entry/levelGift" y={11} fit={50} />
          <label ref="leftTimeLab" y={-23} width={84} height={26} size={21} color={ink} />
        </tap>
      </node>
      <Cards />
    </layout>
    <template ref="taskItemTemp">
      <Card />
    </template>
    <template ref="mergePassBtn">
      <PassEntry />
    </template>
    <template ref="christmasBtn">
      <ActivityEntry component={IntegralBtn} />
    </template>
    <template ref="btnRewardMerge">
      <ActivityEntry component={rewardMergeBtn} />
    </template>
  </node>
)
