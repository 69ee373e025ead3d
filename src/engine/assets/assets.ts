import { Rectangle, Texture } from 'pixi.js'
import { engine } from '../Engine'
import { valuesIn } from '../jsx/build'
import type { Element } from '../jsx/runtime'
import { type Figure, pathsIn } from '../skeleton/Figure'
import { splitAddress } from './address'
import type { BundleManifest, SheetEntry } from './manifest'
import { retryableImport } from './retryableImport'
import type { Sheet } from './Sheet'
import { type Asset, type AssetType, AudioClip, JsonAsset, Prefab, SkeletonData, SpriteFrame } from './types'

/** How the files of the bundles reach the game. Paths are below the folder of all assets. */
export interface AssetFiles {
  json(file: string): Promise<unknown>
  data(file: string): Promise<ArrayBuffer>
  /** A file of packed pictures, whose pixels are loaded later. */
  sheet(file: string, entry: SheetEntry): Sheet
}

/** A layout module, loaded when its window is first wanted. */
export type LayoutLoader = () => Promise<{ default: () => Element }>

type Progress = (finished: number, total: number) => void

/** The assets of one bundle: each is loaded once and then kept. */
export class Bundle {
  private readonly cache = new Map<string, Asset>()
  private readonly loading = new Map<string, Promise<Asset>>()
  private readonly sheets = new Map<string, Sheet>()

  constructor(
    readonly manifest: BundleManifest,
    private readonly files: AssetFiles,
    private readonly layouts: ReadonlyMap<string, LayoutLoader>,
  ) {}

  get name(): string {
    return this.manifest.name
  }

  /** The asset if it has been loaded. A picture whose pixels have been freed must be loaded again. */
  get<T extends Asset>(path: string, type: AssetType<T>): T | null {
    // The pixels may have come with another picture of the same sheet.
    const isPicture = type.kind === SpriteFrame.kind
    const asset = isPicture ? this.picture(path) : this.cache.get(keyOf(path, type))
    if ((asset instanceof SpriteFrame || asset instanceof Prefab) && !asset.isReady) return null
    return (asset as T | undefined) ?? null
  }

  /**
   * Returns a picture at once. Its pixels are loaded when it is first drawn or by `load`, and may be freed
   * when they haven't been drawn for a while: that way everything on a large map can have its own picture.
   * With `isSmall` it has half the resolution, to be seen from afar. Null if there is no picture at this
   * path.
   */
  picture(path: string, isSmall = false): SpriteFrame | null {
    const key = `${isSmall ? 'small ' : ''}${keyOf(path, SpriteFrame)}`
    const known = this.cache.get(key)
    if (known) return known as SpriteFrame
    const entry = this.manifest.frames[clean(path)]
    if (!entry) return null
    const sheet = this.manifest.sheets[entry.sheet]!
    const texture = new Texture({
      source: this.sheet(sheet, isSmall),
      frame: unitsOf(sheet, entry.x, entry.y, entry.w, entry.h),
      orig: new Rectangle(0, 0, entry.width, entry.height),
      trim: unitsOf(sheet, entry.left ?? 0, entry.top ?? 0, entry.w, entry.h),
    })
    const picture = new SpriteFrame(nameOf(path), texture, entry.width, entry.height, entry.border ?? null)
    this.cache.set(key, picture)
    return picture
  }

  private sheet(entry: SheetEntry, isSmall: boolean): Sheet {
    const { small, file, width, height, scale } = entry
    const half = { ...entry, width: Math.ceil(width / 2), height: Math.ceil(height / 2), scale: scale / 2 }
    const [name, size] = isSmall && small ? [small, half] : [file, entry]
    const sheet = this.sheets.get(name) ?? this.files.sheet(name, size)
    this.sheets.set(name, sheet)
    return sheet
  }

  /**
   * Loads an asset; rejects if it is missing or can't be fetched. With `isAhead`, other pictures come first,
   * until this one is requested without it.
   */
  load<T extends Asset>(path: string, type: AssetType<T>, isAhead = false): Promise<T> {
    const key = keyOf(path, type)
    const cached = this.get(path, type)
    if (cached) {
      // Keeps the pixels in memory until the picture is shown.
      if (cached instanceof SpriteFrame && !isAhead) cached.load()
      return Promise.resolve(cached)
    }
    const hasPictures = type.kind === SpriteFrame.kind || type.kind === Prefab.kind
    const running = this.loading.get(key)
    if (running && (isAhead || !hasPictures)) return running as Promise<T>
    const loading = this.create(clean(path), type, isAhead)
      .then(asset => {
        this.cache.set(key, asset)
        return asset
      })
      .finally(() => this.loading.delete(key))
    this.loading.set(key, loading)
    return loading as Promise<T>
  }

  /** Loads all assets of a kind below a folder, in the order of their paths. Rejects once all have been tried. */
  async loadFolder<T extends Asset>(folder: string, type: AssetType<T>, progress?: Progress): Promise<T[]> {
    const paths = this.pathsIn(folder, type)
    let finished = 0
    const loads = paths.map(async path => {
      const asset = await this.load(path, type)
      progress?.(++finished, paths.length)
      return asset
    })
    await Promise.allSettled(loads)
    return Promise.all(loads)
  }

  /** The paths of all assets of a kind below a folder. */
  pathsIn(folder: string, type: AssetType): string[] {
    const start = `${clean(folder)}/`
    return Object.keys(this.entries(type))
      .filter(path => path.startsWith(start))
      .sort()
  }

  has(path: string, type: AssetType): boolean {
    return clean(path) in this.entries(type)
  }

  /** The path of an asset that is asked for by its id. */
  pathOf(id: string): string | null {
    return this.manifest.ids[id] ?? null
  }

  private entries(type: AssetType): Record<string, unknown> {
    if (type === SpriteFrame) return this.manifest.frames
    if (type === AudioClip) return this.manifest.clips
    if (type === JsonAsset) return this.manifest.json
    if (type === SkeletonData) return this.manifest.skeletons
    return Object.fromEntries(this.layouts)
  }

  private async create(path: string, type: AssetType, isAhead: boolean): Promise<Asset> {
    const name = nameOf(path)
    if (type === Prefab) {
      const prefab = await this.layout(path)
      const whole = assets.loadPrefabContent(prefab, isAhead)
      // Below the title, the pictures may appear one by one. Those that fail are loaded again when shown.
      if (engine.title) whole.catch(() => {})
      else await whole
      return prefab
    }
    if (type === SpriteFrame) {
      const picture = this.picture(path)
      await picture?.load(isAhead)
      if (picture) return picture
    } else if (type === AudioClip) {
      const entry = this.manifest.clips[path]
      if (entry) return new AudioClip(name, entry.duration, await this.files.data(entry.file), entry.offset)
    } else {
      const file = (this.entries(type) as Record<string, string>)[path]
      const Kind = type === JsonAsset ? JsonAsset : SkeletonData
      if (file) return new Kind(name, await this.files.json(file))
    }
    throw this.missing(path, type)
  }

  /** Loads a layout without its pictures. */
  async layout(path: string): Promise<Prefab> {
    const loader = this.layouts.get(clean(path))
    if (!loader) throw this.missing(path, Prefab)
    const { default: layout } = await loader()
    return new Prefab(nameOf(path), layout)
  }

  private missing(path: string, { kind }: AssetType): Error {
    return new Error(`The bundle "${this.name}" has no ${kind} "${path}"`)
  }
}

/** All asset bundles of the game. */
class Assets {
  private readonly bundles = new Map<string, Bundle>()
  private readonly loading = new Map<string, Promise<Bundle>>()
  private readonly layouts = new Map<string, Map<string, LayoutLoader>>()
  private files: AssetFiles | null = null

  /** Tells where the files come from. */
  setFiles(files: AssetFiles): void {
    this.files = files
  }

  /** Adds layouts to a bundle by their paths, such as "prefabs/ui/UIWaiting". */
  addLayouts(bundle: string, layouts: Record<string, LayoutLoader>): void {
    const known = this.layoutsOf(bundle)
    for (const [path, loader] of Object.entries(layouts)) known.set(path, retryableImport(loader))
  }

  /** The bundle if it has been loaded. */
  bundle(name: string): Bundle | null {
    return this.bundles.get(name) ?? null
  }

  /** An asset by the address that layouts use, if it has been loaded. */
  loaded<T extends Asset>(address: string, type: AssetType<T>): T | null {
    const [bundle, path] = splitAddress(address)
    return this.bundles.get(bundle)?.get(path, type) ?? null
  }

  /** A picture at once, by the address that layouts use: see `Bundle.picture`. Null without its bundle, too. */
  picture(address: string, isSmall = false): SpriteFrame | null {
    const [bundle, path] = splitAddress(address)
    return this.bundles.get(bundle)?.picture(path, isSmall) ?? null
  }

  loadBundle(name: string): Promise<Bundle> {
    const loaded = this.bundles.get(name)
    if (loaded) return Promise.resolve(loaded)
    let loading = this.loading.get(name)
    if (!loading) {
      loading = this.open(name).finally(() => this.loading.delete(name))
      this.loading.set(name, loading)
    }
    return loading
  }

  private async open(name: string): Promise<Bundle> {
    if (!this.files) throw new Error('The game has not been told where its assets are')
    const manifest = (await this.files.json(`${name}.json`)) as BundleManifest
    const bundle = new Bundle(manifest, this.files, this.layoutsOf(name))
    this.bundles.set(name, bundle)
    return bundle
  }

  /**
   * Loads a picture by the path that layouts use: it begins with its bundle unless that is `resources`, as in
   * "atlas:merge/shop/item_jinbi1". Returns none while the bundle isn't loaded.
   */
  async loadPicture(address: string, isAhead = false): Promise<SpriteFrame[]> {
    const [bundle, path] = splitAddress(address)
    const picture = await this.bundles.get(bundle)?.load(path, SpriteFrame, isAhead)
    return picture ? [picture] : []
  }

  /** Loads a skeleton with the pictures of all its clothes, in the same way. */
  async loadFigure(address: string, isAhead = false): Promise<SpriteFrame[]> {
    const [bundle, path] = splitAddress(address)
    const data = await this.bundles.get(bundle)?.load(path, SkeletonData)
    const paths = data ? pathsIn(data.json as Figure) : []
    return (await Promise.all(paths.map(picture => this.loadPicture(picture, isAhead)))).flat()
  }

  /**
   * Preloads the pictures and figures of a layout, so that it is complete when it opens. Below the title they
   * come last: components request what has to be seen first.
   */
  async loadPrefabContent(prefab: Prefab, isForLater = false): Promise<void> {
    const content = prefab.content
    const isAhead = isForLater || engine.title !== null
    const found = await Promise.all([
      ...valuesIn(content, 'frame').map(picture => this.loadPicture(picture, isAhead)),
      ...valuesIn(content, 'data', 'skeleton').map(figure => this.loadFigure(figure, isAhead)),
    ])
    prefab.pictures = found.flat()
  }

  private layoutsOf(bundle: string): Map<string, LayoutLoader> {
    let layouts = this.layouts.get(bundle)
    if (!layouts) {
      layouts = new Map()
      this.layouts.set(bundle, layouts)
    }
    return layouts
  }

  /** Forgets all bundles with their layouts. */
  clear(): void {
    this.bundles.clear()
    this.loading.clear()
    this.layouts.clear()
  }
}

export const assets = new Assets()

/** Callers that join parts of a path sometimes double a slash. */
function clean(path: string): string {
  return path.replace(/\/{2,}/g, '/').replace(/^\/|\/$/g, '')
}

/** A rectangle of a sheet's pixels in design units. */
function unitsOf({ scale }: SheetEntry, x: number, y: number, width: number, height: number): Rectangle {
  return new Rectangle(x / scale, y / scale, width / scale, height / scale)
}

function nameOf(path: string): string {
  return path.slice(path.lastIndexOf('/') + 1)
}

function keyOf(path: string, type: AssetType): string {
  return `${type.kind}:${clean(path)}`
}
