import {
  across,
  type Drawing,
  down,
  emoji,
  glow,
  type Pictures,
  stack,
  svg,
} from '../../../tools/content/draw'
import { awning, inside, ofTown, onGround, parasol, post, type RoomLook, roof, room, shop } from '../houses'
import { standing, white } from '../look'
import { glasshouse, timber } from '../things'

const florist: RoomLook = {
  wall: ['#f2fbe2', '#d6efb4'],
  stripes: '#ffffff80',
  floor: ['#f0c28c', '#cf955a'],
}

const signboard = (icon: string) =>
  stack(
    150,
    110,
    svg(
      150,
      110,
      `<rect x="3" y="3" width="144" height="104" rx="30" fill="${down('#fffaf0', '#fdebcb')}" stroke="${timber}" stroke-width="9"/>`,
    ),
    emoji(icon, 78),
  ).shaded(4)

/** The icon brings water along, which the brook has of its own. */
const canoe = svg(
  190,
  190,
  '<clipPath id="hull"><path d="M0 0H190V86Q178 129 140 129H50Q12 129 0 86Z"/></clipPath>',
  `<ellipse cx="95" cy="132" rx="84" ry="9" fill="${white}" opacity="0.8"/>`,
  `<g clip-path="url(#hull)">${emoji('canoe', 190).svg}</g>`,
)

const flowerstand = onGround(
  210,
  190,
  stack(
    210,
    190,
    svg(
      210,
      190,
      `<path d="M20 40L8 186M190 40L202 186" stroke="#9a6233" stroke-width="11" stroke-linecap="round"/>`,
      ...[84, 162].map(
        (y, n) =>
          `<rect x="${12 - 8 * n}" y="${y}" width="${186 + 16 * n}" height="15" rx="6" fill="${timber}"/>`,
      ),
    ),
    ...['tulip', 'sunflower', 'hibiscus'].map((icon, n) => emoji(icon, 64).at((n - 1) * 58, -42)),
    ...['potted-plant', 'hyacinth', 'potted-plant'].map((icon, n) => emoji(icon, 72).at((n - 1) * 64, 32)),
  ),
)

const stall = (colour: string, ...goods: Drawing[]) =>
  onGround(
    250,
    240,
    stack(
      250,
      240,
      svg(250, 240, post(22, 50, 13, 180), post(215, 50, 13, 180)),
      ...goods,
      svg(
        250,
        240,
        `<rect x="10" y="150" width="230" height="82" rx="10" fill="${timber}"/><rect x="24" y="168" width="202" height="48" rx="6" fill="#ffffff55"/><rect y="140" width="250" height="20" rx="9" fill="${down('#f7c792', '#c98747')}"/>`,
      ),
      awning(250, 84, colour).at(0, -76),
    ),
  )

const streetlight = onGround(
  100,
  270,
  svg(
    100,
    270,
    `<circle cx="50" cy="50" r="50" fill="${glow('#fff2a8')}"/><rect x="44" y="70" width="12" height="190" rx="5" fill="${across('#5d7a86', '#3c5560')}"/><rect x="28" y="248" width="44" height="16" rx="7" fill="#3c5560"/>`,
    `<path d="M30 26H70L64 76H36Z" fill="${down('#fffbe0', '#ffd45e')}"/><path d="M22 28L50 6 78 28Z" fill="#3c5560"/><rect x="32" y="72" width="36" height="9" rx="4" fill="#3c5560"/>`,
  ),
  0.26,
)

const lifebuoy = onGround(
  130,
  170,
  stack(
    130,
    170,
    svg(
      130,
      170,
      post(28, 30, 13, 136),
      post(90, 30, 13, 136),
      `<rect x="14" y="24" width="103" height="15" rx="6" fill="${timber}"/>`,
    ),
    emoji('ring-buoy', 104).at(0, -8),
  ),
)

const lighthouse = onGround(
  240,
  460,
  svg(
    240,
    460,
    `<circle cx="120" cy="76" r="76" fill="${glow('#fff2a8')}"/>`,
    `<path d="M26 436Q40 400 120 398T214 436Q200 456 120 456T26 436Z" fill="${down('#d9d2cc', '#a59a94')}"/>`,
    `<path d="M84 118H156L178 424H62Z" fill="${across(white, '#e7dcd2')}"/>`,
    ...[158, 262, 366].map((y, n) => {
      const half = (at: number) => 36 + ((at - 118) / 306) * 22
      const end = Math.min(y + 50, 424)
      return `<path d="M${120 - half(y)} ${y}H${120 + half(y)}L${120 + half(end)} ${end}H${120 - half(end)}Z" fill="${across('#ff7a5f', '#d3432c')}" opacity="${1 - n * 0.02}"/>`
    }),
    `<path d="M106 424V394Q106 380 120 380T134 394V424Z" fill="#7a4a25"/><rect x="110" y="222" width="20" height="28" rx="10" fill="#5d86a8"/>`,
    `<rect x="72" y="104" width="96" height="18" rx="8" fill="#8f3425"/><rect x="92" y="56" width="56" height="50" fill="${down('#fffbe0', '#ffd45e')}"/><path d="M92 56V106M120 56V106M148 56V106" stroke="#8f3425" stroke-width="6"/>`,
    `<path d="M82 58Q120 4 158 58Z" fill="${down('#ff8d72', '#c73e2c')}"/><circle cx="120" cy="24" r="8" fill="#ffcf6a"/>`,
  ),
  0.42,
)

/** What is built in the flower shop and along its street. */
export const pictures: Pictures = ofTown({
  shopfloor: stack(inside(shop), 190, room(inside(shop), 190, florist), emoji('blossom', 46).at(-130, 70)),
  awning: parasol('#ff8fb0', emoji('bouquet', 86).at(-42, 74), emoji('tulip', 80).at(48, 76)),
  canoe,
  flowerstand,
  postbox: standing('postbox', 150, 0.7),
  fishstall: stall(
    '#57b7e8',
    emoji('fish', 76).at(-64, -4),
    emoji('shrimp', 62).at(6, 2),
    emoji('tropical-fish', 70).at(68, -2),
  ),
  fountain: standing('fountain', 240, 0.7),
  greenhouse: onGround(
    250,
    250,
    glasshouse('#ffffff', emoji('tulip', 40).at(-20, 24), emoji('hibiscus', 36).at(14, 26)).scaled(2.5),
  ),
  streetlight,
  shopsign: stack(
    480,
    230,
    roof(480, 150, ['#ffb3c8', '#ee7c9e']).at(0, 40),
    signboard('bouquet').at(0, -16),
  ),
  lifebuoy,
  lighthouse,
})
