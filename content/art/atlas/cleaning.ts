import { emoji, type Pictures } from '../../kit/draw'
import { ball, down } from '../../kit/fills'
import type { Gradient } from '../../kit/panel'
import { chainOf } from '../look'
import { part, shine, steel, timber, together } from '../things'

const rag = part(
  `<path d="M12 22Q30 12 50 18T90 14Q84 40 88 66Q74 90 50 82T14 84Q18 52 12 22Z" fill="${down('#ffc48a', '#f0783c')}"/>`,
  '<path d="M20 30Q34 22 50 27T80 24Q77 42 80 60M20 30Q23 52 22 73Q36 70 52 73" fill="none" stroke="#fff3e0" stroke-width="5" stroke-linecap="round"/>',
  `<path d="M88 66Q74 90 50 82Q56 60 88 66Z" fill="${down('#ffe3c4', '#ffc48a')}"/><path d="M34 40Q40 52 36 64M56 36Q62 46 58 56" fill="none" stroke="#d9602c" stroke-width="3.500" stroke-linecap="round" opacity="0.500"/>`,
)
const hose = part(
  `<path d="M74 68C74 86 22 88 22 66S70 40 72 60 34 74 36 62 56 52 60 58" fill="none" stroke="#2f8a3c" stroke-width="11" stroke-linecap="round"/>`,
  `<path d="M74 68C74 86 22 88 22 66S70 40 72 60 34 74 36 62 56 52 60 58" fill="none" stroke="#6fd05a" stroke-width="6" stroke-linecap="round"/>`,
  `<path d="M22 64C16 46 28 34 44 30" fill="none" stroke="#2f8a3c" stroke-width="11" stroke-linecap="round"/><path d="M22 64C16 46 28 34 44 30" fill="none" stroke="#6fd05a" stroke-width="6" stroke-linecap="round"/>`,
  `<path d="M42 22 64 14 68 26 48 38Z" fill="${down('#ffe08a', '#e3a02e')}"/><path d="M63 11 71 9 76 26 68 29Z" fill="#f5673f"/>`,
  `<circle cx="84" cy="12" r="4" fill="#6cc6f5"/><circle cx="90" cy="22" r="5" fill="#6cc6f5"/><circle cx="84" cy="30" r="3.500" fill="#6cc6f5"/>`,
)
const spray = part(
  `<path d="M34 46Q34 38 42 36V28H60V36Q70 38 70 50V84Q70 92 62 92H42Q34 92 34 84Z" fill="${down('#fff6a8', '#f7cf3a')}"/>`,
  `<path d="M36 12H62Q68 12 68 18V28H40V22H30V14Z" fill="${down('#ff9f7a', '#e8552e')}"/><path d="M40 28Q40 36 32 40L30 36Q35 32 35 28Z" fill="#e8552e"/>`,
  `<rect x="38" y="56" width="28" height="22" rx="6" fill="#ffffff" opacity="0.85"/>`,
  `<circle cx="20" cy="12" r="3.500" fill="#8fd8ff"/><circle cx="16" cy="20" r="4.500" fill="#8fd8ff"/><circle cx="22" cy="27" r="3" fill="#8fd8ff"/>`,
  shine(60, 44, 10),
)
const vacuum = part(
  `<path d="M70 52C92 40 84 10 58 14 36 18 34 40 30 62" fill="none" stroke="#6b5a7a" stroke-width="7" stroke-linecap="round"/>`,
  `<path d="M30 58 22 80" stroke="${steel}" stroke-width="0"/><path d="M30 56 22 80" stroke="#a9b8c9" stroke-width="7" stroke-linecap="round"/><path d="M6 82H34Q38 82 38 86V91H6Q3 91 3 88Z" fill="#6b5a7a"/>`,
  `<path d="M46 84V66Q46 46 68 46T94 68V84Z" fill="${down('#ff9fae', '#e0456a')}"/><circle cx="60" cy="84" r="9" fill="${ball('#6c6480', '#3b3450')}"/><circle cx="84" cy="84" r="7" fill="${ball('#6c6480', '#3b3450')}"/>`,
  `<circle cx="70" cy="64" r="8" fill="#ffffff" opacity="0.85"/>`,
)
const sweeper = part(
  `<ellipse cx="50" cy="66" rx="44" ry="24" fill="#5b6a86"/><ellipse cx="50" cy="56" rx="44" ry="26" fill="${down('#ffffff', '#c3d6ec')}"/>`,
  `<ellipse cx="50" cy="50" rx="26" ry="14" fill="#3d4a66"/><circle cx="41" cy="49" r="4.500" fill="#7ff0e0"/><circle cx="59" cy="49" r="4.500" fill="#7ff0e0"/><path d="M45 56q5 4 10 0" fill="none" stroke="#7ff0e0" stroke-width="2.500" stroke-linecap="round"/>`,
  `<path d="M12 76 4 86M16 80 12 92M88 76 96 86M84 80 88 92" stroke="#f5a13a" stroke-width="4" stroke-linecap="round"/>`,
)

const drill = part(
  `<path d="M2 33 26 29V41L2 37Z" fill="${steel}"/><rect x="24" y="25" width="14" height="20" rx="4" fill="#8795a8"/>`,
  `<path d="M36 18H76Q90 18 90 34T76 52H36Z" fill="${down('#ffd35c', '#f0952a')}"/>`,
  `<path d="M60 50H80L86 80H64Z" fill="${down('#6c6480', '#3b3450')}"/><rect x="54" y="78" width="38" height="14" rx="5" fill="${down('#ffd35c', '#f0952a')}"/>`,
  `<path d="M58 52H64L62 62H56Z" fill="#f5673f"/><path d="M48 27H70M48 35H70" stroke="#c9681a" stroke-width="4" stroke-linecap="round"/>`,
)
const bench = together(
  part(
    `<path d="M14 60H24V94H14ZM76 60H86V94H76Z" fill="${down('#a9683a', '#7d4a24')}"/><rect x="20" y="74" width="60" height="8" fill="#8a5530"/>`,
    `<rect x="4" y="48" width="92" height="16" rx="5" fill="${timber}"/>`,
  ),
  emoji('hammer', 40).at(-26, -20),
  emoji('carpentry-saw', 44).at(6, -20),
  emoji('clamp', 34).at(32, -10),
)

const foam = part(
  ...(
    [
      [14, 46, 10],
      [28, 41, 12],
      [46, 44, 13],
      [64, 41, 12],
      [80, 46, 11],
      [90, 38, 7],
      [8, 34, 6],
      [72, 24, 6],
    ] as const
  ).map(
    ([x, y, r]) => `<circle cx="${x}" cy="${y}" r="${r}" fill="${ball('#ffffff', '#f3e9ff', '#c3b3f0')}"/>`,
  ),
)

const toothed = (x: number, y: number, radius: number, colours: Gradient) => {
  const teeth = [0, 45, 90, 135].map(
    angle =>
      `<rect x="${x - radius * 0.2}" y="${y - radius * 1.25}" width="${radius * 0.4}" height="${radius * 2.5}" rx="${radius * 0.12}" fill="${colours[1]}" transform="rotate(${angle} ${x} ${y})"/>`,
  )
  const disc = `<circle cx="${x}" cy="${y}" r="${radius}" fill="${down(...colours)}"/><circle cx="${x}" cy="${y}" r="${radius * 0.4}" fill="#6b4a2a"/>`
  return teeth.join('') + disc
}
const gears = part(
  toothed(36, 38, 25, ['#ffe08a', '#e3a02e']),
  toothed(70, 70, 17, ['#f2f6fb', '#9fb0c3']),
  toothed(76, 30, 11, ['#ffb79c', '#e8633c']),
)

export const pictures: Pictures = {
  ...chainOf(
    'cleaning/clean',
    rag.scaled(0.84),
    emoji('bucket', 88),
    emoji('gloves', 90),
    hose,
    spray,
    emoji('broom', 96),
    together(emoji('water-pistol', 92), emoji('sweat-droplets', 36).at(-32, -30)),
    vacuum,
    sweeper,
    together(emoji('robot', 84).at(-6, 6), emoji('broom', 62).at(26, 10), emoji('sparkles', 34).at(-32, -32)),
  ),
  ...chainOf(
    'cleaning/tool',
    emoji('wrench', 80),
    emoji('screwdriver', 86),
    emoji('hammer', 90),
    emoji('carpentry-saw', 92),
    emoji('clamp', 90),
    drill,
    emoji('toolbox', 94),
    emoji('ladder', 98),
    bench,
  ),
  ...chainOf(
    'cleaning/bath',
    emoji('soap', 78),
    emoji('sponge', 84),
    emoji('toothbrush', 88),
    emoji('lotion-bottle', 94),
    emoji('mirror', 94),
    emoji('shower', 96),
    emoji('bathtub', 96),
    together(emoji('bathtub', 92).at(0, 9), foam, emoji('duck', 40).at(-4, -20)),
  ),
  ...chainOf(
    'cleaning/gear',
    emoji('nut-and-bolt', 74),
    emoji('hook', 84),
    emoji('chains', 86),
    emoji('gear', 88),
    emoji('magnet', 90),
    emoji('wheel', 94),
    gears,
    emoji('mantelpiece-clock', 98),
  ),
}
