import { Service } from '@angular/core';

/** Prefix of all the application's keys in local storage. */
const KEY_PREFIX = 'korvan';

/** Stores JSON values on the device, so that they are still there after a restart. `null` is a valid value. */
@Service()
export class Storage {
  /** Values that the device refused to store. They are kept until the next start. */
  private readonly unsavedValues = new Map<string, unknown>();

  async get<T>(key: string): Promise<T | null> {
    if (this.unsavedValues.has(key)) return this.unsavedValues.get(key) as T;
    try {
      const text = localStorage.getItem(this.fullKey(key));
      return text === null ? null : (JSON.parse(text) as T);
    } catch (error) {
      console.warn(`Could not read the stored "${key}":`, error);
      return null;
    }
  }

  /** Rejects if the device can't store the value. `get` returns it anyway. */
  async set(key: string, value: unknown): Promise<void> {
    this.unsavedValues.set(key, value ?? null);
    localStorage.setItem(this.fullKey(key), JSON.stringify(value ?? null));
    this.unsavedValues.delete(key);
  }

  async remove(key: string): Promise<void> {
    this.unsavedValues.delete(key);
    localStorage.removeItem(this.fullKey(key));
  }

  /** Calls back with the key when another tab changes the value of one of these keys. */
  onChangeInOtherTab(keys: readonly string[], changed: (key: string) => void): void {
    window.addEventListener('storage', (event) => {
      const key = keys.find((one) => this.fullKey(one) === event.key);
      if (key) changed(key);
    });
  }

  private fullKey(key: string): string {
    return `${KEY_PREFIX}/${key}`;
  }
}
