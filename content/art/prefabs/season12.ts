import { cardBacks, seasonPictures } from '../seasons'

export const pictures = { ...seasonPictures(12), ...cardBacks(12) }
