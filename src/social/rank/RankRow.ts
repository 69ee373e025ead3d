import type { PlayerShowInfo } from '../../data/contract/cards'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { scrollViewItemBase } from '../../framework/list/scrollViewItemBase'
import { withCommas } from '../../framework/text/withCommas'
import { showOrnament } from '../ornaments'
import type { PlayerFace } from '../PlayerFace'
import { shortName } from '../playerCard'

export interface RankRowData {
  info: PlayerShowInfo
  /** The place as it is shown, for example "999+". */
  place: string
  score: number
  /** The icon of the points. */
  point: string
}

const maxNameLength = 10

/** Somebody on a leaderboard: place, face, name and points on the player's own card. */
export class RankRow extends scrollViewItemBase {
  card!: Sprite
  face!: PlayerFace
  place!: Label
  nickName!: Label
  reputation!: Sprite
  point!: Sprite
  score!: Label

  override init({ info, place, score, point }: RankRowData): void {
    showOrnament('card', info.cardId, this.card)
    this.face.show(info, Number(place) || 0)
    this.place.text = place
    this.nickName.text = shortName(info.nickName, maxNameLength)
    // Without a title, the name stands in the middle.
    const hasTitle = Number(info.reputationId) > 0
    this.reputation.node.active = hasTitle
    this.nickName.node.y = hasTitle ? 20 : 0
    if (hasTitle) showOrnament('reputation', info.reputationId, this.reputation)
    this.point.frame = point
    this.score.text = withCommas(score)
  }
}
