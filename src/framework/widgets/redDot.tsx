import { definePiece } from '../../engine/jsx/elements'
import { UIRedTag } from '../registers/UIRedTag'

definePiece('redDot', ({ tag, ...place }) => (
  <node component={UIRedTag} with={{ curName: tag }} {...place}>
    <sprite nodeRef="hot" frame="ui/common/badge" width={34} height={34} active={false} />
  </node>
))

declare module '../../engine/jsx/elements' {
  interface Elements {
    /** Comes and goes as the part that has defined the dot of this tag says. */
    redDot: NodeProps & { tag: string }
  }
}
