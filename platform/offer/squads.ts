import { seededRandom } from './seeded-random.ts';
import type { League } from './leagues.ts';
import { REGIONS } from './world/regions.ts';
import { personOf } from './world/sides.ts';

const NAMED_PLAYERS = 11;

/** Players of a club that can be bet on, the best scorer first. */
export function squadOf(club: string, { country, participants }: League): readonly string[] {
  const dice = seededRandom('squad', club);
  const players = new Set<string>();
  while (players.size < NAMED_PLAYERS) {
    players.add(personOf(REGIONS[country.region], participants === 'women-clubs', dice));
  }
  return [...players];
}
