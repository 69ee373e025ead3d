import { completeRecord } from '../../data/completeRecord'
import { SavedSection } from '../../data/SavedSection'
import { AppUtils } from '../../framework/AppUtils'
import { SectionStorage } from '../../framework/save/SectionStorage'
import { ConfigManager, type RowId, type RowOf } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { type ShopItemInfo, type ShopRecord, type ShopSaveData, type ShopType, shopKeys } from './types'

/** `showType` of a block that holds groups. */
const inGroups = 2

/** What the shop sells, block by block, and what it keeps of the player. */
export abstract class ShopStock extends SavedSection<ShopSaveData> {
  protected readonly key = 'shopData'
  private readonly recordShopsById = new Map<RowId, ShopRecord>()

  protected fresh(): ShopSaveData {
    return {
      shopRef: {},
      randomGift: { 1: 0, 3: [], 501: [] },
      shop: {},
      selectBuy: { curTaskId: 0, hasBuyGiftId: [] },
      shopVedioTime: {},
      isGetFirstGift: 0,
      screenGift: { lbData: {}, slifeTimes: {} },
      balloonGift: { lastShowTime: {} },
    }
  }

  /** Each part is read by itself: older records lack fields, and a part that is no record is backed up. */
  protected override completed(stored: Partial<ShopSaveData> | null | undefined): ShopSaveData {
    const fresh = this.fresh()
    const parts = Object.entries(fresh).map(([name, defaultPart]) => {
      const part = stored?.[name as keyof ShopSaveData] ?? defaultPart
      if (typeof part === typeof defaultPart && !Array.isArray(part)) {
        return [name, typeof defaultPart === 'object' ? completeRecord(part as object, defaultPart) : part]
      }
      SectionStorage.Instance.backUpUnreadable(shopKeys[name as keyof ShopSaveData], JSON.stringify(part))
      return [name, defaultPart]
    })
    return Object.fromEntries(parts)
  }

  override init(stored: Partial<ShopSaveData> | null | undefined): void {
    this.data = this.completed(stored)
    this.joinScreenGifts()
    this.recordShopsById.clear()
    for (const { id } of this.rows()) {
      this.recordShopsById.set(id, { ShopItems: [], sortId: 0, shopType: id })
      this.buildBlock(id)
    }
    this.saveData()
  }

  override saveData(): void {
    this.save(...(Object.keys(shopKeys) as (keyof ShopSaveData)[]))
  }

  /** Saves parts of the record, each under a key of its own. */
  protected save(...parts: (keyof ShopSaveData)[]): void {
    for (const part of parts) ConfigManager.Instance.setLocalStorage(shopKeys[part], this.data[part])
  }

  // Tables

  private get tableName(): 'shop' | 'shopFree' {
    return AppUtils.isVideoVersion ? 'shopFree' : 'shop'
  }

  /** Adds the screen gifts to the table of the shop, since they are blocks like all others. */
  private joinScreenGifts(): void {
    const shop = ConfigManager.Instance.getDataList(this.tableName)
    for (const [id, row] of Object.entries(ConfigManager.Instance.getDataList('showLB') ?? {})) {
      row.showType = inGroups
      if (shop) shop[id] = row
    }
  }

  protected rows(): RowOf<'shop'>[] {
    return ConfigManager.Instance.getDataByLimit(this.tableName, () => true)
  }

  /** The row of a block, or of a screen gift. */
  getShopInfo(shopType: RowId): RowOf<'shop'> | undefined {
    return ConfigManager.Instance.getDataByID(this.tableName, shopType)
  }

  getShopInfoByType(shopType: RowId): ShopRecord | null {
    return this.recordShopsById.get(shopType) ?? null
  }

  getRandomGiftByIndex<Key extends keyof ShopSaveData['randomGift']>(
    key: Key,
  ): ShopSaveData['randomGift'][Key] {
    return this.data.randomGift[key]
  }

  // Goods

  /** Fills a block as its row says, and brings its period up to date. */
  private buildBlock(shopType: number): void {
    const { dropIds, showType, MLAId, sortId = 0 } = this.getShopInfo(shopType)!
    const record = this.recordShopsById.get(shopType)!
    record.sortId = sortId
    if (dropIds.length > 0 && showType === inGroups) {
      for (const drop of dropIds) this.setShopGroupDataByType(shopType, drop, MLAId)
      return
    }
    if (dropIds.length > 0) record.ShopItems = dropIds.flatMap(drop => this.goodsOf(drop))
    else this.buildChanging(shopType)
    this.refreshNextRefTime(shopType, false)
  }

  /** Fills a block whose goods change by themselves. */
  protected abstract buildChanging(shopType: ShopType): void
  protected abstract refreshNextRefTime(shopType: number, save?: boolean): void

  /** Adds a group with these contents to a block. */
  setShopGroupDataByType(shopType: RowId, dropId: number, MLAId: RowId = 0): void {
    const goods = this.goodsOf(dropId).map(one => ({ ...one, MLAId }))
    const record = this.getShopInfoByType(shopType)
    if (record) record.ShopItems = [...(record.ShopItems as ShopItemInfo[][]), goods]
  }

  private goodsOf(dropId: number): ShopItemInfo[] {
    return ConfigUtils.getItemInfoByDropId(dropId).map(goods => {
      const { goldprices, diamondprices } = ConfigManager.Instance.getDataByID('prop', goods.itemId) ?? {}
      return {
        ...goods,
        itemType: goods.itemType || DropTpye.Prop,
        Num: goods.Num || 1,
        Goldprices: goldprices || 1,
        Diamondprices: diamondprices || 1,
      }
    })
  }

  /** What a block sells one by one. */
  singlesOf(shopType: RowId): ShopItemInfo[] {
    const items = this.getShopInfoByType(shopType)?.ShopItems ?? []
    return items.filter((item): item is ShopItemInfo => !Array.isArray(item))
  }

  /** What a block sells in groups. */
  groupsOf(shopType: RowId): ShopItemInfo[][] {
    const items = this.getShopInfoByType(shopType)?.ShopItems ?? []
    return items.filter((item): item is ShopItemInfo[] => Array.isArray(item))
  }
}
