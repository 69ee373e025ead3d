import type { NodeProps } from '../../engine/jsx/elements'
import { SettingUtils } from '../../framework/tables/SettingUtils'
import { edges, ink } from '../../framework/widgets/look'
import { Sway } from '../../framework/widgets/Sway'
import { UIStrengthInfoView } from './UIStrengthInfoView'

const quiet = 0xa5763f

interface WayProps extends NodeProps {
  title: string
  look: 'green' | 'blue' | 'orange'
  picture: string
  isBest?: boolean
}

/** A way to more energy: how much it gives, how to get it, and its button. */
const Way = ({ title, look, picture, isBest, children, ...rest }: WayProps) => (
  <sprite frame={isBest ? 'ui/common/card_ready' : 'ui/common/card'} width={208} height={380} {...rest}>
    <sprite frame={`ui/common/label_${look}`} y={186} width={160} height={46}>
      <label text={title} size={26} height={38} shadow={edges[look]} shadowDrop={2} />
    </sprite>
    <sprite frame={`prefabs:energy/${picture}`} y={82} />
    {children}
  </sprite>
)

const Gain = ({ ref }: { ref: string }) => (
  <label ref={ref} text="+1" y={-24} height={60} size={50} outline={0x8a4a1c} outlineWidth={4} />
)

export default () => {
  const { auto_strength_time = 120, auto_strength = 100 } = SettingUtils
  return (
    <node component={UIStrengthInfoView}>
      <backdrop />
      <node name="uiNode" y={-70}>
        <sprite
          frame="prefabs:energy/snore"
          x={196}
          y={560}
          width={56}
          component={Sway}
          with={{ byY: 14, turn: 5, seconds: 1.6 }}
        >
          <sprite frame="prefabs:energy/snore" x={38} y={48} width={38} angle={10} />
          <sprite frame="prefabs:energy/snore" x={66} y={88} width={28} angle={18} />
        </sprite>
        <sprite frame="prefabs:energy/sleeper" y={486} width={440} />
        <panel width={690} height={640} title="体力说明" titleRef="title">
          <sprite frame="ui/common/bar_track" x={8} y={206} width={376} height={46}>
            <clip width={364} height={34} round={17}>
              <sprite nodeRef="bar" frame="ui/common/bar_fill" x={-182} anchorX={0} height={34} />
            </clip>
            <label ref="amount" size={28} outline={ink} outlineWidth={3} />
          </sprite>
          <sprite nodeRef="strengthIcon" frame="ui/common/icon_energy" x={-190} y={208} width={76} />
          <layout type="row" spacing={10} y={-48} height={380}>
            <Way title="自动恢复" look="green" picture="time">
              <Gain ref="unit" />
              <label text={`每${auto_strength_time / 60}分钟`} y={-74} size={26} color={ink} />
              <sprite frame="ui/common/counter_light" y={-134} width={170} height={62}>
                <label ref="time" size={30} color={ink} />
              </sprite>
            </Way>
            <Way title="钻石充能" look="blue" picture="diamonds" isBest>
              <Gain ref="addStrengthNum" />
              <richtext ref="leftNum1" y={-74} size={26} color={ink} />
              <button
                ref="diamondBtn"
                look="blue"
                icon="ui/common/icon_diamond"
                y={-134}
                width={184}
                height={80}
                onClick="onDiamondClick"
              />
            </Way>
            <Way nodeRef="videoOffer" title="看看视频" look="orange" picture="video">
              <Gain ref="addStrengthNum1" />
              <richtext ref="leftNum2" y={-74} size={26} color={ink} />
              <button
                ref="videoBtn"
                look="green"
                text="免费"
                icon="atlas:common/adIcon"
                y={-134}
                width={184}
                height={80}
                onClick="onVideoClick"
              />
            </Way>
          </layout>
          <label text={`歇一歇也没关系，体力会自己长到${auto_strength}点`} y={-274} size={26} color={quiet} />
          <closeButton onClick="onCloseBtnClick" />
        </panel>
      </node>
    </node>
  )
}
