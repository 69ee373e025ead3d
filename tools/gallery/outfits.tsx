import { build } from '../../src/engine/jsx/build'
import { Skeleton } from '../../src/engine/skeleton/Skeleton'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { ink } from '../../src/framework/widgets/look'
import { UIManager } from '../../src/framework/windows/UIManager'
import { Heroine } from '../../src/looks/heroine/Heroine'
import { NPCRoleSkin } from '../../src/looks/heroine/NPCRoleSkin'

type Outfit = [body: number, head: number, hat: number]

/** The looks of festivals and seasons, and what everybody has. */
const outfits: Outfit[] = [
  ...([
    [1, 1, 1],
    [2, 6, 2],
    [7, 15, 20],
    [9, 19, 27],
    [10, 22, 36],
    [11, 24, 8],
  ] as Outfit[]),
  ...([
    [12, 29, 5],
    [13, 16, 13],
    [6, 8, 7],
    [4, 5, 4],
    [15, 13, 14],
    [14, 20, 9],
  ] as Outfit[]),
]
/** Each hairstyle with another hat and other clothes. */
const mixed = (first: number): Outfit[] =>
  Array.from({ length: 12 }, (_, index) => {
    const n = first + index
    return [((n * 7) % 18) + 1, (n % 29) + 1, ((n * 5) % 37) + 1]
  })

const clips = ['idle', 'walk', 'saodi', 'guzhang']

function show(all: Outfit[], { clip = 'idle', second = 0 } = {}): void {
  const cells = all.map(([body], index) => {
    const [x, y] = [((index % 3) - 1) * 244, 570 - Math.floor(index / 3) * 380]
    const name = ConfigManager.Instance.getDataByID('roleBody', body)!.name
    return (
      <node x={x} y={y}>
        <sprite frame="ui/common/card" width={236} height={368} />
        <Heroine x={-56} y={26} scale={1.55} isUserUpdateSkin={false} animation={`model_nvzhu1_${clip}`} />
        <Heroine x={56} y={26} scale={1.55} isUserUpdateSkin={false} animation={`model_nvzhu2_${clip}`} />
        <label text={name} y={-148} size={26} color={ink} />
      </node>
    )
  })
  const sheet = build(
    <node>
      <sprite frame="ui/common/paper" width={750} height={1624} />
      {cells}
    </node>,
  )
  UIManager.Instance.CanvasNode!.addChild(sheet, 4000)
  for (const [index, skin] of sheet.getComponentsInChildren(NPCRoleSkin).entries()) {
    const [body, head, hat] = all[Math.floor(index / 2)]!
    skin.setBodySkinById(body)
    skin.setHeadSkinById(head)
    skin.setHatSkinById(hat)
    skin.setDirectionSkin(index % 2 === 1)
  }
  for (const figure of sheet.getComponentsInChildren(Skeleton)) {
    if (second && figure.track) {
      figure.track.time = second
      figure.paused = true
    }
  }
}

/** The heroine from the front and from behind: twelve looks, any mixture of parts, and what she does. */
export const outfitSheets = {
  outfits: () => show(outfits),
  outfits_mixed: () => show(mixed(1)),
  outfits_mixed2: () => show(mixed(13)),
  ...Object.fromEntries(
    clips.flatMap((clip, index) => [
      [`outfits_${clip}`, () => show(mixed(index * 3), { clip, second: clip === 'idle' ? 5 : 0.25 })],
    ]),
  ),
}
