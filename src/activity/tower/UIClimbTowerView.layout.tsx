import { ink } from '../../framework/widgets/look'
import { Reward } from '../../rewards/RewardIcon'
import { TowerFloor } from './TowerFloor'
import { UIClimbTowerView } from './UIClimbTowerView'

/** Its foot is at 0. */
const Floor = () => (
  <node component={TowerFloor}>
    <sprite nodeRef="shine" frame="ui/award/rays" y={110} width={560} height={560} />
    <sprite ref="picture" anchorY={0} />
    <Reward ref="rewards" size={84} y={110} countSize={30} />
    <Reward ref="rewards" size={84} y={110} countSize={30} />
    <sprite ref="plate" width={220} height={46}>
      <label ref="title" y={1} size={26} />
    </sprite>
  </node>
)

export default () => (
  <node component={UIClimbTowerView}>
    <blocker />
    <edges bottom={0} height={1624}>
      <sprite frame="prefabs:tower/behind" width={750} height={1624} />
    </edges>
    <edges bottom={302} height={0}>
      <node ref="stack" />
    </edges>
    <edges bottom={0} height={1624}>
      <sprite frame="prefabs:tower/before" width={750} height={1624} />
    </edges>
    <edges bottom={330} height={0}>
      <sway x={-318} turn={3} seconds={2}>
        <sprite frame="prefabs:tower/tree" anchorY={0} />
      </sway>
      <sway x={330} turn={-3} seconds={2}>
        <sprite frame="prefabs:tower/tree" anchorY={0} />
      </sway>
    </edges>
    <edges bottom={188} height={0}>
      <sprite frame="prefabs:tower/broom" x={322} y={70} anchorY={0.4} width={120} height={120} />
      <sprite frame="prefabs:tower/girl" x={266} anchorY={0} />
    </edges>
    <template ref="floor">
      <Floor />
    </template>
    <edges top={40} height={90}>
      <tap frame="ui/common/btn_back" x={-321} width={76} height={76} onClick="onBackClicked" />
      <label ref="heading" size={50} outline={0xe0502e} outlineWidth={6} maxWidth={480} />
      <tap frame="ui/common/label_blue" x={321} width={76} height={76} onClick="onHelpBtnClicked">
        <label text="?" size={44} />
      </tap>
    </edges>
    <edges top={150} height={208}>
      <sprite frame="ui/common/card" width={706} height={208} />
      <layout type="row" spacing={8} x={-200} y={66}>
        <label text="当前清扫楼层:" size={27} color={ink} />
        <label ref="swept" size={36} color={0xe0502e} />
      </layout>
      <sprite frame="ui/common/counter" x={232} y={66} width={200} height={44}>
        <label ref="time" size={24} maxWidth={180} />
      </sprite>
      <bar ref="progress" x={0} y={-24} width={560} height={32} />
      <node ref="gifts" y={-24} />
      <node ref="finished" y={-24}>
        <sprite frame="ui/common/tick" x={-190} width={50} />
        <label text="礼物都领到啦，楼里亮堂堂的！" x={20} size={28} color={ink} />
      </node>
    </edges>
    <template ref="gift">
      <node>
        <tap name="tile" frame="ui/common/tile" width={80} height={80}>
          <sprite name="picture" fit={62} />
        </tap>
        <sprite name="tick" frame="ui/common/tick" x={30} y={32} width={34} height={34} />
        <sprite name="dot" frame="ui/common/badge" x={32} y={34} width={30} height={30} />
        <label name="floors" y={-56} size={22} color={ink} />
      </node>
    </template>
    <edges bottom={40} height={140}>
      <node ref="fixedGroup">
        <sprite frame="ui/common/card" x={-234} width={212} height={104}>
          <label text="下一层清扫：" y={22} size={24} color={ink} />
          <layout type="row" spacing={4} y={-18}>
            <sprite ref="nextIcon" width={34} height={34} />
            <label ref="nextPrice" size={30} color={ink} />
          </layout>
        </sprite>
        <button look="green" text="" x={118} width={440} height={122} onClick="OnCommonClearBtn">
          <sprite frame="prefabs:tower/broom" x={-140} width={70} />
          <label text="清 扫" x={-52} y={2} size={42} shadow={0x3c8a1f} />
          <layout type="row" spacing={4} x={104}>
            <sprite ref="commonIcon" width={42} height={42} />
            <label ref="commonPrice" size={34} outline={0x3c8a1f} outlineWidth={3} />
          </layout>
        </button>
      </node>
      <node ref="loopGroup">
        <sprite frame="ui/common/card" y={84} width={460} height={52}>
          <label ref="loopHint" size={25} color={ink} />
        </sprite>
        <button look="orange" text="" x={-172} width={320} height={116} onClick="onOneClearBtn">
          <label text="清扫1次" y={20} size={34} shadow={0xc9681a} />
          <layout type="row" spacing={4} y={-22}>
            <sprite ref="oneIcon" width={34} height={34} />
            <label ref="onePrice" size={28} outline={0x8a431b} outlineWidth={3} />
          </layout>
        </button>
        <button look="green" text="" x={172} width={320} height={116} onClick="onTenClearBtn">
          <label text="清扫10次" y={20} size={34} shadow={0x3c8a1f} />
          <layout type="row" spacing={4} y={-22}>
            <sprite frame="ui/common/icon_diamond" width={34} height={34} />
            <label ref="tenPrice" size={28} outline={0x3c8a1f} outlineWidth={3} />
          </layout>
        </button>
      </node>
    </edges>
  </node>
)
