import { UserManager } from '../data/UserManager'
import { AppUtils } from '../framework/AppUtils'
import { guideEnd } from '../framework/LevelUtils'
import { allOffers, type Offer } from '../framework/start'

/** What the player is offered today. Who is still being led through the game is left in peace. */
export function offersOfTheDay(): Offer[] {
  const isGuided = UserManager.Instance.getGuidStepID() < guideEnd
  return isGuided || AppUtils.isVideoVersion ? [] : allOffers()
}
