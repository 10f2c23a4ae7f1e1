/**
 * Field types of the records that are stored on the device. A record becomes an object with the listed fields in
 * their order; fields without a value or with a wrong type are left out. A map becomes a list of { key, value },
 * and its keys keep their type.
 */
export type StoredField =
  | 'number'
  | 'text'
  | 'flag'
  | 'numbers'
  | 'object'
  | { readonly mapOf: () => StoredShape<object>; readonly key: 'number' | 'text' };

export interface StoredShape<T extends object> {
  readonly create: () => T;
  readonly fields: Readonly<Record<string, StoredField>>;
}

type Entry = { readonly key: unknown; readonly value: unknown };

export function toStored<T extends object>(record: T, shape: StoredShape<T>): Record<string, unknown> {
  const stored: Record<string, unknown> = {};
  for (const [name, field] of Object.entries(shape.fields)) {
    const value = (record as Record<string, unknown>)[name];
    if (typeof field === 'string') {
      if (hasType(value, field)) stored[name] = value;
    } else if (value instanceof Map) {
      stored[name] = Array.from(value, ([key, entry]) => ({ key, value: toStored(entry, field.mapOf()) }));
    }
  }
  return stored;
}

/** Throws if the value is no such record. Skips map entries that can't be read. */
export function fromStored<T extends object>(stored: unknown, shape: StoredShape<T>): T {
  if (!hasType(stored, 'object')) throw new Error('No stored record');
  const record = shape.create();
  for (const [name, field] of Object.entries(shape.fields)) {
    const value = (stored as Record<string, unknown>)[name];
    if (value == null) continue;
    if (typeof field === 'string') {
      if (hasType(value, field)) Object.assign(record, { [name]: value });
    } else {
      Object.assign(record, { [name]: readMap(value, field.mapOf(), field.key) });
    }
  }
  return record;
}

function readMap(stored: unknown, shape: StoredShape<object>, key: 'number' | 'text'): Map<unknown, object> {
  if (!Array.isArray(stored)) throw new Error('No stored map');
  const map = new Map<unknown, object>();
  for (const entry of stored as Entry[]) {
    try {
      if (!hasType(entry?.key, key)) throw new Error('No key');
      map.set(entry.key, fromStored(entry.value, shape));
    } catch (error) {
      console.error('Could not read a stored entry:', error);
    }
  }
  return map;
}

function hasType(value: unknown, type: Exclude<StoredField, object>): boolean {
  switch (type) {
    case 'number':
      return Number.isFinite(value);
    case 'text':
      return typeof value === 'string';
    case 'flag':
      return typeof value === 'boolean';
    case 'numbers':
      return Array.isArray(value) && value.every(Number.isFinite);
    case 'object':
      return typeof value === 'object' && value !== null && !Array.isArray(value);
  }
}
