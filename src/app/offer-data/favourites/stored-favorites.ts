import { signal } from '@angular/core';
import { BehaviorSubject, Subject } from 'rxjs';
import type { Storage } from '../../core/session/storage';

/** Converts one kind of favourites to and from its stored form. */
export interface StoredForm<T> {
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

  private held: T;
  private readonly edition = signal(0);
  private early: ((value: T) => void)[] | null = [];

  constructor(
    private readonly storage: Storage,
    private readonly key: string,
    private readonly form: StoredForm<T>,
  ) {
    this.held = form.read(null);
    storage.onOtherTab([key], () => void this.load().then(() => this.changed.next()));
  }

  /** Reads a signal, so templates, `computed` and `effect` follow the changes. */
  get value(): T {
    this.edition();
    return this.held;
  }

  change(edit: (value: T) => void): void {
    edit(this.held);
    this.edition.update((edition) => edition + 1);
    if (this.early) this.early.push(edit);
    else this.save();
    this.changed.next();
  }

  /** Returns whether anything was stored. */
  async load(normalise?: (value: T) => void): Promise<boolean> {
    const stored = await this.storage.get(this.key);
    const early = this.early ?? [];
    this.held = this.form.read(stored);
    this.early = null;
    normalise?.(this.held);
    early.forEach((edit) => edit(this.held));
    this.edition.update((edition) => edition + 1);
    if (early.length || (normalise && stored !== null)) this.save();
    this.ready.next(true);
    return stored !== null;
  }

  private save(): void {
    this.storage
      .set(this.key, this.form.write(this.held))
      .catch((error) => console.warn(`The favourites "${this.key}" could not be stored:`, error));
  }
}
