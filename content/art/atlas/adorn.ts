import { drawFurniture, furniture, type GroupName, type LookName } from '../../drawings/furniture'
import { drawn, type Pictures } from '../../kit/draw'

/** How furniture looks from close up, and as a small sign. The looks of one place are seen side by side. */
export const pictures: Pictures = Object.fromEntries(
  (Object.keys(furniture) as GroupName[]).flatMap(group =>
    Object.keys(furniture[group].looks).flatMap(look => {
      const picture = drawn(drawFurniture(group, look as LookName<GroupName>))
      return [
        [`adorn/${group}_${look}`, picture.within(200).detailed(1.6).inSheetsOf(group)],
        [`skin/${group}_${look}`, picture.within(80).detailed(1.2).inSheetsOf('signs')],
      ]
    }),
  ),
)
