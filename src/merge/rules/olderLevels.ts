import type { RowOf } from '../../framework/tables/ConfigManager'
import type { MergeData } from '../types'

// The levels of some activities take more experience than in older builds. Saves therefore hold it by the
// older figures: a board from an older build keeps its level, the rewards to claim and its share of the next
// level. So does a newer board on a device that still has an older build.

type Level = Pick<RowOf<'actLevel'>, 'experience' | 'before'>
type Figure = (level: Level) => number

const today: Figure = ({ experience }) => experience
const before: Figure = row => row.before ?? row.experience

/** A board as it is saved. */
export function toSave(board: MergeData, levels: readonly Level[]): MergeData {
  const { actExp = 0 } = board
  const older = recount(actExp, levels, today, before)
  return older === actExp ? board : { ...board, actExp: older, actExpToday: actExp }
}

/** Takes a board out of a save. Experience that an older build has added counts by the older figures. */
export function fromSave(board: MergeData, levels: readonly Level[]): void {
  const { actExp, actExpToday } = board
  if (actExp === undefined) return
  const isUntouched = actExpToday !== undefined && recount(actExpToday, levels, today, before) === actExp
  board.actExp = isUntouched ? actExpToday : recount(actExp, levels, before, today)
  delete board.actExpToday
}

/** The same level and the same share of it, by other figures. */
function recount(experience: number, levels: readonly Level[], from: Figure, to: Figure): number {
  const index = levels.findIndex(level => from(level) > experience)
  const next = levels[index]
  if (!next) return experience
  const last = levels[index - 1]
  const startOf = (figure: Figure) => (last ? figure(last) : 0)
  const share = (experience - startOf(from)) / (from(next) - startOf(from))
  return startOf(to) + Math.floor(share * (to(next) - startOf(to)))
}
