import { StrengthManager } from '../../src/data/StrengthManager'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import type { Pair } from '../../src/framework/tables/fields'
import { ExtraType, MergeItemStatus, PackMode } from '../../src/framework/tables/LevelUtils'
import { ActivityMergeManager } from '../../src/merge/ActivityMergeManager'
import { isPlain } from '../../src/merge/Board'
import type { MergeBoard } from '../../src/merge/MergeBoard'
import { dropOn } from '../../src/merge/rules/dropOn'
import { producerOf, propOf, refillOf } from '../../src/merge/rules/kinds'
import { useExperiencePiece } from '../../src/merge/rules/pieces'
import { feedContainer, mergeItems } from '../../src/merge/rules/playDrop'
import { entriesOf } from '../../src/merge/rules/produce'
import { sellItem } from '../../src/merge/rules/selling'
import { isCooling, tapProducer } from '../../src/merge/rules/tapProducer'
import type { MergeCellData } from '../../src/merge/types'
import { TaskManager } from '../../src/tasks/TaskManager'
import { taskOf } from '../../src/tasks/taskRows'
import { BoardMoves, type Move } from './BoardMoves'
import { chainOf, goodsOf, laterGoodsOf, levelOf, workOf } from './wishes'

/** With fewer free cells than these, nothing new is taken out, experience is used unmerged, and rubbish is sold. */
const [roomToProduce, roomToWait, roomForRubbish] = [2, 8, 14]
/** How many orders ahead a player looks to see what is worth merging further. */
const foresight = 8

/** What orders and containers ask for. */
interface Needs {
  /** Pieces that are there and have to stay as they are. */
  kept: Map<number, number>
  /** What has to be made. */
  missing: Map<number, number>
}

/** Finds moves on the board of an activity: for its orders, for what its containers ask, and for experience. */
export class ActivityMoves extends BoardMoves {
  /** The last visit before the end: nothing has to wait for a better piece any more. */
  isLast = false
  private now: Needs = { kept: new Map(), missing: new Map() }
  /** The highest level of each chain that is asked for, now or soon. */
  private readonly highestLevels = new Map<number, number>()
  /** All chains that orders and containers ask for one day. */
  private goods = new Set<number>()
  /** The cells of containers that are worth filling, and the chains whose source was looked for already. */
  private readonly asking = new Set<number>()
  private readonly sought = new Set<number>()
  /** How many of each piece are left that no order or container has asked for. */
  private readonly stock = new Map<number, number>()

  constructor(private readonly actId: number) {
    super()
  }

  protected override get board(): MergeBoard {
    return ActivityMergeManager.Instance
  }

  override next(): Move | undefined {
    this.look()
    return (
      this.fill() ??
      this.merge() ??
      this.combine() ??
      this.unpack() ??
      this.takeFree() ??
      this.cut() ??
      this.work() ??
      this.cash() ??
      this.help() ??
      this.clear()
    )
  }

  protected override wanted(): Map<number, number> {
    return this.now.kept
  }

  /** Nothing is merged beyond the highest level that is asked for. */
  protected override isWorthMerging(id: number): boolean {
    const highestLevel = this.highestLevels.get(chainOf(id))
    if (highestLevel !== undefined) return levelOf(id) < highestLevel
    return this.hasLevels || !this.goods.has(chainOf(id))
  }

  /** Whether experience is what counts here. */
  private get hasLevels(): boolean {
    return ConfigManager.Instance.getDataByField('actLevel', 'actId', this.actId).length > 0
  }

  // What is wanted

  private look(): void {
    this.now = { kept: new Map(), missing: new Map() }
    this.highestLevels.clear()
    this.asking.clear()
    this.sought.clear()
    this.stock.clear()
    for (const [, { id }] of this.items(isPlain)) this.stock.set(id, (this.stock.get(id) ?? 0) + 1)
    if (this.goods.size === 0) this.goods = this.findGoods()
    const { now, soon } = this.orders()
    const effort = (list: readonly Pair[]) => list.reduce((sum, [id, count]) => sum + workOf(id) * count, 0)
    for (const [id, count] of now.sort((a, b) => effort(a) - effort(b)).flat()) this.want(id, count)
    for (const [id] of soon.flat()) this.rememberLevel(id)
    // Without orders all that can be filled is worth it.
    if (now.length === 0) for (const [cell] of this.containers()) this.ask(cell)
  }

  private findGoods(): Set<number> {
    const config = ConfigManager.Instance
    const orders = config.getDataByField('independentTask', 'actid', this.actId)
    const lists = [...orders, ...Object.values(config.getDataList('pack') ?? {})].flatMap(
      ({ itemList }) => itemList,
    )
    return new Set(lists.map(([id]) => chainOf(id)))
  }

  /** Whether orders or containers ever ask for goods here. Otherwise all that producers give is of use. */
  private get hasWishes(): boolean {
    const config = ConfigManager.Instance
    const orders = config.getDataByField('independentTask', 'actid', this.actId)
    const wishes = Object.values(config.getDataList('pack') ?? {})
    return orders.length > 0 || wishes.some(({ itemId }) => propOf(itemId)?.activity === this.actId)
  }

  private containers() {
    return this.items(({ state }) => state === MergeItemStatus.Activity)
  }

  private orders(): { now: (readonly Pair[])[]; soon: (readonly Pair[])[] } {
    const tasks = TaskManager.Instance
    const listOf = (id: number) => taskOf(id)!.itemList
    const now = tasks.getIndependentTaskList(this.actId)
    const finished = new Set(tasks.getFinishTaskList())
    const rows = ConfigManager.Instance.getDataByField('independentTask', 'actid', this.actId)
    const soon = rows.filter(({ id }) => !finished.has(Number(id))).slice(0, foresight)
    return { now: now.map(listOf), soon: soon.map(({ id }) => listOf(Number(id))) }
  }

  private rememberLevel(id: number): void {
    const chain = chainOf(id)
    this.highestLevels.set(chain, Math.max(this.highestLevels.get(chain) ?? 0, levelOf(id)))
    for (const part of recipeOf(id) ?? []) this.rememberLevel(part)
  }

  /** Keeps what is there, and asks for what the rest is made of. */
  private want(id: number, count: number): void {
    const { stock } = this
    const { kept, missing } = this.now
    this.rememberLevel(id)
    const have = Math.min(stock.get(id) ?? 0, count)
    stock.set(id, (stock.get(id) ?? 0) - have)
    kept.set(id, (kept.get(id) ?? 0) + have)
    let rest = count - have
    for (let part = id; rest > 0; part--) {
      missing.set(part, (missing.get(part) ?? 0) + rest)
      const recipe = recipeOf(part)
      if (recipe) for (const one of recipe) this.want(one, rest)
      if (recipe) return
      if (levelOf(part) === 1) {
        this.seek(chainOf(part))
        return
      }
      // Two of the level below make one.
      const parts = Math.min(stock.get(part - 1) ?? 0, 2 * rest)
      stock.set(part - 1, (stock.get(part - 1) ?? 0) - parts)
      rest = 2 * rest - parts
    }
  }

  /** If a chain only comes out of a full container, one is needed, and all that it asks for. */
  private seek(chain: number): void {
    if (this.sought.has(chain)) return
    this.sought.add(chain)
    if (this.items(isPlain).some(([, { id }]) => goodsOf(id).includes(chain))) return
    const packs = Object.values(ConfigManager.Instance.getDataList('pack') ?? {}).filter(({ changeItemId }) =>
      goodsOf(Number(changeItemId)).includes(chain),
    )
    const kinds = [...new Set(packs.map(({ itemId }) => Number(itemId)))]
    const found = this.containers().filter(([, { id }]) => kinds.includes(id))
    for (const [cell] of found) this.ask(cell)
    if (kinds[0] && found.length === 0) this.want(kinds[0], 1)
  }

  private ask(cell: number): void {
    if (this.asking.has(cell)) return
    this.asking.add(cell)
    for (const [id, count] of asksOf(this.board.board.at(cell)!)) if (count > 0) this.want(id, count)
  }

  private isMissing(chain: number): boolean {
    return [...this.now.missing.keys()].some(id => chainOf(id) === chain)
  }

  // Moves

  private fill(): Move | undefined {
    for (const to of this.asking) {
      const container = this.board.board.at(to)!
      const asked = asksOf(container).flatMap(([id, count]) => (count > 0 ? [id] : []))
      for (const [from] of this.items(item => isPlain(item) && asked.includes(item.id))) {
        const outcome = dropOn(this.board.board, from, to)
        if (outcome.kind === 'intoContainer' && feedContainer(this.board, from, to, outcome.entry))
          return 'use'
      }
    }
    return undefined
  }

  /** Merges two different items into one that is asked for. */
  private combine(): Move | undefined {
    const cellOf = (id: number) => this.items(item => isPlain(item) && item.id === id)[0]?.[0]
    for (const id of this.now.missing.keys()) {
      const [from, to] = (recipeOf(id) ?? []).map(cellOf)
      if (from === undefined || to === undefined) continue
      const outcome = dropOn(this.board.board, from, to)
      if (outcome.kind === 'merge' && mergeItems(this.board, from, to, outcome.dropId)) return 'merge'
    }
    return undefined
  }

  private tap(cell: number): Move | undefined {
    const pay = () => StrengthManager.Instance.useStrength(1)
    const { kind } = tapProducer(this.board, cell, pay)
    return kind === 'produced' || kind === 'currency' ? 'tap' : undefined
  }

  /** Taps what costs no energy. Things that are used up by it are left, since they may still be merged. */
  private takeFree(): Move | undefined {
    if (this.freeCells().length < roomToProduce) return undefined
    const [found] = this.items(
      item => isPlain(item) && isFree(item) && !isOneShot(item) && !isCooling(item, this.board.now),
    )
    return found && this.tap(found[0])
  }

  private get canWork(): boolean {
    return StrengthManager.Instance.getStrength() > 0 && this.freeCells().length >= roomToProduce
  }

  /** Takes apart what contains a missing item: the highest level first, which gives more for its energy. */
  private cut(): Move | undefined {
    if (!this.canWork) return undefined
    const { kept, missing } = this.now
    const helps = ({ id }: MergeCellData) =>
      [...missing.keys()].some(want => goodsOf(id).includes(chainOf(want)) && levelOf(want) <= levelOf(id))
    const [best] = this.items(
      item => isPlain(item) && isOneShot(item) && !isFree(item) && !kept.get(item.id) && helps(item),
    ).sort(([, a], [, b]) => levelOf(b.id) - levelOf(a.id))
    return best && this.tap(best[0])
  }

  /** Spends energy on the producer that brings what is missing, directly or by what it can lead to. */
  private work(): Move | undefined {
    if (!this.canWork) return undefined
    const helps = (id: number) => {
      if (!this.hasWishes) return 1
      const goods = [...goodsOf(id), ...laterGoodsOf(id)]
      if (goods.some(chain => this.isMissing(chain))) return 2
      return goods.flatMap(chain => laterGoodsOf(chain * 100)).some(chain => this.isMissing(chain)) ? 1 : 0
    }
    const [best] = this.producers()
      .filter(([, item]) => !isFree(item) && !isCooling(item, this.board.now))
      .map(([cell, { id }]) => ({ cell, help: helps(id), level: levelOf(id) }))
      .filter(({ help }) => help > 0)
      .sort((a, b) => b.help - a.help || b.level - a.level)
    return best && this.tap(best.cell)
  }

  /** Uses what gives experience, and sells what guests pay for: the best first, and only when room is short. */
  private cash(): Move | undefined {
    const isPressed = this.isLast || this.freeCells().length < roomToWait
    const activity = ActivityMergeManager.Instance
    const isPiece = ({ id }: MergeCellData) => activity.judgeIsActivityXp(propOf(id)!.itemGroup)
    const things = this.items(
      item =>
        isPlain(item) &&
        (isPiece(item) || (isOneShot(item) && isFree(item))) &&
        (isPressed || !Number(propOf(item.id)!.mergeDropId)),
    ).sort(([, a], [, b]) => levelOf(b.id) - levelOf(a.id))
    for (const [cell, item] of things) {
      if (!isPiece(item)) {
        const move = this.tap(cell)
        if (move) return move
        continue
      }
      let isUsed = false
      useExperiencePiece(this.board, cell, () => {
        isUsed = true
      })
      if (isUsed) return 'use'
    }
    return undefined
  }

  /** Plays cards, hourglasses and time machines. */
  private help(): Move | undefined {
    return this.items(isPlain).some(([cell, item]) => this.useBooster(cell, item)) ? 'use' : undefined
  }

  /** Sells what nobody asks for, to make room, and on a full board what is needed least. */
  private clear(): Move | undefined {
    const room = this.freeCells().length
    const { kept, missing } = this.now
    const worth = (id: number) => (missing.has(id) ? 20 : this.isMissing(chainOf(id)) ? 10 : 0) + levelOf(id)
    const rubbish = this.items(item => isPlain(item) && !refillOf(producerOf(item.id)) && !kept.get(item.id))
    for (const [cell, { id }] of rubbish.sort(([, a], [, b]) => worth(a.id) - worth(b.id))) {
      const isUseless =
        !this.isMissing(chainOf(id)) && this.highestLevels.has(chainOf(id)) && !this.isWorthMerging(id)
      if (room >= (isUseless ? roomForRubbish : roomToProduce)) continue
      if (!sellItem(this.board, cell)) continue
      this.sold.set(chainOf(id), (this.sold.get(chainOf(id)) ?? 0) + 1)
      return 'sell'
    }
    return undefined
  }
}

/** Taps on it cost nothing: despite its name, `consumeEnergy` is set for those. */
const isFree = ({ id }: MergeCellData) => !!Number(producerOf(id)?.consumeEnergy)
const isOneShot = ({ id }: MergeCellData) => Number(propOf(id)?.extraType) === ExtraType.Consume

/** What a container still asks for. */
function asksOf({ extra }: MergeCellData): Pair[] {
  if (extra?.pack?.[0] !== PackMode.Single) return []
  return extra.pack[1].map(([id, need, have]): Pair => [Number(id), Number(need) - have])
}

const recipes = new WeakMap<object, Map<number, [number, number]>>()

/** The two different things that make this one. */
function recipeOf(id: number): [number, number] | undefined {
  const table = ConfigManager.Instance.getDataList('propCombo') ?? {}
  if (!recipes.has(table)) {
    const results = Object.values(table).map(({ prop1, prop2, mergeDropId }): [number, [number, number]] => {
      const row = ConfigManager.Instance.getDataByID('drop', mergeDropId)
      return [Number((row && entriesOf(row)[0]?.[1]) ?? 0), [Number(prop1), Number(prop2)]]
    })
    recipes.set(table, new Map(results))
  }
  return recipes.get(table)!.get(id)
}
