/*
 * Registers the routes that deliver toolbars and the two lookups that go with them. Toolbars name
 * sports and leagues only by code or id, so a client sends those back to learn which can be bet on
 * and what they are called. Both lookups skip unknown values without an error, so an answer may
 * hold fewer entries than the request.
 */
import { LEAGUES } from '../offer/leagues.ts';
import { SPORTS } from '../offer/sports.ts';
import type { Platform } from '../platform.ts';
import { type LocalizedText, translate } from '../texts/localized-text.ts';
import { TOOLBAR_NAMES, toolbar } from './toolbars.ts';

interface CaptionRequest {
  readonly sports: readonly string[];
  readonly leagues: readonly { readonly leagueCode: string }[];
}

interface OfferedRequest {
  readonly sportTypes: readonly string[];
  readonly leagueIds: readonly number[];
}

const SPORT_NAMES = new Map(SPORTS.map(({ code, name }) => [code, name]));
/**
 * Keyed by string, because requests carry league codes as strings although the ids are numbers.
 */
const LEAGUE_NAMES = new Map(LEAGUES.map(({ id, fullName }) => [String(id), fullName]));

export function registerToolbars({ edition, offer, rest, vudo }: Platform): void {
  for (const name of TOOLBAR_NAMES) {
    // The first language of the edition is used only if `locale` is absent; any other value is
    // passed on as it is.
    vudo.get(`/get${name}ResourceId.json`, ({ query }) =>
      toolbar(name, query.get('locale') ?? edition.languages[0]!, edition),
    );
  }

  /** Returns those sports and leagues of a toolbar that can currently be bet on. */
  rest.post('/offer/:language/isExistSportsAndLeagues', ({ json }) => {
    const { sportTypes, leagueIds } = json<OfferedRequest>();
    // Read once, so that sports and leagues are judged by the same fixtures.
    const fixtures = offer.open();
    const sports = new Set(fixtures.map(({ league }) => league.sport));
    const leagues = new Set(fixtures.map(({ league }) => league.id));
    // Filtering the request keeps its order: ['S', 'no such'] becomes ['S'] while football has an
    // open match.
    return {
      sportTypes: sportTypes.filter((code) => sports.has(code)),
      leagueIds: leagueIds.filter((id) => leagues.has(id)),
    };
  });

  /** Returns the names of sports and leagues, because toolbars refer to them by code. */
  rest.post('/translate/:language/getTranslatedSportsAndLeagues', ({ params, json }) => {
    const { sports, leagues } = json<CaptionRequest>();
    const language = params['language']!;
    return {
      sports: namesByCode(SPORT_NAMES, sports, language),
      leagues: namesByCode(
        LEAGUE_NAMES,
        leagues.map(({ leagueCode }) => leagueCode),
        language,
      ),
    };
  });
}

function namesByCode(known: ReadonlyMap<string, LocalizedText>, codes: readonly string[], language: string) {
  // Unknown codes have to go first, since the `!` below relies on each remaining code having a
  // name.
  const found = codes.filter((code) => known.has(code));
  return Object.fromEntries(found.map((code) => [code, translate(known.get(code)!, language)]));
}
