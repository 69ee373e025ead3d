import { completeRecord } from '../data/completeRecord'
import { SavedSection } from '../data/SavedSection'
import { log } from '../framework/log'
import { SectionStorage } from '../framework/save/SectionStorage'
import { ConfigManager, type RowOf } from '../framework/tables/ConfigManager'
import { instanceOf } from '../host/instances'
import { purchase } from '../rewards/purchase'

/** Where the level of each type is stored, from type 0 on. A type's first row in the table is its level 0. */
const fields = ['room1', 'room2', 'room3', 'room4', 'room5', 'room6'] as const
type Rooms = Record<'person' | (typeof fields)[number], number>
type RoomRow = RowOf<'room'> | undefined

const atFirst: Rooms = { person: 0, room1: 1, room2: 0, room3: 0, room4: 1, room5: 0, room6: 0 }

/**
 * Rooms that coins raise, level by level. They are no section of the save: they stay on this device, a reset of the game
 * leaves them alone, and they are read when somebody first asks for them.
 */
export class RoomManager extends SavedSection<Rooms[]> {
  static get Instance(): RoomManager {
    return instanceOf(RoomManager)
  }

  protected readonly key = 'roomData'

  constructor() {
    super()
    this.init(SectionStorage.Instance.getLocalStorage<Rooms[] | null>(this.key, null))
  }

  protected fresh(): Rooms[] {
    return [{ ...atFirst }]
  }

  protected override completed(stored: Partial<Rooms[]> | null | undefined): Rooms[] {
    if (!Array.isArray(stored) || stored.length === 0) return this.fresh()
    return stored.map(rooms => completeRecord(rooms, atFirst))
  }

  /** What the table says of a room at its level; of all six for type 0 or without a type. */
  getRoomInfo(index: number, type = 0): RoomRow | RoomRow[] {
    return type ? this.rowOf(index, type) : fields.map((_, one) => this.rowOf(index, one))
  }

  private rowOf(index: number, type: number, more = 0): RoomRow {
    const levels = ConfigManager.Instance.getDataByField('room', 'typeId', type)
    return levels[this.data[index]![fields[type]!] + more]
  }

  upgradeRoomType(index: number, type: number): void {
    // A level that isn't there has no price, and what has no price isn't sold.
    const amount = this.rowOf(index, type, 1)?.consume ?? 0
    const gives = () => {
      this.data[index]![fields[type]!]++
      this.saveData()
    }
    purchase({ price: { kind: 'coin', amount }, gives, reason: 'room' }, outcome => {
      if (outcome === 'short') log.info('金钱不足')
      else if (outcome === 'failed') log.warn('升级家具失败，可能是配置表错误', type)
    })
  }
}
