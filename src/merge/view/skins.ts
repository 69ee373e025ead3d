import { ConfigManager } from '../../framework/tables/ConfigManager'

/** What a board looks like, and all that lies on it besides the items. */
export interface BoardSkin {
  tray: string
  /** A closed box. */
  boxAt(cell: number): string
  /** The pictures below and above an item that is still caught, for example in a cobweb. */
  netted: string
  net: string
  /** How large a caught item is drawn, and how much lower it lies. */
  caught: { size: number; drop: number }
  /** The picture below an item that an order wants. */
  wanted: string
}

const art = (name: string) => `atlas:merge/board/${name}`
const plainBoxes = ['box_crate', 'box_barrel', 'box_dresser']
/** From this state on in the opening board, a box holds something free, and looks like a present. */
const present = 3

const mainSkin: BoardSkin = {
  tray: art('tray'),
  /** Boxes with a caught item have one of three looks. */
  boxAt(cell) {
    const [row] = ConfigManager.Instance.getDataByField('defaultProp', 'index', cell)
    const isPresent = (row?.ItemState ?? 0) >= present
    return art(isPresent ? 'box_parcel' : plainBoxes[cell % plainBoxes.length]!)
  },
  netted: art('netted'),
  net: art('cobweb'),
  caught: { size: 84, drop: 0 },
  wanted: art('wanted'),
}

/** Below a cage or a bell there is less room than behind a net. */
const behindNet = { size: 78, drop: 0 }
const firstBox = 2

/** Each activity has a world of its own. */
export function skinOf(activity: number): BoardSkin {
  if (!activity) return mainSkin
  const path = `atlas:festival/${activity}`
  const { caughtSize: size = behindNet.size, caughtDrop: drop = behindNet.drop } =
    ConfigManager.Instance.getDataByID('activityInfo', activity) ?? {}
  return {
    tray: `${path}/tray`,
    boxAt(cell) {
      const rows = ConfigManager.Instance.getDataByField('actefaultItem', 'PlayerLevelType', activity)
      return `${path}/box_${rows.find(({ index }) => index === cell)?.ItemState || firstBox}`
    },
    netted: `${path}/caught`,
    net: `${path}/cover`,
    caught: { size, drop },
    wanted: `${path}/wanted`,
  }
}
