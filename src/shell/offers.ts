import { UserManager } from '../data/UserManager'
import { AppUtils } from '../framework/AppUtils'
import { allOffers, type Offer } from '../framework/registers/start'
import { guideEnd } from '../framework/tables/LevelUtils'

/** What the player is offered today. Players who are still being led through the game are left in peace. */
export function offersOfTheDay(): Offer[] {
  const isGuided = UserManager.Instance.getGuidStepID() < guideEnd
  return isGuided || AppUtils.isVideoVersion ? [] : allOffers()
}
