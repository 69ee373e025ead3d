import { Clip } from '../engine/widgets/Clip'
import { ink } from '../framework/widgets/look'
import { VerticalType } from '../framework/windows/UIAdapter'
import { HeroineFace } from '../looks/heroine/Heroine'
import { MapDialogAlter } from '../map/MapDialogAlter'
import { UITopView } from './UITopView'

interface WalletProps {
  name: string
  icon: string
  /** How much of its square a slim icon fills, from the left. */
  iconRoom?: number
  /** Field that gets the number's label. */
  number: string
  x: number
  width: number
  onClick: string
}

const iconWidth = 56
/** How far the icon sticks out of its counter. */
const outside = 16
const plusWidth = 34
/** The gap between the number and what is beside it. */
const air = 5

/** A counter that leads to where there is more of it. Its icon comes first, since rewards fly there. */
const Wallet = ({ name, icon, iconRoom = iconWidth, number, x, width, onClick }: WalletProps) => {
  const left = iconRoom - outside + air - width / 2
  const right = width / 2 - plusWidth - air + 3
  return (
    <tap name={name} frame="ui/common/counter" x={x} width={width} height={48} onClick={onClick}>
      <sprite name="icon" frame={icon} x={iconWidth / 2 - outside - width / 2} width={iconWidth} />
      <counter ref={number} x={(left + right) / 2} width={right - left} height={44} size={30} />
      <sprite name="plus" frame="ui/common/btn_plus" x={width / 2 - plusWidth / 2 + 3} width={plusWidth} />
    </tap>
  )
}

export default () => (
  <node component={UITopView}>
    {/* The bar moves within this strip, which stays at the upper edge of the window. */}
    <edges left={0} right={0} top={0} height={0}>
      <adapter
        nodeRef="root"
        component={MapDialogAlter}
        width={750}
        height={100}
        vertical
        verticalType={VerticalType.Top}
        verticalDistance={8}
        verticalRatio={0.1}
      >
        <tap nodeRef="header" x={-322} width={84} height={92} onClick="headerBtnClick">
          <sprite
            name="header_icon"
            frame="top/portrait"
            width={78}
            height={78}
            component={Clip}
            with={{ round: 39 }}
          />
          <HeroineFace name="face" size={78} active={false} />
          <sprite ref="headFrame" width={104} />
          <sprite
            name="red_point"
            frame="ui/common/badge"
            x={34}
            y={34}
            width={26}
            height={26}
            active={false}
          />
        </tap>

        <tap name="level" x={-230} width={84} height={92} onClick="levelBtnClick">
          <sprite nodeRef="levelContainer" frame="top/level">
            <sprite ref="levelRate" frame="top/experience" fill="radial" fillRange={0} />
            <label ref="levelLabel" width={54} height={34} size={26} shadow={0xa8431c} shadowDrop={2} />
          </sprite>
          <skeleton nodeRef="spineNode" data="top/stars" animation="shine" loop active={false} />
        </tap>

        <Wallet
          name="strength"
          icon="ui/common/icon_energy"
          iconRoom={43}
          number="strengthNum"
          x={-110}
          width={140}
          onClick="strengthBtnClick"
        />
        <label ref="strengthCd" x={-111} y={-40} size={24} outline={ink} outlineWidth={3} active={false} />
        <Wallet
          name="coin"
          icon="ui/common/icon_coin"
          number="coinNum"
          x={75}
          width={184}
          onClick="coinBtnClick"
        />
        <Wallet
          name="diamond"
          icon="ui/common/icon_diamond"
          number="diamondNum"
          x={277}
          width={178}
          onClick="diamondBtnClick"
        />
        <node name="levelFinger" x={-254} y={20} />
      </adapter>
    </edges>
  </node>
)
