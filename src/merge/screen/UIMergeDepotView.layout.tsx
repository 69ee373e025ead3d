import { ink } from '../../framework/widgets/look'
import { UIMergeDepotView } from './UIMergeDepotView'

const tile = 112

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
    <panel name="uiNode" width={700} height={1120} title="仓 库">
      <closeButton name="btnClose" onClick="onCloseBtnClick" />
      <label text="点击取出物品" y={470} size={28} color={ink} />
      <sprite frame="ui/common/inset" y={150} width={640} height={590} />
      <scroll y={150} width={620} height={570}>
        <node name="view" width={620} height={570}>
          <layout nodeRef="content" type="grid" columns={5} spacing={8} padding={8} />
        </node>
      </scroll>
      <template ref="itemTemp">
        <node width={tile} height={tile}>
          <sprite name="gezi" frame="atlas:ui/common/img_ck_gezi" width={tile - 6} height={tile - 6} />
          <sprite name="img" fit={84} />
          <sprite name="lock" frame="atlas:merge/board/lock" active={false} />
          <sprite name="getType" frame="atlas:common/share" x={-36} y={36} width={30} active={false} />
          <label name="img_yiguoqi" text="已过期" y={-38} size={20} color={0xc4431f} active={false} />
          <tap name="btn_i" x={38} y={38} width={44} height={44} active={false}>
            <sprite frame="atlas:merge/board/info" width={28} />
          </tap>
        </node>
      </template>
      <template ref="desk">
        <node name="desk" />
      </template>
      <template ref="itemEnd">
        <tap width={tile} height={tile} onClick="itemEndClickEvent">
          <sprite frame="atlas:ui/common/img_ck_gezi" width={tile - 6} height={tile - 6} />
          <sprite name="add" frame="ui/common/btn_plus" width={50} />
        </tap>
      </template>
      <label text="邀请新用户或使用金币解锁仓库位" y={-186} size={26} color={ink} />
      <layout nodeRef="friendsNode" type="row" spacing={14} y={-286}>
        <Friend n={1} />
        <Friend n={2} />
        <Friend n={3} />
        <Friend n={4} />
        <Friend n={5} />
      </layout>
      <button ref="inviteBtn" x={-160} y={-450} width={280} text="邀请解锁" onClick="shareBtnClick" />
      <button
        ref="coinOpen"
        x={160}
        y={-450}
        width={280}
        look="green"
        text="金币解锁"
        onClick="itemEndClickEvent"
      >
        <sprite frame="ui/common/icon_coin" x={-34} y={-66} width={34} />
        <label ref="coinCount" x={14} y={-66} size={28} color={ink} />
      </button>
    </panel>
  </node>
)
