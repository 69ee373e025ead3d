import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'

const plainEdge = 0x4a2410

/** The outline colour of the text on an activity's pictures. */
export function titleEdgeOf(actId: RowId): number {
  return ConfigManager.Instance.getDataByID('activityInfo', actId)?.titleEdge ?? plainEdge
}
