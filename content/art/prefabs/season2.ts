import { cardBacks, seasonPictures } from '../seasons'

export const pictures = { ...seasonPictures(2), ...cardBacks(2) }
