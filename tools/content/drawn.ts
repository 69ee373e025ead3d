import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import type { FrameEntry, SheetEntry } from '../../src/engine/assets/manifest'

/** The sheets of a group, as they go to players. */
export interface Group {
  sheets: (Omit<SheetEntry, 'file' | 'small'> & { image: Uint8Array; small?: Uint8Array })[]
  frames: Record<string, FrameEntry>
}

/** Finished sheets that lie in the repository, so that a fresh clone needn't draw for minutes. */
export class DrawnPictures {
  /** Groups whose stored sheets are missing or outdated. */
  readonly outdated = new Set<string>()

  constructor(private readonly folder = 'content/drawn') {}

  /** The group as it was drawn from this very source; null when it must be drawn anew. */
  find(group: string, source: string): Group | null {
    const list = this.listOf(group)
    const kept = existsSync(list) ? JSON.parse(readFileSync(list, 'utf8')) : null
    if (kept?.source !== source) {
      this.outdated.add(group)
      return null
    }
    const sheets = kept.sheets.map((sheet: Omit<SheetEntry, 'file' | 'small'>, index: number) => {
      const small = this.sheetOf(group, index, '.s')
      const image = readFileSync(this.sheetOf(group, index))
      return { ...sheet, image, ...(existsSync(small) && { small: readFileSync(small) }) }
    })
    return { sheets, frames: kept.frames }
  }

  keep(group: string, source: string, { sheets, frames }: Group): void {
    this.forget(group)
    mkdirSync(dirname(this.listOf(group)), { recursive: true })
    const sizes = sheets.map(({ image, small, ...size }, index) => {
      writeFileSync(this.sheetOf(group, index), image)
      if (small) writeFileSync(this.sheetOf(group, index, '.s'), small)
      return size
    })
    writeFileSync(this.listOf(group), JSON.stringify({ source, sheets: sizes, frames }))
    this.outdated.delete(group)
  }

  /** Removes what was kept of groups that are gone by now. */
  keepOnly(groups: ReadonlySet<string>): void {
    if (!existsSync(this.folder)) return
    for (const file of readdirSync(this.folder, { recursive: true, encoding: 'utf8' })) {
      const group = /^(.+)\.json$/.exec(file.replaceAll('\\', '/'))?.[1]
      if (group && !groups.has(group)) this.forget(group)
    }
  }

  private forget(group: string): void {
    const list = this.listOf(group)
    if (!existsSync(list)) return
    const { sheets } = JSON.parse(readFileSync(list, 'utf8'))
    for (const index of sheets.keys()) {
      for (const size of ['', '.s']) rmSync(this.sheetOf(group, index, size), { force: true })
    }
    rmSync(list)
  }

  private listOf(group: string): string {
    return join(this.folder, `${group}.json`)
  }

  private sheetOf(group: string, index: number, size = ''): string {
    return join(this.folder, `${group}.${index}${size}.webp`)
  }
}
