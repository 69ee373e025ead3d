import { busts } from '../../drawings/busts/all'
import { moves } from '../../drawings/heroine'
import { cloth } from '../../drawings/people'
import {
  backdrop,
  cat,
  girl,
  glow,
  person,
  petals,
  photoSize,
  rain,
  sea,
  sparkle,
  tinted,
  vignette,
} from '../../drawings/photo-props'
import { cloud } from '../../drawings/town/clouds'
import { houses } from '../../drawings/town/houses'
import { bush, tree } from '../../drawings/town/nature'
import { cream, timber } from '../../drawings/town/parts'
import { posed } from '../../drawings/town/walkers/clips'
import { walker } from '../../drawings/town/walkers/rig'
import { stand } from '../../kit/brush'
import { many, times } from '../../kit/repeat'
import { at, box, dot, edged, ellipse, shape, short, stroke } from '../../kit/shapes'
import type { Album, DrawPhoto } from '../kit/album'

const { boy, gardener, grandma, heroine, sailor } = busts

/** The sea comes up to the wall. Inside there is one candle, and nobody is alone. */
const storm: DrawPhoto = brush => {
  const frame = 'M268 470V214Q268 86 408 86T548 214V470Z'
  const wave =
    'M-70 500C20 330 120 300 186 330C226 350 232 396 200 404C206 380 176 366 150 384C130 400 140 440 186 452C230 466 260 520 270 660H-70Z'
  const lantern = 'M104 214L-40 120V230Z'
  const planks = many(13, i => box(232, i * 46 - 6, 370, 44, brush.down('#6f7fb4', '#54639a'), 3))
  const candle =
    glow(brush, 0, -70, 120, '#ffd27a', 0.95) +
    box(-13, -54, 26, 56, brush.across('#ffffff', '#ffeec8', '#f0cc94'), 5) +
    shape('M0 -92C13 -74 11 -58 0 -56S-13 -74 0 -92Z', brush.down('#fff8c8', '#ff9a2e')) +
    ellipse(0, 2, 30, 7, '#c98a4e')
  return (
    backdrop(brush.down('#232a5c', '#3f4f94', '#5f78b8')) +
    glow(brush, 150, 130, 190, '#b8c8ff', 0.75) +
    shape('M176 70L134 146L158 150L120 240L186 134L160 130L196 70Z', '#fffbe0') +
    brush.soft(
      many(16, i =>
        dot(
          (i * 67) % 250,
          ((i * 29) % 62) - 4,
          30 + ((i * 13) % 18),
          i % 2 ? brush.ball('#8f9cd8', '#5a66ac', '#333c7c') : brush.ball('#7a88c8', '#4a5698', '#2a3268'),
        ),
      ),
      6,
      0.3,
      0.2,
    ) +
    sea(brush, 330, 594, ['#4a70b8', '#2f4f94', '#233a78'], '#cfe4ff') +
    shape(lantern, brush.across('#fff0a000', '#fff0a0cc')) +
    tinted(stand(houses.lighthouse().front.after, 112, 372, 0.34), [0.78, 0.8, 1]) +
    glow(brush, 112, 200, 56, '#fff4b0', 0.95) +
    cloth(brush, wave, brush.down('#8fd0f0', '#4a8fd4', '#2c5cac'), { depth: 8, shade: 0.4, shine: 0.6 }) +
    stroke('M-24 434C40 336 120 306 182 334C216 352 220 384 202 394', '#ffffff', 12, 0.95) +
    stroke('M30 440Q80 380 140 372M50 500Q90 440 150 440M90 560Q130 500 200 500', '#e0f4ff', 5, 0.6) +
    many(18, i =>
      dot(110 + ((i * 47) % 110), 272 + ((i * 31) % 60) + (i % 3) * 10, 2.4 + (i % 4) * 1.5, '#ffffff', 0.9),
    ) +
    stroke('M196 356q18 8 12 26M184 392q16 -2 22 -16', '#ffffff', 9, 0.95) +
    box(232, 0, 370, 594, '#3a457c') +
    planks +
    box(224, 0, 26, 594, brush.across('#8f9fd0', '#5a6aa0')) +
    `<g transform="translate(0 6)">${edged(frame, '#2a2f5c', '#2a2f5c', 34)}</g>` +
    edged(frame, brush.down('#ffd98a', '#ffb05a', '#e8844a'), brush.across('#f2cf9a', '#c08a5a'), 24) +
    brush.cut(
      frame,
      many(5, i => box(276 + i * 58, 80, 28, 400, '#fff0c0', 0, 0.3)) +
        glow(brush, 408, 400, 240, '#fff2b0', 0.9) +
        person(brush, grandma, 'calm', 412, 362, 0.47, { gaze: [-3, 4] }) +
        person(brush, heroine, 'surprised', 342, 492, 0.5, { gaze: [-6, 2] }) +
        person(brush, boy, 'sad', 480, 496, 0.48) +
        shape('M262 462Q330 410 408 452Q480 410 560 462V500H262Z', brush.down('#ff9a8a', '#e05f6a')) +
        stroke('M300 436L292 490M350 426L352 490M470 428L466 490M520 436L526 490', '#ffd0b8', 6, 0.6),
    ) +
    at(408, 470, candle, { scale: 0.9 }) +
    at(306, 474, cat(brush, true), { scale: 0.52 }) +
    box(240, 470, 336, 26, brush.down('#f2cf9a', '#a8744c'), 10) +
    glow(brush, 408, 300, 330, '#ffc46a', 0.32) +
    rain(110) +
    vignette(brush, '#141a44', 0.7)
  )
}

/** The old cherry tree has borne nothing for years. */
const blossom: DrawPhoto = brush => {
  const pink = brush.ball('#fff4f8', '#ffd0de', '#f7a6c0')
  const deep = brush.ball('#ffe6ee', '#fbb4cb', '#ea86a8')
  // The crown is lower around the trunk, and thin over the sea
  const crown = times(92, i => {
    const x = ((i * 131) % 620) - 18
    const low = 150 - 34 * Math.sin((x / photoSize) * Math.PI)
    return [x, short((((i * 61) % 100) / 100) * low), 22 + ((i * 17) % 24)] as const
  })
  const trunk =
    'M-60 660Q50 470 34 330Q28 180 -10 60H90Q86 110 92 136Q220 106 340 110T600 70V112Q470 142 350 146T96 216Q92 260 98 300Q110 500 220 660Z'
  const flower =
    many(5, i => at(0, 0, ellipse(0, -5, 3.6, 4.6, '#ffffff', 0.9), { turn: i * 72 })) +
    dot(0, 0, 2, '#f5628c')
  const dabs = many(84, i =>
    at((i * 97) % 590, (i * 47) % 172, flower, { scale: 0.8 + (i % 4) * 0.2, turn: i * 40 }),
  )
  const pose = {
    ...moves.idle(0),
    upperArmLeft: { turn: 128, stretch: 1.24 },
    lowerArmLeft: { turn: 18, stretch: 1.1 },
    upperArmRight: { turn: -128, stretch: 1.24 },
    lowerArmRight: { turn: -18, stretch: 1.1 },
    legLeft: { y: -44, turn: 6 },
    legRight: { y: -50, turn: -4 },
    hairBehind: { turn: 3 },
  }
  const swing =
    stroke('M-88 -480L-80 -112M88 -480L80 -112', '#d9a066', 6.5) +
    box(-92, -116, 184, 16, timber(brush), 7) +
    stand(girl({ mood: 'laugh' }, pose, false), 0, 0, 0.62)
  return (
    backdrop(brush.down('#ffe6ee', '#ffeef0', '#d8f0fb')) +
    sea(brush, 330, 430, ['#a8e0f4', '#7fcbea']) +
    stand(cloud(160, 46, 6), 470, 318) +
    shape('M-10 420Q140 372 300 396T594 380V594H-10Z', brush.down('#c8ec94', '#8fce66')) +
    stand(houses.inn().front.after, 474, 424, 0.3) +
    cloth(brush, trunk, brush.slant('#c08c70', '#8f5e4c', '#7a4c40'), { depth: 8, shade: 0.3 }) +
    stroke('M56 560Q84 470 70 360M110 566Q88 500 92 420M62 300Q56 240 58 190', '#6a4238', 4, 0.35) +
    many(40, i => ellipse((i * 71) % 590, 440 + ((i * 37) % 144), 6, 3, '#ffc0d2', 0.9)) +
    ellipse(300, 560, 90, 14, '#4f8a3a', 0.35) +
    at(292, 546, swing, { turn: -5 }) +
    brush.soft(
      crown.map(([x, y, radius], i) => dot(x, y, radius, i % 2 ? deep : pink)).join(''),
      10,
      0.2,
      0.35,
    ) +
    dabs +
    person(brush, grandma, 'laugh', 498, 626, 0.54) +
    person(brush, gardener, 'glad', 96, 632, 0.54, { gaze: [6, -6] }) +
    at(400, 574, cat(brush, true), { scale: 0.64 }) +
    petals(brush, 44, 6) +
    glow(brush, 560, 120, 260, '#fff4d8', 0.4)
  )
}

/** Up there, behind the clouds, is the next house that waits. */
const takeOff: DrawPhoto = brush => {
  const red = brush.ball('#ffc0a0', '#ff7a55', '#d9401f')
  const body =
    'M-176 6C-176 -72 -106 -122 0 -122C104 -122 176 -66 176 14C176 78 108 108 0 108C-112 108 -176 84 -176 6Z'
  const glass = 'M-112 -6C-112 -70 -66 -100 8 -100C92 -100 150 -56 156 14C130 30 -84 36 -112 20Z'
  const helicopter =
    brush.soft(
      shape(
        'M-140 -34L-318 -84Q-330 -88 -330 -74V-66Q-330 -56 -318 -52L-150 50Z',
        brush.down('#ff9a78', '#e0502f'),
      ) +
        shape(
          'M-330 -60L-352 -136Q-352 -146 -340 -144L-318 -138Q-308 -134 -304 -124L-290 -70Z',
          brush.down('#ffd977', '#f0a02e'),
        ),
      5,
    ) +
    `<ellipse cx="-334" cy="-82" rx="34" ry="34" fill="#ffffff" opacity=".4"/>` +
    many(4, i => at(-334, -82, box(-4, -32, 8, 32, '#f4f8ff', 4), { turn: i * 90 + 20 })) +
    dot(-334, -82, 7, '#f0a02e') +
    stroke('M-76 100L-92 146M76 100L92 146', '#7a8aa8', 11) +
    stroke('M-128 146H120Q144 146 150 130', '#9aa8c4', 13) +
    brush.soft(shape(body, red), 9, 0.36, 0.5) +
    brush.cut(body, shape('M-190 44Q0 84 190 40V66Q0 110 -190 72Z', cream)) +
    edged(glass, brush.down('#8fd8f8', '#e0f8ff'), cream, 13) +
    brush.cut(
      glass,
      glow(brush, 20, 0, 150, '#ffffff', 0.7) +
        person(brush, sailor, 'laugh', -46, 102, 0.42) +
        person(brush, heroine, 'laugh', 66, 102, 0.42),
    ) +
    shape('M-78 -70Q-40 -96 6 -94L-30 18Q-80 20 -104 10Q-104 -44 -78 -70Z', '#ffffff', 0.2) +
    stroke('M120 -44Q138 -24 142 0', '#ffffff', 8, 0.8) +
    at(
      -140,
      30,
      dot(0, 0, 20, cream) + dot(0, 0, 14, '#4fa8e0') + stroke('M0 -8V8M-6 -3H6M-8 3Q0 12 8 3', '#ffffff', 3),
    ) +
    box(-13, -158, 26, 42, brush.across('#d4deee', '#8f9fbc'), 6) +
    `<ellipse cx="0" cy="-162" rx="262" ry="17" fill="#ffffff" opacity=".5"/>` +
    box(-256, -167, 512, 10, brush.across('#ffffff', '#c4d2e8', '#ffffff'), 5) +
    dot(0, -166, 13, brush.ball('#fff6c0', '#ffc93a', '#c9841c'))
  const island =
    ellipse(0, 26, 236, 54, '#8fe0f4', 0.8) +
    ellipse(0, 14, 214, 48, '#ffe9bc') +
    ellipse(0, 4, 196, 44, brush.down('#c8ee94', '#86c95c')) +
    stand(tree('fresh', 2), -150, 4, 0.34) +
    stand(tree('pink', 5), 92, -6, 0.36) +
    stand(houses.inn().front.after, -64, 12, 0.3) +
    stand(houses.bakery().front.after, 42, 16, 0.25) +
    stand(houses.lighthouse().front.after, 156, 12, 0.25) +
    stand(bush('fresh', ['#ff9fb8']), -6, 26, 0.4) +
    stand(posed(walker('baker', 'front'), 'wave', 0.3), 92, 34, 0.34) +
    stand(posed(walker('boy', 'front'), 'wave', 0.2), -96, 32, 0.34) +
    stand(posed(walker('girl', 'front'), 'wave', 0.6), -74, 34, 0.34) +
    at(124, 30, cat(brush), { scale: 0.34 })
  const rays = many(9, i => at(470, 96, shape('M0 0L-34 -760H34Z', '#ffffff', 0.24), { turn: i * 40 }))
  const heaven =
    many(6, i => {
      const radius = 146 - i * 9
      const colour = ['#ff9a9a', '#ffc98a', '#fff0a0', '#b4ecae', '#a0dcfa', '#c9b8fa'][i]!
      return stroke(`M${452 - radius} 172A${radius} ${radius} 0 0 1 ${452 + radius} 172`, colour, 9.5, 0.8)
    }) +
    stand(houses.violetCottage().front.after, 452, 152, 0.38) +
    stand(cloud(300, 84, 4), 452, 200)
  return (
    backdrop(brush.down('#4fa8ee', '#8fd4fa', '#e4f7ff')) +
    glow(brush, 470, 90, 280, '#fff8d0', 0.95) +
    rays +
    heaven +
    stand(cloud(190, 60, 8), 70, 92) +
    stand(cloud(150, 50, 2), 556, 380) +
    sea(brush, 486, 594, ['#8fe0f4', '#4fb8e6']) +
    at(286, 556, island, { scale: 0.68 }) +
    at(282, 314, helicopter, { scale: 0.72, turn: -10 }) +
    stand(cloud(220, 70, 6), 30, 470) +
    stroke('M60 268q12 -12 18 0q7 -12 18 0M500 430q9 -9 14 0q6 -9 14 0', '#ffffff', 5) +
    sparkle(396, 64, 16) +
    sparkle(548, 40, 12) +
    petals(brush, 14, 12)
  )
}

export const album: Album = {
  group: 3,
  title: '雨停以后',
  photos: [
    { title: '风暴之夜', caption: '风再大，窗里也有一支蜡烛。', pieces: 4, talkId: 8801, scene: storm },
    {
      title: '樱花开了',
      caption: '老樱树等了好多年，今年一口气开满。',
      pieces: 6,
      talkId: 8901,
      scene: blossom,
    },
    {
      title: '飞到云上去',
      caption: '云后面，还有一座小屋在等我们。',
      pieces: 9,
      talkId: 9601,
      scene: takeOff,
    },
  ],
}
