import { cardBacks, seasonPictures } from '../seasons'

export const pictures = { ...seasonPictures(10), ...cardBacks(10) }
