import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../framework/tables/ConfigManager'
import type { AwardItemInfo } from '../framework/tables/ConfigUtils'
import { DropTpye, FittingType } from '../framework/tables/LevelUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { FurnitureSkinManager } from '../looks/FurnitureSkinManager'
import { RoleSkinManager, type RoleSlot } from '../looks/RoleSkinManager'
import { defineReward } from '../rewards/kinds'
import { BuyState } from '../shop/model/types'

/** The currencies for which the shop sells looks. */
const currencies: Partial<Record<BuyState, DropTpye>> = {
  [BuyState.Glod]: DropTpye.Coin,
  [BuyState.Diamond]: DropTpye.Diamonds,
  [BuyState.SkinTicket]: DropTpye.skinTicket,
}

/** The price of a look. */
function priceOf(table: 'skin' | RoleSlot, id: RowId): AwardItemInfo | undefined {
  const { Pricetype, shopPrice } = ConfigManager.Instance.getDataByID(table, id) ?? {}
  const itemType = currencies[Pricetype as BuyState]
  return itemType && shopPrice ? { itemType, Num: shopPrice } : undefined
}

defineReward(DropTpye.Skin, {
  grant: ({ itemId = 0 }, { isWorn }) => {
    if (isWorn) FurnitureSkinManager.Instance.addFurniture(itemId, true)
    else FurnitureSkinManager.Instance.getFurnitureInpack(itemId)
  },
  name: '装扮',
  things: { table: 'skin', folder: 'adorn/' },
  isOwned: id => FurnitureSkinManager.Instance.getFurnitureState(id),
  worth: id => priceOf('skin', id),
  ownWindow: id => {
    const furniture = FurnitureSkinManager.Instance
    const group = furniture.getGroupByFntId(id)
    const hasSkin = group !== undefined && furniture.getGroupHasSkinFurArr(group).length > 0
    return hasSkin ? WindowID.UIGetSkinView : undefined
  },
  preview: (furnitureId, skinQuality) => {
    const row = ConfigManager.Instance.getDataByID('skin', furnitureId)
    if (!row) return
    const skinData = { skinName: row.name, skinText: row.text, skinQuality, furnitureId }
    UIManager.Instance.ShowWindow(WindowID.UIFittingView, { fittingType: FittingType.Furniture, skinData })
  },
})

function defineClothes(type: DropTpye, slot: RoleSlot, name: string): void {
  defineReward(type, {
    grant: ({ itemId }, { isWorn }) => {
      const wardrobe = RoleSkinManager.Instance
      wardrobe.unlockSkinById(slot, Number(itemId))
      if (!isWorn) return
      wardrobe.setCurrentRoleSkinById(slot, Number(itemId))
      wardrobe.clearRedPoint(slot, Number(itemId))
      EventMonitor.Instance.Dispach(GameEvent.ChangeRoleSkin)
    },
    name,
    things: { table: slot, folder: 'roleSkin/' },
    // She puts it on at once.
    ownWindow: id => (RoleSkinManager.Instance.isSkinUnlock(slot, id) ? undefined : WindowID.UIGetSkinView),
    isOwned: id => RoleSkinManager.Instance.isSkinUnlock(slot, id),
    worth: id => priceOf(slot, id),
    preview: (id, quality) => showFitting(slot, id, quality),
  })
}

defineClothes(DropTpye.Hairstyle, 'roleHead', '发型')
defineClothes(DropTpye.Clothes, 'roleBody', '服装')
defineClothes(DropTpye.Hat, 'roleHat', '帽子')

/** Shows the heroine as she is, but with this part on. */
function showFitting(slot: RoleSlot, id: number, quality?: number): void {
  const wear = (other: RoleSlot): RowId => (other === slot ? id : RoleSkinManager.Instance.wornId(other))
  const row = ConfigManager.Instance.getDataByID(slot, id)
  const skinData = {
    roleBodyId: wear('roleBody'),
    roleHeadId: wear('roleHead'),
    roleHatId: wear('roleHat'),
    skinName: row?.name,
    skinText: row?.text,
    skinQuality: quality,
  }
  UIManager.Instance.ShowWindow(WindowID.UIPlayerHeaderView, { fitting: true, skinData })
}
