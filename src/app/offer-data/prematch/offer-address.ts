import { HttpParams } from '@angular/common/http';

type Value = string | number | null | undefined;

/** Adds the keys that have a value, in the order written; 0 is none. */
export function queryOf(values: Readonly<Record<string, Value>>, params = new HttpParams()): HttpParams {
  return Object.entries(values).reduce(
    (query, [key, value]) => (value ? query.append(key, value) : query),
    params,
  );
}
