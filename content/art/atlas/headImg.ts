import { bust } from '../../drawings/people'
import { drawn, type Pictures } from '../../kit/draw'
import { faces } from '../../story/talks'

/** The people of the town as they talk. */
export const pictures: Pictures = Object.fromEntries(
  faces.map(({ name, person, mood }) => [
    `headImg/${name}`,
    drawn(bust(person, mood)).detailed(1).inSheetsOf(name.split('_')[0]!),
  ]),
)
