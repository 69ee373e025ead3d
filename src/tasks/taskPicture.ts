import { SpriteFrame } from '../engine/assets/types'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { MapManager } from '../world/MapManager'
import { WorldMapManager } from '../world/WorldMapManager'
import type { Task } from './taskRows'

type OnPicture = (picture: SpriteFrame, width: number, height: number) => void

const side = 90

/** Finds what stands for a building task, and how large it is shown: its own picture, or the thing that it builds. */
export function findTaskPicture(task: Task, done: OnPicture): void {
  if (!task.icon) {
    findArt(task, done)
    return
  }
  load(task.icon, picture => {
    if (picture) done(picture, side, side)
    else findArt(task, done)
  })
}

/** Finds how the place looks before anything is built. */
export function findOldPicture({ icon }: Task, done: (picture: SpriteFrame) => void): void {
  if (icon) load(`${icon}_before`, picture => picture && done(picture))
}

function findArt(task: Task, done: OnPicture): void {
  LoaderManager.Instance.loadAssetByUuid('atlas', artOf(task), SpriteFrame, art => {
    if (!art) {
      load('icon_jiesuo', picture => picture && done(picture, 60.8, 83.2))
      return
    }
    const scale = side / Math.max(art.width, art.height)
    done(art, art.width * scale, art.height * scale)
  })
}

function load(name: string, done: (picture: SpriteFrame | null) => void): void {
  LoaderManager.Instance.loadAsset('atlas', `task/icon/${name}`, SpriteFrame, done, undefined, true)
}

/** The asset id of the first thing that the task builds, or else clears away; "" when its map hasn't been read. */
function artOf({ mapShowId, mapHideId, worldMapArea }: Task): string {
  const map = MapManager.Instance
  const [first = 0] = [...mapShowId, ...mapHideId]
  const name = map.getCurrentMapData(first)?.itemId ?? ''
  const ids = map.spriteCache[WorldMapManager.Instance.getMapIdFormArea(worldMapArea)]
  return ids?.[name]?.replace('??', '') ?? ''
}
