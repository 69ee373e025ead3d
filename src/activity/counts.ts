import { type Deed, type Deeds, onDeed } from '../framework/registers/deeds'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { UseConditionType } from '../framework/tables/LevelUtils'
import { energyPassType, MLAManager } from './MLAManager'
import { firstWeekLevel, SevenDayHappyManager, TaskEnum } from './SevenDayHappyManager'

// What activities and season passes count.

/** Counts a deed for a task of the first week. Which task may depend on what the deed was about. */
function count<D extends Deed>(deed: D, kind: TaskEnum | ((about: Deeds[D]) => TaskEnum)): void {
  onDeed(deed, (times, about) => {
    const task = typeof kind === 'function' ? kind(about) : kind
    SevenDayHappyManager.Instance.taskRecord(task, times)
  })
}

/** Tells the event which level, building or activity it was, in place of a count. */
function note(deed: 'reachLevel' | 'finishBuilding' | 'openActivity', kind: TaskEnum): void {
  onDeed(deed, (_times, id) => SevenDayHappyManager.Instance.taskRecord(kind, id))
}

const cards = {
  charge: TaskEnum.UseCharge,
  split: TaskEnum.UseSplit,
  accelerate: TaskEnum.UseAcc,
  copy: TaskEnum.UseCopy,
}

count('merge', TaskEnum.Merge)
count('mergeSecondChest', TaskEnum.Merge2stChest)
count('openChest', TaskEnum.OpenChest)
count('openBubble', TaskEnum.UnlockBubble)
count('speedUp', what => (what === 'chest' ? TaskEnum.AccChest : TaskEnum.AccProduceProp))
count('useCard', card => cards[card])
count('buyDepotSlot', TaskEnum.GoldCoinOpenDepot)
count('buyEnergy', price => (price === 'video' ? TaskEnum.ShowAdGetHp : TaskEnum.DiamondPayHp))
count('buyItem', TaskEnum.ShopUseDiamonPayProp)
count('earnDiamonds', TaskEnum.ShowAdGetDiamon)
count('spendEnergy', TaskEnum.UseHp)
count('payMoney', TaskEnum.MultiplePay)
count('claimFound', TaskEnum.AtlasGetDiamon)
count('earnStars', TaskEnum.GetTicket)
count('shareGifts', TaskEnum.ShareGoodFriendGift)
count('takeFriendsGift', TaskEnum.GetGoodFriendGift)
count('finishBuilding', TaskEnum.FinishBuildTask)
note('finishBuilding', TaskEnum.FinishSpecificBuildBuild)
note('openActivity', TaskEnum.OpenAloneAct)

onDeed('reachLevel', (_times, level) => {
  if (level === firstWeekLevel) SevenDayHappyManager.Instance.openfirstDay()
})
note('reachLevel', TaskEnum.UpGrade)

// Passes

onDeed('spendEnergy', energy => {
  for (const { id } of ConfigManager.Instance.getDataByField('MainlineActivity', 'type', energyPassType)) {
    MLAManager.Instance.addPassExp(id, energy)
  }
  MLAManager.Instance.useConditionChangeEveryDayData(UseConditionType.UseHp, energy)
})
onDeed('watchVideo', () => MLAManager.Instance.useConditionChangeEveryDayData(UseConditionType.ShowAd))
