import { type ClothesName, clothes } from '../../drawings/clothes'
import { type HairName, hairs } from '../../drawings/hairs'
import { hats } from '../../drawings/hats'
import { clothesIcon, hairIcon, hatIcon } from '../../drawings/heroine'
import { drawn, type Pictures, svg } from '../../kit/draw'

function iconsOf<Name extends string>(
  kind: string,
  all: Record<Name, unknown>,
  draw: (name: Name) => string,
): Pictures {
  const names = Object.keys(all) as Name[]
  // Each kind has a sheet of its own, since mostly only one kind is on the screen.
  return Object.fromEntries(
    names.map(name => [`roleSkin/${kind}_${name}`, drawn(draw(name)).within(112).inSheetsOf(kind)]),
  )
}

const line = 'fill="none" stroke="#b98a5c" stroke-width="9" stroke-linecap="round"'

/** What the heroine can wear, as it lies on shelves and among rewards. */
export const pictures: Pictures = {
  ...iconsOf('clothes', clothes, (name: ClothesName) => clothesIcon(name)),
  ...iconsOf('hair', hairs, (name: HairName) => hairIcon(name)),
  ...iconsOf('hat', hats, (name: keyof typeof hats) => hatIcon(name)),
  'roleSkin/hat_none': svg(
    112,
    112,
    `<circle cx="56" cy="56" r="34" ${line}/><path d="M32 80L80 32" ${line}/>`,
  ),
}
