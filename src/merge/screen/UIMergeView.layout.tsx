import { Edges } from '../../engine/widgets/Edges'
import { edges, ink } from '../../framework/widgets/look'
import { BoardParts, CachePart, FootText } from '../view/board'
import { BoardRows } from './BoardRows'
import { InfoBar } from './InfoBar'
import { MergeDepotCtrl } from './MergeDepotCtrl'
import { Strip } from './strip'
import { UIMergeView } from './UIMergeView'

/** The middle of the board. */
const boardY = -80

const Depot = () => (
  <node ref="mergeDepotCtrl" component={MergeDepotCtrl} x={164} width={408} height={100}>
    <sprite nodeRef="root" frame="atlas:merge/board/shelf" width={408} height={100}>
      <clip width={300} height={92} component={Edges} with={{ left: 96, right: 12 }}>
        <edges left={5} width={250} height={80}>
          {[-85, 0, 85].map(x => (
            <sprite frame="atlas:merge/board/slot" x={x} width={80} height={78} opacity={150} />
          ))}
        </edges>
        <label
          ref="emptyText"
          text="用不上的，拖到这里"
          height={40}
          size={24}
          align="left"
          outline={ink}
          outlineWidth={4}
          component={Edges}
          with={{ left: 12, right: 2 }}
        />
      </clip>
      <scroll ref="mScrollView" x={42} horizontal vertical={false} width={300} height={92}>
        <node name="view" width={300} height={92}>
          <node nodeRef="content" height={92} />
        </node>
      </scroll>
      <tap nodeRef="depotBtn" x={-155} width={92} height={92} onClick="onDepotClick">
        <sprite frame="atlas:merge/board/depot" y={8} width={70} />
        <FootText text="仓库" />
      </tap>
    </sprite>
    <template ref="depotItemTemp">
      <sprite frame="atlas:merge/board/plate" width={80} height={78}>
        <sprite fit={86} />
      </sprite>
    </template>
    <node nodeRef="fictitiousView" width={750} height={1700} zIndex={10}>
      <sprite ref="depotDragItem" fit={92} active={false} />
    </node>
  </node>
)

export default () => (
  <node component={UIMergeView}>
    <sprite frame="atlas:merge/board/meadow" width={750} height={1700} />
    <node name="UITop">
      <node nodeRef="expPlace" x={-220} y={700} />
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
          <sprite frame="town/house" y={8} width={74} />
          <FootText text="回小镇" />
        </node>
        <CachePart x={-210} y={0} />
        <Depot />
        <tap ref="shopBtn" x={-102} width={100} height={100} onClick="onShopClick">
          <sprite frame="ui/common/card" width={98} height={98} />
          <sprite frame="atlas:merge/board/shop" y={8} width={70} />
          <FootText text="商店" />
          <redDot tag="ShopRed" x={40} y={40} />
        </tap>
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
    <BoardParts y={boardY} tray="atlas:merge/board/tray" />
    <node nodeRef="mask" width={750} height={1700} active={false}>
      <blocker />
    </node>
  </node>
)
