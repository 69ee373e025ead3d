import { assets } from '../../engine/assets/assets'
import { SkeletonData } from '../../engine/assets/types'
import type { Skeleton } from '../../engine/skeleton/Skeleton'
import { log } from '../log'
import { UIManager } from '../windows/UIManager'
import { LoaderManager } from './LoaderManager'

/** Plays the animations of figures and effects. */
export class SkeUtils {
  /** Plays an animation from its beginning. `onComplete` is called at its end or, with `loop`, each round. */
  static setAnimation(
    skeleton: Skeleton,
    name: string,
    loop = true,
    onComplete?: () => void,
    timeScale = 1,
  ): void {
    const isPlaying = skeleton.setAnimation(name, loop)
    skeleton.timeScale = timeScale
    skeleton.paused = false
    if (isPlaying) skeleton.track!.onComplete = onComplete ?? null
  }

  /** Gives a skeleton another figure, which is loaded first if need be, and plays one of its animations. */
  static loadAnimation(
    skeleton: Skeleton | null,
    bundleName: string,
    path: string,
    skin = 'default',
    name: string,
    loop = true,
    done?: () => void,
  ): void {
    if (!skeleton) {
      log.warn(`InitModeFail resPath:${path}`)
      return
    }
    const apply = (data: SkeletonData | null) => {
      if (!skeleton.isValid) return
      const { node } = skeleton
      node.active = true
      node.color = 0xffffff
      if (data) skeleton.data = data
      skeleton.skin = skin
      SkeUtils.setAnimation(skeleton, name, loop)
      done?.()
    }
    const loaded = assets.bundle(bundleName)?.get(path, SkeletonData)
    if (loaded && loaded === skeleton.skeletonData) {
      apply(null)
      return
    }
    UIManager.Instance.ShowLoading()
    LoaderManager.Instance.loadAsset(bundleName, path, SkeletonData, data => {
      UIManager.Instance.HideLoading()
      apply(data)
    })
  }

  /** The length of an animation in seconds; 0 if the figure doesn't have it. */
  static getAnimationTimeByName(skeleton: Skeleton, name: string): number {
    if (!skeleton.skeletonData) log.error('[ERROR SPINE ANIMATION] 无法获取获取动画状态>')
    return skeleton.durationOf(name)
  }
}
