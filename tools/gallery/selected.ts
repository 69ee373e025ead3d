import { UserManager } from '../../src/data/UserManager'
import { MergeItemStatus } from '../../src/framework/LevelUtils'
import { UIManager } from '../../src/framework/UIManager'
import { WindowID } from '../../src/framework/WindowID'
import { host } from '../../src/host/Host'
import { MergeManager } from '../../src/merge/boards'
import type { UIMergeView } from '../../src/merge/screen/UIMergeView'
import type { MergeCellData } from '../../src/merge/types'

const cell = 31

/** The main board with this item selected, so many minutes after its last change. */
const select =
  (id: number, minutes = 0, more: (since: number) => Partial<MergeCellData> = () => ({})) =>
  () => {
    const since = host.now() - 60_000 * minutes
    Object.assign(UserManager.Instance.getData(), { level: 12, lastGuidStepID: 99, unlockFree: 0 })
    UserManager.Instance.setActivityGuidStep(1, 2)
    MergeManager.Instance.init(null)
    const data = MergeManager.Instance.getData()
    data.mergeMain[cell] = { id, timeStamp: since, ...more(since) }
    data.mergeMain[cell + 1] = { id: 1005, timeStamp: since }
    MergeManager.Instance.init(data)
    UIManager.Instance.ShowWindow(WindowID.UITopView)
    UIManager.Instance.ShowWindow<UIMergeView>(WindowID.UIMergeView, null, ({ checkerboardView: board }) =>
      host.after(700, () => board.selectCell(cell)),
    )
  }

const needs =
  (...needs: [number, number, number][]) =>
  () => ({
    state: MergeItemStatus.Activity,
    extra: { pack: [1, needs, 5802] } as MergeCellData['extra'],
  })

/** The info bar in all its states. */
export const selected = {
  UIMergeView_item: select(1104),
  UIMergeView_cooling: select(1005, 3, since => ({ storgeCount: 0, storgeTime: since })),
  UIMergeView_chest: select(4802, 0, () => ({ state: MergeItemStatus.Lock })),
  UIMergeView_opening: select(4805, 3, since => ({ lockTime: since })),
  UIMergeView_bubble: select(1206, 0, since => ({ state: MergeItemStatus.Bubble, bubbleTime: since })),
  UIMergeView_container: select(5605, 0, needs([1405, 1, 1], [3104, 1, 0], [3304, 2, 1])),
}
