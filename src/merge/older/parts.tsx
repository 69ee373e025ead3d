import { UIRedTag } from '../../framework/registers/UIRedTag'
import { ink } from '../../framework/widgets/look'
import Finger from '../../guide/UIFingerShow.layout'
import { Action, coin, diamond, film, Time } from '../screen/InfoBar'
import { MergeInfoCtrl } from './MergeInfoCtrl'
import { MergeItem } from './MergeItem'
import { UIMergeEffItem } from './UIMergeEffItem'

// What the older cells look like, for a layout that places them. None does at present.

const art = (name: string) => `atlas:merge/board/${name}`

export const Cell = () => (
  <node component={MergeItem}>
    <node nodeRef="content">
      <sprite ref="sprite" fit={84} />
      <node nodeRef="coolDown" active={false}>
        <sprite frame={art('cover')} fill="radial" />
      </node>
      <sprite nodeRef="bubbleNode" frame={art('bubble')} active={false} />
      <sprite nodeRef="lockNode" frame={art('lock')} x={26} y={-26} active={false} />
      <sprite nodeRef="readyIcon" frame={art('ready')} x={34} y={34} active={false} />
    </node>
    <sprite nodeRef="selectNode" frame={art('select')} active={false} />
  </node>
)

/** Its place is at the foot of a cell. */
export const Light = () => (
  <node component={UIMergeEffItem}>
    <node nodeRef="effNode" active={false}>
      <skeleton
        ref="effNode1"
        data="atlas:merge/uitx_merge_shengchan"
        animation="uitx_merge_shengchan"
        loop
      />
    </node>
  </node>
)

const text = { x: -222, anchorX: 0, width: 340, align: 'left' } as const

export const Panel = () => (
  <sprite component={MergeInfoCtrl} frame="ui/common/card" width={722} height={84}>
    <label nodeRef="resetWordNode" text="点击道具查看详情" size={25} color={ink} />
    <node nodeRef="infoContent" width={722} height={84}>
      <sprite ref="icon" x={-288} fit={72} />
      <richtext ref="title" {...text} y={18} height={34} size={25} color={0xc9561f} />
      <label ref="des" {...text} height={34} size={25} color={ink} />
    </node>
    <layout ref="bbb" type="row" spacing={8} x={343} anchorX={1} height={70}>
      <Action field="accDiamond" look="green" icon={diamond} caption="加速" onClick="onDiamond">
        <node ref="hot" component={UIRedTag} with={{ isInRedManamger: false }} x={38} y={30}>
          <sprite nodeRef="hot" frame="ui/common/badge" width={34} height={34} active={false} />
        </node>
      </Action>
      <Action field="accVideo" icon={film} caption="加速" onClick="onVideo" />
      <Action field="bubbleVideo" look="green" icon={film} onClick="onVideo">
        <Time />
      </Action>
      <Action field="bubbleDiamond" look="green" icon={diamond} onClick="onDiamond">
        <Time />
      </Action>
      <button ref="unlock" width={95} height={70} onClick="onUnlock" active={false} />
      <Action field="sell" look="red" icon={coin} caption="出售" onClick="onSell" />
      <Action field="cancel" look="grey" icon={coin} caption="撤回" onClick="onCancel" />
    </layout>
    <template ref="recordFingerPre">
      <Finger />
    </template>
  </sprite>
)
