import { DCList } from '../../framework/list/DCList'
import { ink } from '../../framework/widgets/look'
import { Reward } from '../../rewards/RewardIcon'
import { SDHItem } from './SDHItem'
import { listTop, UISevenDayHappyView } from './UISevenDayHappyView'

const pitch = 152

const Task = () => (
  <node component={SDHItem} width={702} height={pitch}>
    <node name="task" width={702} height={pitch}>
      <sprite ref="card" frame="ui/common/card" width={702} height={136}>
        <Reward ref="rewards" size={64} onTile x={-283} countSize={24} />
        <Reward ref="rewards" size={64} onTile x={-185} countSize={24} />
        <label ref="title" x={-114} y={24} anchorX={0} size={30} maxWidth={270} color={ink} />
        <bar ref="progressBar" x={18} y={-24} width={262} height={36}>
          <label ref="bar" size={24} outline={ink} outlineWidth={3} />
        </bar>
        <button ref="button" text="前往" x={254} width={168} height={84} onClick="onBtnClicked" />
        <label ref="done" text="已领取" x={254} size={30} color={0x8d7c64} />
      </sprite>
    </node>
  </node>
)

export default () => (
  <node component={UISevenDayHappyView}>
    <blocker />
    <sprite frame="ui/common/white" width={750} height={1800} color={0xfdebcb} />
    <edges top={0} height={560}>
      <sprite frame="prefabs:sevenDays/fair" width={750} height={560} />
      <sprite frame="prefabs:sevenDays/girl" x={216} y={-40} />
      <sprite frame="prefabs:sevenDays/title" x={-130} y={92} width={440} />
      <sprite frame="ui/common/label_blue" x={-146} y={2} width={306} height={48}>
        <label ref="coolDown" size={28} />
      </sprite>
      <tap
        frame="ui/common/btn_back"
        x={-321}
        y={208}
        width={76}
        height={76}
        onClick="onCloseClickCallBack"
      />
      <tap frame="ui/common/label_blue" x={321} y={208} width={76} height={76} onClick="onHelpClickCallBack">
        <label text="?" size={44} />
      </tap>
    </edges>
    <edges top={402} height={146}>
      <sprite frame="ui/common/card" width={722} height={146} />
      <tap nodeRef="xpNode" x={-303} y={18} width={96} height={96} onClick="onHuaClicked">
        <sprite frame="prefabs:sevenDays/blossom" width={96} height={96} />
      </tap>
      <label ref="integralTotal" x={-303} y={-36} size={38} outline={0xc23168} outlineWidth={4} />
      <bar ref="integralProgressBar" x={44} y={-12} width={576} height={34} />
      <node ref="giftView" x={44} y={-12} />
    </edges>
    <template ref="giftItem">
      <node>
        <sprite name="hua" frame="prefabs:sevenDays/blossom" width={58} height={58} />
        <label name="integral" y={-38} size={25} />
        <sprite name="tick" frame="ui/common/tick" x={20} y={22} width={34} height={34} />
        <tap name="gift" frame="prefabs:sevenDays/gift1" y={62} width={80} height={80} />
      </node>
    </template>
    <edges top={566} height={120}>
      <layout nodeRef="selectView" type="row" spacing={5} />
    </edges>
    <template ref="selectBtn">
      <tap frame="prefabs:sevenDays/day" width={98} height={112}>
        <sprite name="tag" frame="ui/common/tab_chosen" y={6} width={98} height={124} />
        <label name="label" y={12} size={27} maxWidth={88} />
        <sprite name="red" frame="ui/common/badge" x={36} y={48} width={32} height={32} />
        <sprite name="lock" frame="ui/common/lock" x={34} y={46} width={32} />
      </tap>
    </template>
    <edges top={668} height={0}>
      <sprite frame="ui/common/paper" width={734} height={1200} anchorY={1} />
    </edges>
    <edges top={listTop} height={0}>
      <scroll
        ref="scrollView"
        anchorY={1}
        width={720}
        height={900}
        component={DCList}
        with={{ itemRenderEvent: 'onItemRender' }}
      >
        <node name="content" />
        <template ref="tmpPrefab">
          <Task />
        </template>
      </scroll>
    </edges>
  </node>
)
