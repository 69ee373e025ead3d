import { edges, ink } from '../../framework/widgets/look'
import { BoardParts, CachePart } from '../view/board'
import { BoardRows } from './BoardRows'
import { MergeDepotCtrl } from './MergeDepotCtrl'
import { MergePropDes } from './MergePropDes'
import { Strip } from './strip'
import { UIMergeView } from './UIMergeView'

/** The middle of the board. */
const boardY = -80

const action = { x: 288, width: 130, height: 70 }

const InfoBar = () => (
  <sprite ref="propDes" component={MergePropDes} frame="ui/common/card" width={722} height={80}>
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
  <node ref="mergeDepotCtrl" component={MergeDepotCtrl} x={164} width={408} height={100}>
    <sprite nodeRef="root" frame="atlas:merge/board/shelf" width={408} height={100}>
      <scroll ref="mScrollView" x={46} horizontal vertical={false} width={308} height={92}>
        <edges name="view" left={0} right={0} height={92}>
          <node nodeRef="content" height={92} />
        </edges>
      </scroll>
      <tap nodeRef="depotBtn" x={-155} width={92} height={92} onClick="onDepotClick">
        <sprite frame="atlas:merge/board/depot" width={78} />
      </tap>
    </sprite>
    <template ref="depotItemTemp">
      <node width={80} height={88}>
        <sprite fit={88} />
      </node>
    </template>
    <node nodeRef="fictitiousView" width={750} height={1700} zIndex={10}>
      <sprite ref="depotDragItem" fit={92} active={false} />
    </node>
  </node>
)

const FootButton = (props: { x: number; icon: string; field: string; onClick?: string }) => (
  <tap ref={props.field} x={props.x} width={100} height={100} onClick={props.onClick}>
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
    <node component={BoardRows}>
      <node nodeRef="strip">
        <Strip />
      </node>
      <node nodeRef="bar">
        <InfoBar />
      </node>
      <node nodeRef="foot">
        <node nodeRef="backBtn" x={-318} width={100} height={100}>
          <sprite frame="ui/common/card" width={98} height={98} />
          <sprite frame="town/house" width={76} />
        </node>
        <CachePart x={-210} y={0} />
        <Depot />
        <FootButton field="shopBtn" x={-102} icon="atlas:merge/board/shop" onClick="onShopClick" />
        <tap
          nodeRef="giftBtn"
          frame="atlas:showLB/icon/gift"
          x={-104}
          fit={80}
          onClick="onGiftClick"
          active={false}
        >
          <label y={-36} size={20} color={0xffffff} outline={edges.orange} outlineWidth={3} />
        </tap>
      </node>
    </node>
    {/* Above its rows, so that items can be dragged over them. */}
    <BoardParts y={boardY} />
    <node nodeRef="mask" width={750} height={1700} active={false}>
      <blocker />
    </node>
  </node>
)
