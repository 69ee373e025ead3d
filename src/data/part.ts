// What this part registers with the rest of the game. It imports managers, never views.
import './channelRewards'
import { onDeed } from '../framework/registers/deeds'
import { describePlayer } from '../platform/TAManager'
import { DataManager } from './DataManager'
import { UserManager } from './UserManager'

describePlayer(() => {
  const user = UserManager.Instance
  return { tmp_level: user.getLevel(), tmp_diamond: user.getDiamond(), tmp_gold: user.getCoin() }
})

onDeed('watchVideo', () => UserManager.Instance.watchAd())
onDeed('reachLevel', (_times, level) => {
  if (level % 3 === 0 || level > 15) DataManager.Instance.uploadLevelData()
})
onDeed('share', () => UserManager.Instance.setDayShareCnt())
