import { build } from '../../src/engine/jsx/build'
import { UIManager } from '../../src/framework/windows/UIManager'
import { looksOf } from '../../src/map/people/who'

const moves = ['1_aside', '2_aside', '1_walk', '2_walk', '1_idle', '1_guzhang', '1_wave', '2_idle']

/** Everybody in the town, and all that they do. */
const showPeople = () => {
  const all = Object.values(looksOf).flatMap(({ prefab, drawing, size = 1 }, row) =>
    moves.map((move, column) => (
      <node x={column * 90 - 315} y={690 - row * 101} scale={0.66 / size}>
        <skeleton data={`people/${drawing}`} animation={prefab + move} loop />
      </node>
    )),
  )
  const sheet = build(
    <node>
      <sprite frame="ui/common/white" width={750} height={1700} color={0xb4dd7f} />
      {all}
    </node>,
  )
  UIManager.Instance.CanvasNode!.addChild(sheet, 4000)
}

export const people = { people: showPeople }
