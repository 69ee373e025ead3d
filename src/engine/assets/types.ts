import { BufferImageSource, Texture } from 'pixi.js'
import { Prefab } from '../jsx/build'
import { Sheet } from './Sheet'

export { Prefab }

/** A picture, ready to be shown by a sprite. */
export class SpriteFrame {
  static readonly kind = 'picture'

  constructor(
    readonly name: string,
    readonly texture: Texture,
    /** Size in design units, transparent edges included. */
    readonly width: number,
    readonly height: number,
    /** Edges that keep their size when the picture is stretched: left, top, right, bottom. */
    readonly border: readonly [number, number, number, number] | null = null,
  ) {}

  /** Whether the pixels are in memory. Those of a packed picture may be loaded later, and freed again. */
  get isReady(): boolean {
    const { source } = this.texture
    return !(source instanceof Sheet) || source.isReady
  }

  /** Loads the pixels; rejects if that fails. */
  async load(isAhead = false): Promise<void> {
    const { source } = this.texture
    if (source instanceof Sheet) await source.load(isAhead)
  }

  /** Downloads the file of a packed picture into the browser's cache, once nobody waits for another one. */
  async fetch(): Promise<void> {
    const { source } = this.texture
    if (source instanceof Sheet) await source.fetch()
  }

  /** The pixels of the texture's whole source, to be drawn on a canvas. */
  async image(): Promise<CanvasImageSource> {
    const { source } = this.texture
    return source instanceof Sheet ? source.image() : source.resource
  }

  /** The picture without its transparent edges. `border` is measured from the sides of this part. */
  get visiblePart(): Texture {
    const { source, frame } = this.texture
    this.part ??= new Texture({ source, frame })
    return this.part
  }
  private part: Texture | null = null
}

/** A white dot: stretched by its node's size and tinted by its colour, it fills an area. */
export const plainFrame = new SpriteFrame('plain', Texture.WHITE, 1, 1)

const blackDot = new BufferImageSource({ resource: new Uint8Array([0, 0, 0, 255]), width: 1, height: 1 })
/** The same in black, which stays black whatever the colour. */
export const blackFrame = new SpriteFrame('black', new Texture({ source: blackDot }), 1, 1)

/** A sound as it came from the network. The player decodes it when it is first played. */
export class AudioClip {
  static readonly kind = 'sound'

  constructor(
    readonly name: string,
    /** Length in seconds. */
    readonly duration: number,
    readonly data: ArrayBuffer,
    /** Where the sound, and each round of a loop, begins in the data; in seconds. */
    readonly offset = 0,
  ) {}
}

/** A JSON file. */
export class JsonAsset {
  static readonly kind = 'data file'

  constructor(
    readonly name: string,
    readonly json: unknown,
  ) {}
}

/** Bones, skins and movements of a figure. */
export class SkeletonData {
  static readonly kind = 'skeleton'

  constructor(
    readonly name: string,
    readonly json: unknown,
  ) {}
}

export type Asset = SpriteFrame | AudioClip | JsonAsset | SkeletonData | Prefab
/** A class stands for a kind of asset in requests. */
export type AssetType<T extends Asset = Asset> = { prototype: T; kind: string }
