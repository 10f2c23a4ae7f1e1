import { SPORTS } from '../offer/sports.ts';
import type { Platform } from '../platform.ts';
import { nameIn } from '../texts/names.ts';
import { TOOLBAR_NAMES, toolbar } from './toolbars.ts';

interface CaptionRequest {
  readonly sports: readonly string[];
  readonly leagues: readonly { readonly leagueCode: string }[];
}

export function registerToolbars({ edition, rest, vudo }: Platform): void {
  for (const name of TOOLBAR_NAMES) {
    vudo.get(`/get${name}ResourceId.json`, ({ query }) =>
      toolbar(name, query.get('locale') ?? edition.languages[0]!),
    );
  }

  /** What the offer calls the sports and leagues that toolbars name by their codes. */
  rest.post('/translate/:language/getTranslatedSportsAndLeagues', ({ params, json }) => {
    const { sports } = json<CaptionRequest>();
    const known = SPORTS.filter(({ code }) => sports.includes(code));
    return {
      sports: Object.fromEntries(known.map(({ code, name }) => [code, nameIn(name, params['language']!)])),
      leagues: {},
    };
  });
}
