import { phrase } from '../../framework/text/phrases'
import { ink } from '../../framework/widgets/look'
import { Reading } from './Reading'
import { UIStatementView } from './UIStatementView'

export default () => (
  <node component={UIStatementView}>
    <backdrop />
    <Reading title="游戏声明" text={phrase('terms.statement')} room={690} below={190}>
      <node ref="toggleRow" y={62}>
        <checkbox ref="toggle" x={-216} onClick="onToggleClick" />
        <label text="我已阅读并同意用户协议和隐私政策" x={26} size={26} color={ink} />
      </node>
      <button ref="refuse" look="grey" text="拒 绝" x={-162} y={-40} width={247} onClick="onRefuseClick" />
      <button ref="confirm" look="green" text="同意并继续" y={-40} width={397} onClick="onConfirmClick" />
    </Reading>
  </node>
)
