import { build } from '../../src/engine/jsx/build'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { DropTpye } from '../../src/framework/tables/LevelUtils'
import { ink } from '../../src/framework/widgets/look'
import { UIManager } from '../../src/framework/windows/UIManager'
import { WindowID } from '../../src/framework/windows/WindowID'
import { FurnitureSkinManager } from '../../src/looks/FurnitureSkinManager'
import type { UIFurnitureSkinView } from '../../src/map/furniture/UIFurnitureSkinView'
import { showTipWindiow } from '../../src/rewards/pictures'
import { showTown, whenOffered } from './town'

const furniture = () => FurnitureSkinManager.Instance
const groupsOf = () => Object.keys(ConfigManager.Instance.getDataList('skinGroup')!).map(Number)

/** The town of somebody who has all looks, and these of them in their places. */
const furnished = (look: number, x: number, y: number, scale: number) => () => {
  showTown(21, x, y, scale)()
  whenOffered(() => {
    for (const group of groupsOf()) {
      const looks = furniture().getFntListByGroup(group)
      for (const id of looks) furniture().getFurnitureInpack(id)
      furniture().selectFurniture(looks[look]!)
    }
  })
}

/** The decorate mode, with a look of this group being tried. */
const decorate = (group: number, look?: number) => () => {
  showTown(21, -1020, -480, 0.9)()
  whenOffered(() => {
    for (const id of groupsOf()) {
      for (const one of furniture().getFntListByGroup(id)) furniture().getFurnitureInpack(one)
    }
    setTimeout(() => {
      UIManager.Instance.ShowWindow<UIFurnitureSkinView>(WindowID.UIFurnitureSkinView, undefined, window => {
        if (look === undefined) return
        window!.onItemClick(group)
        window!.cells[look]!.onClick()
      })
    }, 1000)
  })
}

/** Seven groups with their looks, each as the map has them. */
function sheet(from: number): void {
  const rows = groupsOf()
    .slice(from, from + 7)
    .flatMap((group, row) =>
      furniture()
        .getFntListByGroup(group)
        .map((id, column) => {
          const { icon, name } = ConfigManager.Instance.getDataByID('skin', id)!
          return (
            <node x={(column - 1.5) * 182} y={680 - row * 226}>
              <sprite frame="ui/common/card" width={176} height={218} />
              <node y={20}>
                <sprite frame={`atlas:adorn/${icon}`} fit={150} />
              </node>
              <label text={name} y={-82} size={25} maxWidth={164} color={ink} />
            </node>
          )
        }),
    )
  const all = build(
    <node>
      <sprite frame="ui/common/paper" width={750} height={1624} />
      {rows}
    </node>,
  )
  UIManager.Instance.CanvasNode!.addChild(all, 4000)
}

const places = {
  inn: [-1130, -430, 1.1],
  home: [400, 300, 1.1],
  pier: [-800, -1100, 0.9],
  cherries: [-1130, 200, 1],
  market: [60, -800, 0.8],
  yard: [560, 120, 1.1],
} as const

/** All looks of the furniture, from close up and in their places. */
export const furnitureSheets = {
  furniture_a: () => sheet(0),
  furniture_b: () => sheet(7),
  ...Object.fromEntries(
    Object.entries(places).flatMap(([name, [x, y, scale]]) =>
      [0, 1, 2, 3].map(look => [`furniture_${name}${look + 1}`, furnished(look, x, y, scale)]),
    ),
  ),
  UIFurnitureSkinView: decorate(30),
  UIFurnitureSkinView_bed: decorate(30, 2),
  UIFurnitureSkinView_piano: decorate(38, 0),
  UIFittingView: () => showTipWindiow(DropTpye.Skin, 13, 3),
}
