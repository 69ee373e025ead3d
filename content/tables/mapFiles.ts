import type { Tables } from '../../src/framework/tables/Tables'
import { layoutOf } from '../kit/map/files'
import { scenes } from '../story/buildings'

export const rows: Tables['mapFiles'] = Object.fromEntries(
  scenes.map(({ id, file, size, areas, land }) => [
    id,
    {
      mapDataPath: `map/${file}MapData`,
      originPropPath: `map/${file}OPList`,
      mapBgPath: layoutOf(`${file}Bg`),
      ...(!land && { mapNearPath: layoutOf(`${file}Near`) }),
      mapSize: `${size},${size}`,
      firstArea: areas[0]!.id,
    },
  ]),
)
