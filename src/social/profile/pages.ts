import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowOf } from '../../framework/tables/ConfigManager'
import { RoleSkinManager, type RoleSlot, roleSlots } from '../../looks/RoleSkinManager'
import { type HeaderKind, headerKinds, ornamentPicture, PlayerHeaderManager } from '../PlayerHeaderManager'

/** A tab of the dressing room, with all there is of one kind. Indexes count from 0. */
export interface LookPage {
  table: HeaderKind | RoleSlot
  label: string
  /** The icon on the tab. */
  sign: string
  /** The things of this page are wide: two stand in a row, not four. */
  isWide?: boolean
  /** Where the heroine wears it. */
  slot?: RoleSlot
  count(): number
  row(index: number): RowOf<HeaderKind | RoleSlot>
  picture(index: number): string | null
  /** The index of what is worn; -1 for nothing. */
  worn(): number
  owns(index: number): boolean
  isNew(index: number): boolean
  hasNew(): boolean
  /** The player has seen it. */
  markSeen(index: number): void
  wear(index: number): void
}

const rowOf = (table: HeaderKind | RoleSlot) => (index: number) =>
  ConfigManager.Instance.getDataByID(table, index + 1)!

function ornaments(table: HeaderKind, label: string, sign: string, isWide = false): LookPage {
  const header = () => PlayerHeaderManager.Instance
  return {
    table,
    label,
    sign,
    isWide,
    count: () => header().getMaxcount(headerKinds.indexOf(table)),
    row: rowOf(table),
    picture: index => ornamentPicture(table, index),
    worn: () => Number(header().getHeaderSkinData(table).currentId),
    owns: index => header().isSkinUnlock(table, index),
    isNew: index => !!header().getHeaderSkinData(table).redPoint[index],
    hasNew: () => header().isTypeHavePoint(table),
    markSeen: index => header().clearRedPoint(table, index),
    wear: index => {
      header().setCurrentHeaderSkinById(table, index)
      if (table === 'headFrame') EventMonitor.Instance.Dispach(GameEvent.OnUpdateHeadFrame)
    },
  }
}

function clothes(table: RoleSlot, label: string, sign: string): LookPage {
  const wardrobe = () => RoleSkinManager.Instance
  const row = rowOf(table)
  return {
    table,
    label,
    sign,
    slot: table,
    count: () => wardrobe().getMaxcount(roleSlots.indexOf(table)),
    row,
    picture: index => `atlas:roleSkin/${row(index).icon}`,
    worn: () => wardrobe().wornId(table) - 1,
    owns: index => wardrobe().isSkinUnlock(table, index + 1),
    isNew: index => !!wardrobe().getRoleSkinData(table).redPoint[index],
    hasNew: () => wardrobe().isTypeHavePoint(table),
    markSeen: index => wardrobe().clearRedPoint(table, index + 1),
    wear: index => wardrobe().setCurrentRoleSkinById(table, index + 1),
  }
}

/** What can be changed, and the pages of each editor. */
export const editors = {
  headerSkin: [
    ornaments('headFrame', '头像框', 'atlas:headerSkin/frame_daisies'),
    ornaments('card', '名片框', 'atlas:headerSkin/card_waves_icon', true),
    ornaments('reputation', '称号', 'atlas:headerSkin/title_star', true),
  ],
  roleSkin: [
    clothes('roleBody', '服装', 'atlas:roleSkin/clothes_wisteria'),
    clothes('roleHead', '发型', 'atlas:roleSkin/hair_buns'),
    clothes('roleHat', '帽子', 'atlas:roleSkin/hat_straw'),
  ],
} satisfies Record<string, LookPage[]>
export type Editor = keyof typeof editors

/** What a piece of each quality adds to the score of an outfit. */
const worth = [10, 60, 120, 240, 400, 640]
export const worthOf = (quality: unknown): number => worth[Number(quality)] ?? 0
