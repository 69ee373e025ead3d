import type { GameEvent } from '../../framework/registers/GameEvent'
import type { RowId, RowOf } from '../../framework/tables/ConfigManager'

/** What somebody on the map does while people talk. */
export interface DialogAct {
  /** The act at the end of the walk. */
  action?: number
  /** The points of the walk, separated by "|". */
  passId?: string
  /** "2" for somebody who ends mirrored. */
  scaleX?: string
}

/** What the people on the map do during a line, by their numbers, and who speaks. */
export interface DialogActData {
  [npc: `${number}`]: DialogAct
  talkId?: RowId
}

declare module '../../framework/windows/payloads' {
  interface EventPayloads {
    /** What people do during a line. A number instead sends everybody back to what they usually do. */
    [GameEvent.DialogOrTaskStart]: [acts: DialogActData | RowId]
  }
}

type Placement = Pick<RowOf<'talk'>, 'npcState' | 'npcPos' | 'npcDirect' | 'npcTalkId'>

const idling = 2

/** Reads the columns of a line that place the people on the map. */
export function dialogActsOf({ npcState, npcPos, npcDirect, npcTalkId }: Placement): DialogActData {
  const acts: DialogActData = { talkId: npcTalkId }
  const actOf = (npc: string, defaultAct: DialogAct = {}) => {
    const id = npc as `${number}`
    acts[id] ??= defaultAct
    return acts[id]
  }
  for (const entry of npcState) {
    const [npc, action] = entry.split('|') as [string, string?]
    const act = actOf(npc)
    if (action) act.action = Number.parseInt(action, 10)
  }
  // In these entries, the first character is the person's number, and the value begins at the third.
  for (const entry of npcPos) actOf(entry.charAt(0), { action: idling }).passId = entry.slice(2)
  for (const entry of npcDirect) {
    const act = acts[entry.charAt(0) as `${number}`]
    if (act) act.scaleX = entry.charAt(2)
  }
  return acts
}
