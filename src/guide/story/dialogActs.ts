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

/** Where the people of the map stand for a line: a record for each who is named, by number, and who speaks. */
export interface DialogActData {
  [npc: `${number}`]: DialogAct
  talkId?: RowId
}

declare module '../../framework/windows/payloads' {
  interface EventPayloads {
    /** Where people stand for a line. A number sends everybody back to what they do at other times. */
    [GameEvent.DialogOrTaskStart]: [acts: DialogActData | RowId]
  }
}

type Placement = Pick<RowOf<'talk'>, 'npcState' | 'npcPos' | 'npcDirect' | 'npcTalkId'>

const idling = 2

/** Reads the columns of a line that place the people on the map. */
export function dialogActsOf({ npcState, npcPos, npcDirect, npcTalkId }: Placement): DialogActData {
  const acts: DialogActData = { talkId: npcTalkId }
  const actOf = (npc: string, usual: DialogAct = {}) => {
    const id = npc as `${number}`
    acts[id] ??= usual
    return acts[id]
  }
  for (const entry of npcState) {
    const [npc, action] = entry.split('|') as [string, string?]
    const act = actOf(npc)
    if (action) act.action = Number.parseInt(action, 10)
  }
  // Of these, the first character names somebody, and what is said of them begins with the third.
  for (const entry of npcPos) actOf(entry.charAt(0), { action: idling }).passId = entry.slice(2)
  for (const entry of npcDirect) {
    const act = acts[entry.charAt(0) as `${number}`]
    if (act) act.scaleX = entry.charAt(2)
  }
  return acts
}
