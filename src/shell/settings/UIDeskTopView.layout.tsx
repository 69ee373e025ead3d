import { Question } from './Question'
import { UIDeskTopView } from './UIDeskTopView'

export default () => (
  <node component={UIDeskTopView}>
    <backdrop />
    <Question
      onClose="onCloseClick"
      title="添加到桌面"
      picture="prefabs:dialogs/desktop"
      text={'把澜屿放到手机桌面，\n下次轻轻一点就能回来！'}
    >
      <button name="addDeskTop" look="green" text="添 加" width={300} onClick="onAddClick" />
    </Question>
  </node>
)
