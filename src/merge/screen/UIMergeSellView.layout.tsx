import { ink } from '../../framework/widgets/look'
import { UIMergeSellView } from './UIMergeSellView'

export default () => (
  <node component={UIMergeSellView}>
    <backdrop />
    <panel name="uiNode" width={600} height={400} title="温馨提示">
      <label text={'这是一个较难获得的\n稀有物品'} y={50} size={34} color={ink} lineHeight={48} />
      <button ref="sellBtn" x={-140} y={-110} width={220} look="red" text="出 售" onClick="onSellBtnClick" />
      <button x={140} y={-110} width={220} look="green" text="取 消" onClick="onCloseBtnClick" />
    </panel>
  </node>
)
