export { inviteAwardLevel as rows } from '../social/rewards'
