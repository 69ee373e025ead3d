import { type Drawing, emoji, type Pictures, stack, svg } from '../../../tools/content/draw'
import { standing, white } from '../look'

/** Shows an icon only inside of a shape: some bring their own patch of sea or sand. */
function inside(icon: Drawing, shape: string): Drawing {
  const { width, height } = icon
  return svg(
    width,
    height,
    `<clipPath id="inside">${shape}</clipPath>`,
    `<g clip-path="url(#inside)">${icon.svg}</g>`,
  )
}

const sailboat = stack(
  150,
  150,
  inside(emoji('sailboat', 150), `<path d="M16 0H134V112H16Z"/>`),
  svg(150, 150, `<ellipse cx="75" cy="112" rx="58" ry="5" fill="${white}" opacity="0.8"/>`),
)

/** What stands and walks in the town, on the loading screen as on the first map. */
export const pictures: Pictures = {
  'town/house': standing('house-with-garden', 290),
  'town/house_old': standing('derelict-house', 220),
  'town/fountain': standing('fountain', 170, 0.5),
  'town/tent': standing('tent', 130),
  'town/tree': standing('deciduous-tree', 150, 0.5),
  'town/pine': standing('evergreen-tree', 130, 0.5),
  'town/palm': standing('palm-tree', 170, 0.4),
  'town/rock': standing('rock', 80),
  'town/sunflower': standing('sunflower', 90, 0.6),
  'town/tulip': standing('tulip', 74, 0.6),
  'town/mushroom': standing('mushroom', 50, 0.6),
  'town/sailboat': sailboat,
  'town/parasol': inside(
    emoji('umbrella-on-ground', 150),
    `<path d="M0 0H131V85L131 100 124 120 114 125 102 119 66 86 58 80H0Z"/><ellipse cx="75" cy="109" rx="66" ry="25"/>`,
  ),
  'town/duck': emoji('duck', 60),
  'town/cloud': emoji('cloud', 220),
}
