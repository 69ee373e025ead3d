import { NPCRoleSkin } from '../../looks/heroine/NPCRoleSkin'
import { MoveBase } from './MoveBase'
import { Bubble } from './SpeechBubble'
import { looksOf, NpcId } from './who'

/** Shows over somebody's head that they are speaking in a conversation. */
const Marker = ({ y }: { y: number }) => (
  <sprite nodeRef="dialogQiPao" frame="atlas:people/speaks" y={y} active={false} />
)

/** A person of the town as a layout: the feet stand where the node stands. */
export function Walker({ id }: { id: NpcId }) {
  const { prefab, drawing, hasOneFigure } = looksOf[id]!
  // Not drawn until it is found to be in view, so that the town doesn't wait for people in other streets.
  const figure = (name: string) => <skeleton name={name} isSeen={false} data={`people/${drawing}`} />
  return (
    <node component={MoveBase} with={{ npcId: id }}>
      <node nodeRef="spineNode1" name={hasOneFigure ? prefab : `${prefab}1`}>
        {figure('figure')}
      </node>
      {!hasOneFigure && (
        <node nodeRef="spineNode2" name={`${prefab}2`} active={false}>
          {figure('figure')}
        </node>
      )}
      <Marker y={172} />
      <Bubble field="frame_duihua" y={158} />
    </node>
  )
}

/** The heroine in what she wears. Her figure stands around its middle. */
export const HeroineWalker = () => (
  <node component={MoveBase} with={{ npcId: NpcId.ZhuJue }}>
    <node nodeRef="spineNode1" y={66}>
      <node component={NPCRoleSkin}>
        <skeleton data="town/heroine" />
      </node>
    </node>
    <Marker y={172} />
  </node>
)
