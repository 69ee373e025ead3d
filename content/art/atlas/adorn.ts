import { drawFurniture, furniture, type GroupName, type LookName } from '../../drawings/furniture'
import { drawn, type Pictures } from '../../kit/draw'

/** Each look of furniture, large and as an icon. The large ones of a group are shown together. */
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
