import { Heroine } from '../heroine/Heroine'
import { UIGetSkinView } from './UIGetSkinView'

export default () => (
  <node component={UIGetSkinView}>
    <blocker />
    <sprite frame="prefabs:newLook/stage" width={810} />
    <node ref="show">
      <sprite name="top" frame="prefabs:newLook/title" y={610} />
      <node ref="layOut1" />
      <node ref="layOut2" y={110} />
      <Heroine y={-310} scale={3} animation="model_nvzhu1_guzhang" />
      <button
        ref="rewardBtn"
        look="green"
        text="去装扮"
        y={-690}
        width={400}
        height={124}
        onClick="OnReceiveBtnClicked"
      />
      <button name="shareBtn" text="炫耀" x={288} y={-690} width={142} height={84} active={false} />
    </node>
    <template ref="itemTemp">
      <node>
        <sprite name="pedestal" frame="prefabs:newLook/pedestal_0" />
        <sprite name="star" frame="ui/award/star_0" y={30} width={190} />
        <node name="icon" y={30}>
          <sprite fit={150} />
        </node>
        <sprite name="name" frame="ui/common/card" y={-158} width={212} height={58}>
          <label size={27} maxWidth={186} />
        </sprite>
      </node>
    </template>
  </node>
)
