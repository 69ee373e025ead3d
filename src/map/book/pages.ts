import { ConfigManager } from '../../framework/tables/ConfigManager'
import { MergeManager } from '../../merge/MergeManager'

/** A chain of items, by its title. */
export interface BookGroup {
  typeName: string
  listId: number[]
}

export interface Book {
  /** The chains of the game, and those of activities. */
  pages: BookGroup[][]
  /** Where the first reward waits. */
  opening: { page: number; group: number } | null
}

/** All items that have a picture, by their chains. */
export function readBook(): Book {
  const config = ConfigManager.Instance
  const groups: Map<number, BookGroup>[] = [new Map(), new Map()]
  const items = config.getDataByLimit('prop', row => Boolean(row.imgPath)).sort((a, b) => a.id - b.id)
  let found: { page: number; group: number } | undefined
  for (const { id, itemGroup, activity } of items) {
    const page = Number(!!activity)
    const group = groups[page]!.get(itemGroup) ?? {
      typeName: config.getDataByID('propGroup', itemGroup)?.groupName ?? '未知组',
      listId: [],
    }
    groups[page]!.set(itemGroup, group)
    group.listId.push(id)
    if (MergeManager.Instance.getCartographyState(id) === 1) found ??= { page, group: itemGroup }
  }
  const pages = groups.map(page => [...page].sort(([a], [b]) => a - b))
  return {
    pages: pages.map(page => page.map(([, group]) => group)),
    opening: found
      ? { page: found.page, group: pages[found.page]!.findIndex(([number]) => number === found.group) }
      : null,
  }
}
