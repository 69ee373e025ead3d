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

const art = (name: string) => `atlas:merge/board/${name}`
const star = 'atlas:ui/mergeItem/star'

/** The cards, and the whole row with the people who look over them. It stands on the board. */
const cardHeight = 152
export const height = 272
const cardY = 9 + (cardHeight - height) / 2
/** What a card pays, and its button. Guides find the row by the height of its buttons. */
const row = -50
export const stripY = height / 2 + cardY + row

/** The fingers lie on the upper edge of the card. */
const handY = cardHeight / 2 - 5

const outlined = { size: 20, color: 0xffffff, outline: ink, outlineWidth: 3 }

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
    <label x={12} y={-13} {...outlined} />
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
        <label name="num" x={24} anchorX={0} size={26} color={ink} />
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

export const beside = { y: cardY, width: 106, height: cardHeight }
/** With some air between them. */
const apart = { ...beside, width: 112 }

/** The way to a pass, with its level and the time left. */
const PassEntry = () => (
  <node component={MLABtn} {...apart}>
    <tap frame="ui/common/card" {...beside} y={0} onClick="onClicked">
      <sprite ref="pic" y={24} fit={80} />
      <clip nodeRef="figure" y={27} width={92} height={84} round={18}>
        <Heroine ref="nvSpine" isUserUpdateSkin={false} animation="" isLarge={false} scale={1.15} y={-32} />
      </clip>
      <sprite frame="ui/common/label_red" x={-32} y={56} width={44} height={34}>
        <label ref="level" y={1} size={22} maxWidth={36} />
      </sprite>
      <bar ref="progress" y={-26} width={92} height={30}>
        <label ref="progressNum" size={20} maxWidth={76} outline={ink} outlineWidth={3} />
      </bar>
      <sprite ref="icon" x={42} y={-10} width={30} height={30} />
      <label ref="time" y={-55} size={21} maxWidth={96} color={ink} />
      <node ref="tip" component={MLARedTag} with={{ curName: 'MLA' }} x={44} y={64}>
        <sprite nodeRef="hot" frame="ui/common/badge" width={26} height={26} active={false} />
      </node>
    </tap>
  </node>
)

/** The way to an activity, with what the player has there and how long it lasts. */
const ActivityEntry = (props: { component: typeof rewardMergeBtn | typeof IntegralBtn }) => (
  <node component={props.component} {...apart}>
    <tap frame="ui/common/card" {...beside} y={0} onClick="onChristmasBtnClicked">
      <sprite ref="pic" y={20} fit={88} />
      <sprite nodeRef="tip" frame="ui/common/label_blue" y={-24} width={92} height={34}>
        <label text="预告" size={22} />
      </sprite>
      <layout type="row" spacing={2} y={-26}>
        <sprite ref="xpIcon" fit={32} />
        <label ref="num" size={26} maxWidth={60} outline={ink} outlineWidth={3} />
      </layout>
      <label ref="coolDown" y={-54} size={21} maxWidth={96} color={ink} />
    </tap>
  </node>
)

export const Strip = () => (
  <node ref="mergeTaskCtrl" component={mergeMainLineTask} y={stripY}>
    <layout
      nodeRef="rootNode"
      type="row"
      x={3}
      y={height / 2 - stripY}
      width={744}
      height={height}
      resizes={false}
    >
      <tap nodeRef="ticketBtn" frame="ui/common/card" {...beside} onClick="lookTaskBtnClick">
        <label ref="ticketNum" y={-42} size={36} color={ink} maxWidth={88} />
        <sprite name="star" frame={star} y={22} width={70} />
      </tap>
      <layout nodeRef="IntegralView" type="row" />
      <layout nodeRef="rewardMergeView" type="row" />
      <node nodeRef="giftNode" component={UIBtnGiftItem} {...apart} active={false}>
        <tap frame="ui/common/card" {...beside} y={0} onClick="onClick">
          <sprite frame="atlas:showLB/icon/gift" y={14} fit={78} />
          <label ref="leftTimeLab" y={-50} width={96} height={28} size={22} color={ink} />
        </tap>
      </node>
      <scroll ref="mainScrollView" horizontal vertical={false} height={height}>
        <node name="view" height={height}>
          <layout nodeRef="content" type="row" spacing={6} padding={4} height={height} />
        </node>
      </scroll>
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
