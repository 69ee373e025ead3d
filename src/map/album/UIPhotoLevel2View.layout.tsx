import { scrollViewIntegrate } from '../../framework/list/scrollViewIntegrate'
import { ink } from '../../framework/widgets/look'
import { Picture } from './Picture'
import { photoGroupItem } from './photoGroupItem'
import { UIPhotoLevel2View } from './UIPhotoLevel2View'

const art = (name: string) => `prefabs:album/${name}`
const [width, height] = [624, 336]

/** Photos lie side by side with a little air. */
const Thumbnail = () => (
  <tap width={160} height={210}>
    <sprite frame={art('print')} y={2} width={154} height={196} />
    <node name="photoView" y={18} scale={0.82}>
      <Picture scale={0.48} />
    </node>
    <label name="photoName" y={-72} size={24} maxWidth={146} color={ink} />
    <sprite name="redPoint" frame="ui/common/badge_news" x={62} y={86} width={38} active={false} />
  </tap>
)

const Row = () => (
  <node component={photoGroupItem} width={width} height={height}>
    <sprite frame="ui/common/card" width={width} height={height - 8} />
    <label ref="title" x={-282} y={118} anchorX={0} size={36} maxWidth={270} color={0xc9561f} />
    <bar ref="progressBar" x={152} y={116} width={230} height={38}>
      <label ref="progressLabel" size={25} outline={ink} outlineWidth={3} />
    </bar>
    <node ref="photos" x={-48} y={-28} />
    <tap nodeRef="gift" frame={art('gift')} x={246} y={-22} onClick="onGiftClicked">
      <sprite nodeRef="redTag" frame="ui/common/badge_news" x={36} y={36} width={38} active={false} />
    </tap>
    <template ref="thumbnail">
      <Thumbnail />
    </template>
  </node>
)

export default () => (
  <node component={UIPhotoLevel2View}>
    <backdrop />
    <node name="uiNode">
      <sprite frame={art('cover')} y={-10}>
        <blocker />
        <closeButton onClick="OnCloseBtnClicked" />
      </sprite>
      <scroll ref="list" y={-26} width={640} height={1080} component={scrollViewIntegrate}>
        <node name="content" />
        <template ref="item">
          <Row />
        </template>
      </scroll>
      <title text="小镇相册" y={588} />
    </node>
  </node>
)
