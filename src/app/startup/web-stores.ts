const STORES = ['localStorage', 'sessionStorage'] as const;

/**
 * A browser may refuse its stores (blocked cookies, a foreign frame) or be out of room for them. What the
 * application keeps there then holds for this visit, instead of every read and write failing.
 */
export function mendWebStores(window: Window): void {
  for (const name of STORES) {
    const store = attempt(() => window[name]);
    const isWritable = attempt(() => {
      store!.setItem('korvan/probe', 'x'.repeat(1000));
      store!.removeItem('korvan/probe');
      return true;
    });
    if (!isWritable)
      Object.defineProperty(window, name, { value: new VisitStore(store), configurable: true });
  }
}

/** A store in memory; whatever the real one still takes goes there as well. */
class VisitStore implements Storage {
  private readonly items = new Map<string, string>();
  private readonly store: Storage | null;

  constructor(store: Storage | null) {
    this.store = store;
    for (const [key, value] of Object.entries(store ?? {})) this.items.set(key, value);
  }

  get length(): number {
    return this.items.size;
  }

  key(index: number): string | null {
    return [...this.items.keys()][index] ?? null;
  }

  getItem(key: string): string | null {
    return this.items.get(key) ?? null;
  }

  setItem(key: string, value: string): void {
    this.items.set(key, String(value));
    // The old value must not come back with the next visit.
    attempt(() => this.store?.removeItem(key));
    attempt(() => this.store?.setItem(key, value));
  }

  removeItem(key: string): void {
    this.items.delete(key);
    attempt(() => this.store?.removeItem(key));
  }

  clear(): void {
    this.items.clear();
    attempt(() => this.store?.clear());
  }
}

function attempt<T>(access: () => T): T | null {
  try {
    return access();
  } catch {
    return null;
  }
}
