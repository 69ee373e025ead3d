import { HeroineWalker } from '../../people/Walker'

export default () => <HeroineWalker />
