import { assets } from '../../engine/assets/assets'
import { trackLoading } from '../../engine/assets/loading'
import { Component } from '../../engine/Component'
import { Skeleton } from '../../engine/skeleton/Skeleton'
import { log } from '../../framework/log'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId, type RowOf } from '../../framework/tables/ConfigManager'
import { RoleSkinManager, type RoleSlot } from '../RoleSkinManager'
import { type HeroineMood, type Outfit, picturesOf } from './outfit'

/** The ids of what she wears. */
export interface RoleSkins {
  head: RowId
  body: RowId
  hat: RowId
}

const retrySeconds = 3
const partOf = { roleHead: 'head', roleBody: 'body', roleHat: 'hat' } as const

/**
 * Dresses the heroine: the skeleton `town/heroine` on this node or below it. The component that moves her
 * sets the side from which she is seen, and plays her animations through this one.
 */
export class NPCRoleSkin extends Component {
  static override copied = ['isUserUpdateSkin', 'isLarge', 'tempId', 'isBehind', 'feeling']

  /** True: she wears what is saved, and changes when the player changes it. False: a copy that wears what it is told. */
  isUserUpdateSkin = true
  /** True where she is shown large, and needs pictures of full size. */
  isLarge = false
  private feeling: HeroineMood = 'calm'
  /** The outfit that is shown. */
  tempId: RoleSkins | null = null
  /** False until the first outfit has come. */
  isDressed = false
  private isBehind = false

  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.ChangeRoleSkin, this.followWardrobe, this)
  }

  /** Applies changes that were made while the node was inactive. */
  override onEnable(): void {
    this.setDirectionSkin()
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  /** How she looks while she neither laughs nor blinks. */
  get mood(): HeroineMood {
    return this.feeling
  }
  set mood(mood: HeroineMood) {
    if (mood === this.feeling) return
    this.feeling = mood
    this.setDirectionSkin()
  }

  getCurrentBodySp(): Skeleton {
    return this.getComponent(Skeleton) ?? this.node.getComponentInChildren(Skeleton)!
  }

  /** Plays an animation. Its name begins with "model_nvzhu1" (from the front) or "model_nvzhu2" (from behind). */
  setSpineAnimation(name: string, loop = false): void {
    const skeleton = this.getCurrentBodySp()
    skeleton.loop = loop
    if (!skeleton.setAnimation(name, loop)) skeleton.animation = name
  }

  setHeadSkinById(id: RowId): void {
    this.setSkinByTypeId('roleHead', id)
  }
  setBodySkinById(id: RowId): void {
    this.setSkinByTypeId('roleBody', id)
  }
  setHatSkinById(id: RowId): void {
    this.setSkinByTypeId('roleHat', id)
  }

  setSkinByTypeId(slot: RoleSlot, id: RowId): void {
    this.tempId = { ...(this.tempId ?? this.defaultSkins()), [partOf[slot]]: id }
    this.setDirectionSkin()
  }

  /** Puts the saved outfit on again; a copy gets the default one. */
  resetAllSkin(): void {
    this.tempId = this.defaultSkins()
    this.setDirectionSkin()
  }

  /** Shows what she wears from the side from which she is seen now. */
  setDirectionSkin(isBehind = this.isBehind): void {
    this.isBehind = isBehind
    this.tempId ??= this.defaultSkins()
    // Before she has joined the scene there is nobody to dress yet.
    if (!this.isValid || !this.node.isLive) return
    this.dress(this.tempId)
      .catch(error => {
        log.error('The outfit has not come:', error)
        if (this.isValid) this.scheduleOnce(this.dressAgain, retrySeconds)
      })
      .finally(trackLoading(this))
  }

  private followWardrobe(): void {
    if (this.isUserUpdateSkin) this.resetAllSkin()
  }

  private defaultSkins(): RoleSkins {
    return this.isUserUpdateSkin ? wornSkins() : { head: 1, body: 1, hat: 1 }
  }

  /** She changes all at once when everything is there, and keeps on what she wears until then. */
  private async dress(skins: RoleSkins): Promise<void> {
    const { isBehind, feeling: mood } = this
    const skeleton = this.getCurrentBodySp()
    if (!assets.bundle('atlas')) await assets.loadBundle('atlas')
    const outfit = outfitOf(skins, mood)
    const side = isBehind ? 'back' : 'front'
    const pictures = picturesOf(outfit, side, !this.isLarge)
    if (this.isLarge && !isReady(pictures)) {
      // The town has shown her already: those pictures do until the larger ones have come.
      const smaller = picturesOf(outfit, side, true)
      if (isReady(smaller)) skeleton.wear(smaller)
    }
    if (!isReady(pictures)) await Promise.all(Object.values(pictures).map(picture => picture?.load()))
    const isSame = skins === this.tempId && isBehind === this.isBehind && mood === this.feeling
    if (!this.isValid || !isSame) return
    skeleton.wear(pictures)
    this.isDressed = true
  }

  private readonly dressAgain = () => this.setDirectionSkin()
}

/** The saved outfit. */
function wornSkins(): RoleSkins {
  const worn = (slot: RoleSlot) => RoleSkinManager.Instance.wornId(slot)
  return { head: worn('roleHead'), body: worn('roleBody'), hat: worn('roleHat') }
}

function outfitOf(skins: RoleSkins, mood: HeroineMood): Outfit {
  const hat = rowOf('roleHat', skins.hat)
  return {
    head: rowOf('roleHead', skins.head).spineName,
    body: rowOf('roleBody', skins.body).spineName,
    hat: hat.spineName,
    isCovered: !!hat.covers,
    mood,
  }
}

/** Gets the heroine ready as she is dressed now, for a window that will show her. */
export function preloadHeroine(mood: HeroineMood = 'calm', isAhead = false): void {
  const pictures = Object.values(picturesOf(outfitOf(wornSkins(), mood), 'front'))
  for (const picture of pictures) picture?.load(isAhead).catch(() => {})
}

const isReady = (pictures: ReturnType<typeof picturesOf>) =>
  Object.values(pictures).every(picture => picture?.isReady ?? true)

/** A look that this version of the game doesn't know is replaced by the default one. */
function rowOf(slot: RoleSlot, id: RowId): RowOf<RoleSlot> {
  const row = ConfigManager.Instance.getDataByID(slot, id)
  if (!row) log.error('There is no such look:', slot, id)
  return row ?? ConfigManager.Instance.getDataByID(slot, 1)!
}
