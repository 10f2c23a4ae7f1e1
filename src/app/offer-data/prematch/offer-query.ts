import { HttpParams } from '@angular/common/http';

type Value = string | number | null | undefined;

/** Adds the parameters that have a value, in the given order. 0 counts as no value. */
export function queryOf(values: Readonly<Record<string, Value>>, params = new HttpParams()): HttpParams {
  return Object.entries(values).reduce(
    (query, [key, value]) => (value ? query.append(key, value) : query),
    params,
  );
}
