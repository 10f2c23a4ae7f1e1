import { nameIn, type Names } from '../texts/names.ts';
import type { Exchange } from './router.ts';

/** Format of most responses to a request that changes something. */
export const accepted = (data: unknown = null, message: string | null = null) => ({
  vudoResponseStatus: 'OK',
  message,
  data,
});

export const refused = (message: string, data: unknown = null) => ({
  vudoResponseStatus: 'ERROR',
  message,
  data,
});

/** Returns a text in the language of the user's client. */
export function told({ query }: Exchange, names: Names): string {
  return nameIn(names, query.get('locale') ?? '');
}
