import { definePiece } from '../../engine/jsx/elements'
import { UIRedTag } from '../registers/UIRedTag'

definePiece('redDot', ({ tag, ...rest }) => (
  <node component={UIRedTag} with={{ curName: tag }} {...rest}>
    <sprite nodeRef="hot" frame="ui/common/badge" width={34} height={34} active={false} />
  </node>
))

declare module '../../engine/jsx/elements' {
  interface Elements {
    /** The part that defines the dot of this tag says when it is shown. */
    redDot: NodeProps & { tag: string }
  }
}
