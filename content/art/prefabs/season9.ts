import { cardBacks, seasonPictures } from '../seasons'

export const pictures = { ...seasonPictures(9), ...cardBacks(9) }
