import { ink, penned } from './art/look'
import { headOf, type PersonName, people } from './art/portraits'
import { meadow, shining, written } from './art/scenery'
import { logo } from './drawings/title'
import { titleScene } from './drawings/title-scene'
import { drawn, emoji, type Pictures, stack, svg } from './kit/draw'

const [width, height] = [500, 400]

/** The harbour with its people, and the game's name above them. */
const townCard = svg(
  width,
  height,
  `<svg width="${width}" height="${height}" viewBox="60 760 700 560">${titleScene()}</svg>`,
  drawn(logo()).within(230).at(8, 4).svg,
)

/** Two seedlings become a flower. */
const merging = stack(
  width,
  height,
  meadow(width, height),
  shining('seedling', 150).at(-165, 30),
  shining('seedling', 150).at(-45, 30),
  penned(60, '#ff9130', 'M1 5H8.4M5.4 2.2 8.4 5 5.4 7.8').at(45, 30),
  shining('sunflower', 190).at(145, 20),
  written('合成我的小镇', 56, ink).at(0, -130),
)

const payment = stack(
  width,
  height,
  meadow(width, height),
  shining('gem-stone', 260).at(0, 20),
  shining('coin', 130).at(-130, 90),
  shining('coin', 130).at(130, 90),
  written('点我充值', 56, ink).at(0, -140),
)

/** The portraits of other players: animals, and people of the town. */
const faces = [
  ...['cat-face', 'girl', 'grandpa', 'fox', 'singer'],
  ...['panda', 'boy', 'rabbit-face', 'sailor', 'octopus'],
]

/** Pictures that are seen outside of the game, by the names of their files on the resource server. */
export const cards: Pictures = {
  'share/share01.png': townCard,
  'share/share01.jpg': townCard,
  'share/share02.jpg': merging,
  'share/csc.jpg': payment,
  // The portraits of the simulated host's player and of the other players
  'share/avatar.jpg': portrait('painter'),
  ...Object.fromEntries(faces.map((face, index) => [`share/neighbour${index}.jpg`, portrait(face)])),
}

function portrait(face: string) {
  const head = face in people ? headOf(face as PersonName, 'glad', 132) : emoji(face, 116)
  return stack(132, 132, meadow(132, 132), head.at(0, 10))
}
