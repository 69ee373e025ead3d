import type { RowId } from '../../framework/tables/ConfigManager'

/** The edge of the letters on the pictures of an activity. */
const titleEdges: Record<string, number> = {
  101: 0x5c1f5c,
  201: 0x143a86,
  202: 0x8a1226,
  203: 0xa01a4c,
  204: 0x1f6a3a,
  205: 0x0f5a8a,
  206: 0x14296a,
}

export function titleEdgeOf(actId: RowId): number {
  return titleEdges[actId] ?? 0x4a2410
}
