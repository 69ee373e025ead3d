import { plates } from '../../drawings/ui'
import { areas, meadow, puff, world } from '../../drawings/worldmap'
import { drawn, emoji, type Pictures, svg } from '../../kit/draw'
import { glow } from '../../kit/fills'

/** The areas of the world, as one sees them from the helicopter. */
export const pictures: Pictures = {
  'worldMap/world': world.detailed(0.8),
  'worldMap/meadow': meadow.detailed(1.2),
  'worldMap/puff': puff.detailed(1.2),
  'worldMap/label_shut': drawn(plates.label_grey),
  'worldMap/gift': emoji('wrapped-gift', 120).shaded(3),
  'worldMap/shine': svg(150, 150, `<circle cx="75" cy="75" r="74" fill="${glow('#fff1a8')}"/>`).detailed(1),
  ...Object.fromEntries(
    Object.entries(areas).map(([id, picture]) => [`worldMap/area${id}`, picture.detailed(1.5)]),
  ),
}
