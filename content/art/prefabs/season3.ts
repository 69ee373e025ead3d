import { cardBacks, seasonPictures } from '../seasons'

export const pictures = { ...seasonPictures(3), ...cardBacks(3) }
