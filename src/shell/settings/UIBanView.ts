import type { Button } from '../../engine/widgets/Button'
import type { Label } from '../../engine/widgets/Label'
import type { RichText } from '../../engine/widgets/RichText'
import { gameNow } from '../../framework/gameClock'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { hostAreaOf } from '../../framework/windows/hostArea'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import type { WindowID } from '../../framework/windows/WindowID'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIBanView]: Ban
  }
}

interface Ban {
  /** When the ban ends, such as "2024-03-05 09:07:03". */
  timeArr: string
  /** How long the next one will last: days, hours and minutes, joined by "|". */
  nextStr?: string
}

/** Keeps a banned player out until the ban is over, and then starts the game again. */
export class UIBanView extends UIBase<Ban> {
  m_desc!: RichText
  cdTime!: Label
  m_btnOk!: Button

  /** When the ban ends, in ms; NaN when the server's date can't be read. */
  private targetTime = Number.NaN

  override onLoad(): void {
    this.UIType = UIType.MASK + 1000
  }

  /** Skips the usual opening, so that no other window hears of it. */
  override Show({ timeArr, nextStr }: Ban): void {
    this.targetTime = TimeUtils.getMillTime(timeArr)
    const [days, hours, minutes] = String(nextStr ?? '').split('|')
    const next = lengthOf(days || 0, hours || 0, minutes || 0)
    this.m_desc.text =
      '经系统监测，账号存在违法修改数据行为，现已封禁·，且违规货币清零。\n' +
      `解封倒计时为：\n\n\n若再次违规，将再次封禁<color=#D53C48>${next}</color>\n祝您游戏愉快！`
    this.cdTime.node.active = true
    this.countDown()
    this.unschedule(this.countDown)
    this.schedule(this.countDown, 1)
    this.showBtnFeedBack()
  }

  /** Lets the host's own feedback button take the taps on the button of the game. */
  showBtnFeedBack(): void {
    PlatAdaptorManager.Instance.showFeedback(hostAreaOf(this.m_btnOk.node))
  }

  private readonly countDown = () => {
    const left = this.targetTime - gameNow()
    if (left < 0) {
      PlatAdaptorManager.Instance.restartGame()
      return
    }
    const { d, h, m } = TimeUtils.cdTimeToString3(Math.floor(left / 1000) || 0)
    this.cdTime.text = lengthOf(d, h, m)
  }
}

function lengthOf(days: number | string, hours: number | string, minutes: number | string): string {
  return `${days}天${hours}时${minutes}分`
}
