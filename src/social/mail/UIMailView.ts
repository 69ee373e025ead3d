import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import type { Button } from '../../engine/widgets/Button'
import type { Label } from '../../engine/widgets/Label'
import type { RichText } from '../../engine/widgets/RichText'
import type { ScrollView } from '../../engine/widgets/ScrollView'
import type { scrollViewIntegrate } from '../../framework/list/scrollViewIntegrate'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { type MailEntry, MailManager, mailSubtitle } from './MailManager'

type Tab = 'all' | 'single'

/** The mailbox: mails to everybody and to this player, each of which can be opened and its reward taken. */
export class UIMailView extends UIBase {
  /** The tabs in the order of the screen. */
  tabs: Button[] = []
  listPanel!: Node
  list!: scrollViewIntegrate
  emptyLine!: Node
  detailPanel!: Node
  detailTitle!: Label
  detailDate!: Label
  sender!: Label
  letter!: ScrollView
  content!: RichText
  /** The reward, with what is written above it. */
  rewardNode!: Node
  gift!: Button
  rewardLabel!: Label
  claimedMark!: Node

  private mails: Record<Tab, MailEntry[]> = { all: [], single: [] }
  private tab: Tab = 'all'
  /** The mail that is open. */
  private mail: MailEntry | null = null

  override onLoad(): void {
    this.UIType = UIType.Dialog - 100
    this.isPlayAnim = true
  }

  override Show(data?: unknown): void {
    super.Show(data)
    this.mails = MailManager.Instance.getMailData()
    this.showList(this.tab)
  }

  private showList(tab: Tab): void {
    this.tab = tab
    for (const { node, data } of this.tabs) {
      const [chosen, other] = node.children
      chosen!.active = data === tab
      other!.active = data !== tab
    }
    this.detailPanel.active = false
    popIn(this.listPanel)
    this.emptyLine.active = this.mails[tab].length === 0
    this.list.framingLoad(this.mails[tab])
  }

  onToggleBtnClick({ data }: Button): void {
    if (data === this.tab) return
    this.PlayClickAudio()
    this.showList(data as Tab)
  }

  onMailClick({ data }: Button): void {
    this.PlayClickAudio()
    const mail = data as MailEntry
    this.mail = mail
    this.listPanel.active = false
    popIn(this.detailPanel)
    this.detailTitle.text = mail.title
    this.detailDate.text = mailSubtitle(mail)
    this.sender.text = mail.sender ?? ''
    this.content.text = mail.content
    this.letter.scrollToTop()
    const isClaimed = MailManager.Instance.isClaimed(mail.id)
    this.rewardNode.active = !!mail.reward
    this.showClaimed(isClaimed)
    if (!isClaimed) this.popGift()
    MailManager.Instance.markRead(mail)
  }

  private showClaimed(isClaimed: boolean): void {
    this.claimedMark.active = isClaimed
    this.rewardLabel.text = isClaimed ? '已领取' : '邮件奖励'
  }

  private popGift(): void {
    const picture = this.gift.node.children[0]!
    stopTweens(picture)
    picture.scale = 0.3
    tween(picture).delay(0.2).to(0.3, { scale: 1 }, ease.backOut).start()
  }

  onGiftClick(): void {
    const { mail } = this
    if (!mail) return
    MailManager.Instance.claim(mail, isPaid => {
      if (!isPaid) UIManager.Instance.ShowTips('网络错误，请稍候再试！')
      else if (this.isValid && this.mail === mail) this.showClaimed(true)
    })
  }

  onBackBtnClick(): void {
    this.PlayClickAudio()
    this.mail = null
    this.showList(this.tab)
  }

  onCloseBtnClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIMailView)
  }
}

function popIn(panel: Node): void {
  panel.active = true
  stopTweens(panel)
  panel.scale = 0.6
  tween(panel).to(0.2, { scale: 1 }).start()
}
