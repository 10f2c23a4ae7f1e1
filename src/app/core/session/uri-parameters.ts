import { HttpParams } from '@angular/common/http';
import { UriParameterCodec } from './uri-parameter-codec';

/** For a post whose body is `uriParameters`. */
export const FORM_HEADERS = { 'Content-Type': 'application/x-www-form-urlencoded; charset=UTF-8' };

type Value = string | number | boolean;

/** The fields of a form or of a query, in their order. Only null leaves one out: an empty text is a value. */
export function uriParameters(fields: Readonly<Record<string, Value | null | undefined>>): HttpParams {
  const given = Object.entries(fields).filter((field): field is [string, Value] => field[1] != null);
  return new HttpParams({ encoder: new UriParameterCodec(), fromObject: Object.fromEntries(given) });
}
