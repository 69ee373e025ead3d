import { MaxRectsPacker } from 'maxrects-packer/dist/maxrects-packer.mjs'
import sharp from 'sharp'
import type { Pixels } from '../../content/kit/collage'
import type { Drawing, Pictures } from '../../content/kit/draw'
import type { BundleManifest, FrameEntry } from '../../src/engine/assets/manifest'
import { readModules } from './authored'
import { DrawnPictures, type Group } from './drawn'
import { hashOf, type Output, type Problem } from './output'
import { Progress } from './progress'
import { render } from './render'

/** Pictures by bundle and group. A group's pictures share sheets, since they are needed at the same time. */
export type Art = Record<string, Record<string, Pictures>>
/** What a file of lists exports. */
interface Lists {
  pictures: Pictures
  groups: Record<string, Pictures>
}
/** What a bundle's manifest says of its pictures. */
export type PictureEntries = Pick<BundleManifest, 'sheets' | 'frames'>

/** A drawing on its way into a sheet, with all paths that show it. */
interface Piece extends Pixels {
  paths: string[]
  drawing: Drawing
}

const maxSheetSize = 2048
/** The sheets of a place on the map are loaded and dropped while people play, which mustn't be noticed. */
const maxPlaceSheetSize = 1024
/** Pixels between two pictures, so that neither shows at the other's edge. */
const gap = 4

/** How sheets are packed. Flaws that no one sees in an icon show where a gradient is stretched or fills the screen. */
const icons = { quality: 84, alphaQuality: 72, smartSubsample: true, effort: 5 }
const packings = {
  icons,
  /** The town has thousands of pictures: this packs them in half the time. */
  town: { quality: 80, alphaQuality: 72, effort: 4 },
  screens: { ...icons, quality: 88 },
  /** Light that is drawn small and shown large: each step of its alpha would be seen. */
  soft: { ...icons, quality: 90, alphaQuality: 95 },
  stretched: { nearLossless: true, quality: 40, effort: 6 },
}

/**
 * Increase this when the same lists give other pictures: after changes here and in `render.ts`, and with a
 * new set of icons. Then everything is drawn again, whatever earlier builds have stored.
 */
const edition = 3

/**
 * Reads the designers' lists: each folder of `content/art` is a bundle, and each file in it a group, or several `groups`
 * by their names.
 */
export async function loadArt(): Promise<Art> {
  const art: Art = {}
  for (const [path, { pictures, groups }] of await readModules<Partial<Lists>>('content/art')) {
    const [bundle, group] = path.split('/')
    // Files beside the bundles' folders contain what several lists share.
    if (group) art[bundle!] = { ...art[bundle!], ...(groups ?? { [group]: pictures! }) }
  }
  return art
}

/**
 * Draws what has changed since the last build, and writes all sheets. What can't be drawn goes to `problems`.
 * With `keeping`, changed pictures also replace those that are kept in the repository.
 */
export async function buildPictures(
  art: Art,
  output: Output,
  problems: Problem[],
  { keeping = false, kept = new DrawnPictures() } = {},
): Promise<Record<string, PictureEntries>> {
  const progress = new Progress('Drawing pictures')
  const bundles = Object.entries(art).map(async ([bundle, groups]) => {
    const entries: PictureEntries = { sheets: [], frames: {} }
    const built = Object.entries(groups).map(async ([name, pictures]) => {
      const source = hashOf(edition + JSON.stringify([packings, pictures]))
      const finished = kept.find(`${bundle}/${name}`, source)
      if (finished) return { name, failures: [], ...finished }
      const group = await output.cachedValue('sheets', source, () => drawGroup(pictures, output, progress))
      if (keeping && !group.failures.length) kept.keep(`${bundle}/${name}`, source, group)
      return { name, ...group }
    })
    for (const { name, sheets, frames, failures } of await Promise.all(built)) {
      const place = `${bundle}/${name}`
      for (const message of failures) problems.push({ place, message })
      for (const [path, frame] of Object.entries(frames)) {
        if (entries.frames[path])
          problems.push({ place, message: `"${path}" is drawn in another group, too` })
        entries.frames[path] = { ...frame, sheet: frame.sheet + entries.sheets.length }
      }
      for (const { image, small, ...sheet } of sheets) {
        const file = output.write(`${bundle}/${name}.webp`, image)
        entries.sheets.push({
          file,
          ...(small && { small: output.write(`${bundle}/${name}_s.webp`, small) }),
          ...sheet,
        })
      }
    }
    return [bundle, entries] as const
  })
  const entries = Object.fromEntries(await Promise.all(bundles))
  if (keeping) kept.keepOnly(new Set(groupsOf(art)))
  progress.end()
  return entries
}

const groupsOf = (art: Art): string[] =>
  Object.entries(art).flatMap(([bundle, groups]) => Object.keys(groups).map(name => `${bundle}/${name}`))

/** `failures` tells what is wrong with pictures that could not be drawn. */
async function drawGroup(
  pictures: Pictures,
  output: Output,
  progress: Progress,
): Promise<Group & { failures: string[] }> {
  const failures: string[] = []
  const drawings = [...pathsByDrawing(pictures)]
  progress.expect(drawings.length)
  const drawn = drawings.map(async ([drawing, paths]): Promise<Piece[]> => {
    try {
      const source = edition + JSON.stringify(drawing)
      return [{ paths, drawing, ...(await output.cachedValue('pictures', source, () => render(drawing))) }]
    } catch (error) {
      failures.push(`"${paths[0]}": ${(error as Error).message}`)
      return []
    } finally {
      progress.advance()
    }
  })
  return { ...(await pack((await Promise.all(drawn)).flat())), failures }
}

function pathsByDrawing(pictures: Pictures): Map<Drawing, string[]> {
  const paths = new Map<Drawing, string[]>()
  for (const [path, drawing] of Object.entries(pictures)) {
    paths.set(drawing, [...(paths.get(drawing) ?? []), path])
  }
  return paths
}

/** Lays the pieces out on as few sheets as they need. */
async function pack(pieces: Piece[]): Promise<Group> {
  const frames: Group['frames'] = {}
  const sheets: Promise<Group['sheets'][number]>[] = []
  for (const alike of sheetMates(pieces)) {
    const { scale, place } = alike[0].drawing
    const side = place ? maxPlaceSheetSize : maxSheetSize
    const packing = packings[packingOf(alike[0].drawing)]
    const packer = new MaxRectsPacker(side, side, gap, { pot: false, square: false })
    for (const piece of alike) packer.add(piece.width, piece.height, piece)
    for (const { width, height, rects } of packer.bins) {
      const image = new Uint32Array(width * height)
      for (const { x, y, data: piece } of rects) {
        copy(piece, image, width, x, y)
        for (const path of piece.paths) frames[path] = frameOf(piece, sheets.length, x, y)
      }
      // Each file starts from the pixels again: a clone would copy them, which takes longer than all the rest here.
      const sheet = () => sharp(Buffer.from(image.buffer), { raw: { width, height, channels: 4 } })
      const files = [sheet().webp(packing).toBuffer()]
      if (place) {
        const half = { width: Math.ceil(width / 2), height: Math.ceil(height / 2), fit: 'fill' } as const
        files.push(sheet().resize(half).webp(packing).toBuffer())
      }
      sheets.push(
        Promise.all(files).then(([image, small]) => ({ width, height, scale, image: image!, small })),
      )
    }
  }
  return { sheets: await Promise.all(sheets), frames }
}

function packingOf({ width, height, scale, border, place }: Drawing): keyof typeof packings {
  if (border) return 'stretched'
  if (place) return 'town'
  if (scale < 0.6) return 'soft'
  return Math.min(width, height) > 600 ? 'screens' : 'icons'
}

/** Groups pieces that can share sheets: of one scale, packed in one way, and needed in one place. */
function sheetMates(pieces: Piece[]): Piece[][] {
  const kinds = new Map<string, Piece[]>()
  for (const piece of pieces) {
    const { scale, place } = piece.drawing
    const kind = `${scale} ${packingOf(piece.drawing)} ${place}`
    kinds.set(kind, [...(kinds.get(kind) ?? []), piece])
  }
  return [...kinds.values()]
}

/** Copies a piece into the sheet, and repeats its outermost pixels around it, with which its edge blends. */
function copy(piece: Piece, sheet: Uint32Array, sheetWidth: number, left: number, top: number): void {
  const { data, width, height } = piece
  const sheetHeight = sheet.length / sheetWidth
  for (let y = Math.max(top - 1, 0); y <= Math.min(top + height, sheetHeight - 1); y++) {
    const row = Math.min(Math.max(y - top, 0), height - 1) * width
    for (let x = Math.max(left - 1, 0); x <= Math.min(left + width, sheetWidth - 1); x++) {
      sheet[y * sheetWidth + x] = data[row + Math.min(Math.max(x - left, 0), width - 1)]
    }
  }
}

function frameOf(
  { drawing, width, height, left, top }: Piece,
  sheet: number,
  x: number,
  y: number,
): FrameEntry {
  const { scale, border } = drawing
  const [wide, high] = [drawing.width, drawing.height].map(rounded) as [number, number]
  const frame: FrameEntry = { sheet, x, y, w: width, h: height, width: wide, height: high }
  if (left) frame.left = left
  if (top) frame.top = top
  if (border) {
    // A drawing measures its borders from its own box, the game from the rectangle on the sheet, which
    // includes the shadow.
    const right = drawing.width - (left + width) / scale
    const bottom = drawing.height - (top + height) / scale
    const outside = [left / scale, top / scale, right, bottom]
    frame.border = border.map((edge, side) => rounded(edge - outside[side]!)) as FrameEntry['border']
  }
  return frame
}

const rounded = (units: number) => Math.round(units * 100) / 100
