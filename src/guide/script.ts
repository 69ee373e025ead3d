import { progress } from '../data/progress'
import { UserManager } from '../data/UserManager'
import { play } from '../framework/acts/Script'
import type { About, Moment } from '../framework/registers/moments'
import { MergeType } from '../framework/tables/LevelUtils'
import { UIManager } from '../framework/windows/UIManager'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { GuideManager } from './GuideManager'
import type { Answer, Freedom, Guide, GuideStep, Run } from './shape'

/** A step with what it belongs to. */
export interface Entry {
  guide: Guide
  run: Run
  number: number
  step: GuideStep
}

interface Rule extends Answer {
  guide: Guide
  run: Run
  /** The step that this answer ends, unless it shows another one. */
  ends?: number
}

const guides: Guide[] = []
const entries: Entry[] = []

/** All answers to a moment, in the order of the guides and their steps. */
const rules = new Map<Moment, Rule[]>()
const addRule = (at: Moment, rule: Rule) => rules.set(at, [...(rules.get(at) ?? []), rule])

/**
 * Adds a guide to the game: called by the part that owns what the guide explains. If a board has several, the
 * first one decides what the board's rules hold back.
 */
export function defineGuide(guide: Guide): void {
  guides.push(guide)
  for (const run of guide.runs) {
    for (const [number, step] of Object.entries(run.steps))
      addStep({ guide, run, number: Number(number), step })
  }
  for (const run of guide.runs) {
    for (const { at, ...answer } of run.otherCues ?? []) addRule(at, { from: 0, ...answer, guide, run })
  }
}

function addStep(entry: Entry): void {
  const { guide, run, number, step } = entry
  entries.push(entry)
  for (const { at, ...answer } of step.startsOn ?? [])
    addRule(at, { from: 0, show: number, ...answer, guide, run })
  for (const [at, what] of Object.entries(step.next ?? {})) {
    const answer = typeof what === 'number' ? { save: what, show: what } : what
    const leadsOn = answer.save !== undefined || answer.show !== undefined
    const from = leadsOn ? (step.progress ?? number) : undefined
    addRule(at as Moment, { from, ...answer, ends: number, guide, run })
  }
}

/** The activity whose board the player last entered; 0 for the main one, -1 for none. */
function boardInUse(): number {
  if (UserManager.Instance.getEnterMergeType() !== MergeType.Activity) return 0
  return progress().activity() ?? -1
}

const isOf = (guide: Guide, board: number) =>
  guide.board === undefined ? board !== 0 : guide.board === board
const isIn = (allowed: number | readonly number[] | undefined, value: number) =>
  allowed === undefined || (typeof allowed === 'number' ? allowed === value : allowed.includes(value))

function applies({ guide, run, ends, ...answer }: Rule, about: About): boolean {
  if (!isIn(answer.of, about.id ?? 0) || !isIn(answer.from, run.progress.get())) return false
  if (answer.isReady !== undefined && answer.isReady !== !!about.isReady) return false
  const isPassive = answer.save === undefined && answer.show === undefined
  if (ends !== undefined && isPassive && !GuideManager.Instance.isAt(guide.system, ends)) return false
  return answer.when?.(about) ?? true
}

/** Advances all guides that wait for this moment. Which ones do is decided before any of them changes. */
export function advanceGuides(moment: Moment, about: About): void {
  if (moment === 'boardShown') GuideManager.Instance.hasGuided = false
  const board = about.board ?? boardInUse()
  const due = (rules.get(moment) ?? []).filter(rule => isOf(rule.guide, board) && applies(rule, about))
  for (const rule of due) answer(rule, about)
}

function answer({ guide, run, ends, ...answer }: Rule, about: About = {}): void {
  const save = () => {
    if (answer.save !== undefined) advance(run, answer.save)
    if (answer.report) AnalyticsManager.Instance.sendEvent(answer.report)
  }
  const go = () => {
    const system = guide.system === 'new' ? undefined : guide.system
    // Whoever has left the board meanwhile sees the step on the next visit.
    if (answer.show !== undefined && isOf(guide, boardInUse()))
      GuideManager.Instance.show({ step: answer.show, system, index: about.index })
    else if (ends !== undefined && GuideManager.Instance.curGuideState === guide.system)
      GuideManager.Instance.hide()
  }
  play([answer.first ?? [], save, answer.play ?? [], go])
}

/** Saves how far a run has come. */
function advance(run: Run, progress: number, isSkipped = false): void {
  if (run.progress.get() !== progress) run.progress.set(progress)
  if (progress === run.end) run.onEnd?.(isSkipped)
}

export function findStep(system: string, number: number): Entry | undefined {
  return entries.find(entry => entry.guide.system === system && entry.number === number)
}

export function answerTap({ guide, run }: Entry, tap: Answer): void {
  answer({ ...tap, guide, run })
}

/** Ends a run early: the player has skipped the rest, or can't do what a step asks for. */
export function skip({ run }: Entry): void {
  advance(run, run.skipTo ?? run.end, true)
}

// What the boards ask

const firstRunOf = (board: number) => guides.find(guide => guide.board === board)?.runs[0]

/** What the rules of a board need to know of its guide. */
export function guideState(board: number) {
  const run = firstRunOf(board)
  const progress = run?.progress.get() ?? 0
  return {
    isRunning: GuideManager.Instance.isRunning,
    isCalm: progress < (run?.calmUntil ?? 0),
    refuses: (cell: number) => run?.steps[progress]?.refuses?.(cell) ?? false,
  }
}

export function isBlockedByGuide(board: number, itemId: number): boolean {
  return firstRunOf(board)?.holdsBack?.(itemId) ?? false
}

/** Whether the guide of a board allows something by now. */
export function isFreeTo(what: Freedom, board = boardInUse()): boolean {
  const run = firstRunOf(board)
  const from = Object.entries(run?.steps ?? {}).find(([, { frees }]) => frees?.includes(what))?.[0]
  return !run || !from || run.progress.get() >= Number(from)
}

/** Whether the guide of a board is over, or waits for just this. */
export function isAllowedByGuide(moment: Moment, board: number): boolean {
  const run = firstRunOf(board)
  if (!run) return true
  const progress = run.progress.get()
  return progress >= run.end || !!run.steps[progress]?.next?.[moment]
}

/** Whether the main guide hasn't begun: new players find the board by themselves. */
export function isAtGuideStart(): boolean {
  const run = firstRunOf(0)
  return !!run && run.progress.get() === Number(Object.keys(run.steps)[0])
}

/** Whether the main guide takes the player by the hand: from the first merge to its end. */
export function isMainGuideRunning(): boolean {
  const run = firstRunOf(0)
  return !!run && !isAtGuideStart() && run.progress.get() < run.end
}

/** Whether a step of the main guide is on the screen, and hasn't stepped aside for a dialog. */
export function isMainGuideShown(): boolean {
  return isMainGuideRunning() && UIManager.Instance.hasGuide
}

/** Whether the main guide continues on the board, and not in the town. */
export function isGuideOnBoard(): boolean {
  const run = firstRunOf(0)
  return (
    !isAtGuideStart() && !!run?.steps[run.progress.get()]?.startsOn?.some(({ at }) => at === 'boardShown')
  )
}
