import { DCList } from '../../framework/list/DCList'
import { edges, ink, white } from '../../framework/widgets/look'
import { UINewMergeTaskView } from './UINewMergeTaskView'

const star = 'atlas:ui/mergeItem/star'
const row = { width: 560, height: 168 }
const card = { width: row.width - 8, height: row.height - 14 }
const button = { x: 136, y: -30, width: 230, height: 76 }
const letters = { y: button.y, color: white, shadow: edges.orange }

export default () => (
  <node component={UINewMergeTaskView}>
    <backdrop />
    <panel name="uiNode" width={640} height={1040} title="建设任务">
      <closeButton ref="closeBtn" onClick="onCloseBtnClicked" />
      <layout type="row" spacing={8} y={428}>
        <sprite frame={star} width={48} />
        <label ref="ticketNum" size={38} color={ink} />
      </layout>
      <scroll
        ref="scrollView"
        y={-44}
        width={row.width + 20}
        height={884}
        component={DCList}
        with={{ itemRenderEvent: 'onItemRender' }}
      >
        <node name="content" />
        <template ref="tmpPrefab">
          <node {...row}>
            <sprite name="frameBg" frame="ui/common/card" {...card} />
            <sprite name="frameBgLock" frame="ui/common/inset" {...card} />
            <sprite name="img" x={-206} />
            <label
              name="title"
              x={-146}
              y={38}
              anchorX={0}
              width={400}
              height={44}
              size={32}
              color={ink}
              align="left"
            />
            <label name="expNum" x={-104} y={-28} anchorX={0} size={30} color={ink}>
              <sprite frame="atlas:ui/common/img_dengji" x={-22} width={40} />
            </label>
            <button name="wanchengBtn" {...button} look="green" />
            <button name="qianwangBtn" {...button} />
            <label name="btnDec" size={32} {...letters} />
            <sprite
              name="img_xingxing"
              frame="atlas:merge/board/star_lit"
              x={164}
              y={button.y + 2}
              width={38}
            />
            <label name="needTicket" x={188} anchorX={0} size={30} {...letters} />
            <sprite name="mapTaskTag" frame="atlas:merge/board/island" x={-246} y={46} />
            <richtext name="lockTitle" width={480} height={90} size={30} color={ink} />
          </node>
        </template>
      </scroll>
      <node nodeRef="emptyLine">
        <sprite frame="town/house" y={90} width={190} />
        <label ref="emptyText" y={-60} size={32} color={ink} />
      </node>
    </panel>
  </node>
)
