import { Brush, type Footed, stand } from '../kit/brush'
import { many } from '../kit/repeat'
import { at, box, dot, ellipse, shape, stroke } from '../kit/shapes'
import { bunting } from './photo-props'
import { houses } from './town/houses'
import { bush, tree } from './town/nature'
import { things } from './town/things'

const [width, height] = [750, 1700]

function firework(x: number, y: number, radius: number, colour: string): string {
  const ray = (length: number) =>
    stroke(`M0 ${-radius * 0.3}V${-length * 0.82}`, colour, 4) + dot(0, -length, 4, '#ffffff')
  return many(18, i => at(x, y, ray(radius * (i % 2 ? 0.62 : 1)), { turn: i * 20 }))
}

const confetti = ['#ff6f5a', '#ffd24a', '#5fc3f0', '#8fd45a', '#c18af0', '#ffffff']
/** Confetti over the upper part, densest around the middle. */
const shower = many(60, i => {
  const [x, y] = [(i * 263) % width, 20 + ((i * 379) % 980)]
  const paper =
    i % 3 ? box(-7, -5, 14, 10, confetti[i % 6]!, 2) : stroke('M-12 0q6 -10 12 0t12 0', confetti[i % 6]!, 5)
  return at(x, y, paper, { turn: (i * 47) % 180 })
})

const put = (placed: [drawing: Footed, x: number, y: number, scale: number, mirrored?: boolean][]) =>
  placed.map(([drawing, ...place]) => stand(drawing, ...place)).join('')
const built = (name: keyof typeof houses) => houses[name]().front.after

/** The whole town is out on an evening, when there is something to celebrate; 750 x 1700. */
export function evening(): string {
  const p = new Brush()
  const sky = p.down(['#3d2f86', 0], ['#7a4fb0', 0.3], ['#e07fa8', 0.62], ['#ffbf7a', 1])
  const beam = p.glow(['#fff3b8', 0], ['#ffe9a0', 0.3], ['#ffe9a000', 1])
  const beams = many(16, i =>
    at(375, 470, shape('M0 0L1100 -74V74Z', '#fff0b8', 0.2), { turn: i * 22.5 + 8 }),
  )
  const grass = 'M0 812Q190 772 375 800T750 790V1700H0Z'
  const sea = 'M0 1440Q120 1392 250 1440T520 1480T750 1420V1700H0Z'
  return p.svg(
    width,
    height,
    [
      box(0, 0, width, 900, sky),
      beams,
      ellipse(375, 470, 470, 420, beam, 0.8),
      firework(118, 130, 92, '#ffb0c8'),
      firework(640, 116, 100, '#9fdcff'),
      firework(590, 330, 64, '#ffe48a'),
      firework(60, 380, 54, '#b9f09a'),
      shape(grass, p.down('#b9e07c', '#8cc858')),
      put([
        [tree('deep', 1), 40, 800, 0.6],
        [built('inn'), 150, 830, 0.5],
        [tree('pink', 2), 300, 812, 0.5],
        [tree('fresh', 3), 470, 812, 0.5],
        [built('school'), 610, 836, 0.42],
        [tree('pink', 4), 742, 820, 0.6],
      ]),
      bunting(p, [0, 700], [375, 760], 60),
      bunting(p, [375, 760], [750, 690], 60),
      shape('M0 1240Q180 1180 360 1230T750 1190V1700H0Z', p.down('#ffe2b0', '#f4c98a')),
      put([
        [things.carousel().after, 600, 1370, 0.56],
        [built('fruitStall'), 110, 1330, 0.42],
        [bush('fresh', ['#ff7ba6', '#ffffff'], 3), 270, 1290, 0.5],
        [things.streetLamp().after, 420, 1320, 0.5],
      ]),
      shape(sea, p.down('#6fc6ee', '#2f86d0')),
      stroke(sea.replace(/V1700.*/, ''), '#ffffff', 7, 0.8),
      ellipse(372, 1604, 92, 24, p.down('#c9ec92', '#8fce60')),
      put([
        [built('lighthouse'), 372, 1600, 0.44],
        [things.sailboat().after, 130, 1610, 0.4],
      ]),
      shower,
    ].join(''),
  )
}
