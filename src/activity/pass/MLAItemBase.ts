import { Component } from '../../engine/Component'
import type { RowId } from '../../framework/tables/ConfigManager'

/** Base of the pages of a season pass. Its node is as large as the page may be. */
export class MLAItemBase extends Component {
  init(_passId: RowId): void {}
}
