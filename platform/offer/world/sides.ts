/*
 * Makes up the participants of one competition in one country. The kind of participants selects
 * the method, and the names are combined from the lists of a region or of several regions. All
 * random choices use the caller's `dice` in sequence, so the same seed gives the same names only
 * while the number and order of the draws stay the same.
 */
import { type Random, pick, shuffled } from '../seeded-random.ts';
import type { Competition } from './competitions.ts';
import { COUNTRIES, type Country } from './countries.ts';
import { ESPORT_TEAMS, MASCOTS, NICKNAMES, REGIONS, type Region } from './regions.ts';

const CLUBS_IN_A_LEAGUE = 14;
const PLAYERS_IN_A_TOURNAMENT = 32;

/** Names of the participants in a competition of a country. */
export function createSides(
  { participants, division }: Competition,
  country: Country,
  dice: Random,
): readonly string[] {
  const region = REGIONS[country.region];
  const neighbours = COUNTRIES.filter((other) => other.region === country.region);
  // Leaves three ranks for each country of a region, one per division: the second division of MNE,
  // at position 1 in 'balkan', gets 1 + 3 * 1 = 4.
  const rank = division + 3 * neighbours.indexOf(country);
  switch (participants) {
    case 'clubs':
      return country.code === 'INT'
        ? shuffledRegions(dice).map((origin) => clubOf(origin, pick(origin.towns, dice), 0))
        : clubsOf(region, rank, dice);
    case 'women-clubs':
      return clubsOf(region, rank, dice).map((club) => `${club} (W)`);
    case 'youth-clubs': {
      const clubs = clubsOf(region, rank, dice);
      // Joins each club with the next one; the remainder links the last to the first.
      return clubs.map((club, i) => `${club} / ${clubs[(i + 1) % clubs.length]} U-19`);
    }
    case 'players':
      return peopleOf(PLAYERS_IN_A_TOURNAMENT, dice, (origin) => personOf(origin, false, dice));
    case 'women-players':
      return peopleOf(PLAYERS_IN_A_TOURNAMENT, dice, (origin) => personOf(origin, true, dice));
    case 'pairs':
      return peopleOf(PLAYERS_IN_A_TOURNAMENT / 2, dice, (origin) => {
        const [one, other] = shuffled(origin.surnames, dice);
        return `${one} / ${other}`;
      });
    case 'drivers':
      return peopleOf(20, dice, (origin) => personOf(origin, false, dice));
    case 'mascots':
      return MASCOTS.map((mascot, i) => `${region.towns[(i * 5 + rank) % region.towns.length]} ${mascot}`);
    case 'esport-teams':
      return ESPORT_TEAMS;
    case 'nicknames':
      return NICKNAMES.map((nickname, i) => {
        const origin = i % 2 ? region : REGIONS.english;
        return `${pick(origin.towns, dice)} (${nickname})`;
      });
  }
}

/** Returns a first name and a surname. In some regions women have other forms of surnames. */
export function personOf(region: Region, woman: boolean, dice: Random): string {
  const surnames = (woman && region.surnamesOfWomen) || region.surnames;
  return `${pick(woman ? region.women : region.men, dice)} ${pick(surnames, dice)}`;
}

/** Clubs of one country. With another `rank`, the towns have other clubs, so that no club plays in two leagues. */
function clubsOf(region: Region, rank: number, dice: Random): string[] {
  return shuffled(region.towns, dice)
    .slice(0, CLUBS_IN_A_LEAGUE)
    .map((town) => clubOf(region, town, rank));
}

function clubOf(region: Region, town: string, rank: number): string {
  // Liparica is at index 2, so rank 3 gives pattern (2 + 3) % 12 = 5, "Zvono Liparica". Rank 15
  // gives the same pattern and differs by the year, which works while ranks stay below twice the
  // number of patterns.
  const pattern = region.clubs[(region.towns.indexOf(town) + rank) % region.clubs.length]!;
  const name = pattern.replace('*', town);
  // There are more leagues than patterns, so the remaining clubs also have a year in their names.
  return rank < region.clubs.length ? name : `${name} 1919`;
}

function peopleOf(count: number, dice: Random, nameFrom: (origin: Region) => string): string[] {
  const names = new Set<string>();
  // The set ignores duplicates, so the loop draws again until there are `count` different names.
  while (names.size < count) names.add(nameFrom(pick(shuffledRegions(dice), dice)));
  return [...names];
}

function shuffledRegions(dice: Random): Region[] {
  // The set gives each region one entry, so 'balkan' with its seven countries is no likelier than
  // 'italian' with one.
  const names = shuffled([...new Set(COUNTRIES.map(({ region }) => region))], dice);
  return names.map((name) => REGIONS[name]);
}
