import { edges, ink } from '../../framework/widgets/look'
import { Reward } from '../../rewards/RewardIcon'
import { BoardRows } from '../screen/BoardRows'
import { InfoBar } from '../screen/InfoBar'
import { BoardParts } from '../view/board'
import { ActivityFoot } from './foot'
import { MergePackCtrl } from './MergePackCtrl'
import { SceneryPart, TitlePart, TrimmingPart } from './Scenery'
import { UIMergeActivityView } from './UIMergeActivityView'

const panelHeight = 144
const panelY = 76

const LevelPanel = () => (
  <sprite
    ref="packView"
    component={MergePackCtrl}
    frame="ui/common/card"
    y={panelY}
    width={550}
    height={panelHeight}
  >
    <sprite ref="marker" x={-211} y={4} width={100} height={100}>
      <label ref="grade" size={32} y={2} maxWidth={80} outline={0x5c1f1f} outlineWidth={4} />
    </sprite>
    <sprite ref="icon" x={-137} y={26} fit={50} />
    <label ref="xpNum" x={-106} y={26} anchorX={0} size={30} maxWidth={170} color={ink} />
    <bar ref="progressBar" x={-38} y={-20} width={222} height={40} />
    <sprite ref="xpNode" y={-14} width={62} />
    <sprite frame="ui/common/inset_small" x={175} y={3} width={176} height={122} />
    <label ref="title" x={175} y={47} size={22} maxWidth={160} color={0xa8672a} />
    <layout type="row" nodeRef="reward" x={175} y={-12} spacing={4} />
    <label nodeRef="fullLevel" text="已满级" x={175} y={-12} size={34} color={0xd9571f} />
    <tap
      nodeRef="receiveBtn"
      frame="ui/common/btn_green"
      x={175}
      y={-30}
      width={150}
      height={52}
      onClick="OnReceiveBtnClicked"
    >
      <label text="可领取" y={2} size={26} shadow={edges.green} />
    </tap>
    <sprite frame="ui/common/counter" y={72} width={232} height={40}>
      <sprite frame="prefabs:activities/clock" x={-92} width={34} />
      <label ref="time" x={16} size={25} maxWidth={170} />
    </sprite>
    <template ref="rewardItem">
      <Reward size={56} onTile countSize={22} />
    </template>
  </sprite>
)

export default () => (
  <node component={UIMergeActivityView}>
    <SceneryPart />
    <node component={BoardRows}>
      <node nodeRef="strip">
        <TitlePart isWide onClick="onHelpBtnClicked" />
        <LevelPanel />
      </node>
      <node nodeRef="bar">
        <InfoBar />
      </node>
      <ActivityFoot />
    </node>
    <BoardParts y={-80} />
    <TrimmingPart />
    <node nodeRef="mask" width={750} height={1700} active={false}>
      <blocker />
    </node>
  </node>
)
