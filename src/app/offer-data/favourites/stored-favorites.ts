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
  value: T;
  readonly changed = new Subject<void>();
  /** Turns true once the store has been read. */
  readonly ready = new BehaviorSubject(false);

  private early: ((value: T) => void)[] | null = [];

  constructor(
    private readonly storage: Storage,
    private readonly key: string,
    private readonly form: StoredForm<T>,
  ) {
    this.value = form.read(null);
    storage.onOtherTab([key], () => void this.load().then(() => this.changed.next()));
  }

  change(edit: (value: T) => void): void {
    edit(this.value);
    if (this.early) this.early.push(edit);
    else this.save();
    this.changed.next();
  }

  /** Tells whether anything was stored. */
  async load(normalise?: (value: T) => void): Promise<boolean> {
    const stored = await this.storage.get(this.key);
    const early = this.early ?? [];
    this.value = this.form.read(stored);
    this.early = null;
    normalise?.(this.value);
    early.forEach((edit) => edit(this.value));
    if (early.length || (normalise && stored !== null)) this.save();
    this.ready.next(true);
    return stored !== null;
  }

  private save(): void {
    this.storage
      .set(this.key, this.form.write(this.value))
      .catch((error) => console.warn(`The favourites "${this.key}" could not be stored:`, error));
  }
}
