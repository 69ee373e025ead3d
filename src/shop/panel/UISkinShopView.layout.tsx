import { Stall } from './UINewShopPanelView.layout'
import { UISkinShopView } from './UISkinShopView'

export default () => <Stall window={UISkinShopView} title="皮肤商店" />
