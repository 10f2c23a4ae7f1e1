import { type LocalizedText, localizedText } from '../texts/localized-text.ts';
import { seededRandom } from './seeded-random.ts';
import { DAY, type Fixture, idAndCodeOf } from './fixture.ts';
import { squadOf } from './squads.ts';

interface Duel {
  /** "PL" compares two players, "ST" the statistics of both teams. */
  readonly sport: 'PL' | 'ST';
  readonly statistic: LocalizedText;
  /** Expected count for each side. */
  readonly expected: number;
}

/** Duels within a super match, by sport. */
export const DUELS: Readonly<Record<string, readonly Duel[]>> = {
  S: [
    {
      sport: 'PL',
      statistic: localizedText('Šutevi u okvir', 'Shots on target', 'Удари во рамка'),
      expected: 1.6,
    },
    {
      sport: 'PL',
      statistic: localizedText('Golovi i asistencije', 'Goals and assists', 'Голови и асистенции'),
      expected: 0.8,
    },
    { sport: 'PL', statistic: localizedText('Faulovi', 'Fouls', 'Фаули'), expected: 1.9 },
    { sport: 'ST', statistic: localizedText('Korneri', 'Corners', 'Корнери'), expected: 5 },
    { sport: 'ST', statistic: localizedText('Ofsajdi', 'Offsides', 'Офсајди'), expected: 2.1 },
    { sport: 'ST', statistic: localizedText('Šutevi', 'Shots', 'Удари'), expected: 12 },
  ],
  B: [
    {
      sport: 'PL',
      statistic: localizedText('Poeni igrača', 'Points of a player', 'Поени на играч'),
      expected: 16,
    },
    {
      sport: 'PL',
      statistic: localizedText('Skokovi igrača', 'Rebounds of a player', 'Скокови на играч'),
      expected: 6.5,
    },
    {
      sport: 'PL',
      statistic: localizedText('Asistencije igrača', 'Assists of a player', 'Асистенции на играч'),
      expected: 4.4,
    },
    { sport: 'ST', statistic: localizedText('Trojke', 'Three-pointers', 'Тројки'), expected: 9.5 },
    {
      sport: 'ST',
      statistic: localizedText('Izgubljene lopte', 'Turnovers', 'Изгубени топки'),
      expected: 12.5,
    },
  ],
};

/** Numbers below this one are for the ordinary matches of a day, the rest for the duels of its super matches. */
const FIRST_NUMBER = 7000;
const NUMBERS_OF_A_MATCH = 10;

/** Returns the duels of a super match. `index` is its index among the super matches of the day. */
export function duelsOf(match: Fixture, index: number): readonly Fixture[] {
  const day = Math.floor(match.kickOff / DAY);
  const dice = seededRandom('duels', match.id);
  const [home, away] = [squadOf(match.home, match.league), squadOf(match.away, match.league)];
  return (DUELS[match.sport] ?? []).map(({ sport, statistic, expected }, i) => ({
    ...match,
    ...idAndCodeOf(day, FIRST_NUMBER + index * NUMBERS_OF_A_MATCH + i),
    sport,
    league: { ...match.league, fullName: statistic },
    ...(sport === 'PL' && { home: home[i]!, away: away[i]! }),
    edge: 2 * dice() - 1,
    // By the rules of duels each side scores once on average, so the factor is the expected count.
    tempo: expected,
    isTop: false,
    hasBonusTip: false,
    isSuper: false,
    partOf: match,
  }));
}
