import { dressingRoom, garden, podium } from '../../drawings/dressing'
import { qualityTones } from '../../drawings/events/stage'
import { clothesIcon } from '../../drawings/heroine'
import { paper } from '../../drawings/ui'
import { mix } from '../../kit/colours'
import { drawn, emoji, type Pictures, stack } from '../../kit/draw'
import { penned } from '../look'

/** The tile below a thing, in the colour of its quality. */
const cells = qualityTones.map(([light, dark], quality) => {
  const look = { fill: [light, mix(light, dark, 0.4)] as [string, string], edge: dark, depth: 7 }
  return [`profile/cell_${quality}`, drawn(paper(26, { ...look, size: [164, 144] }))] as const
})

const disc = (size: number) => drawn(paper(size / 2, { depth: 7, size: [size, size] }))
/** An arrow around half a circle. */
const turn = penned(64, '#f08a24', 'M2 3.6C2.4 6.4 5 8 7.6 6.2C8.8 5.2 8.8 3.8 8.4 2.6M.8 5L2 3L3.8 4.4', 1.5)
const pen = penned(60, '#c9681a', 'M2 8L2.6 5.8L6.8 1.6L8.4 3.2L4.2 7.4ZM5.8 2.6L7.4 4.2', 1)

/** The player's card, and the room in which the heroine dresses. */
export const pictures: Pictures = {
  'profile/garden': drawn(garden()).detailed(1.3),
  'profile/room': drawn(dressingRoom()).detailed(1.3),
  'profile/podium_rose': drawn(podium(['#ffb7cc', '#ff8fb4'])).detailed(1.5),
  'profile/podium_lilac': drawn(podium(['#dccdff', '#b79cf4'])).detailed(1.5),
  ...Object.fromEntries(cells),
  'profile/chosen': drawn(
    paper(30, { fill: ['#fff1c8', '#ffe29a'], rim: '#ff9a2e', edge: '#ffd76a', depth: 0, size: [176, 156] }),
  ),
  'profile/turn_left': stack(88, 88, disc(88), turn),
  'profile/turn_right': stack(88, 88, disc(88), turn.mirrored()),
  'profile/edit': stack(88, 88, disc(88), pen),
  'profile/dress': stack(112, 112, disc(112), drawn(clothesIcon('wisteria')).within(78).at(0, -2)),
  'profile/level': emoji('star', 92).shaded(),
  'profile/way': drawn(
    paper(16, { fill: ['#8a5c38', '#8a5c38'], rim: '#8a5c38', edge: '#8a5c38', depth: 0 }),
  ),
}
