import { StrengthManager } from '../data/StrengthManager'
import { UserManager } from '../data/UserManager'
import type { Node } from '../engine/Node'
import { stopTweens, tween } from '../engine/Tween'
import type { Label } from '../engine/widgets/Label'
import { Sprite } from '../engine/widgets/Sprite'
import { AppUtils } from '../framework/AppUtils'
import { ActionUtils, beat } from '../framework/acts/ActionUtils'
import { AudioManager } from '../framework/assets/AudioManager'
import { ChannalID } from '../framework/channels'
import { log } from '../framework/log'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { defineLanding } from '../framework/registers/landings'
import { tellGuides } from '../framework/registers/moments'
import { DropTpye, guideEnd } from '../framework/tables/LevelUtils'
import { TimeUtils } from '../framework/text/TimeUtils'
import { UIBase, UIType } from '../framework/windows/UIBase'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { TagFingers } from '../guide/TagFingers'
import { RoleSkinManager } from '../looks/RoleSkinManager'
import { MergeManager } from '../merge/MergeManager'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { displayedBalance } from '../rewards/awards'
import { ShopManager } from '../shop/ShopManager'
import { PlayerHeaderManager } from '../social/PlayerHeaderManager'

/** What the event about a wallet contains. */
interface Change {
  /** Icons fly to the counter, which waits for them. */
  inAni?: boolean
}

interface LevelProgress {
  exp: number
  totalExp: number
  level: number
}

declare module '../framework/windows/payloads' {
  interface EventPayloads {
    /** New experience will fly to the level, which shows it when it lands. */
    [GameEvent.ExperienceFlies]: []
  }
}

/** Seconds after which the level shows new experience even if it hasn't landed. */
const maxFlightSeconds = 8
/** How long the ring around the level grows. */
const growSeconds = 0.4

/** The bar across the top of the screen: avatar, level, energy, coins and diamonds. */
export class UITopView extends UIBase {
  root!: Node
  levelContainer!: Node
  levelLabel!: Label
  levelRate!: Sprite
  strengthNum!: Label
  strengthCd!: Label
  coinNum!: Label
  diamondNum!: Label
  spineNode!: Node
  header!: Node
  headFrame!: Sprite

  /** How long icons take to fly to their counter. */
  readonly aniDelay = 0.5
  private m_tick = 0
  private progress: LevelProgress | null = null
  /** Experience is on its way to the level. */
  private isAwaiting = false

  override onLoad(): void {
    this.UIType = UIType.Window + 100
    const events = EventMonitor.Instance
    events.on(GameEvent.OnUpdateStrength, this.updateStrengh, this)
    events.on(GameEvent.OnUpdateCoin, this.updateCoin, this)
    events.on(GameEvent.OnUpdateDiamond, this.updateDiamond, this)
    events.on(GameEvent.AwardsHeld, this.onAwards, this)
    events.on(GameEvent.OnUpdateExp, this.updateExp, this)
    events.on(GameEvent.ExperienceFlies, this.awaitExperience, this)
    events.on(GameEvent.OnUpdateHead, this.updateHeader, this)
    events.on(GameEvent.ChangeRoleSkin, this.updateHeader, this)
    events.on(GameEvent.OnUpdateHeadFrame, this.updateHeadFrame, this)
    events.on(GameEvent.RefreshHeadFrameRed, this.updateHeaderRedPoint, this)
    for (const name of ['strength', 'coin', 'diamond']) {
      const icon = this.root.child(name)!.children[0]!
      const way = name === 'coin' ? 'coins' : 'up'
      defineLanding(name, { point: () => icon.toWorld(), way, isFixed: true }, this)
    }
    const level = {
      point: () => this.levelContainer.toWorld(),
      arrive: () => this.onExperience(),
      isFixed: true,
    }
    defineLanding('exp', level, this)
    if (AppUtils.hasDevHooks) this.publishHooks()
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  /** For the console: `aa(5201)` brings an item to the board, `bb(50)` gives experience. */
  private publishHooks(): void {
    Object.assign(globalThis, {
      aa: (itemId?: number) => itemId && MergeManager.Instance.createItemToCache(itemId),
      bb: (amount: number) => UserManager.Instance.addExperience(amount),
    })
  }

  override Show(data?: unknown): void {
    super.Show(data)
    // Adds nothing, but draws the level.
    UserManager.Instance.addExperience(0)
    this.updateStrengh()
    this.updateCoin()
    this.updateDiamond()
    this.updateHeader()
    this.updateHeadFrame()
    this.updateHeaderRedPoint()
  }

  override OnUpdate(dt: number): void {
    if (!this.strengthCd.node.active) return
    this.m_tick += dt
    if (this.m_tick <= 1) return
    this.m_tick -= 1
    this.updateCountdown()
  }

  // Counters

  private updateStrengh(_name?: string, change?: Change): void {
    this.write(this.strengthNum, displayedBalance(DropTpye.Strength), change?.inAni)
    this.updateCountdown()
  }

  private updateCountdown(): void {
    const strength = StrengthManager.Instance
    const isGrowing = strength.getStrength() < strength.getAutoStrength()
    this.strengthCd.node.active = isGrowing
    if (isGrowing) this.strengthCd.text = TimeUtils.cdTimeToString(strength.getStrengthAutoTime())
  }

  private updateCoin(_name?: string, change?: Change): void {
    if (change?.inAni) AudioManager.Instance.playSoundEffectByName('other/get_coin')
    this.write(this.coinNum, displayedBalance(DropTpye.Coin), change?.inAni)
  }

  private updateDiamond(): void {
    this.write(this.diamondNum, displayedBalance(DropTpye.Diamonds))
  }

  /** Shows rewards that the popup held back until they were collected: as they land here, or at once. */
  private onAwards(
    _event: string,
    { gains, isFlying: inAni }: { gains: ReadonlyMap<DropTpye, number>; isFlying: boolean },
  ): void {
    if (gains.has(DropTpye.Strength)) this.updateStrengh('', { inAni })
    if (gains.has(DropTpye.Coin)) this.updateCoin('', { inAni })
    if (gains.has(DropTpye.Diamonds)) this.write(this.diamondNum, displayedBalance(DropTpye.Diamonds), inAni)
  }

  /** Shows a number, now or as the icons arrive. A newer number outdates what is still on its way. */
  private write(label: Label, value: number, isLate = false): void {
    const show = () => {
      label.text = String(value)
    }
    if (isLate) {
      tween(label.node).delay(this.aniDelay).call(show).start()
      return
    }
    stopTweens(label.node)
    show()
  }

  // Level and avatar

  private updateExp(_name: string, progress: LevelProgress): void {
    const isGrowing = progress.level === this.progress?.level
    this.progress = progress
    this.levelLabel.text = `${progress.level}级`
    if (isGrowing) this.grow()
    else this.showExperience(this.share)
  }

  /** Above the highest level there is nothing to reach any more. */
  private get share(): number {
    const { exp, totalExp } = this.progress!
    return exp >= totalExp ? 1 : exp / totalExp
  }

  private grow(delay = 0): void {
    const { fillRange } = this.levelRate
    const way = this.share - fillRange
    const ring = this.levelRate.node
    stopTweens(ring)
    const growth = tween(ring).delay(delay)
    if (way) growth.run(growSeconds, share => (this.levelRate.fillRange = fillRange + way * share))
    growth.call(() => this.showExperience(this.share)).start()
  }

  private awaitExperience(): void {
    this.isAwaiting = true
    this.grow(maxFlightSeconds)
  }

  /** The ring starts to grow when the first piece lands. */
  private onExperience(): void {
    if (this.isAwaiting) this.grow()
    this.isAwaiting = false
  }

  private showExperience(share: number): void {
    const isFull = share === 1
    stopTweens(this.levelRate.node)
    this.levelRate.fillRange = share
    this.spineNode.active = isFull
    const badge = this.levelContainer
    stopTweens(badge)
    badge.scale = 1
    if (!isFull) return
    const isAsked = UIManager.Instance.FindWindow(WindowID.UILevelInfoView)
    if (this.progress!.level > 1 && !isAsked) {
      TagFingers.Instance.showFinger(this.root.child('levelFinger')!, 'levelUpFinger')
    }
    beat(badge, 0.1, 0.5)
  }

  private updateHeader(): void {
    const picture = PlayerHeaderManager.Instance.getHeaderTexture()
    if (picture) this.header.child('header_icon')!.getComponent(Sprite)!.spriteFrame = picture
    // The default picture shows her in her first clothes, so other ones need her face drawn over it.
    this.header.child('face')!.active = !picture && RoleSkinManager.Instance.isDressedUp()
  }

  private updateHeadFrame(): void {
    const headers = PlayerHeaderManager.Instance
    const id = Number(headers.getHeaderSkinData('headFrame').currentId)
    headers.getHeadFrameSFById(id, picture => {
      if (picture) this.headFrame.spriteFrame = picture
      else log.error('header sf is null', id)
    })
  }

  private updateHeaderRedPoint(): void {
    const dot = this.header.child('red_point')!
    const isDue = PlayerHeaderManager.Instance.isHavePoint() || RoleSkinManager.Instance.isHavePoint()
    stopTweens(dot)
    dot.scale = 1
    dot.active = isDue
    if (isDue) ActionUtils.setRepeatForever(dot)
  }

  // Buttons

  levelBtnClick(): void {
    log.info('levelBtnClick')
    this.PlayClickAudio()
    PlatAdaptorManager.Instance.showbannerinter()
    UIManager.Instance.ShowWindow(WindowID.UILevelInfoView, undefined, () => tellGuides('levelShown'))
  }

  strengthBtnClick(): void {
    log.info('strengthBtnClick')
    this.PlayClickAudio()
    PlatAdaptorManager.Instance.showbannerinter()
    UIManager.Instance.ShowWindow(WindowID.UIStrengthInfoView, 'info')
  }

  coinBtnClick(): void {
    log.info('coinBtnClick')
    this.PlayClickAudio()
    PlatAdaptorManager.Instance.showbox()
    if (UserManager.Instance.getGuidStepID() < guideEnd) return
    ShopManager.Instance.open(2)
  }

  diamondBtnClick(): void {
    log.info('diamondBtnClick')
    this.PlayClickAudio()
    ShopManager.Instance.open(3)
  }

  headerBtnClick(): void {
    log.info('headerBtnClick')
    this.PlayClickAudio()
    const platform = PlatAdaptorManager.Instance
    platform.showbannerinter()
    if (platform.AppPlatform === ChannalID.Web || PlayerHeaderManager.Instance.avatarIconUrl) {
      UIManager.Instance.ShowWindow(WindowID.UIPlayerHeaderView, 3)
    } else {
      platform.getUserInfo(null, true)
    }
  }
}
