/** Side of the picture of the land, which is square. */
export const side = 2800

/**
 * Where things stand: the middle of their foot, counted from the upper left corner of the land. Later ones are drawn
 * over earlier ones. Their pictures are those of "map/" and the same name.
 */
const places: [name: string, x: number, y: number][] = [
  // The sailing inn
  ['floor', 450, 1946],
  ['dust', 450, 1946],
  ['planks', 285, 1946],
  ['door', 285, 1946],
  ['bell', 600, 1946],
  ['window', 450, 1752],
  ['bed', 310, 1752],
  ['sail', 450, 1568],
  ['puddle', 790, 1975],
  ['pump', 790, 1965],
  ['daisies', 430, 2040],
  ['rubble', 700, 2400],
  ['steps', 702, 2385],
  ['lantern', 880, 2340],

  // The cherry pavilion
  ['koi', 860, 500],
  ['telescope', 260, 460],
  ['pavilion', 560, 620],
  ['mud', 880, 730],
  ['pond', 880, 745],
  ['teatable', 330, 690],
  ['weeds', 600, 950],
  ['path', 600, 1000],
  ['cherry', 330, 960],
  ['bench', 430, 1030],
  ['beehive', 130, 1080],
  ['bakehouse', 850, 980],
  ['bridge', 1178, 960],
  ['patch', 165, 1300],

  // The flower shop and its street
  ['greenhouse', 1700, 1530],
  ['shopfloor', 1420, 1786],
  ['bricks', 1440, 1786],
  ['shopsign', 1420, 1582],
  ['canoe', 1085, 1800],
  ['flowerstand', 1330, 1870],
  ['awning', 1640, 1880],
  ['postbox', 1800, 1930],
  ['dryfountain', 1640, 2120],
  ['fountain', 1640, 2120],
  ['streetlight', 1850, 2130],
  ['fishstall', 1400, 2290],
  ['lifebuoy', 1660, 2390],
  ['lighthouse', 1980, 2520],

  // The little home
  ['ruin', 1880, 1040],
  ['foundation', 1880, 1050],
  ['walls', 1880, 1000],
  ['roof', 1880, 608],
  ['bookcase', 1720, 792],
  ['piano', 2030, 792],
  ['hearth', 1700, 986],
  ['couch', 1880, 986],
  ['stove', 2060, 986],
  ['treehouse', 1470, 960],
  ['doghouse', 2270, 1000],
  ['roses', 1790, 1110],
  ['yard', 2070, 1120],

  // The dessert house and the square behind it
  ['paint', 2340, 1780],
  ['soot', 2230, 1766],
  ['oldstove', 2210, 1766],
  ['counter', 2430, 1766],
  ['bigcake', 2340, 1552],
  ['icebox', 2690, 1830],
  ['terrace', 2030, 1850],
  ['chocolate', 2120, 1970],
  ['carousel', 2300, 2260],
  ['stage', 2620, 2210],

  // The hill
  ['helipad', 2440, 680],
  ['wind', 2290, 540],
  ['helicopter', 2440, 650],
]

const byName = new Map(
  places.map(([name, x, y], order) => [name, { x: x - side / 2, y: side / 2 - y, order }]),
)

/** The place of a thing as the map counts: from its middle, with y up. */
export function placeOf(name: string): { x: number; y: number; order: number } {
  const place = byName.get(name)
  if (!place) throw new Error(`"${name}" has no place in content/story/town.ts`)
  return place
}
