import { UserManager } from '../../data/UserManager'
import type { Node } from '../../engine/Node'
import { Button } from '../../engine/widgets/Button'
import type { Label } from '../../engine/widgets/Label'
import { scrollViewItemBase } from '../../framework/list/scrollViewItemBase'
import { type MailEntry, MailManager, MailState, mailSubtitle } from './MailManager'

/** One mail in the list of the mailbox. */
export class MailItem extends scrollViewItemBase {
  title!: Label
  date!: Label
  /** Of these three, one tells what is left to do. */
  yiliq!: Node
  lqu!: Node
  chak!: Node
  /** A reward that waits, and one that was taken. */
  hot!: Node
  hasGet!: Node

  override init(mail: MailEntry): void {
    this.getComponent(Button)!.data = mail
    this.title.text = mail.title
    this.date.text = mailSubtitle(mail) || (mail.sender ?? '')
    const isClaimed = MailManager.Instance.isClaimed(mail.id)
    const hasReward = !!mail.reward
    this.yiliq.active = isClaimed && hasReward
    this.lqu.active = UserManager.Instance.getMailData(mail.id) === MailState.Read
    this.chak.active = !this.yiliq.active && !this.lqu.active
    this.hot.active = hasReward && !isClaimed
    this.hasGet.active = hasReward && isClaimed
  }
}
