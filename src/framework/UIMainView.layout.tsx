import { UIMainView } from './UIMainView'

/** A place in the picture of the town, counted from its upper left corner. */
const at = (x: number, y: number) => ({ x: x - 375, y: 850 - y })

export default () => (
  <node component={UIMainView}>
    <sprite frame="main/town" />

    <sprite frame="town/tree" {...at(80, 420)} width={150} />
    <sprite frame="town/pine" {...at(190, 360)} width={110} />
    <sprite frame="town/house" {...at(230, 590)} width={290} />
    <sprite frame="town/tree" {...at(680, 430)} width={130} />
    <sprite frame="town/house_old" {...at(560, 590)} width={220} />
    <sprite frame="town/tulip" {...at(84, 886)} width={54} />
    <sprite frame="town/sunflower" {...at(142, 880)} width={62} />
    <sprite frame="town/tulip" {...at(200, 890)} width={54} />
    <sprite frame="town/mushroom" {...at(520, 712)} width={44} />

    <skeleton data="town/heroine" animation="idle" loop {...at(396, 850)} scale={0.9} />
    <skeleton data="town/rabbit" animation="idle" loop {...at(330, 905)} scale={0.6} />
    <sprite frame="town/fountain" {...at(592, 980)} width={180} />
    <sprite frame="town/house_old" {...at(170, 1030)} width={230} />
    <sprite frame="town/rock" {...at(490, 1180)} width={70} />
    <sprite frame="town/tent" {...at(620, 1210)} width={130} />
    <sprite frame="town/palm" {...at(90, 1280)} width={160} />
    <sprite frame="town/parasol" {...at(215, 1390)} width={140} />

    <sway {...at(600, 1470)} byY={6} turn={4} seconds={2.2}>
      <sprite frame="town/sailboat" width={140} />
    </sway>
    <sway {...at(180, 1560)} byX={40} byY={-5} seconds={4}>
      <sprite frame="town/duck" width={46} />
    </sway>

    <sway {...at(120, 250)} byX={70} seconds={11}>
      <sprite frame="town/cloud" width={230} opacity={235} />
    </sway>
    <sway {...at(660, 800)} byX={-60} seconds={14}>
      <sprite frame="town/cloud" width={200} opacity={235} />
    </sway>
  </node>
)
