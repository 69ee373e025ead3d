import type { RowOf } from '../../framework/tables/ConfigManager'
import { StringType } from '../../framework/tables/LevelUtils'
import { StringUtils } from '../../framework/text/StringUtils'

/** The rules of an activity as a rich text, one a line. */
export function rulesOf({ actRules }: RowOf<'act'>): string {
  const runs = StringUtils.cutRickTextString(StringUtils.lineFeed(actRules))
  return runs
    .map(({ type, color, stringArr }) =>
      type === StringType.Special ? `<color=#${color}>${stringArr}</color>` : stringArr,
    )
    .join('')
}
