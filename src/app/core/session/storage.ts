import { Service } from '@angular/core';

/** The name under which all keys of the application stand in the web view's local storage. */
const STORE_NAME = 'korvan';

/** What must survive a restart: any JSON value by key. Null is a value like any other. */
@Service()
export class Storage {
  async get<T>(key: string): Promise<T | null> {
    try {
      const text = localStorage.getItem(this.fullKey(key));
      return text === null ? null : (JSON.parse(text) as T);
    } catch (error) {
      console.warn(`The stored "${key}" cannot be read`, error);
      return null;
    }
  }

  async set(key: string, value: unknown): Promise<void> {
    localStorage.setItem(this.fullKey(key), JSON.stringify(value ?? null));
  }

  async remove(key: string): Promise<void> {
    localStorage.removeItem(this.fullKey(key));
  }

  private fullKey(key: string): string {
    return `${STORE_NAME}/${key}`;
  }
}
