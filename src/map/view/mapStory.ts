import { UserManager } from '../../data/UserManager'
import { engine } from '../../engine/Engine'
import { play, type Step } from '../../framework/acts/Script'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId, type RowOf } from '../../framework/tables/ConfigManager'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { dialogActsOf } from '../../guide/story/dialogActs'
import { portraitOf, prepareSpeaker } from '../../guide/story/Speaker'
import { NpcAutoMoveManager } from '../NpcAutoMoveManager'
import type { MapCamera } from './MapCamera'

/** Plays a conversation on the map: moves the view there, and goes on when the conversation is over. */
export function storySteps(camera: MapCamera, talkId: RowId | undefined): Step {
  const row = ConfigManager.Instance.getDataByID('talk', talkId)
  if (!row) return []
  const [x, y] = row.centerPos
  const point = y === undefined ? camera.getCameraPos() : { x: x!, y }
  const travel = (done: () => void) => camera.flyTo(point, Number(row.sceneScale) || camera.scale, done)
  const prepare = (done?: () => void) => {
    prepareSpeaker(portraitOf(row.headImg))
    UIManager.Instance.PreloadWindows([WindowID.UINewDialogPanel], done)
  }
  // Not a free step, so that nothing else opens behind the title meanwhile.
  const awaitTown = (done: () => void) => play([{ until: () => !engine.title }, done])
  return [
    () => NpcAutoMoveManager.Instance.tempHideAllNpc(),
    () => EventMonitor.Instance.Dispach(GameEvent.DialogOrTaskStart, dialogActsOf(row)),
    row.sceneScale || y !== undefined ? { run: travel } : [],
    // Behind the title, these pictures queue after everything else, so they are requested again after it.
    () => prepare(),
    { run: awaitTown, limit: 20 },
    // Keeps other windows from opening while that of the conversation loads.
    { run: prepare, limit: 5 },
    {
      event: GameEvent.DialogEnd,
      free: true,
      call: () => UIManager.Instance.ShowWindow(WindowID.UINewDialogPanel, row.id),
    },
    () => endStory(row.id),
  ]
}

// What is due

/** Stories that were begun but not finished. After a restart they are told again from the start. */
const begun = () => (UserManager.Instance.getExtraData().stories ?? []) as number[]

function keep(stories: number[], more: Record<string, unknown> = {}): void {
  const user = UserManager.Instance
  user.setExtraData({ ...user.getExtraData(), ...more, stories })
}

export function beginStory(id: RowId | undefined): void {
  if (id && !begun().includes(id)) keep([...begun(), id])
}

export function endStory(id: RowId): void {
  if (begun().includes(id)) keep(begun().filter(other => other !== id))
}

/** A story that was cut off, or else the first untold one for a level that the player has reached. */
export function dueStory(): RowOf<'talk'> | undefined {
  const [cutOff] = begun().flatMap(id => ConfigManager.Instance.getDataByID('talk', id) ?? [])
  if (cutOff) return cutOff
  const user = UserManager.Instance
  const last = Number(user.getExtraData().dialogByLv ?? 0)
  const levelOf = ({ lv }: RowOf<'talk'>) => lv ?? 0
  const [row] = ConfigManager.Instance.getDataByLimit('talk', one => {
    return levelOf(one) > last && levelOf(one) <= user.getLevel()
  }).sort((a, b) => levelOf(a) - levelOf(b))
  if (row) keep([row.id], { dialogByLv: levelOf(row) })
  return row
}
