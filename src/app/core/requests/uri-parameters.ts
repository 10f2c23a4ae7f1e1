import { type HttpParameterCodec, HttpParams } from '@angular/common/http';
import { UriParameterCodec } from './uri-parameter-codec';

type Value = string | number | boolean | readonly (string | number | boolean)[];

/** Fields of a form or a query. A list is sent as one parameter per value. */
export type Fields = Readonly<Record<string, Value | null | undefined>>;

/** Keeps the order of the fields. Only `null` and `undefined` are left out; an empty string is sent. */
export function uriParameters(
  fields: Fields,
  encoder: HttpParameterCodec = new UriParameterCodec(),
): HttpParams {
  const given = Object.entries(fields).filter((field): field is [string, Value] => field[1] != null);
  return new HttpParams({ encoder, fromObject: Object.fromEntries(given) });
}
