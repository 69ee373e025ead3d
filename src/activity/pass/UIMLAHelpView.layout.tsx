import { PassRules } from './PassRules'
import { UIMLAHelpView } from './UIMLAHelpView'

export default () => <PassRules component={UIMLAHelpView} />
