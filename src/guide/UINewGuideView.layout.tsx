import { ink } from '../framework/widgets/look'
import { HeroineFace } from '../looks/heroine/Heroine'
import { GuideHand } from './GuideHand'
import { mask_circle } from './mask_circle'
import { Hand, Hands } from './UIFingerShow.layout'
import { UINewGuideView } from './UINewGuideView'

const night = 0x2a1a3a

export default () => (
  <node component={UINewGuideView} with={{ frameBg: ['ui/common/card', 'ui/common/editbox'] }}>
    <node ref="mask" component={mask_circle} width={760} height={1760} color={night} opacity={165} />
    <node nodeRef="clickView">
      <blocker width={760} height={1750} />
    </node>
    {[0, 1].map(() => (
      <sprite nodeRef="lights" frame="atlas:merge/board/partner" width={116} active={false} />
    ))}
    <node nodeRef="content" width={600} height={150}>
      <sprite ref="frame" frame="ui/common/card" width={600} height={138} />
      <node nodeRef="head" x={-222} y={14} width={150} height={150}>
        {['mama', 'maomi', 'yule', 'guchangfeng'].map(name => (
          <sprite name={name} frame={`guide/${name}`} width={150} />
        ))}
        <HeroineFace name="normal" size={150} isFramed={false} mood="glad" />
        <HeroineFace name="doubt" size={150} isFramed={false} mood="surprised" />
      </node>
      <richtext ref="label" x={66} size={30} maxWidth={420} color={ink} />
    </node>
    <node ref="finger" component={GuideHand} active={false}>
      <node ref="click1">
        <Hand frame="guide/hand" />
        <Hand frame="guide/hand_tap" />
        <Hand frame="guide/hand" />
      </node>
      <Hands field="click2" />
      <Hands field="drag" />
      <node ref="click3">
        <sprite name="guangquan" frame="guide/ring" />
        <node name="finger">
          <Hand frame="guide/hand" />
          <Hand frame="guide/hand_tap" />
        </node>
      </node>
    </node>
    <edges left={0} right={0} top={0} height={0}>
      <button
        nodeRef="skipGuideNode"
        x={270}
        y={-160}
        width={180}
        height={68}
        text="跳过引导"
        onClick="skipGuideBtnClicked"
      />
    </edges>
  </node>
)
