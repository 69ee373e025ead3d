/**
 * The parts of the game. Each registers in its `part.ts` what it adds: what it counts, its red dots, its rewards
 * and what its screens need. Import this file to get the whole game.
 */
import './sections'
import './data/part'
import './rewards/part'
import './tasks/part'
import './merge/part'
import './map/part'
import './guide/part'
import './shop/part'
import './activity/part'
import './social/part'
import './shell/part'
