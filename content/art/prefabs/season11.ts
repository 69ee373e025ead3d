import { cardBacks, seasonPictures } from '../seasons'

export const pictures = { ...seasonPictures(11), ...cardBacks(11) }
