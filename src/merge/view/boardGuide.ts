import { UserManager } from '../../data/UserManager'
import { ActivitGuidType, MergeType } from '../../framework/LevelUtils'
import { UIManager } from '../../framework/UIManager'
import { WindowID } from '../../framework/WindowID'
import { GuideManager } from '../../guide/GuideManager'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import { ActivityMergeManager } from '../boards'
import type { GuideState } from '../rules/dropOn'
import { propOf } from '../rules/kinds'
import type { Checkerboard } from './Checkerboard'
import type { MergeItemBase } from './MergeItemBase'

/** When something on the board may bring a guide on. */
type Moment = 'build' | 'firstTap' | 'secondTap' | 'production' | 'chest'

/** What has been built, tapped or used. */
type Subject = Pick<MergeItemBase, 'itemId' | 'row' | 'record' | 'index'>

interface Context {
  board: Checkerboard
  item: Subject
}
type Test = (context: Context) => boolean
type Act = (context: Context) => void

interface Hook {
  at: Moment
  /** All must hold. */
  when: Test[]
  then: Act[]
}

const user = () => UserManager.Instance
const sushi = 206

// What may be asked

const id =
  (...ids: number[]): Test =>
  ({ item }) =>
    ids.includes(item.itemId)
const chain =
  (group: number): Test =>
  ({ item }) =>
    item.row?.itemGroup === group
const isFree: Test = ({ item }) => !item.record?.state
const onMain: Test = ({ board }) => board.mergeType === MergeType.Common
const onActivity: Test = ({ board }) => board.mergeType === MergeType.Activity
const inActivity =
  (...acts: number[]): Test =>
  ({ board }) =>
    board.mergeType === MergeType.Activity && acts.includes(board.activityId)
const atMain =
  (...steps: number[]): Test =>
  () =>
    steps.includes(user().getGuidStepID())
const atActivity =
  (...steps: number[]): Test =>
  () =>
    steps.includes(Number(user().getActivityGuidStepID()))
const unset =
  (act: number, sub: number): Test =>
  () =>
    !user().getActivityGuidStep(act, sub)
const isSet =
  (act: number, sub: number): Test =>
  () =>
    !!user().getActivityGuidStep(act, sub)
const is =
  (act: number, sub: number, value: number): Test =>
  () =>
    Number(user().getActivityGuidStep(act, sub)) === value
const kindUnset =
  (kind: ActivitGuidType): Test =>
  () =>
    !user().getActivityOtherGuidStepID(kind)

// What may follow

const show =
  (step: number, system?: string): Act =>
  ({ item }) =>
    GuideManager.Instance.show({ step, system, index: item.index })
const hide: Act = () => GuideManager.Instance.hide()
const set =
  (act: number, sub: number, value = 1): Act =>
  () =>
    user().setActivityGuidStep(act, sub, value)
const markBoard: Act = ({ board }) => board.setInGuid()
const talk =
  (talkId: number): Act =>
  () =>
    UIManager.Instance.ShowWindow(WindowID.UINewDialogPanel, talkId)
/** Goes on to the next step of the main guide. */
const nextMain: Act = () => GuideManager.Instance.goTo(user().getGuidStepID() + 1)
/** The same for the guide of an activity's board. */
const nextActivity =
  (system: string): Act =>
  () => {
    const step = Number(user().getActivityGuidStepID()) + 1
    user().setActivityGuidStepID(step)
    GuideManager.Instance.show({ step, system })
  }
const report =
  (name: string): Act =>
  () =>
    AnalyticsManager.Instance.sendEvent(name)

const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, n) => from + n)
const hook = (at: Moment, when: Test[], ...then: Act[]): Hook => ({ at, when, then })
/** A story that an item tells once. */
const story = (items: number[], sub: number, talkId: number) =>
  hook('build', [id(...items), inActivity(sushi), unset(sushi, sub)], set(sushi, sub), talk(talkId))

/** All that the board tells the guides, in the order in which it is looked through. */
const hooks: Hook[] = [
  hook('build', [id(5305), isFree, onMain, unset(1, 4)], markBoard, set(1, 4), show(40)),
  hook('build', [chain(211), isFree, onMain, unset(1, 5)], markBoard, set(1, 5), show(41)),
  hook('build', [id(39301), onMain, unset(110, 2)], show(5, 'dream')),
  hook('build', [chain(310), isFree, onActivity, kindUnset(ActivitGuidType.Xp)], show(0, 'activityXp')),
  hook('build', [id(21401), isFree, inActivity(101), kindUnset(ActivitGuidType.Acc)], show(0, 'activityAcc')),
  hook(
    'build',
    [id(42401), inActivity(sushi), () => Number(user().getActivityGuidStep(sushi, 1)) >= 4, unset(sushi, 2)],
    show(4, 'sushiActs'),
  ),
  hook('build', [id(42501), inActivity(sushi), is(sushi, 2, 1)], show(5, 'sushiActs')),
  hook('build', [id(42701), inActivity(sushi), unset(sushi, 3)], show(6, 'sushiActs')),
  hook('build', [id(42801), inActivity(sushi), unset(sushi, 4)], show(10, 'sushiActs')),
  hook('build', [id(42704), inActivity(sushi), unset(sushi, 5)], show(11, 'sushiActs')),
  hook('build', [id(42901), inActivity(sushi), is(sushi, 5, 1)], show(13, 'sushiActs')),
  hook('build', [id(43201), inActivity(sushi), is(sushi, 6, 1)], show(12, 'sushiActs')),
  story([42404], 7, 6101),
  story([42408], 8, 6201),
  story([43107], 9, 6301),
  story(range(43101, 43108), 10, 8201),
  story(range(43001, 43008), 11, 8401),

  hook('firstTap', [onMain, atMain(25)], nextMain),
  hook('firstTap', [inActivity(101), atActivity(4)], show(5, 'activity')),
  hook('firstTap', [inActivity(201), atActivity(6, 10)], nextActivity('christmasActivity')),
  hook('firstTap', [id(42801), inActivity(sushi), unset(sushi, 4)], show(7, 'sushiActs')),
  hook('firstTap', [id(42901), inActivity(sushi), is(sushi, 5, 1)], show(8, 'sushiActs')),

  hook(
    'secondTap',
    [id(33506), inActivity(202), () => !user().getActivityMultipleGuidStepIDIsExistExt(3)],
    show(4, 'newYearActivity'),
  ),
  hook('secondTap', [id(36201), onActivity, unset(203, 3)], show(10, 'valentineActivity')),
  hook('secondTap', [id(5305), isFree, onMain, isSet(1, 4)], hide),
  hook('secondTap', [chain(211), isFree, onMain, isSet(1, 5)], hide),
  hook('secondTap', [id(41501), onActivity, unset(205, 3)], show(6, 'smallCitySummer')),
  hook('secondTap', [id(42901), inActivity(sushi), is(sushi, 5, 1)], show(8, 'sushiActs')),

  hook('production', [onMain, atMain(25)], show(26)),
  hook('production', [onMain, atMain(5, 6, 15, 30, 31, 32, 33, 34)], nextMain),
  hook('production', [inActivity(101), atActivity(1)], nextActivity('activity'), report('act101_guide1')),
  hook('production', [inActivity(101), atActivity(8)], nextActivity('activity'), report('act101_guide5')),
  hook('production', [inActivity(sushi), is(sushi, 1, 1)], set(sushi, 1, 2), show(2, 'sushiActs')),
  hook('production', [id(42401), inActivity(sushi), unset(sushi, 2)], set(sushi, 2, 1), show(5, 'sushiActs')),

  hook('chest', [onMain, () => user().getGuidStepID() <= 30], () => GuideManager.Instance.goTo(31)),
]

export function runHooks(at: Moment, board: Checkerboard, item: Subject): void {
  const context = { board, item }
  for (const { at: moment, when, then } of hooks) {
    if (moment !== at || !when.every(test => test(context))) continue
    for (const act of then) act(context)
  }
}

/** The first producers of the sushi board wait until the guide has come to them. */
export function isHeldBack({ itemId, board }: MergeItemBase): boolean {
  return (
    (itemId === 42401 || itemId === 42402) &&
    board.activityId === sushi &&
    Number(user().getActivityGuidStep(sushi, 1)) < 4
  )
}

/** What the rules of the board ask about the guide. */
export function guideOf({ activityId }: Checkerboard): GuideState {
  const step = activityId ? Number(user().getActivityGuidStepID()) : user().getGuidStepID()
  return { isRunning: GuideManager.Instance.isRunning, actId: activityId, step }
}

const mergeSteps = [2, 3, 4, 7, 8, 16, 17]

/** Goes on with the guide after two items have merged. */
export function afterMerge({ activityId }: Checkerboard): void {
  const guide = GuideManager.Instance
  if (!activityId) {
    const step = user().getGuidStepID()
    if (mergeSteps.includes(step)) guide.goTo(step + 1)
  } else if (activityId === 101) {
    const step = Number(user().getActivityGuidStepID())
    if (step !== 2 && step !== 3 && step !== 7) return
    user().setActivityGuidStepID(step + 1)
    guide.show({ step: step + 1, system: 'activity' })
    if (step !== 7) AnalyticsManager.Instance.sendEvent(`act101_guide${step}`)
  } else if (activityId === sushi) {
    const step = Number(user().getActivityGuidStep(sushi, 1))
    if (step === 2 || step === 3) user().setActivityGuidStep(sushi, 1, step + 1)
    if (step === 2) guide.show({ step: 3, system: 'sushiActs' })
    if (step === 3) guide.hide()
    if (Number(user().getActivityGuidStep(sushi, 2)) !== 1) return
    user().setActivityGuidStep(sushi, 2, 2)
    guide.hide()
  }
}

/** The same after a merge of two different things. */
export function afterPair({ activityId }: Checkerboard, dragged: number): void {
  if (activityId !== sushi || dragged !== 42704 || user().getActivityGuidStep(sushi, 5)) return
  user().setActivityGuidStep(sushi, 5, 1)
  GuideManager.Instance.show({ step: 13, system: 'sushiActs' })
}

/** The same once a container is full. */
export function afterContainer({ activityId }: Checkerboard, last?: number): void {
  if (activityId === 101 && Number(user().getActivityGuidStepID()) === 6) {
    user().setActivityGuidStepID(7)
    GuideManager.Instance.show({ step: 7, system: 'activity' })
    AnalyticsManager.Instance.sendEvent('act101_guide4')
  } else if (activityId === 205 && last === 40905 && Number(user().getActivityGuidStep(205, 2)) === 2) {
    user().setActivityGuidStep(205, 2, 3)
    GuideManager.Instance.hide()
  }
}

/** The same after the first pieces that have given experience to an activity. */
export function afterPiece(index: number, itemId: number): void {
  if (!user().getActivityOtherGuidStepID(ActivitGuidType.Xp)) {
    user().setActivityOtherGuidStepID(ActivitGuidType.Xp, 1)
    GuideManager.Instance.show({ step: 1, index, system: 'activityXp' })
  }
  if (propOf(itemId)?.itemLv !== 5 || !user().isNewBehavior('firstUse5Exp')) return
  const actLevel = ActivityMergeManager.Instance.getActLevel() ?? 0
  AnalyticsManager.Instance.sendEvent('act101_jingyan6', { actLevel })
  user().setNewBehavior('firstUse5Exp')
}

/** The benefits of the day are offered only to players whom no guide has met on the main board. */
export function markBenefits({ activityId, isInGuid }: Checkerboard): void {
  if (activityId || isInGuid || GuideManager.Instance.isRunning || user().getTodayBenefitsTag()) return
  user().setTodayBenefitsTag()
}

const resumedSteps = [...range(2, 9), ...range(14, 18), ...range(24, 34)]

/** Goes on with a guide that was left on this board. */
export function resumeGuide(board: Checkerboard): void {
  const guide = GuideManager.Instance
  if (!board.activityId) {
    let step = user().getGuidStepID()
    if (!resumedSteps.includes(step)) return
    if (step >= 27 && step <= 29) {
      step = 30
      user().setGuidStepID(step)
    }
    // The steps around the chest speak of the selected item.
    if (step === 26 || step === 30 || step === 31) board.selectFirstChest()
    guide.show({ step })
    board.setInGuid()
  } else if (board.activityId === 101) {
    const step = Number(user().getActivityGuidStepID())
    if (step >= 10) return
    guide.show({ step, system: 'activity' })
    board.setInGuid()
  } else if (board.activityId === sushi) {
    const step = Number(user().getActivityGuidStep(sushi, 1))
    if (step > 0 && step < 4) guide.show({ step, system: 'sushiActs' })
    if (step === 0)
      board.openWith(6001, () => {
        user().setActivityGuidStep(sushi, 1, 1)
        guide.show({ step: 1, system: 'sushiActs' })
      })
  }
}
