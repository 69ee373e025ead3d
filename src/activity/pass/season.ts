import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { TimeUtils } from '../../framework/text/TimeUtils'

type SeasonPicture = 'scene' | 'title' | 'sign' | 'tab' | 'veil' | `back${number}`

/** A picture of the season to which a pass belongs. Each month has a look of its own. */
export function seasonPicture(passId: RowId, name: SeasonPicture): string {
  const month = String(ConfigManager.Instance.getDataByID('MainlineActivity', passId)?.startTime).split(
    '|',
  )[1]
  return `prefabs:season${month}/${name}`
}

/** "12天8时35分", or "8时35分10秒" on the last day. */
export function longTime(seconds: number): string {
  const { d, h, m, s } = TimeUtils.cdTimeToString3(seconds)
  return d ? `${d}天${h}时${m}分` : `${h}时${m}分${s}秒`
}
