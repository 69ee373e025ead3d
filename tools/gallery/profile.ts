import { UserManager } from '../../src/data/UserManager'
import { DropTpye } from '../../src/framework/tables/LevelUtils'
import { UIManager } from '../../src/framework/windows/UIManager'
import { WindowID } from '../../src/framework/windows/WindowID'
import type { UIGetSkinView } from '../../src/looks/newLook/UIGetSkinView'
import { RoleSkinManager } from '../../src/looks/RoleSkinManager'
import { grantAndShowAwards } from '../../src/rewards/awards'
import { PlayerHeaderManager } from '../../src/social/PlayerHeaderManager'
import type { UIPlayerHeaderView } from '../../src/social/profile/UIPlayerHeaderView'

/** A player who has some of everything, and what to do on the card. */
const own = (then?: (window: UIPlayerHeaderView) => void) => () => {
  const [roles, header] = [RoleSkinManager.Instance, PlayerHeaderManager.Instance]
  Object.assign(UserManager.Instance.getData(), { level: 12 })
  header.nickName = '海盐汽水'
  for (const id of [4, 10, 17]) roles.unlockSkinById('roleBody', id)
  for (const id of [3, 9]) roles.unlockSkinById('roleHead', id)
  for (const id of [8, 3]) roles.unlockSkinById('roleHat', id)
  for (const index of [3, 9]) header.unlockSkinById('headFrame', index)
  for (const index of [1, 2]) header.unlockSkinById('card', index)
  header.unlockSkinById('reputation', 0)
  header.setCurrentHeaderSkinById('headFrame', 3)
  header.setCurrentHeaderSkinById('reputation', 0)
  roles.clearRedPoint('roleBody', 4)
  UIManager.Instance.ShowWindow<UIPlayerHeaderView>(WindowID.UIPlayerHeaderView, 3, then)
}

const granted = (...ids: [kind: DropTpye, id: number][]) =>
  grantAndShowAwards({ data: ids.map(([itemType, itemId]) => ({ itemType, itemId, Num: 1 })) })

export const profiles = {
  UIGetSkinView: () => granted([DropTpye.Clothes, 13], [DropTpye.Hairstyle, 16], [DropTpye.Hat, 13]),
  UIGetSkinView_one: () => granted([DropTpye.Clothes, 9]),
  UIGetSkinView_five: () =>
    granted(
      [DropTpye.Clothes, 11],
      [DropTpye.Hairstyle, 9],
      [DropTpye.Hat, 3],
      [DropTpye.Clothes, 16],
      [DropTpye.Hat, 8],
    ),
  UIGetSkinView_share: () =>
    UIManager.Instance.ShowWindow<UIGetSkinView>(
      WindowID.UIGetSkinView,
      [{ itemType: DropTpye.Skin, itemId: 13, Num: 1 }],
      ({ show }) => Object.assign(show.child('shareBtn')!, { active: true }),
    ),
  UIPlayerHeaderView: own(),
  UIPlayerHeaderView_clothes: own(window => window.onButtonRoleSkinEdit()),
  UIPlayerHeaderView_hats: own(window => {
    window.onButtonRoleSkinEdit()
    window.onTab(window.tabs[2]!)
  }),
  UIPlayerHeaderView_frames: own(window => window.onButtonHeaderEdit()),
  UIPlayerHeaderView_cards: own(window => {
    window.onButtonHeaderEdit()
    window.onTab(window.tabs[1]!)
  }),
  UIPlayerHeaderView_titles: own(window => {
    window.onButtonHeaderEdit()
    window.onTab(window.tabs[2]!)
  }),
  UIPlayerHeaderView_other: () =>
    UIManager.Instance.ShowWindow(WindowID.UIPlayerHeaderView, {
      otherPlayer: true,
      skinData: {
        ...{ nickName: '橘子海', level: 38, rankIndex: 1, headerImg: '' },
        ...{ roleBodyId: 11, roleHeadId: 9, roleHatId: 8 },
        ...{ headFrameId: '6', cardId: '3', reputationId: '2' },
      },
    }),
  UIPlayerHeaderView_fitting: () =>
    UIManager.Instance.ShowWindow(WindowID.UIPlayerHeaderView, {
      fitting: true,
      skinData: {
        ...{ roleBodyId: 13, roleHeadId: 16, roleHatId: 1 },
        ...{ skinName: '月华襦裙', skinText: '月光织的布，摸着有点凉。', skinQuality: 4 },
      },
    }),
}
