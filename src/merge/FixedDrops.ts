import { progress } from '../data/progress'
import { UserManager } from '../data/UserManager'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../framework/tables/ConfigManager'
import { instanceOf } from '../host/instances'

/** A guaranteed output, after how many others it is due, and how many have come since the last one. */
type PityEntry = [id: RowId, threshold: RowId, count: number]

/** Pity counters: an output that has failed to come often enough comes next. */
export class Pity {
  readonly entries: Record<string, PityEntry[]> = {}

  add(source: RowId, id: RowId, threshold: RowId): void {
    this.entries[source] ??= []
    this.entries[source].push([id, threshold, 0])
  }

  /** Returns what is due now, or -1. Its count then starts again. */
  take(source: RowId): RowId {
    const due = this.entries[source]?.find(([, threshold, count]) => count >= threshold)
    if (!due) return -1
    due[2] = 0
    return due[0]
  }

  count(source: RowId, produced: RowId): void {
    for (const entry of this.entries[source] ?? []) entry[2] = entry[0] === produced ? 0 : entry[2] + 1
  }
}

/**
 * What overrides the random draws of producers and containers: scripted outputs, which come first, and pity
 * counters. All boards share them, and they are rebuilt at every start.
 */
export class FixedDrops {
  static get Instance(): FixedDrops {
    return instanceOf(FixedDrops)
  }

  /** Scripted outputs by producer. None until the finished tasks are known. */
  fixedItemMap: Record<string, RowId[]> = {}
  /** Guaranteed items, by producer. */
  bottomLine = new Pity()
  /** Guaranteed rows of `pack`, by container. */
  packBottom = new Pity()

  /** Collects the scripted outputs of all rows whose level and tasks the player has reached. */
  updateFixedItemList(): void {
    const level = UserManager.Instance.getLevel()
    const finished = progress().finished()
    this.fixedItemMap = {}
    for (const { itemId, dropList, startLevel, finishTaskId } of this.rows()) {
      if ((startLevel ?? 0) > level) continue
      if (!finishTaskId.every(task => finished.includes(task))) continue
      this.fixedItemMap[itemId] ??= []
      this.fixedItemMap[itemId].push(...dropList)
    }
  }

  /** Keeps up with the player's progress. */
  listen(): void {
    EventMonitor.Instance.ClearTarget(this)
    EventMonitor.Instance.on(GameEvent.OnUpdateLevel, this.onUpdateLevelInFixed, this)
    EventMonitor.Instance.on(GameEvent.TaskFinish, this.onUpdateLevelInTask, this)
  }

  private onUpdateLevelInFixed(): void {
    const level = UserManager.Instance.getLevel()
    if (this.rows().some(({ startLevel }) => startLevel === level)) this.updateFixedItemList()
  }

  private onUpdateLevelInTask(_event: string, taskId: RowId): void {
    const isNamed = this.rows().some(row => row.finishTaskId.includes(taskId))
    if (isNamed) this.updateFixedItemList()
  }

  initBottomLine(): void {
    this.bottomLine = new Pity()
    for (const { id, BottomLine } of ConfigManager.Instance.getDataByLimit('useDropProp', () => true)) {
      for (const [item, threshold] of BottomLine) this.bottomLine.add(id, item, threshold)
    }
  }

  initPackBottom(): void {
    this.packBottom = new Pity()
    for (const { id, itemId, bottomLine } of ConfigManager.Instance.getDataByLimit('pack', () => true)) {
      if (bottomLine) this.packBottom.add(itemId, id, bottomLine)
    }
  }

  private rows() {
    return ConfigManager.Instance.getDataByLimit('fixedProp', () => true)
  }
}
