// What this part gives to the house: its counters, red dots, rewards and screens. It imports managers, never views.
import { onDeed } from '../framework/deeds'
import { UserManager } from './UserManager'

onDeed('watchVideo', () => UserManager.Instance.watchAd())
onDeed('share', () => UserManager.Instance.setDayShareCnt())
