import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { instanceOf } from '../../host/instances'
import { TaskManager } from '../../tasks/TaskManager'
import { MapManager } from '../../world/MapManager'
import { NpcId } from './who'

export type FamilyId = NpcId.MaMa | NpcId.DaJieJie | NpcId.NanDianYuan

/** Where a building task names the new act of each of them. */
const NpcActRelect = {
  [NpcId.MaMa]: 'monActId',
  [NpcId.DaJieJie]: 'guiMiActId',
  [NpcId.NanDianYuan]: 'lingJuActId',
} as const
export const family = Object.keys(NpcActRelect).map(Number) as FamilyId[]

/** Reasons to restart all acts, sent in place of a task's id. */
const [byView, byTest] = [1, 100]

export interface NpcAct {
  pos: readonly number[]
  isLoop: boolean
}

export interface NpcAction {
  startAct: number
  endAct: number
  progressNode: readonly number[]
}

const rowOfAct = (id: RowId | undefined) => ConfigManager.Instance.getDataByID('npcMove', id)
const rowOfAction = (id: RowId | undefined) => ConfigManager.Instance.getDataByID('actionDetailTable', id)

/** What the family does on the map. It follows what has been built, and where the player looks. */
export class MoveManage {
  static get Instance(): MoveManage {
    return instanceOf(MoveManage)
  }

  RecordNpcNormal: Record<string, RowId>
  /** The stretches of the map in which each variant of an act plays. */
  RecordArenas: Record<string, readonly (readonly number[])[]> = {}
  /** The index of the variant that plays now. */
  RecordCurArena: Record<string, number> = {}

  constructor() {
    const stored = MapManager.Instance.getViewNpcActId()
    this.RecordNpcNormal = { 2: 0, 3: 0, 4: 0, ...stored }
    if (!stored) this.saveData()
    for (const npc of family) if (this.RecordNpcNormal[npc]) this.hasTwoArena(this.RecordNpcNormal[npc], npc)
  }

  getNpcActionById(npc: FamilyId): RowId {
    return this.RecordNpcNormal[npc] ?? 0
  }

  getDataByNpcActionId(actId: RowId, npc: FamilyId): NpcAct | undefined {
    const row = rowOfAct(actId)
    if (!row) return undefined
    const [first = [], ...others] = row.actions
    const pos = others[(this.RecordCurArena[npc] ?? 0) - 1] ?? first
    return { pos, isLoop: !!row.loopState }
  }

  /** Undefined for an action that the table doesn't have. */
  getDataByActionId(actionId: RowId): NpcAction | undefined {
    const row = rowOfAction(actionId)
    if (!row) return undefined
    const { startAct = 0, endAct = 0, progressNode } = row
    return { startAct, endAct, progressNode }
  }

  /** Where somebody looks after an act: mirrored above 1, unchanged for 0. */
  getActIdScale(actId: RowId): number {
    const row = rowOfAct(actId)
    const first = row?.actions[0]?.[0]
    if (!row || row.loopState || !first) return 0
    return rowOfAction(first)?.npcDirect ?? 1
  }

  /** Hands out the acts that a finished task brings. */
  setNpcMoveId(taskId: RowId): void {
    const row = ConfigManager.Instance.getDataByID('autoMove', taskId)
    if (row) {
      for (const npc of family) {
        const act = row[NpcActRelect[npc]] || 0
        this.RecordNpcNormal[npc] = act
        if (act) this.hasTwoArena(act, npc)
      }
      this.saveData()
    }
    if (row || TaskManager.Instance.getTaskDataById(taskId)?.storyId) this.restart(taskId)
  }

  /** People whose act has two places play it where the player looks. */
  getCurArenaIdByPos(arenaId: RowId | string): void {
    for (const npc of family) {
      const groups = this.RecordArenas[npc] ?? []
      if (groups.length !== 2) continue
      const group = groups.findLastIndex(arenas => arenas.includes(Number(arenaId)))
      if (group < 0 || group === (this.RecordCurArena[npc] ?? 0)) continue
      this.RecordCurArena[npc] = group
      this.restart(byView)
    }
  }

  /** Tries an act out: "2|31" gives the mother act 31. */
  testNpcMove(text: string): void {
    const [npc = 0, act = 0] = text.split('|').map(Number)
    if (npc) {
      this.RecordNpcNormal[npc] = act
      this.hasTwoArena(act, npc)
    }
    this.restart(byTest)
  }

  saveData(): void {
    MapManager.Instance.setViewNpcActId(this.RecordNpcNormal)
  }

  private hasTwoArena(actId: RowId, npc: number): void {
    const groups = rowOfAct(actId)?.actArenas ?? []
    this.RecordArenas[npc] = groups.length > 1 ? groups : []
    this.RecordCurArena[npc] = 0
  }

  private restart(why: RowId): void {
    EventMonitor.Instance.Dispach(GameEvent.DialogOrTaskStart, why)
  }
}
