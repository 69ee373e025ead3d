import {
  across,
  ball,
  type Drawing,
  down,
  emoji,
  type Pictures,
  stack,
  svg,
} from '../../../tools/content/draw'
import { counter, inn, inside, ofTown, onGround, post, type RoomLook, roof, room } from '../houses'
import { white } from '../look'
import { timber } from '../things'

const lounge: RoomLook = { wall: ['#fff3d6', '#ffe3b0'], stripes: '#ffd79a70', floor: ['#e0a468', '#bd7c42'] }

const bedroom: RoomLook = {
  wall: ['#dff3fb', '#bfe6f5'],
  stripes: '#ffffff70',
  floor: ['#e0a468', '#bd7c42'],
}

const rug = (width: number, colour: string) =>
  svg(
    width,
    16,
    `<ellipse cx="${width / 2}" cy="8" rx="${width / 2}" ry="8" fill="${colour}"/><ellipse cx="${width / 2}" cy="8" rx="${width / 2 - 14}" ry="4.500" fill="#ffffff60"/>`,
  )

/** A round window with the sea in it. */
const seaWindow = stack(
  130,
  130,
  svg(
    130,
    130,
    `<circle cx="65" cy="65" r="61" fill="${down('#aee6fa', '#dff6fb')}"/>`,
    `<path d="M5 76H125A61 61 0 0 1 5 76Z" fill="${down('#63c8e8', '#3aa3d2')}"/>`,
    `<path d="M24 92q9 -6 18 0t18 0M72 100q8 -5 16 0t16 0" fill="none" stroke="${white}" stroke-width="4" stroke-linecap="round" opacity="0.8"/>`,
  ),
  emoji('sailboat', 44).at(18, 2),
  svg(
    130,
    130,
    `<path d="M65 6V124M6 65H124" stroke="${white}" stroke-width="7"/><circle cx="65" cy="65" r="59" fill="none" stroke="${timber}" stroke-width="12"/>`,
  ),
).shaded(3)

const sail = svg(
  300,
  300,
  post(144, 0, 14, 300),
  `<path d="M166 20Q286 120 270 236H166Z" fill="${down(white, '#ffe9c4')}"/>`,
  `<path d="M168 62L210 62M168 146H258" stroke="#ff8a5f" stroke-width="20"/>`,
  `<path d="M138 56Q52 140 44 236H138Z" fill="${down('#fff8ea', '#ffdca6')}"/>`,
  `<path d="M158 2H214L198 18 214 34H158Z" fill="${down('#ff8a68', '#e8502f')}"/>`,
)

/** Plants in a row on a strip of earth. */
function bed(width: number, icons: string[], size: number): Drawing {
  const earth = svg(
    width,
    size,
    `<ellipse cx="${width / 2}" cy="${size - 12}" rx="${width / 2}" ry="15" fill="${down('#b98253', '#8d5c35')}"/>`,
  )
  const pitch = (width - 50) / (icons.length - 1)
  return stack(
    width,
    size,
    earth,
    ...icons.map((icon, n) => emoji(icon, size * 0.78).at(25 + n * pitch - width / 2, n % 2 ? -4 : -12)),
  )
}

const pump = onGround(
  150,
  170,
  stack(
    150,
    170,
    svg(
      150,
      170,
      `<path d="M70 60Q24 56 14 22" fill="none" stroke="#b93a2a" stroke-width="11" stroke-linecap="round"/><circle cx="14" cy="20" r="10" fill="${ball('#ffcf6a', '#e08a2c')}"/>`,
      `<path d="M82 66Q122 60 122 96" fill="none" stroke="${down('#f4705a', '#c73e2c')}" stroke-width="17" stroke-linecap="round"/>`,
      `<rect x="54" y="40" width="38" height="120" rx="12" fill="${across('#ff8d72', '#c73e2c')}"/><rect x="44" y="148" width="58" height="18" rx="8" fill="#a8321f"/>`,
      `<circle cx="73" cy="36" r="17" fill="${ball('#ffa68f', '#c73e2c')}"/><path d="M122 104v22" stroke="#63c8e8" stroke-width="9" stroke-linecap="round"/>`,
    ),
    emoji('bucket', 62).at(46, 50),
  ),
)

const steps = svg(
  180,
  110,
  ...[0, 1, 2, 3].map(n => {
    const inset = 22 - n * 7
    return `<rect x="${inset}" y="${n * 26}" width="${180 - 2 * inset}" height="30" rx="7" fill="${down('#f0bd83', '#b9763d')}"/><rect x="${inset + 6}" y="${n * 26 + 3}" width="${168 - 2 * inset}" height="5" rx="2.500" fill="#ffffff70"/>`
  }),
)

const lantern = onGround(
  110,
  230,
  stack(
    110,
    230,
    svg(110, 230, post(28, 10, 13, 214), post(30, 16, 62, 11)),
    emoji('red-paper-lantern', 88).at(24, -42),
  ),
)

/** What is built in the sailing inn and around it. */
export const pictures: Pictures = ofTown({
  floor: stack(inside(inn), 180, room(inside(inn), 180, lounge), rug(190, '#f0805f').at(-20, 78)),
  door: emoji('door', 158),
  bell: counter(170, '#f7d9a8', emoji('bellhop-bell', 74).at(0, -38)),
  window: stack(inside(inn), 170, room(inside(inn), 170, bedroom), seaWindow.at(100, -14)),
  bed: emoji('bed', 168),
  sail: stack(600, 470, sail.at(0, -85), roof(600, 170, ['#7fc4ee', '#3f8fcb']).at(0, 150)),
  pump,
  daisies: bed(300, ['blossom', 'white-flower', 'blossom', 'white-flower', 'blossom'], 82),
  steps,
  lantern,
})
