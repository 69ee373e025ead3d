import { baker } from './baker'
import { boy } from './boy'
import { builder } from './builder'
import { cook } from './cook'
import { doctor } from './doctor'
import { farmer } from './farmer'
import { gardener } from './gardener'
import { girl } from './girl'
import { grandma } from './grandma'
import { grandpa } from './grandpa'
import { heroine } from './heroine'
import { landlordsSon } from './landlordsSon'
import { mechanic } from './mechanic'
import { painter } from './painter'
import { sailor } from './sailor'
import { singer } from './singer'
import { teacher } from './teacher'

/** The people that players talk with, from the chest up. */
export const busts = {
  heroine: heroine(),
  sailor: sailor(),
  grandma: grandma(),
  grandpa: grandpa(),
  boy: boy(),
  girl: girl(),
  mechanic: mechanic(),
  gardener: gardener(),
  builder: builder(),
  teacher: teacher(),
  baker: baker(),
  farmer: farmer(),
  cook: cook(),
  painter: painter(),
  singer: singer(),
  doctor: doctor(),
  landlordsSon: landlordsSon(),
}
