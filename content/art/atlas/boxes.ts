import { emoji, type Pictures } from '../../kit/draw'
import { down } from '../../kit/fills'
import { chainOf } from '../look'
import { closedChest, part, shine, together } from '../things'

const tail = `<path d="M6 94 34 62M4 72 24 52M28 96 46 76" stroke="#ffc23d" stroke-width="6" stroke-linecap="round"/>`
const jar = `<path d="M32 22H68V30Q82 36 82 50V80Q82 92 70 92H30Q18 92 18 80V50Q18 36 32 30Z" fill="${down('#d8f4ff', '#7fb8e8')}"/>`
const cork = `<rect x="30" y="10" width="40" height="16" rx="5" fill="${down('#d99a5b', '#a9683a')}"/>`

export const pictures: Pictures = {
  ...chainOf(
    'boxes/chest',
    closedChest(['#e0a566', '#b37440'], ['#dbe4ee', '#94a5b8']).scaled(0.86),
    closedChest(['#c98550', '#8f5428'], ['#ffe08a', '#e3a02e']).scaled(0.92),
    closedChest(['#9fb6cc', '#647d98'], ['#ffffff', '#c3d0de']).scaled(0.95),
    closedChest(['#7fd0a0', '#2f8f68'], ['#ffffff', '#c3d0de']),
    together(
      closedChest(['#ff8f7a', '#c9302c'], ['#ffe9a0', '#f0a92e']),
      emoji('glowing-star', 36).at(0, -32),
    ),
  ),
  ...chainOf(
    'boxes/coffer',
    together(
      closedChest(['#ffe3ec', '#f0a0b8'], ['#ffffff', '#e8d4dc']).scaled(0.86),
      emoji('spiral-shell', 30).at(-26, -20),
    ),
    together(
      closedChest(['#8fd8ff', '#3a8fd0'], ['#ffffff', '#c3d0de']).scaled(0.92),
      emoji('anchor', 32).at(26, 22),
    ),
    together(
      closedChest(['#5d6fb8', '#2f3a78'], ['#ffe08a', '#e3a02e']).scaled(0.95),
      emoji('parrot', 40).at(24, -26),
    ),
    together(closedChest(['#ffb37a', '#f0693c'], ['#d8fff4', '#7fd8c4']), emoji('coral', 42).at(-28, -24)),
    together(closedChest(['#7ff0dc', '#1f9f9a'], ['#ffe9a0', '#f0a92e']), emoji('crown', 46).at(0, -34)),
  ),
  ...chainOf(
    'boxes/experience',
    emoji('star', 74),
    together(emoji('star', 60).at(-18, -12), emoji('star', 66).at(16, 12)),
    together(emoji('glowing-star', 84).at(8, -8), part(tail)),
    together(
      part(jar),
      emoji('star', 34).at(-12, 20),
      emoji('star', 36).at(12, 22),
      emoji('star', 32).at(-2, 2),
      emoji('star', 26).at(14, -2),
      part(shine(28, 38, 30), cork),
    ),
    together(emoji('trophy', 92), emoji('glowing-star', 40).at(0, -14)),
  ),
}
