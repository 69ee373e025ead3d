import { trackLoading } from '../../engine/assets/loading'
import type { Node, Point } from '../../engine/Node'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigInterface } from '../../framework/tables/ConfigInterface'
import type { RowId } from '../../framework/tables/ConfigManager'
import { TaskManager } from '../../tasks/TaskManager'
import { MapManager } from '../../world/MapManager'
import { NpcAutoMoveManager } from '../NpcAutoMoveManager'
import type { UIMapView } from '../view/UIMapView'
import type { MoveBase } from './MoveBase'
import { family, MoveManage } from './MoveManage'
import { heroinePrefab, looksOf, NpcId } from './who'

const farAway: Point = { x: -10_000, y: 6000 }
const [defaultSpeed, slowSpeed] = [150, 75]
/** Stars farther away than this don't count. */
const nearStar = 700
/** She counts as beside a star up to this distance. */
const besideStar = 400
/** Where she strolls when there is no path near the view. */
const stroll = '7|8'
/** How near people greet her on the screen, and how far to her side at least: words over her head would seem hers. */
const [greetingDistance, besideHer] = [300, 55]
const height = 200

/** The heroine and her family on the map that a window shows. She is always where the player looks. */
export class MapPeople {
  private readonly people: Partial<Record<NpcId, MoveBase>> = {}

  constructor(private readonly map: UIMapView) {
    const ids = [NpcId.ZhuJue, ...family]
    let missing = ids.length
    for (const id of ids) {
      this.loadNpc(id, () => {
        missing--
        if (!missing) this.begin()
      })
    }
    map.camera.scroll.on('scroll-ended', this.look, this)
    // Waits a frame, until everybody has heard that the conversation is over.
    EventMonitor.Instance.on(GameEvent.DialogEnd, () => map.isValid && map.scheduleOnce(this.look), this)
    NpcAutoMoveManager.Instance.startSaveDataNpc()
  }

  get npcNvZhu(): MoveBase | undefined {
    return this.people[NpcId.ZhuJue]
  }

  /** All people who walk about on the map, with her and her family, or only the given ones. */
  walkers(only?: NpcId[]): Node[] {
    const family = Object.entries(this.people).map(([id, walker]) => [Number(id), walker.node] as const)
    const others = NpcAutoMoveManager.Instance.getAllWalkingNpc().map(
      ({ npcId, npcSpine }) => [npcId, npcSpine!] as const,
    )
    return [...family, ...others].filter(([id]) => !only || only.includes(id)).map(([, node]) => node)
  }

  private loadNpc(id: NpcId, done: () => void): void {
    const prefab = looksOf[id]?.prefab ?? heroinePrefab
    const settled = trackLoading(this.map)
    LoaderManager.Instance.loadPrefab(`prefabs/npc/${prefab}`, node => {
      settled()
      if (!node || !this.map.isValid) {
        node?.destroy()
        return
      }
      const map = this.map.mapNode!
      const walker = ConfigInterface.getComp<MoveBase>(node, 'MoveBase')!
      this.people[id] = walker
      walker.setSpeed(id === NpcId.DaJieJie ? slowSpeed : defaultSpeed)
      walker.setNode(map.child('npc'), map.child('layer'))
      walker.MapPath = MapManager.Instance.getMapPath()
      if (id === NpcId.ZhuJue) {
        walker.checkNpcDistance = greetNeighbours
        node.setPosition(farAway.x, farAway.y)
      }
      map.child('npc')!.addChild(node, id === NpcId.ZhuJue ? 0 : 1)
      // Catches up on events that came before this one was loaded.
      walker.showTaskNormalAct()
      done()
    })
  }

  private begin(): void {
    this.people[NpcId.DaJieJie]!.setNpcTangTangRec(this.npcNvZhu!.node)
    this.roleInWin()
  }

  /** Removes the people. Unlike them, the map outlives its window. */
  leave(): void {
    this.map.camera.scroll.off('scroll-ended', this.look, this)
    EventMonitor.Instance.ClearTarget(this)
    for (const walker of Object.values(this.people)) walker?.node.destroy()
  }

  /** Lets everybody who is near clap for a new building. */
  clap(done: () => void): void {
    const point = this.map.camera.getCameraPos()
    for (const wanderer of NpcAutoMoveManager.Instance.getAllWalkingNpc()) wanderer.cheer(point)
    if (this.npcNvZhu) this.npcNvZhu.finishTaskAction([1, done])
    else done()
  }

  /** Brings the heroine to where the player looks, and turns her to what comes next once something is built. */
  roleInWin(reason?: 'taskEnd'): void {
    const heroine = this.npcNvZhu
    const { camera, viewPoint } = this.map
    if (!heroine?.node.isValid || !camera.map) return
    const view = camera.nodeToContent(viewPoint)
    const arena = MapManager.Instance.getMapPath()?.getArenaInViewPoint(view, camera.content, camera.scale)
    MoveManage.Instance.getCurArenaIdByPos(arena ?? 0)

    const { x, y } = camera.nodeToContent(heroine.node)
    const { width, height: tall } = camera.scroll.node
    const seenAt = y <= view.y ? y + height * camera.scale : y
    // Once something is built, she counts as outside even a little within the edge.
    const beyond = reason ? -50 : 50
    const isOutside =
      Math.abs(seenAt - view.y) > tall / 2 + 2 * beyond || Math.abs(x - view.x) > width / 2 + beyond
    if (isOutside) this.getCurStarArenaId(view)
    else if (reason === 'taskEnd') {
      const side = this.getStarInNpcDirection(heroine)
      if (side === 1 || side === 2) heroine.setScaleXAfterStar(side)
    }
  }
  private readonly look = () => this.roleInWin()

  private get stars(): { id: RowId; position: Point; inContent: Point }[] {
    const { starCache, camera } = this.map
    return TaskManager.Instance.getCurTaskList().flatMap(id => {
      const node = starCache[id]
      return node?.isValid && node.active
        ? [{ id, position: { x: node.x, y: node.y }, inContent: camera.nodeToContent(node) }]
        : []
    })
  }

  /** All stars with the nearest first, and the task of that one; 0 when none is near. */
  getNearestTaskStar(point: Point): [positions: Point[], taskId: RowId] {
    const positions: Point[] = []
    let [nearest, distance]: [RowId, number] = [0, nearStar]
    for (const { id, position, inContent } of this.stars) {
      const far = Math.hypot(inContent.x - point.x, inContent.y - point.y)
      if (far < distance) {
        ;[nearest, distance] = [id, far]
        positions.unshift(position)
      } else positions.push(position)
    }
    return [positions, nearest]
  }

  /** Sends her to the star next to a point, or else for a stroll around it. */
  getCurStarArenaId(point: Point): void {
    const [positions, taskId] = this.getNearestTaskStar(point)
    if (!taskId || !this.dealStarOverNpcPath(taskId, positions)) this.strollNear(point)
  }

  /** Lets her stroll to where the player looks when there is nothing to build. */
  private strollNear({ x, y }: Point): void {
    const { scale } = this.map.camera
    const point = { x: x / scale, y: y / scale - height / 2 }
    const way = MapManager.Instance.getMapPath()?.getWayNear(point, this.npcNvZhu!.getCurrentNpcPos())
    EventMonitor.Instance.Dispach(GameEvent.NpcMoveChange, ...(way ?? ([stroll, true] as const)))
  }

  /** Which side the stars around her are on: 1 left, 2 right, 3 both. She steps out from under one over her head. */
  getStarInNpcDirection(heroine: MoveBase): number {
    const { x, y } = heroine.getCurrentNpcPos()
    const near = this.stars.filter(
      ({ position }) => Math.abs(position.x - x) < 400 && Math.abs(position.y - y) < 600,
    )
    const above = near.find(({ position }) => {
      return Math.abs(position.x - x) < 60 && position.y - y > -30 && position.y - y < 160
    })
    if (above) {
      this.dealStarOverNpcPath(above.id, [above.position, ...near.map(({ position }) => position)])
      return 0
    }
    return near.reduce((sides, { position }) => sides | (x > position.x ? 1 : 2), 0)
  }

  /** Sends her to a point beside a task's star, but never below one. False when there is none. */
  private dealStarOverNpcPath(taskId: RowId, stars: Point[]): boolean {
    const row = TaskManager.Instance.getTaskDataById(taskId)
    const [prop] = [...(row?.mapShowId ?? []), ...(row?.mapHideId ?? [])]
    const paths = MapManager.Instance.getMapPath()
    const arena = prop ? paths?.getArenaInView(prop) : null
    const way = arena && paths!.getNearPathInPos(arena, stars, this.npcNvZhu!.getCurrentNpcPos())
    const end = way && paths!.getPosByIndex(Number(way[0].split('|').at(-1)))
    if (!end || Math.hypot(end.x - stars[0]!.x, end.y - stars[0]!.y) > besideStar) return false
    EventMonitor.Instance.Dispach(GameEvent.NpcMoveChange, ...way)
    return true
  }
}

/** Those who wander greet the heroine as long as she is near. */
function greetNeighbours(heroine: MoveBase): void {
  const here = heroine.node.toWorld()
  const position = heroine.getCurrentNpcPos()
  for (const wanderer of NpcAutoMoveManager.Instance.getAllWalkingNpc()) {
    const there = wanderer.npcSpine!.toWorld()
    const isNear = Math.hypot(there.x - here.x, there.y - here.y) <= greetingDistance
    if (isNear === wanderer.isCloseZhuJue) continue
    if (!isNear) wanderer.endCloseZhuJue()
    else if (Math.abs(wanderer.npcSpine!.x - position.x) >= besideHer) wanderer.startCloseZhuJue(heroine)
  }
}
