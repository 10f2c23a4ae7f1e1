import type { Router } from '../http/router.ts';
import type { Platform } from '../platform.ts';

/** What a client reads before its first screen. */
export function registerEdition(root: Router, { edition, vudo, rest }: Platform): void {
  root.get('/properties', () => edition.properties);

  vudo.get('/parametersData.json', () => {
    const entries = Object.entries(edition.serverParameters);
    return {
      parameterTypeMap: Object.fromEntries(
        entries.map(([name, [type]], i) => [parameterKey(i), { name, type }]),
      ),
      parameterValueMap: Object.fromEntries(
        entries.map(([name, [, value]]) => [name, { value, level: 'ROOT' }]),
      ),
    };
  });
  vudo.get('/iParameters.json', () => edition.instanceParameters);
  vudo.get('/isAllowedAccess.json', () => ({ vudoResponseStatus: 'OK' }));
  rest.get('/offer/:language/languages', () => edition.languages);
}

/** Pushed changes name a parameter by a key that is not its name. */
function parameterKey(index: number): string {
  return `P${1000 + index}`;
}
