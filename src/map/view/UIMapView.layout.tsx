import { Edges } from '../../engine/widgets/Edges'
import { UIRedTag } from '../../framework/registers/UIRedTag'
import { edges, ink } from '../../framework/widgets/look'
import { AlterDirection, MapDialogAlter } from '../MapDialogAlter'
import { Site } from './BuildingSite'
import { CloudLock } from './CloudLock'
import { MapCamera } from './MapCamera'
import { MapEntries } from './MapEntries'
import { MapStarCtrl } from './MapStarCtrl'
import { TaskEntry } from './TaskButton'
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
    <edges nodeRef="root" left={0} right={0} top={0} bottom={0}>
      <edges ref="camera" component={MapCamera} left={0} right={0} top={0} bottom={0}>
        <scroll name="mainScrollView" horizontal hasBar={false} component={Edges} with={fullScreen}>
          <node nodeRef="content" />
        </scroll>
      </edges>
      <node nodeRef="viewPoint" />
      <node nodeRef="mapMask" width={750} height={1700} active={false}>
        <blocker />
      </node>

      <MapEntries side="left" />
      <MapEntries side="right" />
      <MapEntries side="top" />
      <MapEntries side="bottom" />
      <edges
        nodeRef="taskFrame"
        left={24}
        bottom={46}
        width={146}
        height={156}
        component={MapDialogAlter}
        with={{ direction: AlterDirection.Down }}
      >
        <TaskEntry />
      </edges>
      <edges
        nodeRef="mergeFrame"
        right={12}
        bottom={28}
        width={200}
        height={196}
        component={MapDialogAlter}
        with={{ direction: AlterDirection.Down }}
      >
        <tap name="mergebbb" nodeRef="mergeBtn" frame={art('boardPlate')} onClick="onMergeBtnClick">
          <sprite frame="atlas:entry/board" y={37} width={126} />
          <label text="合 成" y={-45} size={42} shadow={edges.orange} />
          {/* Playing on takes energy, so there is no red dot. */}
          <node component={UIRedTag} with={{ curName: 'MegerRed' }} x={80} y={76}>
            <sprite nodeRef="hot" frame="ui/common/label_blue" width={24} height={24} active={false} />
          </node>
        </tap>
      </edges>
    </edges>
    <sprite ref="renderSpriteNode" />
    <template ref="starPrefab">
      <Star />
    </template>
    <template ref="lockPrefab">
      <node component={CloudLock}>
        <tap width={260} height={150} onClick="onClick">
          <sprite frame={art('star_locked')}>
            <label ref="num" x={20} y={4} width={104} height={40} size={26} color={ink} />
          </sprite>
        </tap>
      </node>
    </template>
    <template ref="sitePrefab">
      <Site />
    </template>
  </node>
)
