import { Edges } from '../../engine/widgets/Edges'
import { edges, ink } from '../../framework/widgets/look'
import { MapCamera } from './MapCamera'
import { MapEntries } from './MapEntries'
import { MapStarCtrl } from './MapStarCtrl'
import { UIMapView } from './UIMapView'

const art = (name: string) => `atlas:map/${name}`

const fullScreen = { left: 0, right: 0, top: 0, bottom: 0 }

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
          <node nodeRef="content" />
        </scroll>
      </edges>
      <node nodeRef="viewPoint" />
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
      <MapEntries side="left" />
      <MapEntries side="right" />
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
