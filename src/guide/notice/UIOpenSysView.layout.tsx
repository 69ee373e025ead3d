import { ink } from '../../framework/widgets/look'
import { UIOpenSysView } from './UIOpenSysView'

const pictures = ['shop', 'depot', 'club', 'book'].map(name => `prefabs:notice/${name}`)

export default () => (
  <node component={UIOpenSysView} with={{ imgSf: pictures }}>
    <backdrop />
    <panel name="uiNode" width={600} height={600} title="新功能开放">
      <sprite frame="ui/common/inset" y={50} width={420} height={330} />
      <sprite ref="img" frame={pictures[0]} y={50} />
      <label text="去看看吧！" y={-150} size={34} color={ink} />
      <button y={-222} look="green" text="好 的" onClick="onCloseBtnClick" />
      <closeButton name="btnClose" onClick="onCloseBtnClick" />
    </panel>
  </node>
)
