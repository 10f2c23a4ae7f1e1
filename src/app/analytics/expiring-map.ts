interface Expiring {
  /** The time after which the record is deleted, in milliseconds since the epoch. */
  readonly ttl: number;
}

/** Stores records by key in `localStorage` until they expire. */
export class ExpiringMap<T extends Expiring> {
  private records = new Map<string, T>();
  private readonly storageKey: string;

  constructor(storageKey: string) {
    this.storageKey = storageKey;
  }

  load(): void {
    try {
      this.records = new Map(JSON.parse(localStorage.getItem(this.storageKey) ?? '[]'));
    } catch {
      this.records = new Map();
    }
  }

  get(key: string): T | undefined {
    return this.records.get(key);
  }

  set(key: string, record: T): void {
    this.records.set(key, record);
    this.save();
  }

  delete(key: string): void {
    this.records.delete(key);
    this.save();
  }

  private save(): void {
    const now = Date.now();
    for (const [key, { ttl }] of this.records) if (ttl < now) this.records.delete(key);
    try {
      localStorage.setItem(this.storageKey, JSON.stringify([...this.records]));
    } catch (error) {
      console.warn(`Could not store "${this.storageKey}":`, error);
    }
  }
}
