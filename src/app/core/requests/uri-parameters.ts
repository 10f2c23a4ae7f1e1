import { type HttpParameterCodec, HttpParams } from '@angular/common/http';
import { UriParameterCodec } from './uri-parameter-codec';

type Value = string | number | boolean | readonly (string | number | boolean)[];

/** The fields of a form or of a query; a list is sent as its key once for each value. */
export type Fields = Readonly<Record<string, Value | null | undefined>>;

/** In the order of the fields. Only null leaves one out: an empty text is a value. */
export function uriParameters(
  fields: Fields,
  encoder: HttpParameterCodec = new UriParameterCodec(),
): HttpParams {
  const given = Object.entries(fields).filter((field): field is [string, Value] => field[1] != null);
  return new HttpParams({ encoder, fromObject: Object.fromEntries(given) });
}
