import type { Point } from '../../engine/Node'
import { Edges } from '../../engine/widgets/Edges'
import { edges, ink } from '../../framework/widgets/look'
import { MapCamera } from './MapCamera'
import { MapStarCtrl } from './MapStarCtrl'
import { Town } from './Town'
import { UIMapView } from './UIMapView'

const side = 2800
/** A place in the picture of the land, counted from its upper left corner. */
const at = (x: number, y: number): Point => ({ x: x - side / 2, y: side / 2 - y })
const art = (name: string) => `atlas:map/${name}`

const fullScreen = { left: 0, right: 0, top: 0, bottom: 0 }

const Land = () => (
  <node>
    {[0, 1, 2, 3].map(n => (
      // They overlap a little: no line may show between them.
      <sprite
        frame={art(`ground_${n}`)}
        {...at(700 + 1400 * (n % 2), 700 + 1400 * Math.floor(n / 2))}
        width={1401}
        height={1401}
      />
    ))}
    <sprite frame={art('inn')} {...at(450, 1960)} anchorY={0} />
    <sprite frame={art('shop')} {...at(1420, 1800)} anchorY={0} />
    <sprite frame={art('bakery')} {...at(2340, 1780)} anchorY={0} />
  </node>
)

/** Those who live there, and what never stands still. */
const Life = () => (
  <node>
    <skeleton ref="heroine" data="town/heroine" animation="idle" loop {...at(640, 2120)} scale={1.2} />
    <skeleton data="town/rabbit" animation="idle" loop {...at(545, 2150)} scale={0.8} />
    <sway {...at(950, 2560)} byY={7} turn={4} seconds={2.2}>
      <sprite frame="town/sailboat" width={190} />
    </sway>
    <sway {...at(2560, 2560)} byX={-90} byY={8} seconds={7}>
      <sprite frame="town/sailboat" width={150} />
    </sway>
    <sway {...at(400, 2590)} byX={60} byY={-6} seconds={4}>
      <sprite frame="town/duck" width={64} />
    </sway>
    <sway {...at(1170, 1500)} byX={-60} byY={-70} seconds={9}>
      <sprite frame="town/duck" width={50} />
    </sway>
    <sway {...at(180, 120)} byX={130} seconds={13}>
      <sprite frame="town/cloud" width={330} opacity={235} />
    </sway>
    <sway {...at(1900, 90)} byX={-160} seconds={16}>
      <sprite frame="town/cloud" width={380} opacity={235} />
    </sway>
    <sway {...at(2700, 1390)} byX={-90} seconds={12}>
      <sprite frame="town/cloud" width={260} opacity={235} />
    </sway>
  </node>
)

const Star = () => (
  <node component={MapStarCtrl}>
    <tap y={40} width={130} height={110} onClick="clickEvent">
      <node nodeRef="content">
        <sprite nodeRef="noramlNode" frame={art('star_build')} />
        <sprite nodeRef="ticketNode" frame={art('star_price')}>
          <label name="num" x={24} y={4} width={64} height={46} size={34} color={ink} />
        </sprite>
        <sprite nodeRef="levelNode" frame={art('star_locked')}>
          <label name="num" x={20} y={4} width={104} height={40} size={26} color={ink} />
        </sprite>
      </node>
    </tap>
    <sprite nodeRef="hot" frame="ui/common/badge" x={70} y={65} width={34} height={34} active={false}>
      <label text="!" y={1} size={26} bold />
    </sprite>
  </node>
)

export default () => (
  <node component={UIMapView}>
    <edges name="root" left={0} right={0} top={0} bottom={0}>
      <edges ref="camera" component={MapCamera} left={0} right={0} top={0} bottom={0}>
        <scroll ref="mainScrollView" horizontal hasBar={false} component={Edges} with={fullScreen}>
          <node nodeRef="content">
            <node nodeRef="map" width={side} height={side}>
              <Land />
              <node ref="town" component={Town}>
                <template ref="spark">
                  <sprite frame="atlas:merge/effect/spark" />
                </template>
              </node>
              <Life />
              <node nodeRef="starLayer" />
            </node>
          </node>
        </scroll>
      </edges>
      <node nodeRef="mapMask" width={750} height={1700} active={false}>
        <blocker />
      </node>

      <tap
        nodeRef="settingBtn"
        frame="ui/common/card"
        width={96}
        height={96}
        component={Edges}
        with={{ right: 18, top: 150 }}
        onClick="onSettingBtnClick"
      >
        <sprite frame={art('settings')} width={66} />
      </tap>
      <tap
        name="taskBtn"
        frame="ui/common/card"
        width={150}
        height={150}
        component={Edges}
        with={{ left: 28, bottom: 54 }}
        onClick="onTaskBtnClick"
      >
        <sprite frame={art('tasks')} y={22} width={88} />
        <sprite frame="atlas:ui/mergeItem/star" x={-28} y={-44} width={40} />
        <label ref="ticketNum" x={22} y={-44} width={56} height={40} size={32} color={ink} />
        <redDot tag="TaskRed" x={62} y={62} />
      </tap>
      <tap
        name="mergebbb"
        nodeRef="mergeBtn"
        frame="ui/common/card_orange"
        width={190}
        height={160}
        component={Edges}
        with={{ right: 28, bottom: 54 }}
        onClick="onMergeBtnClick"
      >
        <sprite frame={art('toolbox')} y={20} width={104} />
        <label text="合 成" y={-50} size={36} shadow={edges.orange} />
        <redDot tag="MegerRed" x={82} y={66} />
      </tap>
    </edges>
    <template ref="starPrefab">
      <Star />
    </template>
  </node>
)
