import { edges } from '../../framework/widgets/look'
import { AtlasGroupItem } from './AtlasGroupItem'
import { AtlasItem } from './AtlasItem'

const art = (name: string) => `prefabs:book/${name}`

export default () => (
  <node component={AtlasGroupItem}>
    <layout ref="content1" type="column" spacing={16} width={656}>
      <node height={60}>
        <sprite frame={art('dots')} />
        <sprite frame="ui/common/label_orange" width={276} height={60} />
        <label ref="title" y={2} size={32} maxWidth={240} shadow={0xa8501a} shadowDrop={2} />
      </node>
      <layout ref="content" type="grid" columns={4} spacing={18} />
    </layout>
    <template ref="altasItem">
      <sprite component={AtlasItem} frame={art('tile_0')} width={142} height={142}>
        <sprite nodeRef="wenHaoImg" frame={art('unknown')} width={142} height={142} />
        <sprite ref="iconImg" width={100} />
        <tap
          nodeRef="btnGet"
          frame="ui/common/btn_green"
          y={-51}
          width={136}
          height={58}
          onClick="onBtnClickGet"
        >
          <label text="领取" x={-18} size={27} shadow={edges.green} shadowDrop={2} />
          <sprite name="icon_zuanshi" frame="ui/common/icon_diamond" x={32} width={36} />
        </tap>
      </sprite>
    </template>
  </node>
)
