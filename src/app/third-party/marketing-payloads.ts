import { dayOf } from '../core/texts/day-of';
import { SPORTRADAR_STATUS } from './parties/sportradar-sports';

/** The data of a pre-match match that marketing events use. */
export interface MarketingMatch {
  readonly id: number | string;
  readonly home: string;
  readonly away: string;
  readonly kickOffTime: number;
  readonly status?: number | null;
  readonly leagueName: string;
  readonly sport: string;
  readonly odds?: Readonly<Record<string, number | string>> | null;
}

export interface MarketingGame {
  readonly externalGameID?: string | null;
  readonly gameName: string;
  readonly provider: string;
  readonly type: { readonly desc?: string };
}

/** Drops fields that are empty, zero or missing, and converts the rest to strings. */
export function nonEmptyAsStrings(fields: Readonly<Record<string, unknown>>): Record<string, string> {
  const known = Object.entries(fields).filter(([, value]) => !!value);
  return Object.fromEntries(known.map(([key, value]) => [key, String(value)]));
}

/** Unlike the function of the same name in `core/settings`, ignores case and converts only these currencies. */
export function convertCurrency(currency: string): string {
  const known: Record<string, string> = { EUR: 'EUR', DIN: 'RSD', KM: 'BAM' };
  return known[currency.toUpperCase()] ?? currency;
}

/** Returns a local time like "2025-03-05T20:45+01:00". The offset of UTC is written "-00:00". */
export function getTimeFormat(time: number): string {
  const date = new Date(time);
  const offset = -date.getTimezoneOffset();
  const zone = `${offset > 0 ? '+' : '-'}${pad(Math.trunc(offset / 60))}:${pad(offset % 60)}`;
  return `${dayOf(time)}T${pad(date.getHours())}:${pad(date.getMinutes())}${zone}`;
}

export function matchPayload(match: MarketingMatch, sport: string, language: string) {
  const odd = (tipType: string) => {
    const value = match.odds?.[tipType];
    return value == null || value === '' ? '' : String(Number(value));
  };
  return {
    sportsEvent: {
      match_id: String(match.id),
      sr_match_id: '',
      team_home_name: match.home,
      team_home_name_short: '',
      team_home_logo: '',
      team_away_name: match.away,
      team_away_name_short: '',
      team_away_logo: '',
      scheduled: getTimeFormat(match.kickOffTime),
      status: SPORTRADAR_STATUS[match.status ?? -1] ?? '',
      tournament_name: match.leagueName,
      sport,
      ...(match.odds && { odds_home: odd('1'), odds_draw: odd('2'), odds_away: odd('3') }),
      language,
    },
  };
}

/** Adds the origin to the platform's own image paths, because the vendor shows the images on other sites. */
export function gamePayload(game: MarketingGame, image: string | undefined, origin: string) {
  const address = image?.startsWith('/vudo/') ? origin + image : image;
  return {
    casinoEvent: {
      game: {
        id: game.externalGameID,
        name: game.gameName,
        category: game.type.desc,
        ...(address && { image: address }),
        provider: { id: game.provider, game: game.externalGameID },
      },
      event: { type: 'page_view' },
      version: '1-0-0',
    },
  };
}

function pad(value: number): string {
  return String(Math.abs(value)).padStart(2, '0');
}
