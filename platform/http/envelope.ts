import { nameIn, type Names } from '../texts/names.ts';
import type { Exchange } from './router.ts';

/** The envelope of most answers to a wish. */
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

/** A text for the user, in the language that his client asks for. */
export function told({ query }: Exchange, names: Names): string {
  return nameIn(names, query.get('locale') ?? '');
}
