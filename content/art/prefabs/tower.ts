import { towerScene, towerTree } from '../../drawings/events/tower'
import { heroine, moves } from '../../drawings/heroine'
import { counter, label } from '../../drawings/ui'
import { drawn, emoji, type Pictures } from '../../kit/draw'

const { behind, before } = towerScene()

/** The scenery around the tower, and the labels of its floors. */
export const pictures: Pictures = {
  'tower/behind': drawn(behind).detailed(1),
  'tower/before': drawn(before).detailed(1),
  'tower/label_green': drawn(label('green')),
  'tower/label_orange': drawn(label('orange')),
  'tower/label_brown': drawn(counter(false, 42)),
  'tower/broom': emoji('broom', 80),
  'tower/tree': drawn(towerTree()),
  'tower/girl': drawn(heroine({ hair: 'plaits', clothes: 'farm', mood: 'laugh' }, moves.idle(0))).scaled(
    0.36,
  ),
}
