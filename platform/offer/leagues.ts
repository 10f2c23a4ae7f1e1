import { type LocalizedText, translate } from '../texts/localized-text.ts';
import { seededRandom, shuffled } from './seeded-random.ts';
import { SPORTS } from './sports.ts';
import { COMPETITIONS, type Competition } from './world/competitions.ts';
import { COUNTRIES, type Country } from './world/countries.ts';
import { createSides } from './world/sides.ts';

export interface League extends Competition {
  readonly id: number;
  readonly country: Country;
  /** Country and competition, as shown in lists. */
  readonly fullName: LocalizedText;
  readonly shortName: string;
  /** Sort position in lists of leagues. */
  readonly order: number;
}

/** All leagues, ordered by sport and then by tier. */
export const LEAGUES: readonly League[] = SPORTS.flatMap(({ code: sport }) =>
  COMPETITIONS.filter((competition) => competition.sport === sport)
    .flatMap((competition) =>
      competition.countries.map((code) => ({
        competition,
        country: COUNTRIES.find((country) => country.code === code)!,
      })),
    )
    .toSorted((a, b) => a.competition.tier - b.competition.tier),
).map(({ competition, country }, i) => ({
  ...competition,
  country,
  id: 1001 + i,
  order: i + 1,
  fullName: join(country.name, competition.name),
  shortName: `${country.code} ${competition.name.en.replaceAll(/[^A-Z]/g, '')}${competition.tier}`,
}));

const SIDES = new Map<number, readonly string[]>();

/** Names of the league's teams or players, in the order from which the pairs of each round are drawn. */
export function sidesIn(league: League): readonly string[] {
  let sides = SIDES.get(league.id);
  if (!sides) {
    const dice = seededRandom('sides', league.sport, league.country.code, league.name.en);
    sides = shuffled(createSides(league, league.country, dice), dice);
    SIDES.set(league.id, sides);
  }
  return sides;
}

/** Each country is a league group. Ids of groups and leagues don't overlap. */
export function groupIdOf(country: Country): number {
  return 101 + COUNTRIES.indexOf(country);
}

/** Format: "order#name#id#flag", with the id as the order. */
export function groupTokenOf(country: Country, language: string): string {
  const id = groupIdOf(country);
  return [id, translate(country.name, language), id, country.code].join('#');
}

function join(country: LocalizedText, competition: LocalizedText): LocalizedText {
  return {
    sr: `${country.sr} - ${competition.sr}`,
    en: `${country.en} - ${competition.en}`,
    mk: `${country.mk} - ${competition.mk}`,
    ijekavian: `${country.ijekavian ?? country.sr} - ${competition.ijekavian ?? competition.sr}`,
  };
}
