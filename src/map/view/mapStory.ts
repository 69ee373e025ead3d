import { UserManager } from '../../data/UserManager'
import type { Step } from '../../framework/acts/Script'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId, type RowOf } from '../../framework/tables/ConfigManager'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { dialogActsOf } from '../../guide/story/dialogActs'
import { NpcAutoMoveManager } from '../NpcAutoMoveManager'
import type { MapCamera } from './MapCamera'

/** Plays a conversation on the map: the view goes where it takes place, and the script goes on when it is over. */
export function storySteps(camera: MapCamera, talkId: RowId | undefined): Step {
  const row = ConfigManager.Instance.getDataByID('talk', talkId)
  if (!row) return []
  const [x, y, ...more] = row.centerPos
  const travel = (done: () => void) => camera.moveTo({ x: x! * camera.scale, y: y! * camera.scale }, done)
  const zoom = (done: () => void) => camera.mapScaleTo(Number(row.sceneScale), done)
  return [
    () => NpcAutoMoveManager.Instance.tempHideAllNpc(),
    () => EventMonitor.Instance.Dispach(GameEvent.DialogOrTaskStart, dialogActsOf(row)),
    y !== undefined && more.length === 0 ? { run: travel } : [],
    row.sceneScale ? { run: zoom } : [],
    {
      event: GameEvent.DialogEnd,
      free: true,
      call: () => UIManager.Instance.ShowWindow(WindowID.UINewDialogPanel, row.id),
    },
  ]
}

/** The first story of a level that has been reached and not been told. From now on it counts as told. */
export function dueLevelStory(): RowOf<'talk'> | undefined {
  const user = UserManager.Instance
  const extra = user.getExtraData()
  const last = Number(extra.dialogByLv ?? 0)
  const levelOf = ({ lv }: RowOf<'talk'>) => lv ?? 0
  const [row] = ConfigManager.Instance.getDataByLimit('talk', one => {
    return levelOf(one) > last && levelOf(one) <= user.getLevel()
  }).sort((a, b) => levelOf(a) - levelOf(b))
  if (row) user.setExtraData({ ...extra, dialogByLv: levelOf(row) })
  return row
}
