import { type Pictures, svg } from '../../kit/draw'
import { ball, down } from '../../kit/fills'

const fur = ball('#fbf7ff', '#e3d8ee', '#b9a3d2')
/** The fur on the far side, or in the shadow of the body. */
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

export const pictures: Pictures = rabbit
