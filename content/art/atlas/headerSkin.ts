import { titleBadges } from '../../drawings/frames/badges'
import { nameCards } from '../../drawings/frames/cards'
import { headFrames } from '../../drawings/frames/heads'
import { badgeText, cardSize, type NameCard, type TitleBadge } from '../../drawings/frames/kit'
import { drawn, letter, type Pictures, stack, svg } from '../../kit/draw'

const pathsOf = <One>(kind: string, all: Record<string, One>, draw: (one: One, key: string) => Pictures) =>
  Object.entries(all).flatMap(([key, one]) => Object.entries(draw(one, `headerSkin/${kind}_${key}`)))

/** The part of a name card to the right of the name, where its ornaments are. */
function cardIcon(card: NameCard) {
  const [x, width] = [388, 224]
  const window = `<clipPath id="card-icon"><rect width="${width}" height="${cardSize.height}" rx="24"/></clipPath>`
  const part = `<g clip-path="url(#card-icon)"><g transform="translate(${-x} 0)">${card.svg()}</g></g>`
  return svg(width, cardSize.height, window + part).within(120)
}

/** A title badge with its text on it. */
function title({ name, edge, svg: draw }: TitleBadge) {
  const { x, y, width, height } = badgeText
  const pitch = Math.min(25, width / name.length)
  const letters = [...name].map((char, index) =>
    letter(char, 24).at((index - (name.length - 1) / 2) * pitch, 0),
  )
  const words = stack(width, height, ...letters).at(x, y).svg
  const rim = `<g fill="${edge}" stroke="${edge}" stroke-width="5" stroke-linejoin="round">${words}</g>`
  const badge = drawn(draw())
  return stack(
    badge.width,
    badge.height,
    badge,
    svg(badge.width, badge.height, `${rim}<g fill="#ffffff">${words}</g>`),
  )
}

/** Each frame has a sheet of its own: mostly the player's is the only one on the screen. */
const ring = (picture: string, path: string) => drawn(picture).inSheetsOf(path)

/** The ornaments of a player's name: frames for the portrait, cards behind the name, and titles. */
export const pictures: Pictures = Object.fromEntries([
  ...pathsOf('frame', headFrames, ({ svg }, path) => ({ [path]: ring(svg(), path) })),
  ...pathsOf('card', nameCards, (card, path) => ({
    // The default card lies with the leaderboards, which always need it.
    [card === nameCards.letter ? path.replace('headerSkin', 'ui/rank') : path]: drawn(card.svg()),
    [`${path}_icon`]: cardIcon(card),
  })),
  ...pathsOf('title', titleBadges, (badge, path) => ({ [path]: title(badge) })),
])
