import { baker } from './people/baker'
import { boy } from './people/boy'
import { builder } from './people/builder'
import { cook } from './people/cook'
import { doctor } from './people/doctor'
import { farmer } from './people/farmer'
import { gardener } from './people/gardener'
import { girl } from './people/girl'
import { grandma } from './people/grandma'
import { grandpa } from './people/grandpa'
import { heroine } from './people/heroine'
import { landlordsSon } from './people/landlordsSon'
import { mechanic } from './people/mechanic'
import { painter } from './people/painter'
import { pilot } from './people/pilot'
import { sailor } from './people/sailor'
import { singer } from './people/singer'
import { teacher } from './people/teacher'

export const people = {
  heroine,
  sailor,
  grandma,
  grandpa,
  boy,
  girl,
  mechanic,
  gardener,
  builder,
  teacher,
  baker,
  farmer,
  cook,
  painter,
  singer,
  doctor,
  landlordsSon,
  pilot,
}

export type WalkerName = keyof typeof people
export const walkerNames = Object.keys(people) as WalkerName[]
/** The name that players see. */
export const nameOf = (walker: WalkerName): string => people[walker].name
