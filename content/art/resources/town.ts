import { emoji, type Pictures, stack, svg } from '../../../tools/content/draw'
import { standing, white } from '../look'

/** The icon brings its own patch of sea, of which only a line of foam is wanted. */
const sailboat = stack(
  150,
  150,
  svg(
    150,
    150,
    '<clipPath id="hull"><path d="M16 0H134V112H16Z"/></clipPath>',
    `<g clip-path="url(#hull)">${emoji('sailboat', 150).svg}</g>`,
  ),
  svg(150, 150, `<ellipse cx="75" cy="112" rx="58" ry="5" fill="${white}" opacity="0.8"/>`),
)

/** What stands and walks in the town, on the loading screen as on the first map. */
export const pictures: Pictures = {
  'town/house': standing('house-with-garden', 290),
  'town/house_old': standing('derelict-house', 220),
  'town/tree': standing('deciduous-tree', 150, 0.5),
  'town/pine': standing('evergreen-tree', 130, 0.5),
  'town/sunflower': standing('sunflower', 90, 0.6),
  'town/tulip': standing('tulip', 74, 0.6),
  'town/sailboat': sailboat,
  'town/duck': emoji('duck', 60),
  'town/cloud': emoji('cloud', 220),
}
