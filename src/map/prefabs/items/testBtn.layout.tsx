import { AlterDirection, MapDialogAlter } from '../../MapDialogAlter'
import { TestPanel } from '../../view/TestPanel'

const size = { width: 134, height: 50 }

/** Below the top bar, where the map has no buttons of its own. */
export default () => (
  <edges
    left={8}
    top={138}
    width={418}
    height={110}
    component={MapDialogAlter}
    with={{ direction: AlterDirection.Left }}
  >
    <layout component={TestPanel} type="grid" columns={3} spacing={8}>
      <button name="setClearData" look="red" text="清空存档" onClick="setClearData" {...size} />
      <button name="setMapTest" ref="mapTest" look="blue" text="免费建造" onClick="setMapTest" {...size} />
      <button
        name="setInfiniteCurrency"
        ref="infiniteCurrency"
        look="blue"
        text="无限货币"
        onClick="setInfiniteCurrency"
        {...size}
      />
      <button name="addExp" look="green" text="经验+50" onClick="addExp" {...size} />
      <button name="addRoleSkin" look="green" text="去掉静图" onClick="addRoleSkin" {...size} />
      <button name="addScore" look="green" text="积分+500" onClick="addScore" {...size} />
    </layout>
  </edges>
)
