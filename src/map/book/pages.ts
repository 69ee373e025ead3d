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

/** Only some numbers belong to activities, from the one to the other. */
const [firstActivity, lastActivity] = [101, 199]
const pageOf = (group: number) => Number(group >= firstActivity && group <= lastActivity)

/** All items that have a picture, by their chains. */
export function readBook(): Book {
  const config = ConfigManager.Instance
  const groups: Map<number, BookGroup>[] = [new Map(), new Map()]
  const items = config
    .getDataByLimit('prop', row => Boolean(row.imgPath))
    .sort((a, b) => Number(a.id) - Number(b.id))
  let found: { page: number; group: number } | undefined
  for (const { id, itemGroup } of items) {
    const number = Number(itemGroup)
    const page = pageOf(number)
    const group = groups[page]!.get(number) ?? {
      typeName: config.getDataByID('propGroup', number)?.groupName ?? '未知组',
      listId: [],
    }
    groups[page]!.set(number, group)
    group.listId.push(Number(id))
    if (MergeManager.Instance.getCartographyState(id!) === 1) found ??= { page, group: number }
  }
  const pages = groups.map(page => [...page].sort(([a], [b]) => a - b))
  return {
    pages: pages.map(page => page.map(([, group]) => group)),
    opening: found
      ? { page: found.page, group: pages[found.page]!.findIndex(([number]) => number === found.group) }
      : null,
  }
}
