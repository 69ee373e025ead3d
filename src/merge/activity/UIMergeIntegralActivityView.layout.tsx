import { ink } from '../../framework/widgets/look'
import { BoardRows } from '../screen/BoardRows'
import { InfoBar } from '../screen/InfoBar'
import { Card, Cards, height, orderRow, stripY } from '../screen/strip'
import { BoardParts } from '../view/board'
import { ActivityFoot } from './foot'
import { mergeIntegralActivityTask } from './mergeIntegralActivityTask'
import { PhotoEntry } from './PhotoEntry'
import { SceneryPart, TitlePart, TrimmingPart } from './Scenery'
import { UIMergeIntegralActivityView } from './UIMergeIntegralActivityView'

const pointsHeight = 118

const Orders = () => (
  <node ref="mergeTaskCtrl" component={mergeIntegralActivityTask} y={stripY}>
    <layout {...orderRow}>
      <node width={148} height={height}>
        <tap
          nodeRef="btnIntegral"
          frame="ui/common/card"
          y={(pointsHeight - height) / 2 + 9}
          width={136}
          height={pointsHeight}
          onClick="OnClickIntegralBtnClicked"
        >
          <label ref="integralNum" y={-30} size={34} color={ink} maxWidth={120} />
          <sprite ref="xpNode" y={20} width={58} />
          <sprite nodeRef="hongdian" frame="ui/common/badge" x={58} y={50} width={30} height={30} />
        </tap>
      </node>
      <Cards />
    </layout>
    <template ref="taskItemTemp">
      <Card />
    </template>
  </node>
)

const Photo = () => (
  <node ref="photo" component={PhotoEntry} width={190} height={100} active={false}>
    <tap frame="ui/common/card" width={190} height={100} onClick="OnPhotoBtnClicked">
      <sprite frame="prefabs:activities/piece" x={-58} width={62} />
      <label text="拼图" x={32} y={24} size={26} color={ink} />
      <bar ref="progressBar" x={32} y={-16} width={112} height={38}>
        <label ref="propgressLabel" size={24} outline={ink} outlineWidth={3} />
      </bar>
    </tap>
  </node>
)

export default () => (
  <node component={UIMergeIntegralActivityView}>
    <SceneryPart />
    <node component={BoardRows}>
      <node nodeRef="strip">
        <Orders />
        <TitlePart onClick="onEventHelpBtn" />
      </node>
      <node nodeRef="bar">
        <InfoBar />
      </node>
      <ActivityFoot>
        <Photo />
      </ActivityFoot>
    </node>
    <BoardParts y={-80} />
    <TrimmingPart />
    <node nodeRef="mask" width={750} height={1700} active={false}>
      <blocker />
    </node>
  </node>
)
