import { UserManager } from '../../src/data/UserManager'
import { play } from '../../src/framework/acts/Script'
import { guideEnd, MergeItemStatus, MergeType } from '../../src/framework/tables/LevelUtils'
import { UIManager } from '../../src/framework/windows/UIManager'
import { WindowID } from '../../src/framework/windows/WindowID'
import { GuideManager } from '../../src/guide/GuideManager'
import { noFocus } from '../../src/guide/noFocus'
import { defineGuide } from '../../src/guide/script'
import { host } from '../../src/host/Host'
import { MergeManager } from '../../src/merge/MergeManager'
import type { UIMergeView } from '../../src/merge/screen/UIMergeView'
import type { MergeCellData } from '../../src/merge/types'
import { TaskManager } from '../../src/tasks/TaskManager'

/** A step of the main guide on the board, with what it speaks of. */
const step =
  (
    id: number,
    items: Record<number, Partial<MergeCellData>> = {},
    waiting: number[] = [],
    then?: (view: UIMergeView) => void,
  ) =>
  () => {
    Object.assign(UserManager.Instance.getData(), { level: id < 23 ? 1 : 2, lastGuidStepID: id })
    MergeManager.Instance.init(null)
    const data = MergeManager.Instance.getData()
    for (const cell of [30, 31, 32, 24]) delete data.mergeMain[cell]
    for (const [cell, item] of Object.entries(items)) {
      data.mergeMain[Number(cell)] = { id: 0, timeStamp: host.now(), ...item }
    }
    data.mergeCache.push(...waiting)
    MergeManager.Instance.init(data)
    TaskManager.Instance.init(null)
    UIManager.Instance.ShowWindow(WindowID.UITopView)
    UIManager.Instance.ShowWindow(WindowID.UIMergeView, undefined, then)
  }

const chest = { id: 4801, state: MergeItemStatus.Lock }

export const guides = {
  UINewGuideView_2: step(2, { 30: { id: 1001 }, 31: { id: 1001 } }),
  UINewGuideView_6: step(6, { 37: { id: 1004 } }),
  UINewGuideView_9: step(9, { 25: { id: 1103 } }),
  UINewGuideView_16: step(16, { 31: { id: 1102 } }),
  UINewGuideView_24: step(24, {}, [4801]),
  UINewGuideView_25: step(25, { 24: chest }),
  UINewGuideView_26: step(26, { 24: chest }),
  UINewGuideView_34: step(34),
  UINewGuideView_noFocus: step(guideEnd, { 31: { id: 5805 } }, [], ({ checkerboardView }) => {
    defineGuide(noFocus)
    const battery = () => checkerboardView.at(31)?.node
    const show = () => GuideManager.Instance.show({ system: 'noFocus', step: 1, node: battery() })
    play([{ until: () => !!battery() }, show])
  }),
  UINewGuideView_37: () => {
    UserManager.Instance.setEnterMergeType(MergeType.Common)
    UIManager.Instance.ShowWindow(WindowID.UINewMergePathView, { propId: 1402 })
  },
}
