import { defineGuide } from '../../guide/script'
import type { Guide } from '../../guide/shape'
import { activity, activityAcc, activityUp, activityXp } from './activity101'
import { christmas, newYear, springSong, summer, valentine } from './festivals'
import { depot, shop } from './house'
import { main } from './main'
import { dream, mainLineAct107 } from './passes'
import { sushi } from './sushi'

/** The guides of the boards, and of what lies around them. A new step is one more row in the file of its guide. */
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

for (const guide of guides) defineGuide(guide)
