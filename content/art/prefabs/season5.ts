import { cardBacks, seasonPictures } from '../seasons'

export const pictures = { ...seasonPictures(5), ...cardBacks(5) }
