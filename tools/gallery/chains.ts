import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { readTable } from '../../src/framework/tables/fields'
import { UIManager } from '../../src/framework/windows/UIManager'
import { WindowID } from '../../src/framework/windows/WindowID'
import { host } from '../../src/host/Host'
import { MergeManager } from '../../src/merge/MergeManager'
import type { UINewMergePathView } from '../../src/merge/screen/UINewMergePathView'

/** The chain of an item, of which the player knows some levels. */
const chain = (propId: number, known: number[], then?: (window: UINewMergePathView) => void) => () => {
  const { mergeCartography } = MergeManager.Instance.getData()
  for (const id of known) mergeCartography[id] = 1
  UIManager.Instance.ShowWindow<UINewMergePathView>(WindowID.UINewMergePathView, { propId }, window => {
    if (then) host.after(700, () => then(window))
  })
}

const tapLevel = (level: number) => (window: UINewMergePathView) => window.onLevelClick(level - 1)

/** The chain window with sources, drops, recipes and its floating panel. */
export const chains = {
  UINewMergePathView: chain(1104, [1101, 1102, 1103, 1105]),
  UINewMergePathView_drops: chain(1008, [1001, 1002, 1003, 1004]),
  UINewMergePathView_panel: chain(1907, [1901, 1902], tapLevel(7)),
  UINewMergePathView_level: chain(1104, [1101, 1102, 1103], tapLevel(2)),
  UINewMergePathView_coins: chain(5203, [5201]),
  UINewMergePathView_guest: chain(5601, []),
  UINewMergePathView_recipe: () => {
    const config = ConfigManager.Instance
    const drop = { type: 5, propId: 2303, num: 1 }
    Object.assign(config.getDataList('drop')!, readTable('drop', { 9000001: drop }))
    const combos = (config.getDataList('propCombo') ?? {}) as Record<string, unknown>
    combos[1] = { prop1: 1104, prop2: 2203, mergeDropId: 9_000_001 }
    config.getDataList = (
      list => name =>
        (name === 'propCombo' ? combos : list.call(config, name)) as never
    )(config.getDataList)
    chain(2303, [2301])()
  },
}
