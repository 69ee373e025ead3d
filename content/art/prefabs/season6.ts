import { cardBacks, seasonPictures } from '../seasons'

export const pictures = { ...seasonPictures(6), ...cardBacks(6) }
