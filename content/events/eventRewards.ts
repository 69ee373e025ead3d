import { DropTpye } from '../../src/framework/tables/LevelUtils'
import { type ClothesName, clothes } from '../drawings/clothes'
import { type TitleBadgeName, titleBadges } from '../drawings/frames/badges'
import { type NameCardName, nameCards } from '../drawings/frames/cards'
import { type HeadFrameName, headFrames } from '../drawings/frames/heads'
import { furniture, type GroupName, type LookName } from '../drawings/furniture'
import { type HairName, hairs } from '../drawings/hairs'
import { type HatName, hats } from '../drawings/hats'
import { amountsOf, type Reward } from '../kit/rewards'

/** Tickets for the draw of a season pass. */
export const tickets = amountsOf(DropTpye.LuckyDrawCoin)
/** Points of the first week's event. */
export const points = amountsOf(DropTpye.SevenDayHappyXp)

// The id of an ornament or piece of clothing is its index in the list of its drawings, counted from 1.
const placeIn = (list: object, key: string) => Object.keys(list).indexOf(key) + 1
export const clothesId = (key: ClothesName) => placeIn(clothes, key)
export const hairId = (key: HairName) => placeIn(hairs, key)
/** Hats count from 2: 1 stands for no hat. */
export const hatId = (key: HatName) => placeIn(hats, key) + 1

export const frame = (key: HeadFrameName): Reward => [DropTpye.HeadFrame, placeIn(headFrames, key), 1]
export const card = (key: NameCardName): Reward => [DropTpye.Card, placeIn(nameCards, key), 1]
export const title = (key: TitleBadgeName): Reward => [DropTpye.Reputation, placeIn(titleBadges, key), 1]
export const hair = (key: HairName): Reward => [DropTpye.Hairstyle, hairId(key), 1]
export const outfit = (key: ClothesName): Reward => [DropTpye.Clothes, clothesId(key), 1]
export const hat = (key: HatName): Reward => [DropTpye.Hat, hatId(key), 1]
/** A look of furniture. Each group has ten ids: the first look of the third group has the id 31. */
export const look = <Name extends GroupName>(group: Name, key: LookName<Name>): Reward => [
  DropTpye.Skin,
  10 * placeIn(furniture, group) + placeIn(furniture[group].looks, key),
  1,
]
