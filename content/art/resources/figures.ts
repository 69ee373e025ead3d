import { ball, down, type Pictures, svg } from '../../../tools/content/draw'

const skin = ball('#ffeadb', '#fdd5bb', '#eeb296')
const hair = ball('#8a6252', '#5d3d35', '#432a28')
const dress = down('#b3a1f0', '#8d78d8', '#7560c2')
const shoe = down('#f0806a', '#c9503f')

/** Each part lies where it belongs in the whole figure. */
const part = (...shapes: string[]) => svg(120, 160, ...shapes)

/** A bare arm in a short sleeve. It hangs down from its shoulder, which is on the left of the body. */
const arm = part(
  `<path d="M42 92C38 100 35 108 34 116a4.8 4.8 0 0 0 9.5 1.5C45 110 48 103 51 97Z" fill="${skin}"/>`,
  `<path d="M50 84C41 85 37 93 36 101q6 4.5 12 3.5L54 92Z" fill="${dress}"/>`,
)

const eyes = (shape: (x: number) => string) => part(shape(49), shape(71))
const openEye = (x: number) =>
  `<ellipse cx="${x}" cy="57" rx="3.6" ry="5" fill="${down('#3a2430', '#7a4c48')}"/><circle cx="${x + 1.2}" cy="55" r="1.4" fill="#ffffff"/>`
const shutEye = (x: number) =>
  `<path d="M${x - 4} 57q4 4 8 0" fill="none" stroke="#4a2e30" stroke-width="1.8" stroke-linecap="round"/>`

const leg = (x: number) =>
  `<path d="M${x} 118h9l-1 30h-7Z" fill="${down('#e3a184', '#fdd5bb', '#f6c4a6')}"/>` +
  `<path d="M${x - 1.5} 150q0 -6 6 -6t6 6v3q0 2 -2 2h-8q-2 0 -2 -2Z" fill="${shoe}"/>`

const petals = [0, 72, 144, 216, 288].map(
  angle => `<circle cx="37" cy="30.5" r="3.8" fill="#ffffff" transform="rotate(${angle} 37 35)"/>`,
)

/** The heroine, in the parts that move. */
const heroine: Pictures = {
  'heroine/shadow': part('<ellipse cx="60" cy="154" rx="27" ry="4" fill="#2f4a17"/>').blurred(2).faded(0.3),
  'heroine/back_hair': part(
    `<path d="M60 18C36 18 28 36 29 54C29 68 23 76 27 86C31 94 42 92 48 90H72C78 92 89 94 93 86C97 76 91 68 91 54C92 36 84 18 60 18Z" fill="${down('#5d3d35', '#452b29')}"/>`,
  ),
  'heroine/legs': part(leg(48.5), leg(62.5)),
  'heroine/body': part(
    `<path d="M48 84Q60 79 72 84C74 96 80 112 84 124Q60 133 36 124C40 112 46 96 48 84Z" fill="${dress}"/>`,
    `<path d="M50 83Q60 94 70 83Q60 78 50 83Z" fill="#fff8ee"/>`,
  ),
  'heroine/arm': arm,
  'heroine/other_arm': arm.mirrored(),
  'heroine/head': part(
    `<path d="M33 52C33 34 44 25 60 25C76 25 87 34 87 52C87 70 75 80 60 80C45 80 33 70 33 52Z" fill="${skin}"/>`,
    '<ellipse cx="43" cy="66" rx="5" ry="3" fill="#f58f86" opacity="0.45"/>',
    '<ellipse cx="77" cy="66" rx="5" ry="3" fill="#f58f86" opacity="0.45"/>',
    '<path d="M55 67q5 5 10 0q-1 6 -5 6t-5 -6Z" fill="#c94f56"/>',
  ),
  'heroine/eyes': eyes(openEye),
  'heroine/eyes_shut': eyes(shutEye),
  'heroine/hair': part(
    `<path d="M60 17C38 17 28 33 30 56C31 62 34 62 35 57C37 48 44 43 54 36C62 45 76 45 84 54C86 62 90 62 90 55C92 33 82 17 60 17Z" fill="${hair}"/>`,
    ...petals,
    '<circle cx="37" cy="35" r="3" fill="#ffc23d"/>',
  ),
}

const fur = ball('#fbf7ff', '#e3d8ee', '#b9a3d2')
/** What lies on the far side, or in the shadow of the body. */
const farFur = ball('#d9cce6', '#c2b0d6', '#a48dc0')
const pink = down('#f4a3ad', '#d9667c')

/** Each part lies where it belongs in the whole rabbit, which looks to the right and stands on the lower edge. */
const rabbitPart = (...shapes: string[]) => svg(88, 80, ...shapes)
const rabbitEar = (fill: string) =>
  `<path d="M56 30C46 30 30 18 29 8C29 1 38 0 44 6C52 14 60 22 60 28Z" fill="${fill}"/>`
const rabbitLeg = (x: number, fill: string) =>
  `<path d="M${x} 56c0 -8 12 -8 12 0l0 15c4 0 7 2 7 5.5q0 2.5 -3 2.5h-10q-6 0 -6 -6Z" fill="${fill}"/>`

/** The rabbit, in the parts that move. */
const rabbit: Pictures = {
  'rabbit/tail': rabbitPart(
    `<circle cx="13" cy="50" r="8" fill="${ball('#ffffff', '#f4eefa', '#cdbfdd')}"/>`,
  ),
  'rabbit/far_ear': rabbitPart(rabbitEar(farFur)),
  'rabbit/ear': rabbitPart(
    rabbitEar(fur),
    `<path d="M53 26C45 24 35 15 34 9C34 5 39 5 42 9C48 15 54 21 55 25Z" fill="${pink}"/>`,
  ),
  'rabbit/far_leg': rabbitPart(rabbitLeg(50, farFur)),
  'rabbit/leg': rabbitPart(rabbitLeg(43, down('#d6c8e5', '#efe7f6', '#cbb9de'))),
  'rabbit/body': rabbitPart(
    `<path d="M12 56C12 42 24 34 38 34C52 34 62 40 62 52C62 66 52 74 36 74C20 74 12 68 12 56Z" fill="${fur}"/>`,
  ),
  'rabbit/far_thigh': rabbitPart(
    `<path d="M20 60h16l4 11c5 0 8 2 8 5.5q0 2.5 -3 2.5H24Z" fill="${farFur}"/>`,
  ),
  'rabbit/thigh': rabbitPart(
    `<path d="M14 60C14 50 20 46 27 46C35 46 39 52 38 59C37 65 34 68 33 71H39C43 71 46 73 46 76.5Q46 79 43 79H27C18 79 14 70 14 60Z" fill="${fur}"/>`,
  ),
  'rabbit/head': rabbitPart(
    `<path d="M44 36C44 26 52 21 61 21C72 21 81 29 82 38C83 47 74 52 63 52C52 52 44 47 44 36Z" fill="${fur}"/>`,
    `<ellipse cx="65" cy="43" rx="5" ry="3.2" fill="#f2a0ae" opacity="0.5"/>`,
    `<path d="M79 35q4 0 4 2.5t-3 2.5q-2 -2 -1 -5Z" fill="${pink}"/>`,
  ),
  'rabbit/eye': rabbitPart(
    `<ellipse cx="70" cy="34" rx="2.7" ry="3.4" fill="${down('#5a4450', '#2e2030')}"/>`,
    '<circle cx="71" cy="32.6" r="1" fill="#ffffff"/>',
  ),
  'rabbit/eye_shut': rabbitPart(
    '<path d="M67 35q3 2.5 6 0" fill="none" stroke="#3b2838" stroke-width="1.5" stroke-linecap="round"/>',
  ),
}

/** Both are there from the first screen on, so they share a sheet. */
export const pictures: Pictures = { ...heroine, ...rabbit }
