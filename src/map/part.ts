// What this part gives to the house: its counters, red dots, rewards and screens. It imports managers, never views.
import './rewards'
import { GameEvent } from '../framework/GameEvent'
import { defineRedDot } from '../framework/RedManager'
import { defineMapScreen } from './mapScreen'
import { isAlbumDue, isNextPhotoDue } from './photoDots'

defineRedDot('photoEnter', isAlbumDue)
defineRedDot('mergePhotoRed', isNextPhotoDue, [GameEvent.ChangeItem])

defineMapScreen()
