import type { Node } from '../../engine/Node'
import { Label } from '../../engine/widgets/Label'
import { Sprite } from '../../engine/widgets/Sprite'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { firstItemId } from '../../framework/tables/LevelUtils'
import { setCurrencyImg, setLuckyDrawPic } from '../../rewards/pictures'
import { TaskRowType } from '../../tasks/taskRows'
import type { MergeTaskItemCtrl } from './MergeTaskItemCtrl'

/** Where the rewards stand beside the first one. */
const places = [76.469, 144.709, 212]

/** Shows the frame and rewards on the card of a pass or an activity. Returns where the next would stand. */
export function showPassRewards({
  config,
  type,
  actExpNode,
  bgFrame,
  MLAId,
  Actid,
}: MergeTaskItemCtrl): number {
  const id = type === TaskRowType.IntegralOrder ? Actid : MLAId
  const frame = ConfigManager.Instance.getDataByID('activityInfo', id)?.orderFrame
  if (frame) bgFrame.children[0]!.getComponent(Sprite)!.frame = `atlas:ui/mergeItem/taskItem/${frame}`
  if (type === TaskRowType.RaffleOrder) setLuckyDrawPic(MLAId ?? 0, actExpNode)
  else {
    const folder = type === TaskRowType.PassOrder ? 'MLA' : 'IntegralXp'
    actExpNode.getComponent(Sprite)!.frame = `atlas:ui/mergeItem/${id ? `${folder}/${id}` : 'img_lingdang'}`
  }
  actExpNode.children[0]!.getComponent(Label)!.text = String(config.ticket ?? '')

  let shown = 0
  const show = (node: Node | null, count: number | string) => {
    if (!node) return
    node.active = true
    node.x = places[shown++] ?? places.at(-1)!
    node.getComponentInChildren(Label)!.text = String(count)
  }
  if (config.ticket2) show(actExpNode.child('ticket'), config.ticket2)
  for (const [n, [reward, count]] of config.rewardList.entries()) {
    const node = actExpNode.child(`extraIcon${n + 1}`)
    show(node, count)
    const sprite = node?.getComponent(Sprite)
    const arrive = (picture: Sprite['frame']) => {
      if (sprite?.isValid) sprite.frame = picture
    }
    if (reward < firstItemId) setCurrencyImg(reward, arrive)
    else ConfigUtils.setImg(reward, arrive)
  }
  return places[shown] ?? places.at(-1)!
}
