import { SectionStorage } from '../framework/save/SectionStorage'
import { completeRecord } from './completeRecord'

/** A manager with a section of its own in the save, which it writes whole after every change. */
export abstract class SavedSection<T> {
  /** The section's name in the storage of the device. */
  protected abstract readonly key: string
  private record?: T

  /** What a new player starts with. */
  protected abstract fresh(): T

  get newRecord(): T {
    return this.fresh()
  }

  protected get data(): T {
    this.record ??= this.fresh()
    return this.record
  }
  protected set data(record: T) {
    this.record = record
  }

  /** Takes the stored section, or begins a new one. */
  init(stored: T | null | undefined): void {
    this.data = this.completed(stored)
    this.saveData()
  }

  /** What the stored section lacks, because an older version or a fault wrote it, is as for a new player. */
  protected completed(stored: Partial<T> | null | undefined): T {
    return completeRecord(stored, this.fresh())
  }

  getData(): T {
    return this.data
  }

  resetData(): void {
    this.data = this.fresh()
    this.saveData()
  }

  saveData(): void {
    SectionStorage.Instance.setLocalStorage(this.key, this.data)
  }
}
