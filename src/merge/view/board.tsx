import { edges, ink } from '../../framework/widgets/look'
import Finger from '../../guide/UIFingerShow.layout'
import { Checkerboard } from './Checkerboard'
import { BottomEffectView, TopEffectView } from './effects'
import { MergeActivityCommonItem } from './MergeActivityCommonItem'
import { MergeBoxItem } from './MergeBoxItem'
import { MergeCacheCtrl } from './MergeCacheCtrl'
import { MergeCobwebItem } from './MergeCobwebItem'
import { MergeCommonItem } from './MergeCommonItem'
import { MergeFlowerpotItem } from './MergeFlowerpotItem'

const art = (name: string) => `atlas:merge/board/${name}`

/** Items keep some air around them in their cell. */
const iconSize = 84

/** What all free items have. */
const commonParts = (
  <node>
    <sprite nodeRef="glow" frame={art('glow')} active={false} />
    <sprite ref="greenBg" frame={art('wanted')} width={100} height={100} active={false} />
    <sprite ref="selectNode" active={false} />
    <sprite ref="icon" fit={iconSize} />
    <node nodeRef="cooldown" active={false}>
      <sprite name="left" frame={art('cover')} fill="radial" />
    </node>
    <sprite nodeRef="bubble" frame={art('bubble')} active={false} />
    <sprite nodeRef="lock" frame={art('lock')} x={26} y={-26} active={false} />
    <bar ref="progress" y={-40} width={84} height={18} inset={3} active={false} />
    <sprite nodeRef="taskReady" frame={art('ready')} x={34} y={34} active={false} />
  </node>
)

const frames = { selectSp: art('select'), greySelectSp: art('select_grey') }

/** The board with the templates of its cells, on its tray and between its effects. Its middle is that of the tray. */
export const BoardParts = ({ y, tray }: { y: number; tray?: string }) => (
  <node y={y}>
    <sprite ref="tray" frame={tray ?? null} />
    <node ref="bottomEffectView" component={BottomEffectView}>
      <template ref="dropEffect">
        <skeleton data="atlas:merge/uitx_merge_luodi" />
      </template>
    </node>
    <node ref="checkerboardView" component={Checkerboard}>
      <template ref="itme_box">
        <node component={MergeBoxItem}>
          <sprite ref="icon" />
        </node>
      </template>
      <template ref="item_cobweb">
        <node component={MergeCobwebItem}>
          <sprite ref="ground" />
          <sprite nodeRef="selectNode" frame={frames.selectSp} active={false} />
          <sprite ref="icon" fit={iconSize} />
          <sprite ref="web" />
        </node>
      </template>
      <template ref="item_common">
        <node component={MergeCommonItem} with={frames}>
          {commonParts}
        </node>
      </template>
      <template ref="item_activity">
        <node
          component={MergeActivityCommonItem}
          with={{ ...frames, smallBubble: art('speech'), bigBubble: art('speech_wide') }}
        >
          {commonParts}
          <sprite ref="inputPropsBubble" active={false} />
          <template ref="item">
            <sprite fit={28}>
              <sprite name="tick" frame={art('ready')} y={-21} width={18} />
              <label y={-21} size={19} color={ink} />
            </sprite>
          </template>
        </node>
      </template>
      <template ref="item_flowerpot">
        <node component={MergeFlowerpotItem} with={{ normalIcon: art('slot') }}>
          <sprite ref="icon" fit={[96, 190]} />
          <sprite ref="icon1" x={-22} y={26} fit={44} />
          <sprite ref="icon2" x={22} y={26} fit={44} />
        </node>
      </template>
      <node ref="fictitiousView" zIndex={2000} />
      <template ref="recordFingerPre">
        <Finger />
      </template>
    </node>
    <node ref="effectView" component={TopEffectView}>
      <template ref="productionEffect">
        <skeleton data="atlas:merge/uitx_merge_shengchan" animation="uitx_merge_shengchan" loop />
      </template>
      <template ref="selfDropEffect">
        <skeleton data="atlas:merge/uitx_merge_zidongdiaoluo" animation="uitx_merge_zidongdiaoluo" loop />
      </template>
      <template ref="mergeEffect">
        <skeleton data="atlas:merge/uitx_merge_hecheng" />
      </template>
      <template ref="chargeEffect">
        <skeleton data="atlas:merge/uitx_merge_boom" />
      </template>
      <template ref="xieEffect">
        <skeleton data="atlas:merge/uitx_shandian_xie" animation="uitx_shandian_xie" loop />
      </template>
      <template ref="zhiEffect">
        <skeleton data="atlas:merge/uitx_shandian_zhi" animation="uitx_shandian_zhi" loop />
      </template>
      <template ref="shandianEffect">
        <skeleton data="atlas:merge/uitx_shandian" animation="animation" loop />
      </template>
    </node>
  </node>
)

/** What a button below the board leads to. */
export const FootText = ({ text }: { text: string }) => (
  <label text={text} y={-34} height={34} size={24} outline={ink} outlineWidth={4} />
)

/** The holding area. `mergeCacheCtrl` of the screen gets its node. */
export const CachePart = ({ x, y }: { x: number; y: number }) => (
  <node nodeRef="mergeCacheCtrl" x={x} y={y} width={100} height={100} component={MergeCacheCtrl}>
    <sprite frame="ui/common/card" width={100} height={100} />
    <sprite name="spine" nodeRef="spine" frame="atlas:merge/effect/flash" width={120} active={false} />
    <sprite nodeRef="emptySign" frame="atlas:showLB/icon/gift" fit={58} opacity={60} />
    <sprite ref="content" y={8} fit={64} />
    <FootText text="待领取" />
    <sprite name="badge" frame="ui/common/badge" x={40} y={40} width={44} height={34}>
      <label ref="cacheNum" size={24} maxWidth={36} shadow={edges.red} />
    </sprite>
  </node>
)
