import type { Children } from '../../engine/jsx/elements'
import { Edges } from '../../engine/widgets/Edges'
import { edges, ink } from '../../framework/widgets/look'
import { UIMergeDepotView } from './UIMergeDepotView'

const tile = 108
const gap = 12
/** Slots hang from their upper edge, and stand on a plank. */
const middle = -tile / 2
/** The colour of hints. */
const quiet = 0xa5763f

const Slot = ({ children }: { children: Children }) => (
  <node width={tile} height={141} anchorY={1}>
    {children}
  </node>
)

/** A friend who holds a slot open, or a place for one. */
const Friend = ({ n }: { n: number }) => (
  <tap name={`friend${n}`} width={104} height={130} onClick="shareBtnClick">
    <sprite name={`header${n}`} frame="prefabs:depot/seat" width={80} height={80} y={18} />
    <sprite name={`headFrame${n}`} y={18} width={100} />
    <sprite name={`zhezhao${n}`} frame="prefabs:depot/seat" width={88} height={88} y={18} />
    <sprite name={`jiahao${n}`} frame="prefabs:depot/more" y={18} width={40} />
    <label text="仓库位+1" y={-46} size={21} color={quiet} />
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
      <edges top={92}>
        <label text="点击取出物品" size={28} color={quiet} />
      </edges>
      <sprite
        nodeRef="cabinet"
        frame="prefabs:depot/cabinet"
        width={644}
        component={Edges}
        with={{ top: 122 }}
      >
        <scroll width={616} component={Edges} with={{ top: 14, bottom: 12 }}>
          <edges name="view" left={0} right={0} top={0} bottom={0}>
            <layout nodeRef="content" type="grid" columns={5} spacing={gap} padding={gap} />
          </edges>
        </scroll>
      </sprite>
      <template ref="itemTemp">
        <Slot>
          <sprite name="gezi" frame="atlas:ui/common/img_ck_gezi" y={middle} width={tile} height={tile} />
          <sprite name="img" fit={82} y={middle} />
          <sprite
            name="lock"
            frame="prefabs:depot/slot_shut"
            y={middle}
            width={tile}
            height={tile}
            active={false}
          >
            <sprite frame="ui/common/lock" width={52} />
          </sprite>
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
        <sprite frame="atlas:merge/board/plank" x={2 * (tile + gap)} y={-tile - 12} width={620} />
      </template>
      <template ref="itemEnd">
        <Slot>
          <sprite frame="ui/common/card_ready" y={middle} width={tile} height={tile} />
          <tap name="add" y={middle} width={tile} height={tile} onClick="itemEndClickEvent">
            <sprite frame="ui/common/btn_plus" width={46} y={14} />
            <sprite frame="ui/common/icon_coin" x={-26} y={-28} width={26} />
            <label name="cost" x={14} y={-28} size={25} color={ink} maxWidth={58} />
          </tap>
        </Slot>
      </template>
      <edges bottom={200} height={210}>
        <sprite nodeRef="friendsNode" frame="ui/common/inset" width={640} height={210}>
          <label text="邀请新用户或使用金币解锁仓库位" y={72} size={26} color={ink} />
          <layout name="friends" type="row" spacing={18} y={-24}>
            <Friend n={1} />
            <Friend n={2} />
            <Friend n={3} />
            <Friend n={4} />
            <Friend n={5} />
          </layout>
        </sprite>
      </edges>
      <edges bottom={44} height={112}>
        <button
          ref="inviteBtn"
          x={-164}
          width={290}
          height={112}
          look="green"
          text="邀请解锁"
          onClick="shareBtnClick"
        />
        <button ref="coinOpen" x={164} width={290} height={112} text="金币解锁" onClick="itemEndClickEvent">
          <sprite frame="ui/common/counter_light" y={70} width={172} height={50}>
            <sprite frame="ui/common/icon_coin" x={-48} width={34} />
            <label ref="coinCount" x={18} size={28} height={40} color={ink} />
          </sprite>
        </button>
      </edges>
    </sprite>
  </node>
)
