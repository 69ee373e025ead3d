// What this part gives to the house: its counters, red dots, rewards and screens. It imports managers, never views.
import './channelRewards'
import { onDeed } from '../framework/deeds'
import { usePlayer } from '../platform/player'
import { describePlayer } from '../platform/TAManager'
import { UserManager } from './UserManager'

usePlayer(() => UserManager.Instance)
describePlayer(() => {
  const user = UserManager.Instance
  return { tmp_level: user.getLevel(), tmp_diamond: user.getDiamond(), tmp_gold: user.getCoin() }
})

onDeed('watchVideo', () => UserManager.Instance.watchAd())
onDeed('share', () => UserManager.Instance.setDayShareCnt())
