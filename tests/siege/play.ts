import { StrengthManager } from '../../src/data/StrengthManager'
import { UserManager } from '../../src/data/UserManager'
import { levelAwards, riseLevel } from '../../src/rewards/levels'
import { type Deed, doing } from './Deed'
import type { Dice } from './Dice'
import { goodsOf } from './goods'

/** Spends energy that was given, but none that would come back by itself: that would spoil the sums. */
function spendEnergy(): Deed | undefined {
  const strength = StrengthManager.Instance
  const energy = strength.getStrength() - strength.getAutoStrength()
  if (energy <= 0) return undefined
  return doing(`spends ${energy} energy`, { energy: -energy }, () => strength.useStrength(energy))
}

/** What a day of play brings: experience by orders, and a higher level. */
export function play(dice: Dice): Deed[] {
  const user = UserManager.Instance
  const [level, experience] = [user.getLevel(), 50 + dice.below(300)]
  const next = user.checkUpgrade()
    ? doing(`completes level ${level}`, goodsOf(levelAwards(level)), riseLevel)
    : doing('hands in orders', { experience }, () => {
        user.addExperience(experience)
        return true
      })
  return [spendEnergy() ?? [], next].flat()
}
