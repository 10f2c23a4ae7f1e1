import { translate, type LocalizedText } from '../texts/localized-text.ts';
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
export function translateFor({ query }: Exchange, text: LocalizedText): string {
  return translate(text, query.get('locale') ?? '');
}
