import { PassRules } from './PassRules'
import { UIMLALuckDrawHelpView } from './UIMLALuckDrawHelpView'

export default () => <PassRules component={UIMLALuckDrawHelpView} />
