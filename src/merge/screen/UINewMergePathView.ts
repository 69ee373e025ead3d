import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { Button } from '../../engine/widgets/Button'
import { Label } from '../../engine/widgets/Label'
import { Layout } from '../../engine/widgets/Layout'
import { ScrollView } from '../../engine/widgets/ScrollView'
import { Sprite } from '../../engine/widgets/Sprite'
import type { DCList } from '../../framework/list/DCList'
import { log } from '../../framework/log'
import { tellGuides } from '../../framework/registers/moments'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { DropTpye, firstItemId } from '../../framework/tables/LevelUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { setImg1 } from '../../rewards/pictures'
import { MergeManager } from '../MergeManager'
import { propOf } from '../rules/kinds'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UINewMergePathView]: { propId?: RowId } | undefined
  }
}

/** What is shown besides the levels of the chain. */
enum PathType {
  Sources,
  Drops,
}

/** Chains whose producers don't show what they drop. */
const secretive = [43, 44]
/** The one item that shows what it goes into, and not what it is made of. */
const fixedRecipe = { item: 42801, partner: 42704, dropId: 17152 }
const maxColumns = 5
const dropsTitle = '可能掉落'
/** The rows of the levels end in some air, of which the last one needs none. */
const airBelowLevels = 84
/** Sources stand in the middle, until there are more than fit. */
const [sourceWidth, sourcesWidth] = [118, 616]
/** Around the levels. */
const levelMargin = 40
/** The paper above and below what stands on it. */
const head = 92
const foot = 50

/** All levels of an item's chain, and where they come from or what they drop. */
export class UINewMergePathView extends UIBase<{ propId?: RowId }> {
  title!: Label
  closeBtn!: Button
  uiNode!: Node
  gainSection!: Node
  /** What stands on the paper, from top to bottom. */
  body!: Node
  /** What the levels lie on. */
  levels!: Node
  pathScrollList!: DCList
  gainScrollList!: DCList
  dropContainer!: Node
  dropScrollList!: DCList
  /** Name and use of an item that drops nothing. */
  dropHeading!: Label
  des!: Label
  /** Two items, and what comes of them. */
  extraScrollView!: Node
  /** Tells more about one level, and closes at a touch anywhere else. */
  dropFloating!: Node
  dropFloatingClose!: Node
  dfGainContainer!: Node
  dfGainScroll!: ScrollView
  dfGainContent!: Node
  dropTemp!: Prefab
  /** The pictures of the sources that are no items. */
  gainIcon: string[] = []

  propId = 0
  type = PathType.Sources
  /** Item ids, and for sources also those of places. */
  pathList: number[] = []
  gainList: readonly number[] = []
  dropList: number[] = []

  override onLoad(): void {
    this.UIType = UIType.Dialog + 100
    this.isPlayAnim = true
  }

  override Show(data?: { propId?: RowId }): void {
    super.Show(data)
    if (!data?.propId) {
      this.close()
      return
    }
    this.propId = data.propId
    this.closeFloating()
    const row = propOf(this.propId)
    if (!row) log.error(`该item表中的${data.propId}不存在`)
    this.fill(row?.itemGroup ?? 0)
    // The guide's target moves until the window is open.
    if (row) this.OnShow = () => tellGuides('chainShown', { id: this.propId })
  }

  private fill(group: number): void {
    const config = ConfigManager.Instance
    const chain = config.getDataByID('propGroup', group)
    this.title.text = chain?.groupName ?? ''
    this.gainList = chain?.gainList ?? []
    this.type = this.gainList.length > 0 ? PathType.Sources : PathType.Drops
    this.pathList = config
      .getDataByField('prop', 'itemGroup', group)
      .sort((a, b) => a.itemLv - b.itemLv)
      .map(({ id }) => id)
    this.showLevels()
    this.gainSection.active = this.type === PathType.Sources
    this.gainScrollList.NumberOfCols = this.gainList.length
    this.gainScrollList.node.width = Math.min(this.gainList.length * sourceWidth, sourcesWidth)
    refill(this.gainScrollList, this.gainList.length)
    this.dropContainer.active = this.type === PathType.Drops && this.pathList.length > 0
    this.showDrops(this.propId)
    this.showRecipe()
    this.body.getComponent(Layout)!.arrange()
    this.body.y = (foot - head) / 2
    this.uiNode.height = this.body.height + head + foot
  }

  // Levels

  private showLevels(): void {
    const { pathScrollList: list, pathList } = this
    // Lines of about the same length.
    const lines = Math.ceil(pathList.length / maxColumns)
    list.NumberOfCols = Math.ceil(pathList.length / lines) || 1
    refill(list, pathList.length)
    const scroll = list.getComponent(ScrollView)!
    list.node.height = scroll.content.height - airBelowLevels
    scroll.scrollTo({ y: 0 })
    this.levels.height = list.node.height + levelMargin
  }

  onPathListRender(index: number, _group: number, list: DCList): void {
    const id = this.pathList[index]!
    const part = (name: string) => list.getItemChild(name, index)!
    const isKnown = id === this.propId || !!MergeManager.Instance.getCartographyState(id)
    part('frame').active = id === this.propId
    part('hasNext').active = propOf(id)?.mergeDropId !== 0 && index < this.pathList.length - 1
    const tag = part('tag').getComponent(Sprite)!
    tag.frame = `ui/common/label_${id === this.propId ? 'orange' : 'green'}`
    tag.grey = !isKnown
    part('lv').getComponent(Label)!.text = String(propOf(id)?.itemLv)
    part('lock').active = !isKnown
    part('hasDrop').active = isKnown && tellsDrops(id)
    showItem(part('icon'), isKnown ? id : 0)
    part('bg').getComponent(Button)!.onClick = isKnown ? () => this.onLevelClick(index) : null
  }

  onLevelClick(index: number): void {
    this.PlayClickAudio()
    if (this.type === PathType.Sources) {
      this.openFloating(index)
      return
    }
    for (const each of this.pathList.keys()) {
      this.pathScrollList.getItemChild('frame', each)!.active = each === index
    }
    this.showDrops(this.pathList[index]!)
  }

  // Sources and drops

  onGainListRender(index: number, _group: number, list: DCList): void {
    const id = this.gainList[index]!
    // The others are places: the shop, the level dialog and so on.
    const isItem = id >= firstItemId
    const icon = list.getItemChild('icon', index)!
    if (isItem) showItem(icon, id)
    else icon.getComponent(Sprite)!.frame = this.gainIcon[id - 1] ?? null
    list.getItemChild('btn_i', index)!.active = isItem
    list.getItemChild('bg', index)!.getComponent(Button)!.onClick = isItem ? () => this.openChain(id) : null
  }

  private showDrops(id: number): void {
    this.dropList = this.type === PathType.Drops ? calcDropIdList(id) : []
    const hasDrops = this.dropList.length > 0
    const { name = '', des = '' } = propOf(id) ?? {}
    this.dropHeading.text = hasDrops ? dropsTitle : name
    const gifts = giftsOf(id)
    const exchange = gifts.length > 0 ? `\n把气泡里的东西拖过来，能换到${gifts.join('或')}。` : ''
    this.des.text = hasDrops ? '' : des + exchange
    refill(this.dropScrollList, this.dropList.length)
  }

  onDropListRender(index: number, _group: number, list: DCList): void {
    const id = this.dropList[index]!
    showItem(list.getItemChild('icon', index)!, id)
    list.getItemChild('bg', index)!.getComponent(Button)!.onClick = () => this.openChain(id)
  }

  private openChain(propId: number): void {
    this.onCloseBtnClicked()
    UIManager.Instance.ShowWindow(WindowID.UINewMergePathView, { propId })
  }

  // More about a level

  /** Opens `dropFloating`, the panel that describes a level and shows what it drops. */
  private openFloating(index: number): void {
    const { dropFloating: panel, dfGainContent: content } = this
    const id = this.pathList[index]!
    const row = propOf(id)!
    const hasDrops = tellsDrops(id)
    panel.child('title')!.getComponent(Label)!.text = `${row.name}   ${row.itemLv}级`
    panel.child('des')!.getComponent(Label)!.text = row.des ?? ''
    showItem(panel.find('imgFrame/img')!, id)
    panel.child('bg')!.height = hasDrops ? 347 : 177
    this.dfGainContainer.active = hasDrops
    for (const drop of hasDrops ? calcDropIdList(id) : []) {
      const node = this.dropTemp.create()
      content.addChild(node)
      showItem(node.child('img')!, drop)
    }
    this.dfGainScroll.scrollTo({ x: 0 })

    const { x, y } = this.pathScrollList.getItemChild('bg', index)!.toWorld()
    panel.y = panel.parent!.toLocal(x, y).y - 50
    panel.active = true
    this.dropFloatingClose.active = true
    stopTweens(panel)
    panel.scale = 0.9
    tween(panel).to(0.1, { scale: 1 }).start()
  }

  closeFloating(): void {
    this.dropFloating.active = false
    this.dropFloatingClose.active = false
    this.dfGainContent.destroyChildren()
  }

  // Recipe

  private showRecipe(): void {
    const recipe = recipeOf(this.propId)
    this.extraScrollView.active = !!recipe
    const [first, second, result] = [1, 2, 3].map(n => this.extraScrollView.child(`pathTemp${n}`)!)
    const frame = result!.child('frame')!
    frame.active = true
    for (const [n, slot] of [first, second, result].entries()) {
      showItem(slot!.child('icon')!, recipe?.[n] ?? 0, () => {
        if (slot === result) frame.active = false
      })
    }
  }

  // The window

  onCloseBtnClicked(): void {
    this.PlayClickAudio()
    this.close()
  }

  private close(): void {
    UIManager.Instance.DestroyWindow(WindowID.UINewMergePathView)
  }
}

/** Refills a list from scratch: rows that stay in place would not be redrawn. */
function refill(list: DCList, count: number): void {
  list.numItems = []
  list.numItems = [count]
}

/** Shows an item's picture, or an empty place for 0. */
function showItem(node: Node, id: number, done?: () => void): void {
  node.getComponent(Sprite)!.frame = null
  setImg1(DropTpye.Prop, id, node, undefined, done)
}

/** The rows of `drop` that a producer draws from: at a tap, and by itself. */
function dropIdsOf(id: number): RowId[] {
  const config = ConfigManager.Instance
  const ids = [
    config.getDataByID('useDropProp', id)?.useDropId,
    config.getDataByID('selfDropProp', id)?.selfDropId,
  ]
  return ids.filter(dropId => !!dropId) as RowId[]
}

function tellsDrops(id: number): boolean {
  return dropIdsOf(id).length > 0 && !secretive.includes(propOf(id)?.itemGroup ?? 0)
}

function calcDropIdList(id: number): number[] {
  return dropIdsOf(id)
    .flatMap(dropId => ConfigUtils.calcDropList(ConfigManager.Instance.getDataByID('drop', dropId)))
    .flatMap(([kind, itemId]) => (kind === DropTpye.Prop && itemId ? [itemId] : []))
}

/** What a container may become once it has all that it wants. */
function giftsOf(id: number): string[] {
  const packs = ConfigManager.Instance.getDataByField('pack', 'itemId', id)
  return [...new Set(packs.map(({ changeItemId }) => propOf(changeItemId)?.name ?? ''))]
}

/** Two items and what comes of them; the first pair of the table counts. */
function recipeOf(id: number): [number, number, number] | undefined {
  const config = ConfigManager.Instance
  const resultOf = (dropId?: RowId) => Number(config.getDataByID('drop', dropId)?.propId[0] ?? 0)
  if (id === fixedRecipe.item) return [id, fixedRecipe.partner, resultOf(fixedRecipe.dropId)]
  const [row] = config.getDataByLimit(
    'propCombo',
    ({ mergeDropId }) => !!mergeDropId && resultOf(mergeDropId) === id,
  )
  return row && [row.prop1, row.prop2, id]
}
