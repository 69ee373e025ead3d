import { UIMainView } from './UIMainView'

export default () => (
  <node component={UIMainView}>
    <sprite frame="main/meadow" width={750} height={1700} />
  </node>
)
