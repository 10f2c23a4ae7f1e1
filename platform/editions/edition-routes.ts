import type { Router } from '../http/router.ts';
import type { Platform } from '../platform.ts';

/** What a client reads before its first screen. */
export function registerEdition(root: Router, { edition, parameters, sessions, vudo, rest }: Platform): void {
  root.get('/properties', () => edition.properties);

  vudo.get('/parametersData.json', (exchange) => parameters.valuesFor(sessions.accountOf(exchange)));
  vudo.get('/iParameters.json', () => edition.instanceParameters);
  vudo.get('/isAllowedAccess.json', () => ({ vudoResponseStatus: 'OK' }));
  rest.get('/offer/:language/languages', () => edition.languages);
}
