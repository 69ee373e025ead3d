import { onDeed } from '../framework/registers/deeds'
import { UIManager } from '../framework/windows/UIManager'
import { StrengthManager } from './StrengthManager'
import { UserManager } from './UserManager'

// What players get for things that only some channels offer.

const rewardBoxDiamonds = 100
const desktopEnergy = 2

onDeed('finishRewardBox', () => {
  UserManager.Instance.addDiamond(rewardBoxDiamonds, false, 'default', true)
  UIManager.Instance.ShowTips('获得100钻石奖励')
})

onDeed('putOnDesktop', () => {
  const extra = UserManager.Instance.getExtraData()
  if (extra.deskTop) {
    UIManager.Instance.ShowTips('体力已获取过了')
    return
  }
  StrengthManager.Instance.addStrength(desktopEnergy)
  UIManager.Instance.ShowTips('体力+2')
  UserManager.Instance.setExtraData({ ...extra, deskTop: 1 })
})
