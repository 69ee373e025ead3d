import type { WindowID } from '../windows/WindowID'

// What parts bring to the start of the game.

/** Something that has to be there before the main screen opens, once the save is loaded. */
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
  /** What it is told besides. */
  data?: object
  /** Asked right before it would open. If it isn't due, those after it don't come either. */
  isDue?(): boolean
  /** Gets ready what it shows. */
  prepare?(done: () => void): void
}

const steps: StartStep[] = []
const offers: { order: number; find: () => Offer[] }[] = []
const usual = new Set<WindowID>()
const first = new Set<WindowID>()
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

/** Windows that players open often. Their layouts are loaded ahead; for new players, only the most needed. */
export function definePreloadedWindows(windows: WindowID[], isForNew = false): void {
  for (const id of windows) {
    usual.add(id)
    if (isForNew) first.add(id)
  }
}

/** What the player most likely wants to see next, besides what stands in a layout: loaded once the town stands. */
export function definePicturePreload(load: () => void): void {
  pictures.push(load)
}

export function runPicturePreloads(): void {
  for (const load of pictures) load()
}

export function preloadedWindows(isNew = false): WindowID[] {
  return [...(isNew ? first : usual)]
}
