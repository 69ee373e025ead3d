import { UIRedTag } from '../../framework/UIRedTag'
import { edges, ink } from '../../framework/widgets/look'
import Finger from '../../guide/UIFingerShow.layout'
import { BoardParts, CachePart } from '../view/board'
import { MergeDepotCtrl } from './MergeDepotCtrl'
import { MergePropDes } from './MergePropDes'
import { MergeTaskItemCtrl } from './MergeTaskItemCtrl'
import { mergeMainLineTask } from './mergeMainLineTask'
import { UIMergeView } from './UIMergeView'

/** Middle of the board, and of the rows above and below it. */
const boardY = -44
const stripY = 534
const barY = -582
const footY = -690

const Card = () => (
  <node component={MergeTaskItemCtrl} width={232} height={176}>
    <node ref="bgFrame">
      <sprite name="open" frame="ui/common/card" width={222} height={170} />
      <sprite name="complete" frame="atlas:merge/board/card_ready" width={222} height={170} active={false} />
    </node>
    <layout nodeRef="content" type="row" spacing={6} y={18} />
    <template ref="taskSubItemTemp">
      <node width={88} height={96}>
        <sprite name="plate" frame="atlas:merge/board/plate" width={86} height={86} />
        <sprite name="img" fit={66} />
        <sprite name="labelBg" frame="atlas:merge/board/ready" x={30} y={-30} active={false} />
        <label name="label" x={16} y={-38} size={22} color={0xffffff} outline={ink} outlineWidth={4} />
        <node name="isFinish" active={false} />
      </node>
    </template>
    <node ref="ticket" x={-70} y={-58}>
      <sprite frame="atlas:ui/mergeItem/star" width={38} />
      <label ref="ticketNum" x={40} size={28} color={ink} />
    </node>
    <sprite nodeRef="actExpNode" active={false}>
      <label name="exp" size={26} color={ink} />
      <sprite name="ticket" frame="atlas:ui/mergeItem/star" width={34} active={false}>
        <label y={-14} size={20} color={0xffffff} outline={ink} outlineWidth={3} />
      </sprite>
      <sprite name="extraIcon1" fit={40} active={false}>
        <label y={-14} size={20} color={0xffffff} outline={ink} outlineWidth={3} />
      </sprite>
      <sprite name="extraIcon2" fit={40} active={false}>
        <label y={-14} size={20} color={0xffffff} outline={ink} outlineWidth={3} />
      </sprite>
    </sprite>
    <button
      ref="btn_linqu"
      x={42}
      y={-68}
      width={126}
      height={58}
      look="green"
      text="领取"
      active={false}
      onClick="linquClickEvent"
    />
    <button
      ref="btn_wancheng"
      x={42}
      y={-68}
      width={126}
      height={58}
      look="green"
      text="完成"
      active={false}
      onClick="wanchengClickEvent"
    />
    <sprite
      frame="ui/common/badge"
      x={100}
      y={74}
      width={26}
      height={26}
      component={UIRedTag}
      with={{ isInRedManamger: false }}
      ref="redNode"
      active={false}
    />
    <template ref="recordFingerPre">
      <Finger />
    </template>
  </node>
)

const Strip = () => (
  <node ref="mergeTaskCtrl" component={mergeMainLineTask} y={stripY}>
    <layout nodeRef="rootNode" type="row" width={736} height={190} resizes={false}>
      <tap nodeRef="ticketBtn" width={112} height={160} onClick="lookTaskBtnClick">
        <sprite frame="ui/common/card" width={104} height={150} />
        <sprite name="star" frame="atlas:ui/mergeItem/star" y={22} width={66} />
        <label ref="ticketNum" y={-40} size={34} color={ink} maxWidth={86} />
      </tap>
      <scroll ref="mainScrollView" horizontal vertical={false} width={620} height={196}>
        <node name="view" width={620} height={196}>
          <layout nodeRef="content" type="row" spacing={6} />
        </node>
      </scroll>
    </layout>
    <template ref="taskItemTemp">
      <Card />
    </template>
  </node>
)

const action = { x: 288, width: 130, height: 70 }

const InfoBar = () => (
  <sprite ref="propDes" component={MergePropDes} frame="ui/common/card" y={barY} width={722} height={94}>
    <sprite ref="icon" x={-312} fit={74} />
    <sprite nodeRef="chakan" frame="atlas:merge/board/info" x={-282} y={-26} width={26} active={false} />
    <richtext ref="dec" x={-262} anchorX={0} width={370} height={84} size={25} color={ink} align="left" />
    <label ref="countdown" x={138} y={34} size={22} color={ink} active={false} />
    <button ref="unlockBtn" {...action} text="解锁" onClick="OnUnlockBtnClicked" active={false} />
    <button
      ref="accDiamondBtn"
      {...action}
      look="green"
      icon="ui/common/icon_diamond"
      onClick="OnAccDiamondBtnClicked"
      active={false}
    />
    <button
      ref="accVideoBtn"
      {...action}
      x={150}
      icon="atlas:common/adIcon"
      onClick="OnAccVideoBtnClicked"
      active={false}
    />
    <button
      ref="bubbleVideoBtn"
      {...action}
      icon="atlas:common/adIcon"
      onClick="OnBubbleVideoBtnClicked"
      active={false}
    />
    <button
      ref="bubbleDiamondBtn"
      {...action}
      look="green"
      icon="ui/common/icon_diamond"
      onClick="OnBubbleDiamondBtnClicked"
      active={false}
    />
    <button ref="sellBtn" {...action} icon="ui/common/icon_coin" onClick="OnSellBtnClicked" active={false} />
    <button
      ref="cancelBtn"
      {...action}
      look="grey"
      icon="ui/common/icon_coin"
      onClick="OnCancelBtnClicked"
      active={false}
    />
    <layout nodeRef="inputPropTipView" type="row" spacing={6} x={190} active={false} />
    <template ref="inputPropTipItem">
      <node width={72} height={80}>
        <sprite name="icon" fit={54} />
        <label name="num" y={-28} size={22} color={0xffffff} outline={ink} outlineWidth={4} />
        <sprite name="ready" frame="atlas:merge/board/ready" x={22} y={20} width={26} active={false} />
      </node>
    </template>
  </sprite>
)

const Depot = () => (
  <node ref="mergeDepotCtrl" component={MergeDepotCtrl} x={54} y={footY} width={370} height={100}>
    <sprite nodeRef="root" frame="atlas:merge/board/shelf" width={370} height={100}>
      <scroll ref="mScrollView" x={46} horizontal vertical={false} width={270} height={92}>
        <node name="view" width={270} height={92}>
          <node nodeRef="content" height={92} />
        </node>
      </scroll>
      <tap nodeRef="depotBtn" x={-136} width={92} height={92} onClick="onDepotClick">
        <sprite frame="atlas:merge/board/depot" width={78} />
      </tap>
    </sprite>
    <template ref="depotItemTemp">
      <node width={80} height={88}>
        <sprite fit={88} />
      </node>
    </template>
    <node nodeRef="fictitiousView" x={-54} y={-footY} width={750} height={1700} zIndex={10}>
      <sprite ref="depotDragItem" fit={92} active={false} />
    </node>
  </node>
)

const FootButton = (props: { x: number; icon: string; field: string; onClick?: string }) => (
  <tap ref={props.field} x={props.x} y={footY} width={100} height={100} onClick={props.onClick}>
    <sprite frame="ui/common/card" width={98} height={98} />
    <sprite frame={props.icon} width={72} />
  </tap>
)

export default () => (
  <node component={UIMergeView}>
    <sprite frame="atlas:merge/board/meadow" width={750} height={1700} />
    <node name="UITop">
      <node name="expPlace" y={700} />
    </node>
    <Strip />
    <BoardParts y={boardY} />
    <InfoBar />
    <node nodeRef="backBtn" x={-316} y={footY} width={100} height={100}>
      <sprite frame="ui/common/card" width={98} height={98} />
      <sprite frame="town/house" width={76} />
    </node>
    <CachePart x={-206} y={footY} />
    <Depot />
    <FootButton field="shopBtn" x={316} icon="atlas:merge/board/shop" onClick="onShopClick" />
    <tap nodeRef="giftBtn" x={226} y={footY} width={90} height={100} onClick="onGiftClick" active={false}>
      <label y={-38} size={20} color={0xffffff} outline={edges.orange} outlineWidth={3} />
    </tap>
    <node nodeRef="mask" width={750} height={1700} active={false}>
      <blocker />
    </node>
  </node>
)
