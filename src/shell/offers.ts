import { UserManager } from '../data/UserManager'
import { AppUtils } from '../framework/AppUtils'
import { allOffers, type Offer } from '../framework/registers/start'
import { guideEnd } from '../framework/tables/LevelUtils'

/** What the player is offered today. Who is still being led through the game is left in peace. */
export function offersOfTheDay(): Offer[] {
  const isGuided = UserManager.Instance.getGuidStepID() < guideEnd
  return isGuided || AppUtils.isVideoVersion ? [] : allOffers()
}
