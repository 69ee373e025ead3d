import { ClimbTowerManager } from '../../src/activity/ClimbTowerManager'
import { SevenDayHappyManager, TaskEnum } from '../../src/activity/SevenDayHappyManager'
import { StrengthManager } from '../../src/data/StrengthManager'
import { UserManager } from '../../src/data/UserManager'
import { Prefab } from '../../src/engine/assets/types'
import type { Node } from '../../src/engine/Node'
import type { Button } from '../../src/engine/widgets/Button'
import { Sprite } from '../../src/engine/widgets/Sprite'
import { LoaderManager } from '../../src/framework/assets/LoaderManager'
import { CommerceType } from '../../src/framework/channels'
import { DropTpye } from '../../src/framework/tables/LevelUtils'
import { TimeUtils } from '../../src/framework/text/TimeUtils'
import { UIBase, UIType } from '../../src/framework/windows/UIBase'
import { UIManager } from '../../src/framework/windows/UIManager'
import { WindowID } from '../../src/framework/windows/WindowID'
import { TagFingers } from '../../src/guide/TagFingers'
import { RoleSkinManager } from '../../src/looks/RoleSkinManager'
import { grantAndShowAwards } from '../../src/rewards/awards'
import type { UINewSettingView } from '../../src/shell/settings/UINewSettingView'
import type { UITopView } from '../../src/shell/UITopView'
import { ShopManager } from '../../src/shop/ShopManager'
import { MailManager } from '../../src/social/mail/MailManager'
import type { UIMailView } from '../../src/social/mail/UIMailView'
import { MapManager } from '../../src/world/MapManager'
import { activities } from './activities'
import { chains } from './chains'
import { collections } from './collections'
import { furnitureSheets } from './furniture'
import { guides } from './guides'
import { lists } from './lists'
import { neighbours } from './neighbours'
import { gatherPoints, offers } from './offers'
import { older } from './older'
import { showOrders } from './orders'
import { outfitSheets } from './outfits'
import { passes } from './passes'
import { people } from './people'
import { profiles } from './profile'
import { selected } from './selected'
import { shops } from './shops'
import { stories } from './stories'
import { tasks } from './tasks'
import { town } from './town'

/** Opens something that is worth a look, as players will see it. */
type Sample = () => void

const ui = () => UIManager.Instance

/** The top bar for a player who has this. */
const topBar =
  (level: number, experience: number, strength: number, coin: number, diamond: number): Sample =>
  () => {
    Object.assign(UserManager.Instance.getData(), { level, experience, coin, diamond })
    Object.assign(StrengthManager.Instance.getData(), { strength, autoRestoreTick: 134 })
    ui().ShowWindow(WindowID.UITopView)
  }

/** This many rewards of all kinds, as a popup brings them. */
const showAwards = (count: number, more = {}) => {
  const kinds = [
    { itemType: DropTpye.Coin, Num: 100 },
    { itemType: DropTpye.Diamonds, Num: 5 },
    { itemType: DropTpye.Prop, itemId: 5305, Num: 1 },
    { itemType: DropTpye.Strength, Num: 30 },
    { itemType: DropTpye.HeadFrame, itemId: 2, Num: 1 },
    { itemType: DropTpye.Xp, Num: 1200 },
    { itemType: DropTpye.DepotMax, itemId: 1, Num: 2 },
    { itemType: DropTpye.SevenDayHappyXp, Num: 10 },
    { itemType: DropTpye.LuckyDrawCoin, Num: 3 },
    { itemType: DropTpye.skinTicket, Num: 1 },
  ]
  const data = Array.from({ length: count }, (_, index) => kinds[index % kinds.length]!)
  grantAndShowAwards({ data, ...more })
}

/** Shows a layout by itself that is otherwise part of a window. */
const layout = (name: string, show?: (node: Node) => void) => () =>
  LoaderManager.Instance.loadAsset('prefabs', `prefabs/ui/${name}`, Prefab, prefab => {
    const node = prefab!.create()
    ui().CanvasNode!.addChild(node, UIType.Dialog)
    show?.(node)
  })

/** What the gallery shows, by the name of the layout. A window that needs nothing to open needs no line here. */
export const samples: Record<string, Sample> = {
  UIClimbTowerView() {
    const tower = ClimbTowerManager.Instance
    const towerId = tower.running()[0]!.id
    tower.openTotal(towerId)
    tower.setIsEntrer(towerId)
    tower.descendTenLayer(towerId)
    tower.addReceivedReward(towerId, 10)
    UIManager.Instance.ShowWindow(WindowID.UIClimbTowerView, { towerId })
  },
  UISevenDayHappyView() {
    UserManager.Instance.getData().level = 5
    const event = SevenDayHappyManager.Instance
    event.init(null)
    event.openfirstDay()
    const data = event.getData()
    data.openTime! -= 3 * 86_400_000
    event.checkOpen()
    for (const [kind, times] of [
      [TaskEnum.Merge, 130],
      [TaskEnum.GetTicket, 22],
    ])
      event.taskRecord(kind!, times!)
    event.addExp(96)
    event.recordReceiveGift(1)
    event.recordReceiveGift(2)
    UIManager.Instance.ShowWindow(WindowID.UISevenDayHappyView)
  },
  ...activities,
  ...lists,
  ...selected,
  ...passes,
  ...chains,
  ...collections,
  ...guides,
  ...neighbours,
  ...offers,
  ...older,
  ...furnitureSheets,
  ...outfitSheets,
  ...people,
  ...profiles,
  ...stories,
  ...tasks,
  ...town,
  ...shops,
  UIMergeView: showOrders(0),
  UIMergeView_1: showOrders(1),
  UIMergeView_3: showOrders(3),
  UIMergeView_finger: showOrders(1, 3),
  UIMergeView_gift: () => {
    Object.assign(ShopManager.Instance, {
      getCurScreenShopType: () => 1,
      getShopRefreshTimeByType: () => 5000,
    })
    showOrders(2)()
  },
  UIComTipsView: () =>
    ui().ShowWindow(WindowID.UIComTipsView, {
      desc: '确定要使用<color=#e0552f>复制卡</color>，\n增加一个此道具吗？',
      propId: 5204,
    }),
  UIComTipsView_video: () =>
    ui().ShowWindow(WindowID.UIComTipsView, {
      desc: '点击加号进行选择，可在礼包中放入任意一种道具选中道具后自动关闭弹窗~',
      adType: CommerceType.AdVideo,
    }),
  UIComTipsView_single: () =>
    ui().ShowWindow(WindowID.UIComTipsView, { desc: '请重新启动！', isSingleBtn: true, sureDes: '确认' }),
  UIComTipsView2: () =>
    ui().ShowWindow(WindowID.UIComTipsView2, { desc: '您的金币不足\n前往商店领取吧', isLockType: 2 }),
  UIComTipsView2_text: () =>
    ui().ShowWindow(WindowID.UIComTipsView2, {
      desc: '是否花费20钻石\n刷新商店',
      isLockType: 10,
      sureDes: '确定',
    }),
  UINewSettingView: () => ui().ShowWindow(WindowID.UINewSettingView),
  UINewSettingView_hosted: () =>
    ui().ShowWindow<UINewSettingView>(WindowID.UINewSettingView, undefined, window => {
      for (const { node } of [window.btnService, window.btnFeedBack]) node.active = true
      window.copyIdContainer.active = true
      window.playerId.text = '28461937'
      window.fitPaper()
    }),
  UIBanView: () =>
    ui().ShowWindow(WindowID.UIBanView, {
      timeArr: TimeUtils.moment(new Date(Date.now() + 2.3 * 86_400_000)),
      nextStr: '30|12|30',
    }),
  UIMailView: () => {
    UserManager.Instance.getData().level = 20
    MailManager.Instance.createRewardMail('toweract', 3, [
      [2, 300],
      [5202, 1],
    ])
    UserManager.Instance.setMailData(1, 2)
    UserManager.Instance.setMailData(3, 1)
    ui().ShowWindow(WindowID.UIMailView)
  },
  UIMailView_own: () => {
    UserManager.Instance.getData().level = 20
    const mails = MailManager.Instance
    const prizes: [number, number][] = [
      [3, 3],
      [4, 30],
    ]
    for (const kind of ['MLA', 'MLAgold']) mails.createRewardMail(kind, 102, prizes)
    mails.createRewardMail('toweract', 202_612, prizes)
    mails.createSevenDayHappyRewardMail('sevenDayHappy', prizes)
    mails.createRankRewardMail('rank_202612_0', '12月通行证', 13, prizes)
    mails.createRankRewardMail('rank_202612_day0', '春天的第一支歌', 1, prizes, '12月29日日榜')
    ui().ShowWindow<UIMailView>(WindowID.UIMailView, undefined, window =>
      window.onToggleBtnClick(window.tabs[1]!),
    )
  },
  UIMailView_day: () => {
    MailManager.Instance.createRankRewardMail(
      'rank_202612_day0',
      '春天的第一支歌',
      1,
      [[3, 3]],
      '12月29日日榜',
    )
    ui().ShowWindow<UIMailView>(WindowID.UIMailView, undefined, window =>
      window.onMailClick({ data: MailManager.Instance.getMailData().single[0] } as Button),
    )
  },
  UIMailView_letter: () => {
    UserManager.Instance.getData().level = 20
    ui().ShowWindow<UIMailView>(WindowID.UIMailView, undefined, window =>
      window.onMailClick({ data: MailManager.Instance.getMailData().all[1] } as Button),
    )
  },
  UIMailView_empty: () =>
    ui().ShowWindow<UIMailView>(WindowID.UIMailView, undefined, window =>
      window.onToggleBtnClick(window.tabs[1]!),
    ),
  UIStrengthInfoView: () => {
    StrengthManager.Instance.getData().strength = 3
    ShopManager.Instance.init(null)
    ui().ShowWindow(WindowID.UIStrengthInfoView, 'get')
  },
  UIResetDataView: () => ui().ShowWindow(WindowID.UIResetDataView, {}),
  UIPolicyConfirmView: () => ui().ShowWindow(WindowID.UIPolicyConfirmView, { desc: '是否退出游戏？' }),
  ...Object.fromEntries(
    [1, 3, 4, 5, 6, 10, 15, 20].map(count => [`UINewGetAwardView_${count}`, () => showAwards(count)]),
  ),
  UINewGetAwardView_rare: () => {
    const data = [0, 1, 2, 3].map(quality => ({
      itemType: quality > 0 ? DropTpye.HeadFrame : DropTpye.Reputation,
      itemId: quality + 1,
      Num: 1,
      quality,
    }))
    showAwards(0, { data, titleDesc: '每日任务全部完成，辛苦啦！' })
  },
  UICrossingView: () => {
    // The curtain stays closed as long as the next screen is not ready.
    MapManager.Instance.preload = () => {}
    ui().ShowWindow(WindowID.UICrossingView, { nextWindow: WindowID.UIMapView, isPreloadMapFile: true })
  },
  UILoadingDialogCtrl: layout('UILoadingDialogCtrl'),
  UINetLoading: layout('UINetLoading', node => node.getComponent(UIBase)!.Show()),
  UIChrismasActiveShopView: layout('UIChrismasActiveShopView', node => {
    gatherPoints(201)
    node.getComponent(UIBase)!.Show({ activeId: 201 })
  }),
  UITipView: () => ui().ShowTips('体力达到上限!', 60),
  UIFingerShow: () => {
    topBar(1, 20, 100, 188, 30)()
    const { root } = ui().FindWindow<UITopView>(WindowID.UITopView)!
    TagFingers.Instance.showFinger(root.child('levelFinger')!, 'levelUpFinger')
  },
  UITopView_avatar: () => {
    topBar(12, 1500, 86, 3420, 128)()
    const { header } = ui().FindWindow<UITopView>(WindowID.UITopView)!
    header.child('header_icon')!.getComponent(Sprite)!.frame = 'town/house'
  },
  UITopView: topBar(12, 1500, 86, 3420, 128),
  UITopView_dressed: () => {
    for (const [slot, id] of [
      ['roleHead', 7],
      ['roleHat', 20],
      ['roleBody', 7],
    ] as const) {
      RoleSkinManager.Instance.unlockSkinById(slot, id)
      RoleSkinManager.Instance.setCurrentRoleSkinById(slot, id)
    }
    topBar(12, 1500, 86, 3420, 128)()
  },
  UITopView_new: topBar(1, 0, 0, 0, 0),
  UITopView_full: topBar(60, 999_999, 99_999, 9_999_999, 9_999_999),
  UIWaiting: () => {
    // Windows that the main screen opens a moment later would end the wait.
    ui().HideLoading = () => {}
    ui().ShowLoading()
    ui().ShowLoading()
  },
}
