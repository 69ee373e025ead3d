import { JsonAsset } from '../../engine/assets/types'
import { LoaderManager } from '../assets/LoaderManager'
import { log } from '../log'

/** Texts by group and name. */
type Phrases = Record<string, Record<string, string> | undefined>

const languages = ['zh', 'en']
/** The phrases of all languages, the chosen one first. */
let tables: Phrases[] = []

/** Loads the phrases of all languages. What the chosen one lacks comes from the others. */
export function loadPhrases(language: string, done?: () => void): void {
  const order = [language, ...languages.filter(other => other !== language)]
  const paths = order.map(name => `language/${name}`)
  LoaderManager.Instance.loadAssets('resources', paths, JsonAsset, found => {
    tables = paths.map(path => (found?.get(path)?.json ?? {}) as Phrases)
    done?.()
  })
}

/** The phrase of a key such as "common.adSucc". Players never see a key: a phrase that is missing is empty. */
export function phrase(key: string): string {
  const [group, name] = key.split('.') as [string, string]
  const text = tables.map(table => table[group]?.[name]).find(text => text !== undefined)
  if (text === undefined) log.error('There is no phrase', key)
  return text ?? ''
}
