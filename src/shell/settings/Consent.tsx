import type { NodeProps } from '../../engine/jsx/elements'
import { phrase } from '../../framework/text/phrases'
import { Reading } from './Reading'

interface ConsentProps {
  /** Names of the buttons with the two answers. */
  disagree: string
  agree: string
  /** The links to the full texts, in a row above the answers. */
  children: NodeProps['children']
}

/** Says in a few words what the game keeps of its players, and asks whether they agree. */
export const Consent = ({ disagree, agree, children }: ConsentProps) => (
  <Reading title="隐私保护" text={phrase('terms.agreement')} room={330} below={210}>
    <node y={60}>{children}</node>
    <button
      name={disagree}
      look="grey"
      text="不同意"
      x={-144}
      y={-48}
      width={250}
      onClick="onDisagreeClick"
    />
    <button name={agree} look="green" text="同 意" x={144} y={-48} width={250} onClick="onAgreeClick" />
  </Reading>
)
