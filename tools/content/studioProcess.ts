import { record, type Tune } from './recorder'

process.on('message', async (tune: Tune) => process.send!(await record(tune)))
