/** What part of a house a thing on the map is: roofs show from afar, rooms from close up. */
export enum HouseType {
  None = 0,
  Roof = 1,
  Room = 2,
}

/** How a thing comes into view when it has been built. */
export enum EnterAniType {
  None = 0,
  Common = 1,
  /** By a script of its own. */
  Special = 2,
}

export enum ExitAniType {
  Common = 1,
  Special = 2,
}

/** Scripts by which something special comes into view. Each is a component of this name. */
export enum ActionCodeName {
  None = 0,
  ScaleAnim = 1,
}

/** The maps, by their row in `mapFiles`. */
export enum WorldMapFileId {
  Vemo = 1,
  Sky_Island = 2,
}
