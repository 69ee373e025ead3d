import { wornClothes } from '../../looks/worn'

export const pictures = wornClothes()
