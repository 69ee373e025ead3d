import type { Node, Point } from '../engine/Node'
import type { Step } from '../framework/acts/Script'
import type { About, Moment } from '../framework/registers/moments'
import type { GuideFinger } from './GuideHand'
import type { GuideStepParam } from './GuideManager'

/** A rectangle around its middle. */
export interface Area extends Point {
  width: number
  height: number
}

export interface Finger {
  kind: GuideFinger
  /** The middle of what it points at. Where that can be touched, the hand stands beside it. */
  at: Point
  end?: Point
  /** The button that it points at, where more than that can be touched. */
  button?: Area
  isMirrored?: boolean
}

/** How a step is drawn, in the space of the guide's window. */
export interface Drawing {
  /** What stays bright: a rectangle with round corners, or a circle. Without one the screen isn't dimmed. */
  hole?: (Area & { round?: number }) | (Point & { radius: number })
  finger?: Finger
  bubble?: Point & { isMirrored?: boolean }
  /** Where touches reach what lies below. */
  touch?: Area
  /** The size of a cell, if the target lies on a grid: frames then mark the cells that matter. */
  grid?: number
}

/** How far a guide has come, as the save knows it. 0 before its first step. */
export interface Progress {
  get(): number
  set(value: number): void
}

/** What the guide does when something happens: it saves how far it has come, and shows a step or steps aside. */
export interface Answer {
  /** Only for these items, orders or tasks; 0 for none. */
  of?: number | readonly number[]
  /** Only at this progress. Usually that of the step itself, or 0 for what brings a run on. */
  from?: number | readonly number[]
  isReady?: boolean
  /** What else must hold. */
  when?: (about: About) => boolean
  /** Played before anything is saved. */
  first?: Step
  save?: number
  /** Played once it is saved, and before the next step is shown. */
  play?: Step
  show?: number
  /** The analytics event to send. */
  report?: string
}

export interface Cue extends Answer {
  at: Moment
}

/** What a guide keeps from players until it has come to it. */
export type Freedom = 'openChest' | 'useDepot' | 'lookUpChain'

/** One step on the screen, with everything that leads to it and on from it. */
export interface GuideStep {
  text: string
  /** Who says it. */
  who?: string
  /** The middle of what the step is about; none while it isn't on the screen. */
  target(overlay: Node, param: GuideStepParam): Point | undefined
  draw(target: Point, overlay: Node): Drawing
  /** The saved progress during this step, where it isn't the step's number. */
  progress?: number
  /** What starts it, besides the step before it. */
  startsOn?: readonly Cue[]
  /**
   * What the player does, and what follows: a number is the step that is saved and shown next. An answer that
   * neither saves nor shows anything counts only while this step is on the screen.
   */
  next?: { readonly [M in Moment]?: number | Answer }
  /** What a tap anywhere leads to. Without it, taps outside what is lit do nothing. */
  tap?: Answer
  /** Scrolls the target into view, or selects it. The step is drawn once the target stands still. */
  prepare?: (overlay: Node) => void
  /** Whether a merge onto this cell is refused, lest the next steps lack their items. */
  refuses?: (cell: number) => boolean
  /** Whether the player can do this; if not, the guide ends. Without a target there is no drawing. */
  isPossible?: (drawing: Drawing | undefined, overlay: Node) => boolean
  /** What players may do by themselves from this step on. */
  frees?: readonly Freedom[]
  /** It gives way to other windows, even if they were open before it. Not for steps that point into one. */
  isFree?: boolean
  /** It blocks no touches, and the first one anywhere ends it. It counts as done once it is shown. */
  endsOnAnyTouch?: boolean
  /** The moment that the step waits for, if that has already happened. */
  missed?: () => Moment | undefined
}

/** Steps that share a progress. */
export interface Run {
  progress: Progress
  /** The progress after the last step, and usually for those who skip it, too. */
  end: number
  steps: Record<number, GuideStep>
  /** Answers that belong to no step. */
  otherCues?: readonly Cue[]
  /** A button skips the run. */
  canSkip?: boolean
  /** That button skips the run, and so does a tap outside what is lit. */
  isHint?: boolean
  /** The progress of those who skip it, where that isn't the end. */
  skipTo?: number
  /** Below this progress, merges bring no bubbles. */
  calmUntil?: number
  /** Producers that wait until the guide has come to them. */
  holdsBack?: (itemId: number) => boolean
  /** After the last step, or when the rest is skipped. */
  onEnd?: (isSkipped: boolean) => void
}

export interface Guide {
  /** Its name; "new" for the main one. */
  system: string
  /** The activity whose board it belongs to, 0 for the main one. Without it, that of any activity. */
  board?: number
  /** What it says stands on coloured paper. */
  isFestive?: boolean
  runs: readonly Run[]
}
