import { type Drawing, drawn, type Pictures, stack } from '../../tools/content/draw'
import { type ClothesName, clothes } from '../drawings/clothes'
import { type HairName, hairs } from '../drawings/hairs'
import { type HatName, hats } from '../drawings/hats'
import { heroineParts, type Look } from '../drawings/heroine'
import type { PartName } from '../drawings/heroine-moves'
import { heroineScale } from '../rigs'

/** How the game calls the heroine from the front and from behind. */
export const views = { nz1: 'front', nz2: 'back' } as const
type View = keyof typeof views

/** She is small in the town, and fills the screen in her dressing room. */
const pixelsPerUnit = 1.2
export const worn = (svg: string): Drawing =>
  drawn(svg)
    .scaled(heroineScale)
    .detailed(pixelsPerUnit / heroineScale)

/** Everybody's look has no name of its own. */
const suffix = (all: object, key: string) => (key === Object.keys(all)[0] ? '' : `_${key}`)

const onBody: PartName[] = ['cape', 'skirt', 'body', 'upperArmLeft', 'lowerArmLeft', 'collar']
const onHead: PartName[] = ['head', 'hairBefore', 'hairBehind']

function partsOf(look: Look, names: PartName[]): Partial<Record<PartName, string>> {
  return Object.fromEntries(heroineParts(look, names).map(({ name, svg }) => [name, svg]))
}

/** The parts of an outfit, each where it belongs in the whole figure. Both arms share theirs. */
function outfit(key: ClothesName, view: View): Pictures {
  const look: Look = { clothes: key, view: views[view] }
  const legs = partsOf(look, ['legLeft', 'legRight', 'shoeLeft', 'shoeRight'])
  const leg = (side: 'Left' | 'Right') => {
    const [bare, shoe] = [worn(legs[`leg${side}`]!), worn(legs[`shoe${side}`]!)]
    return stack(bare.width, bare.height, bare, shoe).detailed(bare.scale)
  }
  const parts = Object.entries(partsOf(look, onBody)).map(([name, svg]) => [
    name.replace('Left', ''),
    worn(svg),
  ])
  const open = view === 'nz1' && partsOf({ ...look, openHand: true }, ['lowerArmRight']).lowerArmRight
  return {
    ...Object.fromEntries(parts),
    legLeft: leg('Left'),
    legRight: leg('Right'),
    ...(open && { openArm: worn(open) }),
  }
}

/** Under a band a hairstyle goes without its own pins, and under a hat also without what rises above the head. */
const underHats: Record<string, HatName> = { '': 'none', _band: 'hairpins', _hat: 'santa' }

function hairdo(key: HairName, view: View): Pictures {
  const pictures: Pictures = {}
  const plain = new Map<string, string>()
  for (const [state, hat] of Object.entries(underHats)) {
    for (const [part, svg] of Object.entries(partsOf({ hair: key, hat, view: views[view] }, onHead))) {
      // Whatever looks the same as under less is not drawn again.
      if (plain.get(part) === svg) continue
      plain.set(part, svg)
      pictures[part + state] = worn(svg)
    }
  }
  return pictures
}

function wardrobe<Name extends string>(
  all: Record<Name, unknown>,
  draw: (key: Name, view: View) => Pictures,
): Pictures {
  return Object.fromEntries(
    (Object.keys(all) as Name[]).flatMap(key =>
      (Object.keys(views) as View[]).flatMap(view =>
        Object.entries(draw(key, view)).map(([part, picture]) => [
          `heroine/${view}${suffix(all, key)}/${part}`,
          picture.beside(key),
        ]),
      ),
    ),
  )
}

export const wornClothes = () => wardrobe(clothes, outfit)
export const wornHairs = () => wardrobe(hairs, hairdo)

export function wornHats(): Pictures {
  const folders = { forward: 'front', backward: 'back' } as const
  return Object.fromEntries(
    (Object.keys(hats) as (keyof typeof hats)[]).flatMap(hat =>
      Object.entries(folders).map(([folder, view]) => [
        `roleSkin/hat_${folder}/${hat}`,
        worn(partsOf({ hat, view }, ['hat']).hat!).beside(hat),
      ]),
    ),
  )
}
