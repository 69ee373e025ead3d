import { AppUtils } from '../../framework/AppUtils'
import { log } from '../../framework/log'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId, type RowOf } from '../../framework/tables/ConfigManager'
import type { AwardItemInfo } from '../../framework/tables/ConfigUtils'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { host } from '../../host/Host'
import { isOwned } from '../../rewards/kinds'
import { TaskManager } from '../../tasks/TaskManager'
import { ShopStock } from './ShopStock'
import { BuyState, type DrawnLook, type ShopItemInfo, ShopType } from './types'

/**
 * How many goods are sold for a limited time, and how many of them, from the first on, cost diamonds. The
 * very first helps with an order.
 */
const [limitedPositions, forDiamonds] = [6, 2]

/** What the locked slots of the looks cost in tickets, by their places among the goods. */
const slotPrices: Record<number, number> = { 3: 70, 4: 140, 5: 280 }
const looks = 6

const lookTables = [
  ['skin', DropTpye.Skin],
  ['roleBody', DropTpye.Clothes],
  ['roleHead', DropTpye.Hairstyle],
  ['roleHat', DropTpye.Hat],
] as const

/** The price in yuan of a gift whose row has none. */
const defaultGiftPrice = 6
/** The gift of every new player, and of those who had all others. */
const firstGift = 1

function pick<T>(list: readonly T[]): T | undefined {
  return list[Math.floor(host.random() * list.length)]
}

/** The blocks whose goods are drawn, or follow the player, and stay until their period ends. */
export abstract class ChangingStock extends ShopStock {
  protected buildChanging(shopType: ShopType): void {
    if (shopType === ShopType.SelectGift) this.getSelectGiftShop()
    if (shopType === ShopType.LimitTimeGift) this.getLimitTimeShop()
    if (shopType === ShopType.LimitTimeSkinGift) this.getLimitTimeSkinShop()
  }

  /** Draws other goods for a new period. */
  protected rollBlock(shopType: ShopType): void {
    const { randomGift } = this.data
    if (shopType === ShopType.SelectGift) randomGift[1] = 0
    if (shopType === ShopType.LimitTimeGift) randomGift[3] = []
    if (shopType === ShopType.LimitTimeSkinGift) randomGift[501] = []
    this.buildChanging(shopType)
  }

  private setGoods(shopType: ShopType, goods: ShopItemInfo[]): void {
    const record = this.getShopInfoByType(shopType)
    if (record) record.ShopItems = goods
  }

  // Limited time

  getLimitTimeShop(): void {
    const { randomGift } = this.data
    if (randomGift[3].length === 0) {
      for (let position = 1; position <= limitedPositions; position++) {
        const goods = this.getLimitTimeShopInpos(position)
        if (goods)
          randomGift[3].push({ itemId: Number(goods.itemId), isGold: paysCoins(goods, position) ? 1 : 0 })
      }
      this.save('randomGift')
    } else {
      this.dropLostGoods()
    }
    const goods = randomGift[3].map(({ itemId }) => this.getShopItemInfo(itemId)!)
    this.setGoods(ShopType.LimitTimeGift, goods)
  }

  /** Drops items that the game no longer has, with what was counted for them, so the others keep their counts. */
  private dropLostGoods(): void {
    const { randomGift, shop, shopVedioTime } = this.data
    const drawn = randomGift[3]
    for (let index = drawn.length - 1; index >= 0; index--) {
      if (this.getShopItemInfo(drawn[index]!.itemId)) continue
      for (const list of [drawn, shop[3], shopVedioTime[3]]) list?.splice(index, 1)
    }
  }

  /** Draws an item for a position, counted from 1. */
  getLimitTimeShopInpos(position: number): ShopItemInfo | undefined {
    const sold = ConfigManager.Instance.getDataByLimit('prop', row => !!row.storesells)
    const missing = position === 1 ? TaskManager.Instance.getLockIdInTask() : []
    if (missing.length > 0) return this.getShopItemInfo(pick(missing)!)
    const pool = sold.filter(({ goldprices, diamondprices }) =>
      position <= forDiamonds ? diamondprices && !goldprices : goldprices || diamondprices,
    )
    return this.getShopItemInfo(pick(pool)?.id ?? 0)
  }

  getShopItemInfo(propId: RowId): ShopItemInfo | undefined {
    const row = ConfigManager.Instance.getDataByID('prop', propId)
    if (!row) return undefined
    const { goldprices, diamondprices } = row
    return {
      Goldprices: goldprices,
      Diamondprices: diamondprices,
      itemId: propId,
      Num: 1,
      itemType: DropTpye.Prop,
    }
  }

  // Gifts that follow the player

  getCurrentCfgName(): 'giftBag' | 'giftBagFree' {
    return AppUtils.isVideoVersion ? 'giftBagFree' : 'giftBag'
  }

  getSelectGiftShop(): void {
    if (!this.data.randomGift[1]) this.getSelectShopGiftId()
    this.save('randomGift', 'selectBuy')
    this.setGoods(ShopType.SelectGift, [])
    for (const drop of this.getCurSelectGiftData()?.dropIds ?? []) {
      this.setShopGroupDataByType(ShopType.SelectGift, drop)
    }
  }

  /** Chooses the next gift: one of those that the latest task has brought, then one of all that weren't bought yet. */
  getSelectShopGiftId(): void {
    const { randomGift, selectBuy } = this.data
    if (!this.data.isGetFirstGift) {
      randomGift[1] = firstGift
      this.data.isGetFirstGift = 1
      this.save('isGetFirstGift')
      return
    }
    const tasks = TaskManager.Instance
    const reached = new Set([1, ...tasks.getFinishTaskList(), ...tasks.getCurTaskList()])
    const gateOf = ({ lvLimit }: RowOf<'giftBag'>) => lvLimit || 1
    const gifts = ConfigManager.Instance.getDataByLimit(this.getCurrentCfgName(), row =>
      reached.has(gateOf(row)),
    )
    const gate = gifts.length > 0 ? gateOf(gifts.at(-1)!) : 1
    const isNew = gate !== selectBuy.curTaskId
    const choice = gifts.filter(row =>
      isNew ? gateOf(row) === gate : !selectBuy.hasBuyGiftId.includes(row.id),
    )
    selectBuy.curTaskId = gate
    randomGift[1] = pick(choice)?.id ?? firstGift
  }

  getCurSelectGiftData(): RowOf<'giftBag'> | null {
    return ConfigManager.Instance.getDataByID(this.getCurrentCfgName(), this.data.randomGift[1]) ?? null
  }

  /** In yuan. */
  getCurSelectGiftPrice(group: number): number | undefined {
    const row = this.getCurSelectGiftData()
    return row ? row.giftPrice[group] || defaultGiftPrice : undefined
  }

  getCurSelectGiftGoodid(group: number): number | undefined {
    const row = this.getCurSelectGiftData()
    return row ? row.goodid[group] || 0 : undefined
  }

  // Looks

  /** Shows the looks that were drawn. `redraw` puts others in their places; locked slots stay locked. */
  getLimitTimeSkinShop(redraw = false): void {
    const drawn = this.data.randomGift[501]
    if (drawn.length === 0) {
      // With no looks to draw, there is nothing to put into the slots.
      const count = this.hasLooks() ? looks : 0
      for (let position = 1; position <= count; position++)
        drawn.push(keptOf(this.getLimitTimeSkinShopInpos(position)!))
      this.save('randomGift')
    }
    const goods = drawn.map((entry, index) => {
      if (!entry.itemId) return this.getLimitTimeSkinShopInpos(index + 1)
      const known = redraw ? undefined : this.getSkinItemInfo(entry.itemId, entry.itemType)
      const look = known && this.isSold(known) ? known : this.drawLook()
      if (look) drawn[index] = keptOf(look)
      return look
    })
    this.setGoods(
      ShopType.LimitTimeSkinGift,
      goods.filter(one => one !== undefined),
    )
  }

  private hasLooks(): boolean {
    return lookTables.some(([table]) => this.looksOf(table).length > 0)
  }

  /** What stands in a new block at a position, counted from 1: a look, or a slot that tickets open. */
  getLimitTimeSkinShopInpos(position: number): ShopItemInfo | undefined {
    const prices = slotPrices[position - 1]
    if (!prices) return this.getSkinItemInfo()
    return { pricetype: BuyState.SkinTicket, prices, itemId: 0, Num: 1, itemType: DropTpye.None }
  }

  /** A look by its id, or a drawn one. Looks of different kinds can have the same id. */
  getSkinItemInfo(id?: RowId, itemType?: DropTpye): ShopItemInfo | undefined {
    const known = lookTables.find(
      ([table, type]) =>
        (!itemType || type === itemType) && ConfigManager.Instance.getDataByID(table, id) !== undefined,
    )
    return known ? this.lookOf(known, id!) : this.drawLook()
  }

  private lookOf([table, itemType]: (typeof lookTables)[number], id: RowId): ShopItemInfo {
    const { Pricetype, shopPrice } = ConfigManager.Instance.getDataByID(table, id)!
    return { pricetype: Pricetype || 0, prices: shopPrice || 0, itemId: id, Num: 1, itemType }
  }

  private looksOf(table: (typeof lookTables)[number][0]): { id: RowId; shopRate?: number }[] {
    return ConfigManager.Instance.getDataByLimit(table, row => !!row.shopRate)
  }

  /** Shelves of older versions hold looks that only season passes give today. */
  private isSold({ itemType, itemId }: ShopItemInfo): boolean {
    return lookTables.some(
      ([table, type]) => type === itemType && this.looksOf(table).some(({ id }) => id === itemId),
    )
  }

  /** Draws by the rates. A look that is on offer already makes room for the next one of its table. */
  private drawLook(isWanted: (look: AwardItemInfo) => boolean = () => true): ShopItemInfo | undefined {
    const tables = lookTables.map(kind => {
      const rows = this.looksOf(kind[0]).filter(({ id }) =>
        isWanted({ itemType: kind[1], itemId: id, Num: 1 }),
      )
      return { kind, rows }
    })
    const sum = (rows: { shopRate?: number }[]) =>
      rows.reduce((total, { shopRate = 0 }) => total + shopRate, 0)
    let roll = host.random() * sum(tables.flatMap(({ rows }) => rows))
    const table = tables.find(({ rows }) => {
      if (rows.length > 0 && roll <= sum(rows)) return true
      roll -= sum(rows)
      return false
    })
    if (!table) return undefined
    let passed = 0
    const next = table.rows.find(({ id, shopRate = 0 }) => {
      passed += shopRate
      return passed >= roll && !this.isOffered({ itemType: table.kind[1], itemId: id })
    })
    return this.lookOf(table.kind, (next ?? table.rows.at(-1)!).id)
  }

  private isOffered({ itemType, itemId }: Pick<AwardItemInfo, 'itemType' | 'itemId'>): boolean {
    return this.data.randomGift[501].some(look => look.itemId === itemId && look.itemType === itemType)
  }

  /** Opens a locked slot with a look that is new to the player. False when there is none, or no such slot. */
  selectSkinSuc(index: number): boolean {
    const isNew = (look: AwardItemInfo) => !isOwned(look) && !this.isOffered(look)
    const look = index in slotPrices ? this.drawLook(isNew) : undefined
    const goods = this.getShopInfoByType(ShopType.LimitTimeSkinGift)?.ShopItems as ShopItemInfo[] | undefined
    if (!look || !goods) {
      log.error('解锁皮肤格子失败', index)
      return false
    }
    this.data.randomGift[501][index] = look
    goods[index] = look
    this.save('randomGift')
    EventMonitor.Instance.Dispach(GameEvent.RefreshShopInfo, ShopType.LimitTimeSkinGift)
    return true
  }
}

/** What the save keeps of a look. The rest follows from the tables. */
function keptOf({ itemId, pricetype, itemType }: ShopItemInfo): DrawnLook {
  return { itemId, pricetype, itemType }
}

/** Goods with both prices get one of them at random, except at the positions for diamonds. */
function paysCoins({ Goldprices, Diamondprices }: ShopItemInfo, position: number): boolean {
  if (position <= forDiamonds || !Goldprices) return false
  return !Diamondprices || host.random() < 0.5
}
