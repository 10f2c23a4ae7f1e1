import { signal } from '@angular/core';
import { BehaviorSubject, Subject } from 'rxjs';
import type { Storage } from '../../core/session/storage';

/** How one kind of favourites is kept on the device. */
export interface StoredForm<T> {
  /** Gets null where nothing, or nothing legible, is stored. */
  read(stored: unknown): T;
  write(favorites: T): unknown;
}

/**
 * One kind of favourites. Memory is the truth and goes to the store whole at every change. What is changed
 * before the store has been read shows at once, and is done again on what the store held.
 */
export class StoredFavorites<T> {
  readonly changed = new Subject<void>();
  /** Turns true once the store has been read. */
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

  /** Can be followed: whoever asks in a template or a signal is asked again after every change. */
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

  /** Tells whether anything was stored. */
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
