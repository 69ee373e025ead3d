/** What a map file says. The names of its keys are those of the files. */
export interface MapLayoutData {
  layer: MapElementData
  /** The clouds over areas that are still closed, by their ids. */
  cloud: Record<string, MapCloudGroupData>
  mapPath: { mapPathItem: MapPathPointData[]; flashMap: MapArenaData[] }
  /** Where cars drive. */
  car?: { x: number; y: number }[]
}

/** One node of a map: something that can be shown and hidden, or a part of that. */
export interface MapElementData {
  name: string
  x: number
  y: number
  width: number
  height: number
  zOrder: number
  achorX?: number
  achorY?: number
  scaleX?: number
  scaleY?: number
  /** Degrees clockwise. */
  rotation?: number
  /** Ids of assets have "??" after their eighth character. */
  spriteframe?: string
  spineUuid?: string
  spineAni?: string
  aniUuid?: string
  prefabUuid?: string
  isEffect?: true
  isItem?: true
  /** How it comes into view: "none", or the number of a script with its arguments. */
  enter?: string
  isNeedShieldExitAnim?: true
  hasClickAni?: true
  houseType?: number
  /** The house to which it belongs, as part of it or as something in its rooms. */
  house?: string
  isInside?: true
  drifingGroup?: number
  /** What somebody who lives there says, with "|" between the sentences. */
  says?: string
  children?: MapElementData[]
}

export interface MapCloudGroupData {
  transfrom: { x: number; y: number }
  /** Each piece with its place in the group and its scale. */
  children: { x: number; y: number; s: number }[]
}

/** A point where people walk. */
export interface MapPathPointData {
  i: number
  x: number
  y: number
  /** The thing under which somebody is drawn there. */
  r?: string
  /** The directions for which that holds, or the point from which one comes here. */
  m?: string
  /**
   * Nobody stops there: something nearer would hide them, nothing is below their feet before it is built, or somebody
   * else stays there.
   */
  isPassed?: true
}

/** A stretch of the map with the points where the heroine may walk. */
export interface MapArenaData {
  i: string
  p: string
  x: number
  y: number
}

/** Parts of things that move by themselves. Map files name such a part after what it does. */
export const movingParts = [
  'breathes',
  'turns',
  'rolls',
  'blinks',
  'flows',
  'pours',
  'rides',
  'dances',
  'shuttles',
  'steams',
  'circles',
  'orbits',
] as const
export type Moving = (typeof movingParts)[number]
