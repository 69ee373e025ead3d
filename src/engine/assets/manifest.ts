/**
 * What the content build writes for each asset bundle, and the engine reads: `assets/<bundle>.json`.
 * Every `file` is a path below `assets/` and carries a hash of its content, so that hosts may cache it for ever.
 */
export interface BundleManifest {
  name: string
  /** Packed pictures. Frames refer to them by index. */
  sheets: SheetEntry[]
  /** Pictures by path, e.g. "merge/shop/item_jinbi1". */
  frames: Record<string, FrameEntry>
  /** JSON assets by path: the file that holds each. */
  json: Record<string, string>
  /** Sounds by path, e.g. "comm/sound_click". */
  clips: Record<string, ClipEntry>
  /** Skeleton data by path: the JSON file that holds each. */
  skeletons: Record<string, string>
  /** Paths of assets that are also asked for by a stable id. */
  ids: Record<string, string>
}

export interface SheetEntry {
  file: string
  /** The same at half the size, for what is also seen from afar. */
  small?: string
  width: number
  height: number
  /** Pixels of the sheet for one design unit. */
  scale: number
}

export interface FrameEntry {
  sheet: number
  /** Rectangle in the sheet, in its pixels. */
  x: number
  y: number
  w: number
  h: number
  /** Size in design units, transparent edges included. */
  width: number
  height: number
  /**
   * Where the rectangle lies inside the untrimmed picture, in sheet pixels from its top left corner. Negative where
   * it reaches out of the picture, as a shadow does, which doesn't count in the size.
   */
  left?: number
  top?: number
  /** Edges of the rectangle that keep their size when it is stretched, in design units: left, top, right, bottom. */
  border?: [number, number, number, number]
}

export interface ClipEntry {
  file: string
  /** Length in seconds, without the silence that the encoder adds. */
  duration: number
  /** Where it begins in the file, in seconds; 0 when absent. A loop runs from here for `duration`. */
  offset?: number
}
