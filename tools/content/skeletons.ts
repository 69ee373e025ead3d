import { splitAddress } from '../../src/engine/assets/address'
import type { BundleManifest } from '../../src/engine/assets/manifest'
import { type Figure, pathsIn } from '../../src/engine/skeleton/Figure'
import { readAuthored } from './authored'
import type { Problem } from './output'

/** A figure with its place in the game and in the designers' files. */
export interface FigureFile {
  bundle: string
  path: string
  file: string
  figure: Figure
}

/**
 * Reads the figures: each folder of `content/skeletons` is a bundle, and the rest of a file's path names the figure. A
 * file with several `figures` is a folder of them.
 */
export async function loadSkeletons(): Promise<FigureFile[]> {
  const folder = 'content/skeletons'
  const [single, several] = await Promise.all([
    readAuthored<Figure | undefined>(folder, 'figure'),
    readAuthored<Record<string, Figure> | undefined>(folder, 'figures'),
  ])
  const locate = (name: string) => {
    const slash = name.indexOf('/')
    return { bundle: name.slice(0, slash), path: name.slice(slash + 1), file: `${folder}/${name}.ts` }
  }
  return [
    ...single.flatMap(([name, figure]) => (figure ? { ...locate(name), figure } : [])),
    ...several.flatMap(([name, figures = {}]) =>
      Object.entries(figures).map(([part, figure]) => {
        const { path, ...rest } = locate(name)
        return { ...rest, path: `${path}/${part}`, figure }
      }),
    ),
  ]
}

/** Finds pictures, bones and slots that figures name and that don't exist. */
export function checkSkeletons(
  files: FigureFile[],
  bundles: Record<string, Pick<BundleManifest, 'frames'>>,
): Problem[] {
  return files.flatMap(({ file, figure }) => {
    const missing = pathsIn(figure).filter(address => {
      const [bundle, path] = splitAddress(address)
      return !bundles[bundle]?.frames[path]
    })
    const pictures = missing.map(path => `there is no picture "${path}"`)
    return [...pictures, ...faultsOf(figure)].map(message => ({ place: file, message }))
  })
}

function faultsOf({ bones, slots, pictures, skins = {}, bare = [], animations }: Figure): string[] {
  const faults: string[] = []
  const expect = (isRight: boolean, message: string) => isRight || faults.push(message)
  const names = new Set([...[pictures, ...Object.values(skins)].flatMap(Object.keys), ...bare])
  const expectPicture = (name?: string | null) =>
    expect(!name || names.has(name), `there is no path for the picture "${name}"`)

  const known = new Set<string>()
  for (const [name, { parent }] of Object.entries(bones)) {
    expect(!parent || known.has(parent), `the parent of the bone "${name}" must stand before it`)
    known.add(name)
  }
  for (const [name, { bone, picture }] of Object.entries(slots)) {
    expect(known.has(bone), `the slot "${name}" hangs on no bone`)
    expectPicture(picture)
  }
  for (const [name, movement] of Object.entries(animations)) {
    expect(movement.seconds > 0, `the animation "${name}" takes no time`)
    for (const bone in movement.bones) expect(bone in bones, `"${name}" moves a missing bone "${bone}"`)
    for (const slot in movement.slots) {
      expect(slot in slots, `"${name}" changes a missing slot "${slot}"`)
      for (const [, picture] of movement.slots[slot].picture ?? []) expectPicture(picture)
    }
  }
  return faults
}
