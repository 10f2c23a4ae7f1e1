import { signal } from '@angular/core';
import { BehaviorSubject, Subject } from 'rxjs';
import type { Storage } from '../../core/session/storage';

/** Converts one kind of favourites to and from its stored form. */
export interface StorageFormat<T> {
  /** `stored` is `null` if nothing is stored or it can't be parsed. */
  read(stored: unknown): T;
  write(favorites: T): unknown;
}

/**
 * One kind of favourites, held in memory and written to the storage as a whole on every change. Changes made
 * before the storage was read are visible at once, and are applied again to the stored favourites.
 */
export class StoredFavorites<T> {
  readonly changed = new Subject<void>();
  /** `true` once the storage has been read. */
  readonly ready = new BehaviorSubject(false);

  private favorites: T;
  private readonly version = signal(0);
  private pendingEdits: ((value: T) => void)[] | null = [];

  constructor(
    private readonly storage: Storage,
    private readonly key: string,
    private readonly format: StorageFormat<T>,
  ) {
    this.favorites = format.read(null);
    storage.onChangeInOtherTab([key], () => void this.load().then(() => this.changed.next()));
  }

  /** Reads a signal, so templates, `computed` and `effect` follow the changes. */
  get value(): T {
    this.version();
    return this.favorites;
  }

  change(edit: (value: T) => void): void {
    edit(this.favorites);
    this.version.update((version) => version + 1);
    if (this.pendingEdits) this.pendingEdits.push(edit);
    else this.save();
    this.changed.next();
  }

  /** Returns whether anything was stored. */
  async load(normalise?: (value: T) => void): Promise<boolean> {
    const stored = await this.storage.get(this.key);
    const pendingEdits = this.pendingEdits ?? [];
    this.favorites = this.format.read(stored);
    this.pendingEdits = null;
    normalise?.(this.favorites);
    pendingEdits.forEach((edit) => edit(this.favorites));
    this.version.update((version) => version + 1);
    if (pendingEdits.length || (normalise && stored !== null)) this.save();
    this.ready.next(true);
    return stored !== null;
  }

  private save(): void {
    this.storage
      .set(this.key, this.format.write(this.favorites))
      .catch((error) => console.warn(`Could not store the favourites "${this.key}":`, error));
  }
}
