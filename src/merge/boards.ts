// biome-ignore-all assist/source/organizeImports: the order is what this file is for
/**
 * The boards, in the order in which they build on each other. Nearly every part of the game knows them and they know
 * nearly every part, so whoever needs one takes it from here: then none is made before what it is built on.
 */
export { MergeBoard, type MergeTip } from './MergeBoard'
export { MergeManager, openingState } from './MergeManager'
export { ActivityMergeManager, boardOf } from './ActivityMergeManager'
