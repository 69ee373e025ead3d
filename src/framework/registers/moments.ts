/** What guides wait for: something has come onto the screen, or the player has done something there. */
export type Moment =
  // On a board
  | 'boardShown'
  | 'itemShown'
  /** The first tap on an item, or a move of it. */
  | 'itemChosen'
  /** A tap on an item that is chosen. */
  | 'itemUsed'
  /** A producer has given something. */
  | 'produced'
  | 'chestOpened'
  | 'merged'
  /** Two different things became one; about the dragged one. */
  | 'combined'
  /** A container has all that it wanted; about the last thing that went into it. */
  | 'filled'
  /** An item has come to the holding area. */
  | 'itemWaits'
  /** An item was taken out of the holding area. */
  | 'itemTaken'
  /** An item has given its experience to an activity. */
  | 'experienceTaken'
  /** The level of an activity is shown; `isReady` when its reward can be claimed. */
  | 'actLevelShown'
  | 'actLevelTaken'
  // Under the board
  | 'infoTapped'
  | 'waitShown'
  | 'waitPaid'
  | 'chestStarted'
  | 'depotShown'
  | 'depotTaken'
  | 'depotLeft'
  // Orders
  | 'orderShown'
  | 'orderDone'
  /** The reward of an order flies to its place, or the popup that showed it was closed. */
  | 'orderPaid'
  // In the town
  | 'townShown'
  /** The town has shown all that a finished task has changed. */
  | 'townChanged'
  | 'townLeft'
  | 'taskShown'
  | 'taskTapped'
  // Windows
  | 'levelShown'
  | 'levelReached'
  /** The feast of a level is over. */
  | 'levelCelebrated'
  | 'energyShown'
  | 'energyBought'
  | 'chainShown'
  | 'shopLeft'
  /** The player has collected what the popup shows. */
  | 'rewardsTaken'

export interface About {
  /** The item, order or task. */
  id?: number
  /** The cell of the item. */
  index?: number
  /** The activity whose board it is, 0 for the main one, -1 for none. Without it, the board in use. */
  board?: number
  /** The item is free to be used, the order can be handed in, the energy is short. */
  isReady?: boolean
}

type Listener = (moment: Moment, about: About) => void

const listeners: Listener[] = []

/** Windows tell what happens in them, and needn't know whether a guide waits for it. */
export function tellGuides(moment: Moment, about: About = {}): void {
  for (const listener of listeners) listener(moment, about)
}

/** Listens for as long as the program runs. */
export function onMoment(listener: Listener): void {
  listeners.push(listener)
}
