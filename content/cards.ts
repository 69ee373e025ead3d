import { emoji, type Pictures, stack, svg } from '../tools/content/draw'
import { ink, penned } from './art/look'
import { meadow, scene, shining, written } from './art/scenery'

const [width, height] = [500, 400]

const town = scene(
  width,
  height,
  ['deciduous-tree', 120, 60, 300],
  ['house-with-garden', 210, 190, 330],
  ['fountain', 110, 350, 330],
  ['evergreen-tree', 100, 450, 290],
  ['tulip', 54, 300, 372],
  ['sunflower', 62, 60, 376],
  ['rabbit', 62, 410, 384],
)
const townCard = svg(width, height, town.svg, written('澜屿', 92, '#f5673f').shaded(4).at(158, 8).svg)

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

const faces = [
  ...['cat-face', 'girl-light', 'old-man-light', 'fox', 'woman-curly-hair-light'],
  ...['panda', 'boy-light', 'rabbit-face', 'man-beard-light', 'octopus'],
]

/** Pictures that are seen outside of the game, by the names of their files on the resource server. */
export const cards: Pictures = {
  'share/share01.png': townCard,
  'share/share01.jpg': townCard,
  'share/share02.jpg': merging,
  'share/csc.jpg': payment,
  // The simulated host's player, and those who play beside
  'share/avatar.jpg': portrait('woman-light'),
  ...Object.fromEntries(faces.map((face, index) => [`share/neighbour${index}.jpg`, portrait(face)])),
}

function portrait(face: string) {
  return stack(132, 132, meadow(132, 132), emoji(face, 116).at(0, 10))
}
