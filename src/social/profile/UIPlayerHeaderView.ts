import type { PlayerShowInfo } from '../../data/contract/cards'
import { assets } from '../../engine/assets/assets'
import { hideUntilLoaded } from '../../engine/assets/hideUntilLoaded'
import { isFullyLoaded } from '../../engine/assets/loading'
import type { Node } from '../../engine/Node'
import { screen } from '../../engine/screen'
import { stopTweens, tween } from '../../engine/Tween'
import { Label } from '../../engine/widgets/Label'
import { Sprite } from '../../engine/widgets/Sprite'
import { ActionUtils } from '../../framework/acts/ActionUtils'
import { play } from '../../framework/acts/Script'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import type { DCList } from '../../framework/list/DCList'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { withCommas } from '../../framework/text/withCommas'
import type { TextButton } from '../../framework/widgets/buttons'
import { edges, ink, white } from '../../framework/widgets/look'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { NPCRoleSkin } from '../../looks/heroine/NPCRoleSkin'
import { ornamentPicture, PlayerHeaderManager } from '../PlayerHeaderManager'
import { ownCard } from '../playerCard'
import { LookCell } from './LookCell'
import { type Editor, editors, type LookPage, worthOf } from './pages'
import { Turntable } from './Turntable'

/** The offered part in its slot, and what the player wears in the others. */
interface Fitting extends Pick<PlayerShowInfo, 'roleBodyId' | 'roleHeadId' | 'roleHatId'> {
  skinName?: string
  skinText?: string
  skinQuality?: number
}

/** Somebody else, with their place on the list from which the player has come. */
interface OtherPlayer extends PlayerShowInfo {
  rankIndex?: number
  headerImgUrl?: string
}

/** What to show instead of the player's own card. */
interface PlayerHeaderParam {
  fitting?: boolean
  otherPlayer?: boolean
  skinData?: Fitting | OtherPlayer
}

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIPlayerHeaderView]: PlayerHeaderParam | number
  }
}

/** By quality. */
const fittingColours = [0x7f7f7f, 0x4ed048, 0xe174f5, 0x73c0e0, 0xf4be3c, 0xeb3636]

const maxNameLength = 8
/** A whole name, or its beginning. */
const shownName = (name: string) => {
  const characters = [...name]
  return characters.length < maxNameLength ? name : `${characters.slice(0, maxNameLength).join('')}...`
}

/** Where clothes are tried on. */
const [editorRoom, editorPodium] = ['prefabs:profile/room', 'prefabs:profile/podium_lilac']
const loadRoom = () => Promise.allSettled([editorRoom, editorPodium].map(path => assets.loadPicture(path)))

/**
 * Shows a player's card and the heroine beside it. On their own card players change both; on that of others they look.
 * The same room is for trying on what a shop or a prize offers.
 */
export class UIPlayerHeaderView extends UIBase<PlayerHeaderParam | number> {
  garden!: Node
  /** Comes with the first editor, and takes the place of the garden once it is there. */
  room!: Sprite
  /** The heroine on her disc. */
  stage!: Node
  stand!: Node
  figure!: NPCRoleSkin
  podium!: Sprite
  card!: Node
  cardPic!: Sprite
  avatar!: Sprite
  face!: Node
  headFrame!: Sprite
  reputation!: Sprite
  nickName!: Label
  levelLabel!: Label
  flowerLabel!: Label
  zhuangBan!: Label
  headerEdit!: Node
  roleSkinEdit!: Node
  fitting!: Node
  fittingTitle!: Label
  fittingText!: Label
  editor!: Node
  tabs: TextButton[] = []
  grid!: DCList
  wideGrid!: DCList
  nameLabel!: Label
  descLabel!: Label
  getWayLabel!: Label
  btn_useing!: Node
  btn_changeSkin!: TextButton

  /** What is shown. In an editor that may be more than the player wears or has. */
  private tempData: PlayerShowInfo = ownCard()
  private openEditor: Editor | null = null
  private page!: LookPage
  private isOwn = false
  private turntable!: Turntable

  override onLoad(): void {
    this.UIType = UIType.TopDialog
    this.turntable = new Turntable(this.figure)
    const events = EventMonitor.Instance
    events.on(GameEvent.OnUpdateHead, this.showAvatar, this)
    events.on(GameEvent.OnUpdateExp, this.onExperience, this)
    events.on(GameEvent.RefreshHeadFrameRed, this.showRedPoints, this)
    screen.onChange(this.onScreen)
  }

  override onDisable(): void {
    // Tells all other views of the heroine to show what she wears now.
    EventMonitor.Instance.Dispach(GameEvent.ChangeRoleSkin)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
    screen.offChange(this.onScreen)
  }

  override Show(data?: PlayerHeaderParam | number): void {
    super.Show(data)
    const { fitting, otherPlayer, skinData }: PlayerHeaderParam = typeof data === 'object' ? data : {}
    this.isOwn = !fitting && !otherPlayer
    for (const figure of this.figures) figure.isUserUpdateSkin = this.isOwn
    for (const node of [this.headerEdit, this.roleSkinEdit]) node.active = this.isOwn
    // Preloads the dressing room once the card is complete.
    if (this.isOwn)
      play([{ until: () => isFullyLoaded(this.node) }, () => void loadRoom()], { node: this.node })
    this.card.active = !fitting
    this.fitting.active = !!fitting
    this.onScreen()
    if (fitting) this.showFitting(skinData!)
    else if (otherPlayer) this.showOther(skinData as OtherPlayer)
    else this.showOwn()
  }

  // The card

  private showOwn(): void {
    this.tempData = ownCard()
    this.showAvatar()
    this.showCard()
    for (const figure of this.figures) figure.resetAllSkin()
    this.showRedPoints()
  }

  private showOther(player: OtherPlayer): void {
    this.tempData = player
    this.showCard()
    this.flowerLabel.text = player.rankIndex ? `第${player.rankIndex}名` : `${player.level}级`
    this.dress(player)
    const address = player.headerImgUrl || player.headerImg
    LoaderManager.Instance.loadRemoteAvatar(address, picture => {
      if (picture && this.isValid) this.setAvatar(picture)
    })
  }

  private showFitting(skin: Fitting): void {
    const colour = fittingColours[skin.skinQuality ?? 0] ?? fittingColours[0]!
    for (const label of [this.fittingTitle, this.fittingText]) label.node.color = colour
    this.fittingTitle.text = skin.skinName ?? ''
    this.fittingText.text = skin.skinText ?? ''
    this.dress(skin)
  }

  /** Her, and her face in the frame. */
  private get figures(): NPCRoleSkin[] {
    return [this.figure, this.face.getComponentInChildren(NPCRoleSkin)!]
  }

  private dress({ roleBodyId, roleHeadId, roleHatId }: Fitting): void {
    for (const figure of this.figures) {
      figure.setBodySkinById(roleBodyId)
      figure.setHeadSkinById(roleHeadId)
      figure.setHatSkinById(roleHatId)
    }
  }

  private showCard(): void {
    const { tempData: player } = this
    this.nickName.text = shownName(player.nickName)
    this.levelLabel.text = String(player.level)
    this.flowerLabel.text = `${player.level}级`
    this.headFrame.frame = ornamentPicture('headFrame', Number(player.headFrameId) - 1)
    this.cardPic.frame = ornamentPicture('card', Number(player.cardId) - 1)
    this.reputation.frame = ornamentPicture('reputation', Number(player.reputationId) - 1)
    this.reputation.node.active = Number(player.reputationId) > 0
    const pages = [...editors.headerSkin, ...editors.roleSkin]
    const worth = pages.map(page => {
      const index = Number(player[`${page.table}Id`]) - 1
      return index < 0 ? 0 : worthOf(page.row(index)?.quality)
    })
    this.zhuangBan.text = withCommas(worth.reduce((sum, one) => sum + one, 0))
  }

  private showAvatar(): void {
    const picture = this.isOwn && PlayerHeaderManager.Instance.getHeaderTexture()
    if (picture) this.setAvatar(picture)
  }

  private setAvatar(picture: Sprite['spriteFrame']): void {
    this.avatar.spriteFrame = picture
    this.face.active = false
  }

  private onExperience(): void {
    if (!this.isOwn) return
    this.tempData.level = ownCard().level
    this.showCard()
  }

  // What is new

  private showRedPoints(): void {
    if (!this.isOwn) return
    const hasNew = (editor: Editor) => editors[editor].some(page => page.hasNew())
    blink(this.headerEdit.child('red')!, hasNew('headerSkin'))
    blink(this.roleSkinEdit.child('red')!, hasNew('roleSkin'))
    if (!this.openEditor) return
    for (const [index, page] of editors[this.openEditor].entries()) {
      blink(this.tabs[index]!.node.child('red')!, page.hasNew())
    }
  }

  // Editors

  onButtonHeaderEdit(): void {
    this.edit('headerSkin')
  }
  onButtonRoleSkinEdit(): void {
    this.edit('roleSkin')
  }

  private edit(editor: Editor): void {
    this.PlayClickAudio()
    this.openEditor = editor
    for (const [index, { label, sign }] of editors[editor].entries()) {
      const tab = this.tabs[index]!
      tab.text = label
      tab.node.child('icon')!.getComponent(Sprite)!.frame = sign
    }
    this.showPage(0)
    this.showRedPoints()
    // Waits until the room has loaded, but not for long.
    const arrive = { run: (done: () => void) => void loadRoom().then(done), limit: 1.2 }
    play([arrive, () => this.showEditor()], { mask: 'wardrobe', node: this.node })
  }

  private showEditor(): void {
    this.onScreen()
    stopTweens(this.editor)
    this.editor.scaleY = 0
    tween(this.editor).to(0.2, { scaleY: 1.05 }).to(0.1, { scaleY: 1 }).start()
  }

  onTab(tab: TextButton): void {
    // While the editor closes, its tabs can still be tapped.
    if (!this.openEditor) return
    this.PlayClickAudio()
    this.showPage(this.tabs.indexOf(tab))
  }

  private showPage(index: number): void {
    const page = editors[this.openEditor!][index]!
    this.page = page
    for (const [tabIndex, tab] of this.tabs.entries()) {
      const isShown = tabIndex === index
      tab.frame = isShown ? 'ui/common/tab_chosen' : 'ui/common/tab'
      const label = tab.node.children[0]!.getComponent(Label)!
      label.node.color = isShown ? ink : white
      label.shadow = isShown ? null : edges.orange
    }
    for (const list of [this.grid, this.wideGrid]) list.node.active = list === this.list
    this.list.numItems = [page.count()]
    // A player without a title sees what the first one would look like.
    this.select(Math.max(this.chosen, 0))
    this.list.scrollToItem(this.chosen, 0, 0.4)
  }

  private get list(): DCList {
    return this.page.isWide ? this.wideGrid : this.grid
  }

  /** The index of what the open page shows on the card or on the heroine. */
  private get chosen(): number {
    return Number(this.tempData[`${this.page.table}Id`]) - 1
  }

  onLookRender(index: number, _group: number, list: DCList): void {
    const cell = list.getItemRootComponet(LookCell, index)
    cell?.init(this.page, index, index === this.chosen, () => {
      if (!this.openEditor) return
      this.PlayClickAudio()
      this.select(index)
    })
  }

  private select(index: number): void {
    const { page } = this
    Object.assign(this.tempData, { [`${page.table}Id`]: String(index + 1) })
    const { slot } = page
    if (slot) for (const figure of this.figures) figure.setSkinByTypeId(slot, index + 1)
    this.showCard()
    const { name, text = '', access = '' } = page.row(index)
    this.nameLabel.text = name
    this.descLabel.text = text
    this.getWayLabel.text = `获取途径: ${access}`
    this.showButtons()
    if (page.isNew(index)) page.markSeen(index)
    this.list.refreshList()
  }

  private showButtons(): void {
    const isWorn = this.page.worn() === this.chosen
    this.btn_useing.active = isWorn
    this.btn_changeSkin.node.active = !isWorn && this.page.owns(this.chosen)
  }

  /** Puts on what is shown. */
  changeSkin(): void {
    this.PlayClickAudio()
    this.page.wear(this.chosen)
    this.showButtons()
    this.list.refreshList()
    this.turntable.clap()
  }

  /** Drops what hasn't been put on. */
  closeEditor(): void {
    if (!this.openEditor) return
    this.PlayClickAudio()
    this.openEditor = null
    this.showOwn()
    stopTweens(this.editor)
    tween(this.editor)
      .to(0.1, { scaleY: 1.05 })
      .to(0.2, { scaleY: 0 })
      .call(() => this.onScreen())
      .start()
  }

  // The heroine

  leftTurnButton(): void {
    this.turntable.turn(1)
  }
  rightTurnButton(): void {
    this.turntable.turn(-1)
  }
  onClickNpc(): void {
    this.turntable.clap()
  }

  OnBtnClose(): void {
    if (this.openEditor) {
      this.closeEditor()
      return
    }
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIPlayerHeaderView)
  }

  // Places

  /** There is room for everything on tall and on short screens; an editor takes the lower half. */
  private readonly onScreen = () => {
    const { height } = screen
    const top = height / 2
    const editorHeight = Math.round(height * 0.495)
    const isEditing = !!this.openEditor
    const isAtCard = this.openEditor === 'headerSkin'
    this.room.node.active = isEditing
    if (isEditing && !this.room.frame) {
      this.room.frame = editorRoom
      hideUntilLoaded(this.room.node)
    }
    this.editor.active = isEditing
    this.podium.frame = isEditing ? editorPodium : 'prefabs:profile/podium_rose'
    for (const node of [this.headerEdit, this.roleSkinEdit]) node.active = this.isOwn && !isEditing
    this.card.active = !this.fitting.active && (!isEditing || isAtCard)

    const panelTop = editorHeight - top
    const cardY = isEditing ? panelTop + 168 : 203 - top
    this.card.y = cardY
    this.fitting.y = 203 - top
    const feet = isAtCard ? cardY + 124 : isEditing ? panelTop + 130 : 512 - top
    const room = top - feet - (isEditing ? 70 : 110)
    this.stage.y = feet
    this.roleSkinEdit.y = feet + 145
    this.stand.scale = Math.min(room / figureHeight, isEditing ? 1.06 : 1.3)
    this.podium.node.scale = isEditing ? 0.82 : 1.04
    // Its floor goes on behind the tabs.
    this.room.node.y = Math.min(feet + 750, panelTop + 930)
    this.garden.scale = Math.max(1, height / 1624)
    this.editor.y = -top
    this.placeEditor(editorHeight)
  }

  private placeEditor(height: number): void {
    const listHeight = height - footHeight - 66
    for (const { node } of [this.grid, this.wideGrid]) {
      node.height = listHeight
      node.y = footHeight + listHeight
    }
    this.editor.child('paper')!.height = height - 40
    this.editor.child('head')!.y = height
  }
}

/** From her feet to the top of a high hat. */
const figureHeight = 700
/** Below the list: what is said about the chosen thing. */
const footHeight = 176

function blink(dot: Node, isOn: boolean): void {
  stopTweens(dot)
  dot.scale = 1
  dot.active = isOn
  if (isOn) ActionUtils.setRepeatForever(dot)
}
