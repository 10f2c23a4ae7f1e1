import { routeSegments } from '../../../src/app/routing/route-segments.ts';
import type { Edition } from '../../editions/edition.ts';
import type { Exchange } from '../../http/router.ts';

/** Returns the client's page, in the user's language, to which a gateway redirects after a payment. */
export function clientPage(
  { header, query }: Exchange,
  { defaultLanguage, properties }: Edition,
  page: 'asoft-payment' | 'card-payment',
): string {
  const language = query.get('locale') ?? defaultLanguage;
  const words = routeSegments(language, properties.instanceCode);
  const path = ['bank-payin', page].map((segment) => words?.get(segment) ?? segment);
  return `http://${header('host')}/${[language, ...path].join('/')}`;
}
