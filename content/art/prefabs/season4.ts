import { cardBacks, seasonPictures } from '../seasons'

export const pictures = { ...seasonPictures(4), ...cardBacks(4) }
