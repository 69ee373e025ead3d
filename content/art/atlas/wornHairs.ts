import { wornHairs } from '../../looks/worn'

export const pictures = wornHairs()
