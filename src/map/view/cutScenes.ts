import { Prefab } from '../../engine/assets/types'
import { clone } from '../../engine/clone'
import { ease } from '../../engine/ease'
import { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { Sprite } from '../../engine/widgets/Sprite'
import { play, type Step } from '../../framework/acts/Script'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import { GameEvent } from '../../framework/registers/GameEvent'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import type { UINewDialogPanel } from '../../guide/story/UINewDialogPanel'
import { NPCRoleSkin } from '../../looks/heroine/NPCRoleSkin'
import { WorldMapFileId } from '../../world/GameConstant'
import { MapAnimationManager } from '../../world/MapAnimationManager'
import { MapManager } from '../../world/MapManager'
import { WorldMapManager } from '../../world/WorldMapManager'
import { MapDialogAlter } from '../MapDialogAlter'
import { NpcId } from '../people/who'
import { Helicopter } from '../scene/Helicopter'
import { MapDrifing } from '../scene/MapDrifing'
import { beginStory, endStory } from './mapStory'
import type { UIMapView } from './UIMapView'

/** The helicopter that players build in the town, and the one that lands above. */
const [departing, landed] = [5127, 17100]
const firstIsland = 6
/** The conversations before the flight, and when the islands come into sight. */
const [farewell, sighting] = [4001, 4201]
const aboveClouds = 99_999
/** Who flies. */
const crew = [NpcId.ZhuJue, NpcId.NanZhu]
/** The scale of the town as they leave it. */
const farScale = 0.45
const fadeSeconds = 0.6
/** Seconds that the flight waits for pictures of the land ahead. */
const landLimit = 4

interface CutScene {
  steps: Step
  /** Called afterwards, even if the scene was cut short: the map outlives its window. */
  tidy?: () => void
}
/** Undefined if something is missing on the map. */
type SceneOf = (map: UIMapView, done: () => void) => CutScene | undefined
const scenes: Record<number, SceneOf> = { 10001: departure, 10002: arrival, 10003: landing }

const talk = () => UIManager.Instance.FindWindow<UINewDialogPanel>(WindowID.UINewDialogPanel)

/** The last scene that has begun. One leads to the next before it ends. */
let latest: CutScene | undefined

/** Plays a scene on the map. It calls back when people may go on talking, at once if it can't be played. */
export function playScene(map: UIMapView, id: number, done: () => void): void {
  // If the player has skipped one conversation of a journey, the others are skipped, too.
  const isSkipped = talk()?.isSkipped
  const goOn = () => {
    done()
    if (isSkipped) talk()?.OnClickBtnSkip()
  }
  const scene = scenes[id]?.(map, goOn)
  if (!scene) {
    map.showAllUI()
    goOn()
    return
  }
  latest = scene
  const stars = map.starLayer
  if (stars) stars.active = false
  play(scene.steps, { node: map.node }).done.then(() => {
    scene.tidy?.()
    if (stars && latest === scene) stars.active = true
  })
}

interface Flyer {
  prop: Node
  /** The part that flies. Its body shakes. */
  node: Node
  body: Node
  rotor: Helicopter
}

function flyerOf(propId: number): Flyer | undefined {
  const prop = MapManager.Instance.getPropNode(propId)
  const node = prop?.child('helicopter')
  const body = node?.child('helicopter_body')
  const rotor = body?.getComponent(Helicopter)
  return rotor ? { prop: prop!, node: node!, body: body!, rotor } : undefined
}

/** Shakes the body as if the engine ran. Each round ends where it began. */
function shake(body: Node): void {
  const way: [x: number, y: number][] = [
    [1, 0],
    [-2, 0],
    [1, 0],
    [0, 1],
    [0, -2],
    [0, 1],
  ]
  const round = tween(body)
  for (const [x, y] of way) round.by(0.02, { x, y })
  round.repeat().start()
}

function rest({ body, rotor }: Flyer): void {
  stopTweens(body)
  body.setPosition(0, 0)
  rotor.stopWins()
}

// Departure from the town

function departure(map: UIMapView): CutScene | undefined {
  const flyer = flyerOf(departing)
  if (!flyer) return undefined
  const { prop, node, body, rotor } = flyer
  const { parent, zIndex } = prop
  const pad = { x: prop.x, y: prop.y }
  const still = { x: node.x, y: node.y, scaleX: node.scaleX, scaleY: node.scaleY, angle: node.angle }
  const clouds = map.mapNode!.child('cloud')!
  const boarding = map.people?.walkers(crew) ?? []

  const start: Step = [
    () => {
      prop.active = true
      hide(boarding)
      rotor.showCrew(true)
      rotor.showSlowRotate()
      shake(body)
    },
    {
      together: [2, { run: (done: () => void) => map.camera.prepareZoom(farScale, done), limit: landLimit }],
    },
  ]
  const flight: Step = [
    () => {
      rotor.showFastRotate()
      map.camera.mapScaleTo(farScale)
    },
    tween(node).by(1, { y: 300, scaleX: 0.5, scaleY: 0.5 }, ease.sineInOut),
    tween(node).by(0.5, { x: -800, y: 50, angle: 10 }, ease.sineIn),
    tween(node).by(0.5, { x: -800, y: 50 }),
    0.5,
    () => {
      // The helicopter comes back, and nearer.
      prop.moveTo(clouds, aboveClouds)
      Object.assign(node, { y: node.y - 1000, scaleX: -2, scaleY: 2, angle: -10 })
    },
    tween(node).by(3, { x: 4000, y: 1700, scaleX: -1, scaleY: 1 }),
  ]
  let rise: Node | undefined
  const load = (loaded: () => void) =>
    LoaderManager.Instance.loadAsset('prefabs', 'prefabs/map/cloud_rise', Prefab, prefab => {
      rise = prefab?.create()
      loaded()
    })
  const risingClouds: Step = [{ run: load, limit: 3 }, { decide: () => (rise ? closeOver(map, rise) : []) }]
  return {
    // Waits for the curtain, so that the town stays as it is until the window has closed.
    steps: [start, { together: [flight, [2, risingClouds]] }, leaveTown, 30],
    tidy() {
      rise?.destroy()
      showAgain(boarding)
      rest(flyer)
      rotor.showCrew(false)
      stopTweens(node)
      Object.assign(node, still)
      parent!.addChild(prop, zIndex)
      Object.assign(prop, pad)
    },
  }
}

/** Clouds close over the town, below the helicopter. */
function closeOver({ camera, mapNode }: UIMapView, clouds: Node): Step {
  const { x, y } = camera.getCameraPos()
  clouds.setPosition(x, y)
  clouds.scale = 1 / camera.scale
  mapNode!.child('cloud')!.addChild(clouds, aboveClouds - 1)
  return {
    together: [
      tween(clouds.child('haze')!).to(2, { opacity: 170 }),
      tween(clouds.child('clouds')!).to(2.8, { y: 0 }, ease.sineOut),
    ],
  }
}

function leaveTown(): void {
  endStory(farewell)
  const ui = UIManager.Instance
  const bar = ui.FindWindow(WindowID.UITopView)?.node
  for (const panel of bar?.getComponentsInChildren(MapDialogAlter) ?? []) panel.putBack()
  MapAnimationManager.Instance.isTalkSkipped = !!talk()?.isSkipped
  ui.DestroyWindow(WindowID.UINewDialogPanel)
  WorldMapManager.Instance.toWorldArea(firstIsland, [WindowID.UIMapView])
}

// On the way to the islands

const overlayOf = () => {
  const overlay = MapAnimationManager.Instance.tempNodeCache
  return overlay?.isValid ? overlay : undefined
}

/** The sky around the helicopter, in place of the islands, until people have stopped talking. */
export function showFlight(map: UIMapView): void {
  const overlay = overlayOf()
  if (!overlay || overlay.parent) return
  map.root.addChild(overlay)
  const land = () => {
    endStory(sighting)
    overlay.destroy()
  }
  play([{ event: GameEvent.DialogEnd, free: true }, land], { node: map.node })
}

/** Whether all pictures of the flight and of the speakers have loaded. Old ones may have left memory. */
export function isFlightWhole(): boolean {
  const overlay = overlayOf()
  if (!overlay?.parent) return true
  const seen = [overlay, talk()?.node].flatMap(node => node?.getComponentsInChildren(Sprite) ?? [])
  return seen.every(({ frame, spriteFrame }) => frame === null || spriteFrame?.isReady)
}

function arrival(map: UIMapView, done: () => void): CutScene | undefined {
  beginStory(sighting)
  WorldMapManager.Instance.setMapFirstEneter(WorldMapFileId.Sky_Island)
  const overlay = overlayOf()
  if (!overlay) return undefined
  showFlight(map)
  const root = overlay.child('helicopterRoot')!
  const body = root.find('helicopterY/helicopter/helicopter_body')!
  const bobbing = root.child('helicopterY')!
  const steps: Step = [
    () => {
      body.getComponent(Helicopter)!.showCrew(true)
      body.getComponent(Helicopter)!.showFastRotate()
      shake(body)
      tween(bobbing).by(0.8, { y: 30 }, ease.sineInOut).by(0.8, { y: -30 }, ease.sineInOut).repeat().start()
      overlay.child('mask')!.opacity = 200
    },
    {
      together: [
        tween(overlay.child('mask')!).to(1, { opacity: 0 }, ease.sineIn),
        tween(root).to(4, { x: 20 }, ease.sineOut),
        tween(overlay.child('island')!).to(5, { scaleX: 1.1, scaleY: 1.1 }, ease.sineOut),
      ],
    },
    done,
  ]
  return { steps }
}

// Arrival above the clouds

/** Where the newcomers step out, from the middle of the pad. */
const places = { sailor: [-60, -80], heroine: [20, -95] } as const

function landing(map: UIMapView, done: () => void): CutScene | undefined {
  const overlay = overlayOf()
  const flyer = flyerOf(landed)
  if (!overlay || !flyer) return undefined
  const { prop, body, rotor } = flyer
  const drifting = prop.getComponent(MapDrifing)
  const { camera } = map
  const ground = prop.y
  const landingView = () => camera.mapToContent({ x: prop.x, y: ground + 60 })
  const people: Node[] = []
  const walkers = map.people?.walkers() ?? []
  const stepOut = (name: keyof typeof places): Step => ({
    decide: () => {
      const [x, y] = places[name]
      const person = name === 'heroine' ? heroineOf(map) : sailor()
      people.push(person)
      prop.parent!.addChild(person, prop.zIndex + 1)
      person.setPosition(prop.x + x * 0.4, ground + y + 50)
      person.opacity = 0
      const hops = tween(person).by(0.25, { y: 8 }, ease.sineOut).by(0.25, { y: -24 }, ease.sineIn)
      return { together: [tween(person).to(1.5, { opacity: 255, x: prop.x + x }), hops.repeat(3)] }
    },
  })

  const descent: Step = [
    0.75,
    tween(prop).to(2.25, { y: ground }, ease.sineOut),
    { together: [blownDust(prop, ground), 1] },
    () => rotor.showSlowRotate(),
    1,
    () => {
      rest(flyer)
      rotor.showCrew(false)
    },
    { together: [stepOut('sailor'), [1, stepOut('heroine')]] },
    0.5,
  ]
  const steps: Step = [
    () => {
      // Hides everybody who walks about, also the originals of those who land.
      hide(walkers)
      if (drifting) drifting.isOpenDrifing = false
      prop.y = ground + 1500
      rotor.showCrew(true)
      rotor.showFastRotate()
      shake(body)
      // The sky still covers the islands.
      camera.setMapScale(0.85)
      camera.lookAt({ x: prop.x, y: ground + 900 })
    },
    { run: (ready: () => void) => camera.prepareWay(landingView(), ready), limit: landLimit },
    {
      together: [
        tween(overlay).by(3, { y: 2000 }, ease.sineIn),
        {
          run: (arrived: () => void) => camera.moveTo(landingView(), arrived, 3),
        },
        descent,
      ],
    },
    () => WorldMapManager.Instance.setMapFirstEneter(WorldMapFileId.Sky_Island),
    done,
    // They stay while they talk.
    { decide: () => (talk() ? { event: GameEvent.DialogEnd, free: true } : []) },
    () => {
      const [x, y] = places.heroine
      map.people?.npcNvZhu?.landAt({ x: prop.x + x, y: ground + y })
      showAgain(walkers)
    },
    { decide: () => ({ together: people.map(person => tween(person).to(fadeSeconds, { opacity: 0 })) }) },
    // There is work to do here, and building the helicopter may have brought a new level.
    { decide: () => travelToWork(map) },
    () => map.afterBuilding(),
  ]
  return {
    steps,
    tidy() {
      for (const person of people) person.destroy()
      showAgain(walkers)
      prop.y = ground
      if (drifting) drifting.isOpenDrifing = true
      rest(flyer)
      rotor.showCrew(false)
    },
  }
}

function sailor(): Node {
  const node = new Node('sailor')
  node.setAnchor(0.5, 0)
  node.addComponent(Sprite).frame = 'atlas:map/flight/sailor'
  return node
}

/** A copy of the heroine, in the clothes that she wears. */
function heroineOf({ people }: UIMapView): Node {
  const node = new Node('heroine')
  const figure = people?.npcNvZhu?.spineNode1
  if (!figure) return node
  const copy = clone(figure)
  node.addChild(copy)
  const skin = copy.getComponentInChildren(NPCRoleSkin)
  skin?.setDirectionSkin(false)
  skin?.setSpineAnimation('model_nvzhu1_idle', true)
  return node
}

function hide(walkers: Node[]): void {
  for (const { view } of walkers) view.visible = false
}

/** Those who are still hidden fade in. */
function showAgain(walkers: Node[]): void {
  for (const walker of walkers) {
    if (!walker.isValid || walker.view.visible) continue
    walker.view.visible = true
    if (!walker.opacity) continue
    walker.opacity = 0
    tween(walker).to(fadeSeconds, { opacity: 255 }).start()
  }
}

function travelToWork(map: UIMapView): Step {
  const star = map.newestStar()
  return star ? { run: (done: () => void) => map.moveToStar(star.id, done, true), limit: 4 } : []
}

/** What the rotor blows away from the ground. */
function blownDust(prop: Node, ground: number): Step {
  return {
    decide: () => {
      const dust = new Node('gust')
      dust.addComponent(Sprite).frame = 'atlas:map/flight/gust'
      dust.setPosition(prop.x, ground - 10)
      dust.scale = 0.5
      prop.parent!.addChild(dust, prop.zIndex)
      return [
        tween(dust).to(0.9, { scaleX: 1.1, scaleY: 0.8, opacity: 0 }, ease.sineOut),
        () => dust.destroy(),
      ]
    },
  }
}
