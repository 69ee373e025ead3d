import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'

type SeasonPicture = 'scene' | 'title' | 'sign' | 'tab' | 'veil' | `back${number}`

/** A picture of the season to which a pass belongs. Each month has a look of its own. */
export function seasonPicture(passId: RowId, name: SeasonPicture): string {
  const month = String(ConfigManager.Instance.getDataByID('MainlineActivity', passId)?.startTime).split(
    '|',
  )[1]
  return `prefabs:season${month}/${name}`
}
