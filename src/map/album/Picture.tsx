import type { NodeProps } from '../../engine/jsx/elements'
import { Spin } from '../../framework/widgets/Spin'
import { PhotoPicture, photoSide } from './PhotoPicture'

interface PictureProps extends NodeProps {
  /** What is called with a tap on the next piece, which only large pictures point out. */
  onNext?: string
}

/** A photo of the album, in its own size. */
export const Picture = ({ onNext, ...rest }: PictureProps) => (
  <node component={PhotoPicture} {...rest}>
    <sprite frame="ui/common/white" width={photoSide} height={photoSide} color={0xfff0d2} />
    <sprite ref="pic" width={photoSide} height={photoSide} />
    <sprite nodeRef="waiting" frame="ui/common/spinner" width={56} component={Spin} />
    <node ref="hLine" />
    <node ref="vLine" />
    <node ref="cover" />
    {!!onNext && (
      <node ref="next" active={false}>
        <tap frame="prefabs:activities/piece" y={16} width={48} onClick={onNext} />
        <label text="下一块" y={-19} size={19} color={0xd9571f} />
      </node>
    )}
    <template ref="mark">
      <label text="?" size={52} shadow={0xd97a3a} shadowDrop={2} />
    </template>
  </node>
)
