import { DCList } from '../../framework/list/DCList'
import { edges, ink, white } from '../../framework/widgets/look'
import { room, rowHeight, UINewMergeTaskView } from './UINewMergeTaskView'

const row = { width: 636, height: rowHeight }
const card = { width: row.width, height: row.height - 12 }
const button = { x: 222, width: 172, height: 76 }
const quiet = 0xa5763f

export default () => (
  <node component={UINewMergeTaskView}>
    <backdrop />
    <panel name="uiNode" width={690} height={room.height}>
      <closeButton ref="closeBtn" onClick="onCloseBtnClicked" />
      <edges top={0}>
        <title text="建设任务" y={-8} />
        <sprite frame="ui/common/counter_light" x={-208} y={-105} width={176} height={56}>
          <sprite frame="atlas:ui/mergeItem/star" x={-76} y={4} width={76} />
          <label ref="ticketNum" x={18} size={34} color={ink} />
        </sprite>
        <label text="攒够星星，小镇就添一处新景" x={-94} y={-105} anchorX={0} size={27} color={quiet} />
      </edges>
      <scroll
        ref="scrollView"
        width={row.width + 20}
        height={room.height - room.above - room.below}
        component={DCList}
        with={{ itemRenderEvent: 'onItemRender' }}
      >
        <node name="content" />
        <template ref="tmpPrefab">
          <node {...row}>
            <sprite name="frameReady" frame="ui/common/card_ready" {...card} />
            <sprite name="frameBg" frame="ui/common/card" {...card} />
            <sprite name="frameBgLock" frame="ui/common/card_locked" {...card}>
              <sprite frame="ui/common/lock" x={-250} width={58} />
            </sprite>
            <sprite name="img" x={-242} scale={1.3} />
            <label
              name="title"
              x={-166}
              y={30}
              anchorX={0}
              width={296}
              height={48}
              size={33}
              color={ink}
              align="left"
            />
            <label name="expNum" x={-122} y={-28} anchorX={0} size={30} color={0xe0762a}>
              <sprite frame="atlas:ui/common/img_dengji" x={-22} width={44} />
            </label>
            <button name="wanchengBtn" {...button} look="green">
              <sprite frame="ui/common/badge_news" x={74} y={32} width={40} />
            </button>
            <button name="qianwangBtn" {...button} />
            <label name="btnDec" size={32} color={white} shadow={edges.orange} />
            <sprite name="img_xingxing" frame="atlas:merge/board/star_lit" x={163} y={2} width={38} />
            <label name="needTicket" x={183} anchorX={0} size={28} color={white} shadow={edges.orange} />
            <sprite name="mapTaskTag" frame="atlas:merge/board/island" x={-286} y={44} />
            <richtext name="lockTitle" x={30} width={510} height={90} size={28} color={ink} />
          </node>
        </template>
      </scroll>
      <edges nodeRef="outlook" bottom={room.below} height={room.outlook}>
        <sprite nodeRef="house" frame="town/house" y={90} width={190} />
        <label ref="outlookText" width={600} height={60} size={27} color={quiet} />
      </edges>
    </panel>
  </node>
)
