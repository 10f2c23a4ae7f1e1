import { Service } from '@angular/core';

/** The name under which all keys of the application stand in the web view's local storage. */
const STORE_NAME = 'korvan';

/** What must survive a restart: any JSON value by key. Null is a value like any other. */
@Service()
export class Storage {
  /** What the device refused to store holds until the next start. */
  private readonly refused = new Map<string, unknown>();

  async get<T>(key: string): Promise<T | null> {
    if (this.refused.has(key)) return this.refused.get(key) as T;
    try {
      const text = localStorage.getItem(this.fullKey(key));
      return text === null ? null : (JSON.parse(text) as T);
    } catch (error) {
      console.warn(`The stored "${key}" cannot be read`, error);
      return null;
    }
  }

  /** Rejects when the device stores nothing; `get` gives the value all the same. */
  async set(key: string, value: unknown): Promise<void> {
    this.refused.set(key, value ?? null);
    localStorage.setItem(this.fullKey(key), JSON.stringify(value ?? null));
    this.refused.delete(key);
  }

  async remove(key: string): Promise<void> {
    this.refused.delete(key);
    localStorage.removeItem(this.fullKey(key));
  }

  /** Says which of these keys another tab of this browser has given a new value. */
  onOtherTab(keys: readonly string[], changed: (key: string) => void): void {
    window.addEventListener('storage', (event) => {
      const key = keys.find((one) => this.fullKey(one) === event.key);
      if (key) changed(key);
    });
  }

  private fullKey(key: string): string {
    return `${STORE_NAME}/${key}`;
  }
}
