import { cardBacks, seasonPictures } from '../seasons'

export const pictures = { ...seasonPictures(8), ...cardBacks(8) }
