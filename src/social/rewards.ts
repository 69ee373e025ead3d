import { DropTpye } from '../framework/tables/LevelUtils'
import { defineReward } from '../rewards/kinds'
import { type HeaderKind, PlayerHeaderManager } from './PlayerHeaderManager'

/** Things around the player's profile. Their ids count from 1, their manager from 0. */
function defineOrnament(type: DropTpye, kind: HeaderKind, name: string): void {
  const header = () => PlayerHeaderManager.Instance
  defineReward(type, {
    grant: ({ itemId = 0 }) => header().unlockSkinById(kind, itemId - 1),
    name,
    things: { table: kind, folder: 'headerSkin/' },
    isOwned: id => header().isSkinUnlock(kind, id - 1),
  })
}

defineOrnament(DropTpye.HeadFrame, 'headFrame', '头像框')
defineOrnament(DropTpye.Card, 'card', '名片框')
defineOrnament(DropTpye.Reputation, 'reputation', '称号')
