import { Paints } from '../../kit/paints'
import { block, disc, halo, oval, shape } from '../../kit/plain'
import { chance, each, steps } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import { cloud, heart, palm, rays, rounded, sailboat, solid, star, tile } from './kit'

/** A board with a little roof, 750 wide; cards are pinned on it from y = 128 on. */
export function noticeBoard(height: number): string {
  const paints = new Paints()
  const cork = each(steps(90), index =>
    disc(
      40 + chance(index, 1) * 670,
      130 + chance(index, 2) * (height - 180),
      2.5 + (index % 3),
      '#a8662e',
      0.18,
    ),
  )
  const [tone, paleTone] = [paints.down('#ffab8c', '#ee6243'), paints.down('#ffb99c', '#f47452')]
  const row = (top: number, depth: number, shift: number) =>
    each(steps(17), index =>
      tile(-50 + index * 50 + shift, top, 50, depth, index % 3 ? tone : paleTone, '#d94f30'),
    )
  return paints.svg(
    750,
    height,
    paints.piece(rounded(14, 40, 736, height - 6, 28), paints.across('#e8a96c', '#d08a4a', '#e8a96c'), {
      depth: 9,
      dark: '#5a2a10',
    }) +
      block(32, 96, 686, height - 122, 22, '#8a4f24') +
      block(32, 102, 686, height - 128, 22, paints.down('#f3c98e', '#e2ab68')) +
      cork +
      block(32, 96, 686, 60, 0, paints.down('#5a2a1080', '#5a2a1000')) +
      each(
        [
          [14, height - 34],
          [736, height - 34],
        ] as const,
        ([x, y]) =>
          solid(paints, disc(x === 14 ? 30 : 720, y + 6, 8, '#ffe08a'), { depth: 3, dark: '#8a4a10' }),
      ) +
      paints.piece('M52 8Q54 0 64 0H686Q696 0 698 8L748 84Q754 98 740 98H10Q-4 98 2 84Z', '#ee6243', {
        depth: 8,
        dark: '#5a0a20',
        on: row(56, 26, 0) + row(24, 30, 25) + row(-8, 30, 0),
      }) +
      solid(paints, block(44, -8, 662, 20, 10, '#fff6e4'), { depth: 4, dark: '#8a4a10' }),
  )
}

/** An open album, 750 wide: leather cover, golden corners, a page from y = 62 on for the grid. */
export function collectionBook(height: number): string {
  const paints = new Paints()
  const corner = (x: number, y: number, turn: number) =>
    at(
      x,
      y,
      paints.piece(
        'M-6 -6H66Q76 -6 72 4Q62 22 46 24Q26 26 24 46Q22 62 4 72Q-6 76 -6 66Z',
        paints.slant('#fff2a8', '#ffcf4a', '#e0951f'),
        {
          depth: 5,
          dark: '#8a4a10',
        },
      ) +
        disc(18, 18, 6, '#fff6c8') +
        disc(18, 19, 4, '#d08a1c'),
      { turn },
    )
  const bottom = height - 30
  const leaves = each([0, 1, 2, 3], sheet =>
    block(40, 44 + sheet * 3, 670, height - 130 + sheet * 4, 26, sheet % 2 ? '#e9cf9f' : '#fff6e0'),
  )
  const clover = each(steps(26), index =>
    at(
      80 + chance(index, 3) * 600,
      110 + chance(index, 4) * (height - 260),
      shape(
        'M0 -9Q8 -9 0 0Q-8 -9 0 -9M9 0Q9 8 0 0Q9 -8 9 0M0 9Q-8 9 0 0Q8 9 0 9M-9 0Q-9 -8 0 0Q-9 8 -9 0',
        '#e2bd80',
        0.3,
      ),
      { scale: 1.4 },
    ),
  )
  return paints.svg(
    750,
    height,
    paints.piece(rounded(8, 14, 742, bottom, 46), paints.slant('#5fc7c0', '#2f9aa0', '#1f7a8a'), {
      depth: 10,
      dark: '#06304a',
    }) +
      `<rect x="22" y="28" width="706" height="${height - 72}" rx="34" fill="none" stroke="#d6fff4" stroke-width="4" ` +
      'stroke-dasharray="16 11" stroke-linecap="round" opacity="0.75"/>' +
      solid(
        paints,
        `<path d="M604 ${bottom - 40}H650V${height}L627 ${height - 18}L604 ${height}Z" fill="#f5673f"/>`,
        { depth: 4 },
      ) +
      leaves +
      block(40, 54, 670, height - 140, 26, paints.down('#fffdf6', '#fff3d9', '#fce6bf')) +
      clover +
      block(40, 54, 26, height - 140, 13, paints.across('#c98d4a55', '#c98d4a00')) +
      corner(16, 22, 0) +
      corner(734, 22, 90) +
      corner(734, bottom - 8, 180) +
      corner(16, bottom - 8, -90),
  )
}

/**
 * The harbour's hoist, 750 wide, in two layers: between them, crates rise out of the sea. Its ropes hang at
 * x = 92 and 658, down to `reach`.
 */
export function hoist(height: number, reach: number): { behind: string; before: string } {
  const frame = (inset: number) => rounded(20 + inset, 44, 730 - inset, height - 8 - inset, 44)
  const waves = (y: number, start: number) =>
    `M${start} ${y}${'q20 -13 40 0t40 0'.repeat(11)}V${height}H${start}Z`
  const paints = new Paints()
  const rope = (x: number) =>
    block(x - 7, 120, 14, reach - 120, 7, paints.across('#f7dca4', '#d9a45d', '#b97c3a')) +
    each(steps(Math.floor((reach - 134) / 18)), index =>
      stroke(`M${x - 6} ${136 + index * 18}l12 -8`, '#a3672e', 3, 0.55),
    )
  const sheave = (x: number) =>
    at(
      x,
      122,
      paints.piece(
        'M-24 -62H24Q34 -62 33 -52L25 4Q0 20 -25 4L-33 -52Q-34 -62 -24 -62Z',
        paints.down('#ffd873', '#f0982c'),
        {
          depth: 5,
          dark: '#8a4a10',
        },
      ) +
        solid(paints, disc(0, 0, 34, '#d9683f'), { depth: 5, dark: '#5a1008' }) +
        disc(0, 0, 23, paints.ball('#fff6dc', '#ffd98a', '#e8a23c')) +
        disc(0, 0, 8, '#b9562f'),
    )
  const stripes = each(steps(14), index => shape(`M${index * 56 - 14} 0h30l-34 110h-30Z`, '#fff6e8'))
  const behind = paints.svg(
    750,
    height,
    shape(frame(0), '#ffffff') +
      `<g clip-path="${paints.clip(frame(8))}">` +
      block(0, 0, 750, height, 0, paints.down('#58bdf0', '#a6e2fa', '#e9faff')) +
      rays(375, 420, 22, '#ffffff', 0.2) +
      halo(paints, 375, 420, 420, '#fff6cc') +
      cloud(paints, 70, 330, 1.2) +
      cloud(paints, 690, 640, 1.3) +
      cloud(paints, 60, 860, 1.2) +
      cloud(paints, 700, 1080, 1.2) +
      block(0, height - 240, 750, 240, 0, paints.down('#7fdcf0', '#3fa9d8')) +
      stroke(`M50 ${height - 216}h70M640 ${height - 206}h60M560 ${height - 226}h40`, '#ffffff', 5, 0.6) +
      sailboat(paints, 82, height - 226, 0.8) +
      sailboat(paints, 682, height - 228, 0.6, ['#8fd0ff', '#3f86dc']) +
      '</g>' +
      rope(92) +
      rope(658) +
      paints.piece(rounded(6, 30, 744, 98, 20), '#f5673f', {
        depth: 9,
        dark: '#6a0a20',
        on: stripes,
      }) +
      sheave(92) +
      sheave(658),
  )
  const front = new Paints()
  const before = front.svg(
    750,
    height,
    `<g clip-path="${front.clip(frame(8))}">` +
      shape(waves(height - 118, -10), front.down('#9fe6f4', '#45addb')) +
      shape(waves(height - 82, -40), front.down('#7fd8ee', '#2f95cc'), 0.92) +
      stroke(`M70 ${height - 60}h60M300 ${height - 44}h80M560 ${height - 62}h70`, '#ffffff', 5, 0.6) +
      '</g>',
  )
  return { behind, before }
}

/** A crate for the rewards, 620 wide. The next one to be opened has bright colours. */
export function crate(height: number, current: boolean): string {
  const paints = new Paints()
  const wood: [string, string] = current ? ['#f6bd7a', '#cf8542'] : ['#f3cb98', '#d29d62']
  const ring = (x: number) =>
    solid(paints, `<circle cx="${x}" cy="24" r="15" fill="none" stroke="#ffcf4a" stroke-width="9"/>`, {
      depth: 3,
      dark: '#8a4a10',
    })
  const nail = (x: number, y: number) => disc(x, y, 7, '#8f5a2c') + disc(x - 1.5, y - 2, 4.5, '#ffe3b0')
  const slats = each([0, 1, 2, 3], index =>
    stroke(`M0 ${60 + (index * (height - 40)) / 4}H620`, '#7a431a', 3, 0.2),
  )
  return paints.svg(
    620,
    height,
    ring(27) +
      ring(593) +
      paints.piece(rounded(4, 26, 616, height - 10, 30), paints.down(...wood), {
        depth: 9,
        dark: '#5a2a10',
        on: slats,
      }) +
      block(26, 46, 568, height - 78, 20, current ? '#a8622c' : '#b07c48') +
      block(
        26,
        51,
        568,
        height - 83,
        20,
        current ? paints.down('#fff9d8', '#ffe08c') : paints.down('#fffaf0', '#fbe7c2'),
      ) +
      (current
        ? `<g clip-path="${paints.clip(rounded(26, 51, 594, height - 32, 20))}">` +
          `${rays(310, height * 0.45, 16, '#ffffff', 0.4)}</g>`
        : '') +
      nail(16, 60) +
      nail(604, 60) +
      nail(16, height - 46) +
      nail(604, height - 46),
  )
}

/** Letters fly out to friends over the bay, 750 x 300; the right side is free for a figure. */
export function invitationHeader(): string {
  const paints = new Paints()
  const flight = (path: string) =>
    `<path d="${path}" fill="none" stroke="#ffffff" stroke-width="5" ` +
    'stroke-dasharray="2 14" stroke-linecap="round"/>'
  const plane = (x: number, y: number, scale: number, turn: number, tint: string) =>
    at(
      x,
      y,
      paints.piece('M-50 6L56 -34L22 34L-4 16Z', paints.down('#ffffff', tint), {
        depth: 3,
        dark: '#5a7ab0',
      }) +
        shape('M-4 16L56 -34L2 38Z', '#9fc0e6', 0.75) +
        shape('M-4 16L56 -34L-14 10Z', '#ffffff'),
      { scale, turn },
    )
  const letter = at(
    236,
    212,
    oval(0, 44, 96, 10, '#b07a3a', 0.3) +
      paints.piece(
        'M-60 -96H60Q68 -96 68 -88V20H-68V-88Q-68 -96 -60 -96Z',
        paints.down('#ffffff', '#fff0dc'),
        { depth: 4, dark: '#b07a5a', on: each([-74, -60], y => stroke(`M-40 ${y}H40`, '#f5c9a8', 6)) },
      ) +
      solid(paints, heart(0, -34, 19, '#f5606f'), { depth: 3 }) +
      paints.piece(
        'M-92 -38L0 22L92 -38V34Q92 44 82 44H-82Q-92 44 -92 34Z',
        paints.down('#ffb08f', '#f5744f'),
        { depth: 6, dark: '#8a1d1a' },
      ) +
      paints.piece(
        'M-90 40L-6 -8Q0 -11 6 -8L90 40Q88 44 82 44H-82Q-88 44 -90 40Z',
        paints.down('#ffc4a8', '#ff8d68'),
        { depth: 4, dark: '#8a1d1a' },
      ),
    { turn: -6, scale: 1.12 },
  )
  return paints.svg(
    750,
    300,
    block(0, 0, 750, 300, 0, paints.down('#4fb9f2', '#a8e4fb', '#e8fbff')) +
      rays(110, 40, 18, '#ffffff', 0.14) +
      halo(paints, 110, 40, 200, '#fffbe0') +
      cloud(paints, 330, 96, 0.9) +
      cloud(paints, 690, 110, 1.1) +
      block(0, 170, 750, 90, 0, paints.down('#5ccbe8', '#a5eef0')) +
      stroke('M24 190h60M330 196h80M430 182h50M690 190h50', '#ffffff', 5, 0.6) +
      sailboat(paints, 420, 206, 0.9) +
      flight('M250 96Q300 20 400 60T520 40') +
      flight('M190 96Q150 30 92 54') +
      plane(436, 66, 0.8, -8, '#d6ecff') +
      plane(58, 62, 0.6, 200, '#ffe6d6') +
      shape('M-10 244Q160 206 380 236T760 222V310H-10Z', '#ffffff', 0.85) +
      shape('M-10 252Q160 214 380 244T760 230V310H-10Z', paints.down('#fff0c6', '#f6cd86')) +
      palm(paints, 46, 272, 1) +
      letter +
      solid(paints, star(372, 272, 14, '#ff9d6a', 14), { depth: 2 }),
  )
}
