import type { WindowID } from '../windows/WindowID'

// What parts bring to the start of the game.

/** Something that has to be done after the save is loaded and before the main screen opens. */
export interface StartStep {
  /** For the counter on the loading screen. */
  name: string
  /** What the loading screen says when the step can't begin. */
  failure: string
  run(done: () => void): void
}

/** A window that opens by itself on the main screen. It calls `callFunc` when the player closes it. */
export interface Offer {
  window: WindowID
  /** Further fields of the window's payload. */
  data?: object
  /** Asked right before it would open. If it isn't due, those after it don't come either. */
  isDue?(): boolean
  /** Asked then, too: whether the player has been there since the start. The next one follows at once. */
  isSeen?(): boolean
  /** Loads what it shows. */
  prepare?(done: () => void): void
}

const steps: StartStep[] = []
const offers: { order: number; find: () => Offer[] }[] = []
const preloaded = new Set<WindowID>()
const preloadedForNew = new Set<WindowID>()
const pictures: (() => void)[] = []

/** The steps run one after another, part by part. */
export function defineStartStep(step: StartStep): void {
  steps.push(step)
}

export function startSteps(): readonly StartStep[] {
  return steps
}

/** Adds offers of the day. Those with the smallest number come first. */
export function defineOffers(order: number, find: () => Offer[]): void {
  offers.push({ order, find })
  offers.sort((a, b) => a.order - b.order)
}

export function allOffers(): Offer[] {
  return offers.flatMap(({ find }) => find())
}

/** Windows that players open often, to be preloaded. For new players only those with `isForNew` are. */
export function definePreloadedWindows(windows: WindowID[], isForNew = false): void {
  for (const id of windows) {
    preloaded.add(id)
    if (isForNew) preloadedForNew.add(id)
  }
}

/** Preloads pictures that no layout names and that are probably needed soon. Runs once the town is shown. */
export function definePicturePreload(load: () => void): void {
  pictures.push(load)
}

export function runPicturePreloads(): void {
  for (const load of pictures) load()
}

export function preloadedWindows(isNew = false): WindowID[] {
  return [...(isNew ? preloadedForNew : preloaded)]
}
