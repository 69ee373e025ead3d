import { beginAnew } from '../../data/beginAnew'
import type { Node } from '../../engine/Node'
import type { Button } from '../../engine/widgets/Button'
import type { Label } from '../../engine/widgets/Label'
import { Layout } from '../../engine/widgets/Layout'
import { AppUtils } from '../../framework/AppUtils'
import { AudioManager } from '../../framework/assets/AudioManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import type { AwardItemInfo } from '../../framework/tables/ConfigUtils'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { hostAreaOf } from '../../framework/windows/hostArea'
import type { PayloadOf } from '../../framework/windows/payloads'
import { AdType, UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { host } from '../../host/Host'
import { AccountManager } from '../../platform/AccountManager'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { ShopManager } from '../../shop/ShopManager'

/** The space above and below what stands on the paper. */
const paperMargins = 140

/** How many quick taps on the hidden place, all within this time of the opening, turn the test mode on. */
const testTaps = 12
const testTapsMs = 10_000

/** Windows that open over the settings. */
const windowsAbove = [WindowID.UIResetDataView, WindowID.UIRedeemCodeView, WindowID.UIPrivacyPolicyDesView2]
/** What `RMBtest` buys, to try a payment. */
const testProduct = 11
const testGoods: AwardItemInfo[] = [
  { itemType: DropTpye.Coin, itemId: 0, Num: 100 },
  { itemType: DropTpye.Diamonds, itemId: 0, Num: 100 },
  { itemType: DropTpye.Strength, itemId: 0, Num: 100 },
  { itemType: DropTpye.Prop, itemId: 206, Num: 2 },
]

/** Music and effects, and the ways to the reset, the gift codes, the people behind the game and the terms. */
export class UINewSettingView extends UIBase {
  musicSwitch!: Button
  effectSwitch!: Button
  btnService!: Button
  btnFeedBack!: Button
  /** The paper is as high as what stands on it. */
  paper!: Node
  rows!: Node
  copyIdContainer!: Node
  playerId!: Label
  version!: Label
  testNode!: Button

  private testCount = 0
  private testDate = 0

  override onLoad(): void {
    this.UIType = UIType.Dialog
    this.AdType = AdType.Banner
    const platform = PlatAdaptorManager.Instance
    this.btnService.node.active = platform.offers('customServer')
    this.btnFeedBack.node.active = platform.offers('showFeedback')
    this.copyIdContainer.active = platform.setClipboardData() === true
    this.playerId.text = AccountManager.Instance.OpenId
    this.fitPaper()
    this.showFeedback()
    EventMonitor.Instance.on(GameEvent.CloseUI, this.onCloseUI, this)
    this.testNode.node.active = AppUtils.hasDevHooks
    this.testDate = host.now()
    if (AppUtils.RMBtest) this.version.node.on('touchend', buyTestGoods)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override Show(data?: unknown): void {
    super.Show(data)
    const audio = AudioManager.Instance
    show(this.musicSwitch, audio.getEnablePlayMusic())
    show(this.effectSwitch, audio.getEnablePlaySoundEffect())
    this.version.node.active = false
    this.version.text = AppUtils.version
  }

  /** Hides the host's button, too, however the window is closed. */
  override Close(): void {
    super.Close()
    PlatAdaptorManager.Instance.hideFeedback()
  }

  fitPaper(): void {
    this.rows.getComponent(Layout)!.arrange()
    this.paper.height = this.rows.height + paperMargins
  }

  /** The host's own button lies over ours, which must stand in its place by then. */
  private showFeedback(): void {
    this.btnFeedBack.node.parent?.getComponent(Layout)?.arrange()
    PlatAdaptorManager.Instance.showFeedback(hostAreaOf(this.btnFeedBack.node))
  }

  /** Opens a window over this one. The host's invisible button must not take taps that are meant for that. */
  private openOver<Id extends WindowID>(id: Id, data?: PayloadOf<Id>): void {
    PlatAdaptorManager.Instance.hideFeedback()
    UIManager.Instance.ShowWindow(id, data)
  }

  private onCloseUI(_name: string, { WindowID: id }: UIBase): void {
    if (this.isOpen && windowsAbove.includes(id)) this.showFeedback()
  }

  onMusicClick(): void {
    this.PlayClickAudio()
    const isOn = !AudioManager.Instance.getEnablePlayMusic()
    show(this.musicSwitch, isOn)
    AudioManager.Instance.setActiveMusic(isOn)
  }

  onEffectClick(): void {
    this.PlayClickAudio()
    const isOn = !AudioManager.Instance.getEnablePlaySoundEffect()
    show(this.effectSwitch, isOn)
    AudioManager.Instance.setActiveSoundEffect(isOn)
  }

  onCloseBtnClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UINewSettingView)
  }

  onResetClick(): void {
    this.PlayClickAudio()
    this.openOver(WindowID.UIResetDataView, { okCb: beginAnew })
  }

  onRedeemClick(): void {
    this.PlayClickAudio()
    this.openOver(WindowID.UIRedeemCodeView)
  }

  onServiceClick(): void {
    PlatAdaptorManager.Instance.customServer()
  }

  onPrivacyClick(): void {
    this.PlayClickAudio()
    if (host.sdk.hasPrivacyPage) host.sdk.showPrivacy()
    else this.openOver(WindowID.UIPrivacyPolicyDesView2, { hideBtn: 1 })
  }

  onCopyIdClick(): void {
    PlatAdaptorManager.Instance.setClipboardData(AccountManager.Instance.OpenId)
  }

  openTestBtnClick(): void {
    if (AppUtils.isTest) return
    this.testCount++
    if (this.testCount < testTaps || host.now() - this.testDate >= testTapsMs) return
    AppUtils.isTest = true
    UIManager.Instance.ShowTips('测试打开')
  }
}

/** A switch has a picture for each of its states. */
function show({ node }: Button, isOn: boolean): void {
  node.child('open')!.active = isOn
  node.child('close')!.active = !isOn
}

function buyTestGoods(): void {
  ShopManager.Instance.rmbCost(testProduct, { sale: 'test', about: { awardData: testGoods } })
}
