import { Question } from './Question'
import { UICommentView } from './UICommentView'

export default () => (
  <node component={UICommentView}>
    <backdrop />
    <Question
      onClose="onCloseClick"
      title="喜欢澜屿吗"
      picture="prefabs:dialogs/rating"
      text={'您的好评，是小镇居民最大的动力！'}
    >
      <button name="comfirmBtn" look="green" text="去评价" width={300} onClick="onConfirmClick" />
    </Question>
  </node>
)
