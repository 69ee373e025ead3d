import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'

const plainEdge = 0x4a2410

/** The edge of the letters on the pictures of an activity. */
export function titleEdgeOf(actId: RowId): number {
  return ConfigManager.Instance.getDataByID('activityInfo', actId)?.titleEdge ?? plainEdge
}
