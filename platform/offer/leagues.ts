import { type Names, nameIn } from '../texts/names.ts';
import { diceOf, shuffled } from './dice.ts';
import { SPORTS } from './sports.ts';
import { COMPETITIONS, type Competition } from './world/competitions.ts';
import { COUNTRIES, type Country } from './world/countries.ts';
import { sidesOf } from './world/sides.ts';

export interface League extends Competition {
  readonly id: number;
  readonly country: Country;
  /** Country and competition, as lists show them. */
  readonly fullName: Names;
  readonly shortName: string;
  /** Place in every list of leagues. */
  readonly order: number;
}

/** Every league of the offer, sport by sport in the order of the sports, the great ones first. */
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

/** The names of all who play in the league, in the order in which its rounds are drawn. */
export function sidesIn(league: League): readonly string[] {
  let sides = SIDES.get(league.id);
  if (!sides) {
    const dice = diceOf('sides', league.sport, league.country.code, league.name.en);
    sides = shuffled(sidesOf(league, league.country, dice), dice);
    SIDES.set(league.id, sides);
  }
  return sides;
}

/** A country is the league group of its leagues; ids of groups are never those of leagues. */
export function groupIdOf(country: Country): number {
  return 101 + COUNTRIES.indexOf(country);
}

/** Order, name, id and flag of the group. */
export function groupTokenOf(country: Country, language: string): string {
  const id = groupIdOf(country);
  return [id, nameIn(country.name, language), id, country.code].join('#');
}

function join(country: Names, competition: Names): Names {
  return {
    sr: `${country.sr} - ${competition.sr}`,
    en: `${country.en} - ${competition.en}`,
    mk: `${country.mk} - ${competition.mk}`,
    ijekavian: `${country.ijekavian ?? country.sr} - ${competition.ijekavian ?? competition.sr}`,
  };
}
