import { Component } from '../../engine/Component'
import { Label } from '../../engine/widgets/Label'
import { ConfigManager } from '../tables/ConfigManager'
import { StringUtils } from '../text/StringUtils'

/** Gives the label of its node a text of the table `words`. Without one the label keeps that of the layout. */
export class UILabel extends Component {
  static override order = -100
  static override copied = ['cfgId']

  /** The text's row in `words`. */
  cfgId = 0

  override start(): void {
    const text = StringUtils.lineFeed(ConfigManager.Instance.getWord(this.cfgId))
    const label = this.getComponent(Label)
    if (text && label) label.text = text
  }
}
