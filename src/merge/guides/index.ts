import type { Guide } from '../../guide/shape'
import { activity, activityAcc, activityUp, activityXp } from './activity101'
import { christmas, newYear, springSong, summer, valentine } from './festivals'
import { depot, shop } from './house'
import { main } from './main'
import { dream, mainLineAct107 } from './passes'
import { sushi } from './sushi'

/**
 * All guides. A new step is one more row in the file of its guide. Of several for a board, the first one tells its
 * rules what to hold back.
 */
export const guides: readonly Guide[] = [
  main,
  shop,
  depot,
  mainLineAct107,
  dream,
  activity,
  activityXp,
  activityUp,
  activityAcc,
  christmas,
  newYear,
  valentine,
  springSong,
  summer,
  sushi,
]
