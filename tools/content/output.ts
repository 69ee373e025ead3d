import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { dirname, join, relative } from 'node:path'
import { deserialize, serialize } from 'node:v8'

/** Something in the content that doesn't hold together: where it stands and what is wrong. */
export interface Problem {
  place: string
  message: string
}

/** Where the content build puts what it makes, and where it keeps what took long to make. */
export class Output {
  constructor(
    readonly folder = 'public/assets',
    readonly cacheFolder = '.cache/content',
  ) {}

  /** Every file written in this run, so that left-overs of earlier runs can be removed. */
  readonly written = new Set<string>()

  /** Writes `data` as `path` with a hash of its content before the extension. Returns the path for the manifest. */
  write(path: string, data: Uint8Array | string): string {
    const hash = hashOf(data)
    const hashed = path.replace(/(\.[^.]+)$/, `.${hash}$1`)
    const file = join(this.folder, hashed)
    if (!existsSync(file)) save(file, data)
    this.written.add(hashed)
    return hashed
  }

  /** Where the game finds the lists that name all other files. `tools/lists.ts` writes this into the page. */
  readonly lists: Record<string, string> = {}

  /** Writes such a list, which the game asks for as `path`. */
  writeList(path: string, data: string): void {
    this.lists[path] = this.write(path, data)
  }

  /** Writes `data` as `path` itself: for what the page is made of, and what others know by its name. */
  writeNamed(path: string, data: Uint8Array | string): void {
    save(join(this.folder, path), data)
    this.written.add(path)
  }

  /** Deletes what earlier runs have written and this one has not, except for `spared`. */
  removeLeftovers(spared: string[] = []): void {
    const kept = new Set([...this.written, ...spared])
    for (const entry of readdirSync(this.folder, { recursive: true, withFileTypes: true })) {
      const file = join(entry.parentPath, entry.name)
      if (entry.isFile() && !kept.has(relative(this.folder, file))) rmSync(file)
    }
  }

  /** The result of `make`, kept on disk under a hash of `key`, which names everything that the result depends on. */
  async cachedBytes(kind: string, key: string, make: () => Promise<Uint8Array>): Promise<Uint8Array> {
    const file = join(this.cacheFolder, kind, hashOf(key))
    if (existsSync(file)) return readFileSync(file)
    const data = await make()
    save(file, data)
    return data
  }

  /** The same for any value. */
  async cachedValue<T>(kind: string, key: string, make: () => Promise<T>): Promise<T> {
    return deserialize(await this.cachedBytes(kind, key, async () => serialize(await make())))
  }
}

/** Writes a file whole or not at all, however the run may end. */
function save(file: string, data: Uint8Array | string): void {
  mkdirSync(dirname(file), { recursive: true })
  const unfinished = `${file}.${process.pid}`
  writeFileSync(unfinished, data)
  renameSync(unfinished, file)
}

export function hashOf(data: Uint8Array | string): string {
  return createHash('sha256').update(data).digest('hex').slice(0, 10)
}
