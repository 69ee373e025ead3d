import { down, emoji, type Gradient, type Pictures, stack, svg } from '../../../tools/content/draw'

/** All heads are about as large, whether an icon shows the shoulders below or not. */
const size = 126

const worker = (icon: string) => emoji(`${icon}-light`, size)

/** A head alone gets a jumper. */
const neighbour = (icon: string, colours: Gradient, collar: string) =>
  stack(
    size,
    size,
    svg(
      size,
      size,
      `<path d="M20 ${size}V96Q20 66 50 62H76Q106 66 106 96V${size}Z" fill="${down(...colours)}"/>`,
      `<path d="M44 62Q63 84 82 62" fill="none" stroke="${collar}" stroke-width="7" stroke-linecap="round"/>`,
    ),
    emoji(`${icon}-light`, 70).at(0, -26),
  )

/** The people of the town who ask for things, by the names that orders use. */
const people = {
  baker: worker('woman-cook'),
  boy: neighbour('boy', ['#8fd0f5', '#4a9fd8'], '#ffffff'),
  builder: worker('man-construction-worker'),
  cook: worker('man-cook'),
  doctor: worker('woman-health-worker'),
  farmer: worker('woman-farmer'),
  gardener: worker('man-farmer'),
  girl: neighbour('girl', ['#ffb3c6', '#f27f9e'], '#fff3c9'),
  grandma: neighbour('old-woman', ['#c9b2ef', '#9a7fd2'], '#fff8ee'),
  grandpa: neighbour('old-man', ['#a8d98a', '#6fb04f'], '#f4e3b5'),
  mechanic: worker('mechanic'),
  painter: worker('woman-artist'),
  pilot: worker('man-pilot'),
  sailor: neighbour('man-beard', ['#6f8fd0', '#3f5fa8'], '#ffffff'),
  singer: worker('woman-singer'),
  teacher: neighbour('woman-red-hair', ['#ffd98a', '#f2a94a'], '#ffffff'),
}

export const pictures: Pictures = Object.fromEntries(
  Object.entries(people).map(([name, portrait]) => [`merge/people/${name}`, portrait]),
)
