import type { Children } from '../../engine/jsx/elements'
import { Edges } from '../../engine/widgets/Edges'
import { edges, ink } from '../../framework/widgets/look'
import { UIMergeDepotView } from './UIMergeDepotView'

const tile = 104
/** Friends and buttons, below the slots. */
const footHeight = 440
/** Slots hang from their upper edge, and stand on a plank. */
const middle = -tile / 2
const Slot = ({ children }: { children: Children }) => (
  <node width={tile} height={tile + 30} anchorY={1}>
    {children}
  </node>
)

/** A friend who holds a slot open, or a place for one. */
const Friend = ({ n }: { n: number }) => (
  <tap name={`friend${n}`} width={104} height={120} onClick="shareBtnClick">
    <sprite name={`header${n}`} frame="ui/common/inset" width={78} height={78} y={12} />
    <sprite name={`headFrame${n}`} y={12} width={96} />
    <sprite name={`zhezhao${n}`} frame="ui/common/inset" width={82} height={82} y={12} />
    <sprite name={`jiahao${n}`} frame="ui/common/btn_plus" y={12} width={44} />
    <label text="仓库位+1" y={-46} size={20} color={ink} />
  </tap>
)

export default () => (
  <node component={UIMergeDepotView}>
    <backdrop />
    <sprite nodeRef="uiNode" frame="ui/common/paper" y={15} width={700} height={865}>
      <blocker />
      <edges top={-35} height={86}>
        <title text="仓 库" />
      </edges>
      <closeButton name="btnClose" onClick="onCloseBtnClick" />
      <edges top={90}>
        <label text="点击取出物品" size={28} color={ink} />
      </edges>
      <sprite frame="ui/common/inset" width={640} component={Edges} with={{ top: 115, bottom: footHeight }} />
      <scroll width={620} component={Edges} with={{ top: 125, bottom: footHeight + 10 }}>
        <edges name="view" left={0} right={0} top={0} bottom={0}>
          <layout nodeRef="content" type="grid" columns={5} spacing={5.5} padding={8} />
        </edges>
      </scroll>
      <template ref="itemTemp">
        <Slot>
          <sprite name="gezi" frame="atlas:ui/common/img_ck_gezi" y={middle} width={tile} height={tile} />
          <sprite name="img" fit={82} y={middle} />
          <sprite name="lock" frame="atlas:merge/board/lock" y={middle} active={false} />
          <sprite name="getType" frame="atlas:common/share" x={-34} y={-18} width={30} active={false} />
          <label
            name="img_yiguoqi"
            text="已过期"
            y={middle - 34}
            size={20}
            color={0xffffff}
            shadow={edges.red}
            active={false}
          />
          {/* No button: its area would reach over the item. */}
          <node name="btn_i" x={32} y={-20} width={48} height={48} active={false}>
            <sprite frame="atlas:merge/board/info" x={2} y={2} width={28} />
          </node>
        </Slot>
      </template>
      <template ref="desk">
        <sprite frame="atlas:merge/board/plank" x={219} y={-114} />
      </template>
      <template ref="itemEnd">
        <Slot>
          <sprite frame="atlas:ui/common/img_ck_gezi" y={middle} width={tile} height={tile} />
          <tap name="add" y={middle} width={tile} height={tile} onClick="itemEndClickEvent">
            <sprite frame="ui/common/btn_plus" width={48} y={12} />
            <sprite frame="ui/common/icon_coin" x={-24} y={-32} width={24} />
            <label name="cost" x={12} y={-32} size={22} color={ink} maxWidth={56} />
          </tap>
        </Slot>
      </template>
      <edges bottom={0} height={footHeight}>
        <label ref="waysLabel" text="邀请新用户或使用金币解锁仓库位" y={180} size={26} color={ink} />
        <layout nodeRef="friendsNode" type="row" spacing={14} y={90}>
          <Friend n={1} />
          <Friend n={2} />
          <Friend n={3} />
          <Friend n={4} />
          <Friend n={5} />
        </layout>
        <button ref="inviteBtn" x={-160} y={-82} width={280} text="邀请解锁" onClick="shareBtnClick" />
        <button
          ref="coinOpen"
          x={160}
          y={-82}
          width={280}
          look="green"
          text="金币解锁"
          onClick="itemEndClickEvent"
        >
          <sprite frame="ui/common/icon_coin" x={-34} y={-70} width={34} />
          <label ref="coinCount" x={14} y={-70} size={28} color={ink} />
        </button>
      </edges>
    </sprite>
  </node>
)
