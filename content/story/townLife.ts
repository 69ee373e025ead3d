import type {
  ActionDetailRow,
  AutoMoveRow,
  NpcMoveRouteRow,
  NpcMoveRow,
} from '../../src/framework/tables/Tables'
import { looksOf, NpcId } from '../../src/map/people/who'
import { nearestArena, pathsOf } from '../kit/map/paths'
import type { Building, Place, Scene } from '../kit/map/scene'
import { scene as sky } from '../maps/sky'
import { scene as town } from '../maps/town'

interface Temper {
  /** What they say now and then. */
  says: string[]
  hello: string
  /** Units of the map a second. It has to fit the length of their legs. */
  speed?: number
  /** How often they stop on their way, in per cent, and for how many seconds. */
  rests?: [chance: number, seconds: number]
}

/** The people who walk about on routes of their own. */
const tempers: Record<string, Temper> = {
  sailor: {
    says: ['风向不错。', '那朵云，像一条鱼。', '潮水说，今天慢慢来。'],
    hello: '早啊，小船长！',
    speed: 62,
    rests: [45, 9],
  },
  girl: {
    says: ['看，泡泡！', '一二三，木头人！', '我数到九十九啦。'],
    hello: '小澜姐姐！',
    speed: 78,
    rests: [50, 9],
  },
  boy: {
    says: ['让一让，火箭来啦！', '我的球呢？', '再跑一圈！'],
    hello: '来追我呀！',
    speed: 125,
    rests: [25, 9],
  },
  mechanic: {
    says: ['少了颗螺丝……', '听，这机器在唱歌。', '修好它，不难。'],
    hello: '有坏的东西吗？交给我！',
    rests: [40, 9],
  },
  gardener: {
    says: ['嘘，种子在睡觉。', '今天你也开花了吗？', '多晒太阳，少叹气。'],
    hello: '给你留了一朵最香的。',
    speed: 66,
    rests: [55, 9],
  },
  baker: {
    says: ['面团还要睡一会儿。', '谁偷吃了一个角？', '刚出炉，小心烫！'],
    hello: '来，尝一口！',
    speed: 64,
    rests: [35, 9],
  },
  painter: {
    says: ['这个蓝，叫“快下班”。', '别动，光线正好！', '颜料又蹭脸上了。'],
    hello: '你今天很入画！',
    speed: 72,
    rests: [60, 9],
  },
  grandpa: {
    says: ['不急，路又不会跑。', '这棵树比我还爱聊天。'],
    hello: '丫头，吃过饭没有？',
    speed: 48,
    rests: [55, 9],
  },
  builder: { says: ['这面墙，直！', '安全帽戴好了吗？'], hello: '下一栋盖什么？', rests: [35, 9] },
  farmer: {
    says: ['土豆今年很争气。', '鸡呢？刚才还在的。'],
    hello: '带几个鸡蛋回去！',
    speed: 74,
    rests: [45, 9],
  },
  doctor: { says: ['多喝水，多看海。', '笑一笑，药减半。'], hello: '气色不错，继续保持！', rests: [30, 9] },
  singer: {
    says: ['啦啦啦……下一句是什么？', '海浪，你跑调了。'],
    hello: '这首歌送给你！',
    speed: 70,
    rests: [50, 9],
  },
  pilot: {
    says: ['今天的云，适合降落。', '螺旋桨也要午睡。', '往下看，那就是家。'],
    hello: '欢迎登岛，小澜！',
    speed: 70,
    rests: [45, 8],
  },
}
const defaultSpeed = 82
const speaksSometimes = 22

const numberOf = (who: string): NpcId | undefined => {
  const entry = Object.entries(looksOf).find(([, { drawing }]) => drawing === who)
  return entry && Number(entry[0])
}
const scenes = [town, sky].map(scene => ({ scene, paths: pathsOf(scene) }))

const byLevel = 2
/** These people stay near the heroine and have no routes. */
const withHer = ['heroine', 'grandma', 'teacher', 'cook']

/** People walk to the end of their route and back: the straight line home might lead through houses. */
function routeRows(): [number, NpcMoveRouteRow][] {
  const order: Record<string, number> = {}
  return scenes.flatMap(({ scene, paths }) =>
    scene.routes.flatMap(({ who, about, from = 1, until }, index): [number, NpcMoveRouteRow][] => {
      if (withHer.includes(who)) return []
      const [temper, npcId] = [tempers[who], numberOf(who)]
      if (!temper || !npcId) throw new Error(`Nobody walks the route "${about}": who is "${who}"?`)
      order[who] = (order[who] ?? 0) + 1
      const points = paths.routes[index]!
      const [chance, seconds] = temper.rests ?? [0, 0]
      const row: NpcMoveRouteRow = {
        tiggerType: byLevel,
        tiggerCondition: from,
        ...(until && { endType: byLevel, endCondition: until }),
        npcId,
        order: order[who],
        moveWay: [...points, ...points.slice(1, -1).reverse()].join('|'),
        popText: temper.says.join('|'),
        idleProbability: chance,
        idleTime: seconds * 1000,
        popProbability: speaksSometimes,
        moveSpeed: temper.speed ?? defaultSpeed,
        helloText: temper.hello,
        mapFileId: scene.id,
      }
      return [[100 * scene.id + index, row]]
    }),
  )
}

// Those who are nearest to the heroine come to see what has been built.

const family = { monActId: NpcId.MaMa, guiMiActId: NpcId.DaJieJie, lingJuActId: NpcId.NanDianYuan } as const
/** How many points of a road one of them walks up and down. */
const stretch = 3

export const familyActs: Record<string, AutoMoveRow> = {}
export const acts: Record<string, NpcMoveRow> = {}
export const actions: Record<string, ActionDetailRow> = {}
export const routes: Record<string, NpcMoveRouteRow> = Object.fromEntries(routeRows())

for (const { scene, paths } of scenes) {
  const gaps = new Set(paths.points.filter(({ isPassed }) => isPassed).map(({ i }) => i))
  const places = new Map(paths.points.map(({ i, x, y }): [number, Place] => [i, [x, y]]))
  const far = ([x, y]: Place, point: number) => {
    const place = places.get(point)!
    return Math.hypot(place[0] - x, place[1] - y)
  }
  /** Short stretches of the roads around a place, the nearest first. No two share a point. */
  const waysAround = (place: Place): number[][] => {
    const all = paths.roads
      .flatMap(road => road.slice(stretch - 1).map((_, index) => road.slice(index, index + stretch)))
      .filter(way => way.every(point => !gaps.has(point)))
      .sort((a, b) => far(place, a[1]!) - far(place, b[1]!))
    const chosen: number[][] = []
    for (const way of all) if (!chosen.some(one => one.some(point => way.includes(point)))) chosen.push(way)
    return chosen
  }
  let before: { building: Building; act: Record<number, string> } | undefined
  for (const building of firstOfLevels(scene)) {
    const ways = waysAround(building.at)
    const arena = nearestArena(scene, building.at).id
    const arenaBefore = before && nearestArena(scene, before.building.at).id
    const act: Record<number, string> = {}
    familyActs[building.task] = Object.fromEntries(
      Object.entries(family).map(([field, npc], index) => {
        const id = building.task * 10 + npc
        const way = ways[index]!
        actions[id] = {
          startAct: 2,
          endAct: 2,
          progressNode: [...way, ...way.slice(0, -1).reverse()].join('|'),
        }
        act[npc] = String(id)
        // Players who still look at the last building's arena meet them there.
        const isElsewhere = before && arenaBefore !== arena
        acts[id] = {
          actions: isElsewhere ? `${id},${before!.act[npc]}` : `${id}`,
          loopState: 1,
          actArenas: isElsewhere ? `${arena},${arenaBefore}` : '',
        }
        return [field, id]
      }),
    )
    before = { building, act }
  }
}

/** The first building of each level. */
function firstOfLevels({ buildings }: Scene): Building[] {
  const levelOf = ({ task }: Building) => Math.floor(task / 100)
  return buildings.filter(
    (one, index) => levelOf(one) !== (buildings[index - 1] && levelOf(buildings[index - 1]!)),
  )
}
