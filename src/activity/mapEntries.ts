import { RedManager } from '../framework/RedManager'
import { defineMapEntries, shortTime } from '../map/entries'
import { SevenDayHappyManager } from './SevenDayHappyManager'

// The ways from the map to the events.

defineMapEntries('right', 40, () => {
  const event = SevenDayHappyManager.Instance
  const seconds = event.getSurplusTime()
  if (!event.judgeIsShow() || seconds <= 0) return []
  const open = () => {
    RedManager.Instance.markSeen('sevenDayHappy')
    event.enter()
  }
  const isDue = RedManager.Instance.updateRedTag('sevenDayHappy')
  return [{ key: 'sevenDays', picture: 'entry/sevenDays', text: shortTime(seconds), isDue, open }]
})
