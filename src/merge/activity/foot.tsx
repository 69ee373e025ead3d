import type { Children } from '../../engine/jsx/elements'
import { ink, white } from '../../framework/widgets/look'
import { CachePart } from '../view/board'
import { MapShowLBItem, mergeShowLB } from './mergeShowLB'
import { RankEntry } from './RankEntry'

const caption = { y: -32, size: 24, color: white, outline: ink, outlineWidth: 4 }

const Plate = (props: { width?: number; icon?: string; text: string }) => (
  <sprite frame="ui/common/card" width={props.width ?? 118} height={100}>
    <sprite frame={props.icon ?? null} y={10} fit={72} />
    <label text={props.text} {...caption} />
  </sprite>
)

/** What stands below the board: the way home, what waits, the leaderboard, gifts and the shop. */
export const ActivityFoot = (props: { children?: Children }) => (
  <layout type="row" nodeRef="foot" spacing={14}>
    <node nodeRef="backBtn" width={118} height={100}>
      <Plate icon="town/house" text="回小镇" />
    </node>
    <node width={118} height={100}>
      <CachePart x={0} y={0} />
    </node>
    {props.children}
    <node ref="rank" component={RankEntry} width={118} height={100} active={false}>
      <tap width={118} height={100} onClick="onClick">
        <Plate text="排行榜" />
        <sprite ref="picture" y={10} fit={72} />
      </tap>
    </node>
    <node ref="showLBNode" component={mergeShowLB} width={118} height={100} active={false}>
      <layout type="row" nodeRef="content" spacing={8} />
      <template ref="gift">
        <node component={MapShowLBItem} width={118} height={100}>
          <tap width={118} height={100} frame="ui/common/card" onClick="onClick">
            <sprite ref="picture" y={10} fit={72} />
            <label ref="time" {...caption} maxWidth={104} height={36} />
          </tap>
        </node>
      </template>
    </node>
    <tap ref="shopBtn" width={118} height={100} onClick="onShopClick">
      <Plate icon="atlas:merge/board/shop" text="商店" />
      <redDot tag="ShopRed" x={49} y={40} />
    </tap>
  </layout>
)
