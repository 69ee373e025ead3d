import type { RowId } from '../../framework/tables/ConfigManager'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { hasClub } from '../../social/club'
import { TaskEnum } from '../SevenDayHappyManager'

const ui = () => UIManager.Instance

function toBoard(): void {
  const change = { preWindows: [WindowID.UISevenDayHappyView], nextWindow: WindowID.UIMergeView }
  ui().ShowWindow(WindowID.UICrossingView, change)
}
const toBuildings = () => ui().ShowWindow(WindowID.UINewMergeTaskView, { scene: 2 })
const toEnergy = () => ui().ShowWindow(WindowID.UIStrengthInfoView, 'info')
const toShop = (place: number) => () => ui().ShowWindow(WindowID.UINewShopPanelView, place)
/** Leads to presents from friends: to the players' club if there is one, else to the player's gift board. */
const toFriends = () => {
  const isInClub = hasClub()
  if (isInClub) ui().ShowTips('加入玩家群，领取更多好友礼物~')
  ui().ShowWindow(isInClub ? WindowID.UIPlayerClubView : WindowID.UIShareGiftView)
}
const tip = (text: string) => () => ui().ShowTips(text)

/** What each kind of task says, with its target in the place of n, and where it leads. */
const kinds: Record<TaskEnum, [title: string, go?: () => void]> = {
  [TaskEnum.Merge]: ['合成n次'],
  [TaskEnum.UseHp]: ['消耗n个体力'],
  [TaskEnum.UnlockBubble]: ['解锁n个气泡'],
  [TaskEnum.GoldCoinOpenDepot]: ['金币开启n个仓库'],
  [TaskEnum.ShareGoodFriendGift]: ['分享好友礼物n次', () => ui().ShowWindow(WindowID.UIShareGiftView)],
  [TaskEnum.GetGoodFriendGift]: ['领取他人的好友礼物n次', toFriends],
  [TaskEnum.FinishBuildTask]: ['完成n个建造任务', toBuildings],
  [TaskEnum.GetTicket]: ['收集n张小票'],
  [TaskEnum.UpGrade]: ['升到n级'],
  [TaskEnum.AccChest]: ['加速宝箱n次'],
  [TaskEnum.OpenChest]: ['开启n个宝箱'],
  [TaskEnum.Merge2stChest]: ['合成n个2级宝箱'],
  [TaskEnum.AccProduceProp]: ['加速生产工具n次'],
  [TaskEnum.UseCopy]: ['使用复制卡n次'],
  [TaskEnum.UseAcc]: ['使用加速器n次'],
  [TaskEnum.UseSplit]: ['使用裁剪器n次'],
  [TaskEnum.UseCharge]: ['使用充能器n次'],
  [TaskEnum.SignDay]: ['累计登陆n天', tip('每次上线都可以领奖励哦~')],
  [TaskEnum.ShowAdGetHp]: ['看视频获得体力n次', toEnergy],
  [TaskEnum.DiamondPayHp]: ['钻石购买体力n次', toEnergy],
  [TaskEnum.ShowAdGetDiamon]: ['看视频获得钻石n次', toShop(3)],
  [TaskEnum.AtlasGetDiamon]: ['图鉴获取钻石', () => ui().ShowWindow(WindowID.UIAtlasView)],
  [TaskEnum.OpenAloneAct]: ['开启卖串买车活动', () => ui().ShowWindow(WindowID.UIActivityEnterView)],
  [TaskEnum.MultiplePay]: ['累计充值n元', toShop(1)],
  [TaskEnum.FinishSpecificBuildBuild]: ['完成“解锁二楼”任务', toBuildings],
  [TaskEnum.ShopUseDiamonPayProp]: ['商店用钻石购买道具n次', toShop(1)],
}

const flowerShop = 3003

export function titleOf(kind: TaskEnum, target: number, taskNum: RowId): string {
  if (kind === TaskEnum.FinishSpecificBuildBuild && taskNum === flowerShop) return '完成“解锁花店”任务'
  return kinds[kind][0].replace('n', String(target))
}

/** Leads to where a task can be done. */
export function goTo(kind: TaskEnum): void {
  const [, go = toBoard] = kinds[kind]
  go()
}
