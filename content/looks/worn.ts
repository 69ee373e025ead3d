import { type ClothesName, clothes } from '../drawings/clothes'
import { type HairName, hairs } from '../drawings/hairs'
import { type HatName, hats } from '../drawings/hats'
import { CANVAS, type HeroineLook, heroineParts, heroineShadow, moods } from '../drawings/heroine'
import type { PartName } from '../drawings/heroine-moves'
import { type Drawing, drawn, type Pictures, stack } from '../kit/draw'
import { Paints } from '../kit/paints'
import { stroke } from '../kit/shapes'
import { heroineScale } from '../rigs'

/** The game's names for the heroine's front and back view. */
export const views = { nz1: 'front', nz2: 'back' } as const
type View = keyof typeof views

/** Rendered pixels for each unit of the map: enough for the dressing room, where she fills the screen. */
const pixelsPerUnit = 1.2
export const worn = (svg: string): Drawing =>
  drawn(svg)
    .scaled(heroineScale)
    .detailed(pixelsPerUnit / heroineScale)

/** The default look has no suffix in the paths. */
const suffix = (all: object, key: string) => (key === Object.keys(all)[0] ? '' : `_${key}`)

const onBody: PartName[] = ['cape', 'skirt', 'body', 'upperArmLeft', 'lowerArmLeft', 'collar']
const onHead: PartName[] = ['head', 'hairBefore', 'hairBehind']

function partsOf(look: HeroineLook, names: PartName[]): Partial<Record<PartName, string>> {
  return Object.fromEntries(heroineParts(look, names).map(({ name, svg }) => [name, svg]))
}

/** The parts of an outfit, each at its place in the whole figure. Both arms share their pictures. */
function outfit(key: ClothesName, view: View): Pictures {
  const look: HeroineLook = { clothes: key, view: views[view] }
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

/** A hairband replaces the hairstyle's own pins. A hat also hides what rises above the head. */
const underHats: Record<string, HatName> = { '': 'none', _band: 'hairpins', _hat: 'santa' }

function hairdo(key: HairName, view: View): Pictures {
  const pictures: Pictures = {}
  const plain = new Map<string, string>()
  for (const [state, hat] of Object.entries(underHats)) {
    for (const [part, svg] of Object.entries(partsOf({ hair: key, hat, view: views[view] }, onHead))) {
      // A part that looks the same without the band or hat isn't drawn again.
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
          picture.inSheetsOf(key),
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
        worn(partsOf({ hat, view }, ['hat']).hat!).inSheetsOf(hat),
      ]),
    ),
  )
}

/** What doesn't depend on her clothes: her faces, her shadow, and the broom that sweeps the town. */
export function heroineCommon(): Pictures {
  const face = (look: HeroineLook) => worn(partsOf(look, ['face']).face!)
  const pictures: Pictures = {
    faceShut: face({ blink: true }),
    ...Object.fromEntries(moods.map(mood => [`face_${mood}`, face({ mood })])),
    shadow: worn(heroineShadow()),
    broom: worn(drawBroom()),
  }
  return Object.fromEntries(
    Object.entries(pictures).map(([name, one]) => [`heroine/${name}`, one.inSheetsOf('heroine')]),
  )
}

function drawBroom(): string {
  const p = new Paints()
  const stick = 'M196 330H204V530H196Z'
  const straw = 'M184 528H216L236 612Q200 624 164 612Z'
  const lines = stroke('M190 540L178 606M200 540V610M210 540L222 606', '#b97a2c', 3, 0.6)
  const body =
    p.piece(stick, p.across('#d99a5b', '#a8642f'), { depth: 2 }) +
    p.piece(straw, p.down('#ffdf8a', '#f0b04a'), { depth: 4, dark: '#8a4a10', on: lines }) +
    p.piece('M182 522H218V536H182Z', '#e8553f', { depth: 2 })
  return p.svg(CANVAS.width, CANVAS.height, body, `${CANVAS.x} ${CANVAS.y} ${CANVAS.width} ${CANVAS.height}`)
}
