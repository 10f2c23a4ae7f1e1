const STORES = ['localStorage', 'sessionStorage'] as const;

/**
 * Replaces local or session storage by a store in memory if the browser blocks it (without cookies, or in the
 * iframe of another site) or if it is full. Values are then kept until the page is closed, and reads and writes
 * don't fail.
 */
export function replaceBlockedStorage(window: Window): void {
  for (const name of STORES) {
    const store = tryOrNull(() => window[name]);
    const isWritable = tryOrNull(() => {
      store!.setItem('korvan/probe', 'x'.repeat(1000));
      store!.removeItem('korvan/probe');
      return true;
    });
    if (!isWritable)
      Object.defineProperty(window, name, { value: new MemoryStorage(store), configurable: true });
  }
}

/** Keeps values in memory, and also in the browser's store as far as that accepts them. */
class MemoryStorage implements Storage {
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
    // Otherwise the old value would be back on the next visit.
    tryOrNull(() => this.store?.removeItem(key));
    tryOrNull(() => this.store?.setItem(key, value));
  }

  removeItem(key: string): void {
    this.items.delete(key);
    tryOrNull(() => this.store?.removeItem(key));
  }

  clear(): void {
    this.items.clear();
    tryOrNull(() => this.store?.clear());
  }
}

function tryOrNull<T>(access: () => T): T | null {
  try {
    return access();
  } catch {
    return null;
  }
}
