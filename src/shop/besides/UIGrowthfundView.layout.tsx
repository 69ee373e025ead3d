import { DCList } from '../../framework/list/DCList'
import { edges, ink } from '../../framework/widgets/look'
import { Reward } from '../../rewards/RewardIcon'
import { GrowthFundItem } from './GrowthFundItem'
import { UIGrowthFundView } from './UIGrowthfundView'

const [width, height] = [698, 1328]
const pitch = 140

const Rung = () => (
  <node component={GrowthFundItem} width={626} height={pitch}>
    <node name="rung" width={626} height={pitch}>
      <sprite
        nodeRef="way"
        frame="ui/common/white"
        x={-265}
        anchorY={1}
        width={12}
        height={pitch}
        color={0xe2bd84}
      />
      <sprite
        nodeRef="gone"
        frame="ui/common/white"
        x={-265}
        anchorY={1}
        width={12}
        height={pitch}
        color={0xffa733}
      />
      <sprite ref="disc" x={-265} width={84} height={84}>
        <label ref="level" y={2} size={25} outline={0x8a3a20} outlineWidth={2} />
      </sprite>
      <sprite ref="card" x={53} width={520} height={120}>
        <Reward ref="rewards" size={72} onTile x={-192} countSize={25} />
        <Reward ref="rewards" size={72} onTile x={-78} countSize={25} />
        <sprite ref="sign" x={78} fit={46} />
        <label ref="word" x={112} anchorX={0} size={30} />
        <button ref="claim" look="green" text="领取" x={148} width={176} height={78} onClick="onClaimClick">
          <sprite nodeRef="dot" frame="ui/common/badge" x={76} y={32} width={30} height={30} />
        </button>
      </sprite>
    </node>
  </node>
)

export default () => (
  <node component={UIGrowthFundView}>
    <backdrop />
    <panel name="uiNode" y={-3} width={width} height={height} title="成长基金">
      <sprite frame="prefabs:growthFund/garden" y={474}>
        <clip width={616} height={420} y={62} round={24}>
          <sprite frame="prefabs:growthFund/gardener" x={196} y={-76} />
        </clip>
        <sprite nodeRef="sale" frame="prefabs:growthFund/sticker" x={28} y={30}>
          <label text="超值" y={22} size={30} shadow={edges.red} />
          <label text="10倍" y={-16} size={44} shadow={edges.red} />
        </sprite>
      </sprite>
      <scroll
        ref="list"
        y={-110}
        width={640}
        height={812}
        component={DCList}
        with={{ itemRenderEvent: 'onRender' }}
      >
        <node name="content" />
        <template ref="tmpPrefab">
          <Rung />
        </template>
      </scroll>
      <node nodeRef="sale" y={-584}>
        <label text="一次购买，升级就领" x={-165} y={18} size={27} color={ink} />
        <label ref="total" x={-165} y={-20} size={27} color={0xee6a3a} />
        <button ref="payBtn" look="green" x={149} width={312} height={104} guard={1} onClick="onPayClick" />
      </node>
      <closeButton onClick="onCloseBtnClick" />
    </panel>
  </node>
)
