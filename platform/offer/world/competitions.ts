/*
 * Defines which competitions exist, in which countries, and what kind of participants they have.
 * The data is written as compact rows, which are expanded once, when the module loads, into the
 * exported objects. The division isn't part of a row but follows from the name constant used in
 * it. One object stands for the competition in all its countries; createSides in sides.ts then
 * makes the participants for one country at a time.
 */
import type { LocalizedText } from '../../texts/localized-text.ts';

/**
 * Selects the branch of createSides that makes up the names, so a new kind needs a case there.
 * squadOf also compares with 'women-clubs' to choose women's names for the players.
 */
export type Participants =
  | 'clubs'
  | 'women-clubs'
  | 'youth-clubs'
  | 'players'
  | 'women-players'
  | 'pairs'
  | 'mascots'
  | 'esport-teams'
  | 'nicknames'
  | 'drivers';

export interface Competition {
  /**
   * Has to equal a `code` in SPORTS; as a plain string it isn't checked by the compiler.
   */
  readonly sport: string;
  readonly name: LocalizedText;
  /** Codes of the countries that have this competition. */
  readonly countries: readonly string[];
  readonly participants: Participants;
  /** 1 is the highest. Its matches are the top matches, and most of them are announced earlier. */
  readonly tier: 1 | 2 | 3;
  /** 0 is the first division. Every division has its own clubs; cups use those of the first. */
  readonly division: number;
  /** Matches take place around the clock. */
  readonly isAroundTheClock?: true;
  /** Code of the tag under which the league is promoted. */
  readonly tag?: string;
}

/**
 * Codes are separated by exactly one space, since the rows are split at single spaces and a double
 * one would give an empty code. INT is in neither this list nor WORLD, so international
 * competitions name it themselves.
 */
const EUROPE =
  'SRB ENG ESP ITA GER FRA MNE BIH MKD CRO SLO GRE CYP TUR POR NED BEL AUT SUI SCO IRL POL CZE SVK HUN ROU BUL SWE NOR DEN FIN';
const WORLD = `${EUROPE} BRA ARG CHI COL MEX USA JPN KOR CHN AUS`;

const FIRST: LocalizedText = { sr: '1. liga', en: 'First League', mk: '1. лига' };
const SECOND: LocalizedText = { sr: '2. liga', en: 'Second League', mk: '2. лига' };
const REGIONAL: LocalizedText = { sr: 'Regionalna liga', en: 'Regional League', mk: 'Регионална лига' };
const CUP: LocalizedText = { sr: 'Kup', en: 'Cup', mk: 'Куп' };
const WOMEN: LocalizedText = { sr: '1. liga, žene', en: 'First League, women', mk: '1. лига, жени' };
const YOUTH: LocalizedText = {
  sr: 'Omladinska liga, kvalifikacije za završni turnir',
  en: 'Youth League, qualification for the final tournament',
  mk: 'Младинска лига, квалификации за завршниот турнир',
};
const CONTINENTAL: LocalizedText = { sr: 'Kup kontinenta', en: 'Continental Cup', mk: 'Куп на континентот' };
const MEN_SINGLES: LocalizedText = { sr: 'Turnir, muškarci', en: 'Tournament, men', mk: 'Турнир, мажи' };
const WOMEN_SINGLES: LocalizedText = { sr: 'Turnir, žene', en: 'Tournament, women', mk: 'Турнир, жени' };
const DOUBLES: LocalizedText = { sr: 'Turnir, parovi', en: 'Tournament, doubles', mk: 'Турнир, парови' };
const NON_STOP: LocalizedText = { sr: 'Non-stop liga', en: 'Non-Stop League', mk: 'Нон-стоп лига' };
/**
 * The name doesn't decide the hours of play. Table tennis uses this one without
 * `isAroundTheClock`, while the 3x3 and beach rows set the flag.
 */
const MASTERS: LocalizedText = { sr: 'Masters serija', en: 'Masters Series', mk: 'Мастерс серија' };
const OPEN: LocalizedText = { sr: 'Otvoreno prvenstvo', en: 'Open Championship', mk: 'Отворено првенство' };
const FIGHT_NIGHT: LocalizedText = { sr: 'Veče borbi', en: 'Fight Night', mk: 'Вечер на борби' };
const RACE: LocalizedText = { sr: 'Trka', en: 'Race', mk: 'Трка' };

/**
 * The keys are the constants themselves, compared by identity. A row with a new object of the same
 * text would miss the map and fall back to division 0. Values must stay below 3, because
 * createSides adds the division to 3 times the country's position: a division 3 in one country
 * would get the same rank as division 0 in the next one of its region.
 */
const DIVISIONS = new Map([
  [SECOND, 1],
  [REGIONAL, 2],
]);

type Row = readonly [
  sport: string,
  name: LocalizedText,
  countries: string,
  participants: Participants,
  tier: 1 | 2 | 3,
  more?: { readonly isAroundTheClock?: true; readonly tag?: string },
];

/**
 * The same sport and name can fill several rows when the tier differs by country: football's first
 * league is tier 1 in SRB and tier 2 in MNE. Such rows share no country, so a country has one tier
 * for each of them.
 */
const ROWS: readonly Row[] = [
  ['S', CONTINENTAL, 'INT', 'clubs', 1, { tag: 'EURO_NIGHTS' }],
  ['S', FIRST, 'SRB ENG ESP ITA GER FRA POR NED GRE TUR BRA ARG', 'clubs', 1],
  [
    'S',
    FIRST,
    'MNE BIH MKD CRO SLO CYP BEL AUT SUI SCO IRL POL CZE SVK HUN ROU BUL SWE NOR DEN FIN',
    'clubs',
    2,
  ],
  ['S', FIRST, 'CHI COL MEX USA JPN KOR CHN AUS', 'clubs', 2],
  ['S', SECOND, WORLD, 'clubs', 3],
  ['S', CUP, 'SRB ENG ESP ITA GER FRA MNE BIH MKD CRO', 'clubs', 2, { tag: 'CUP_WEEK' }],
  ['S', WOMEN, 'ENG ESP ITA GER FRA SWE NOR BRA USA AUS', 'women-clubs', 3],
  ['S', REGIONAL, 'SRB BIH GER ITA ESP POL BRA ARG MEX USA JPN AUS', 'clubs', 3],
  ['S', YOUTH, 'SRB BIH GER ENG', 'youth-clubs', 3],
  ['B', CONTINENTAL, 'INT', 'clubs', 1, { tag: 'EURO_NIGHTS' }],
  ['B', FIRST, 'SRB ESP ITA GRE TUR GER FRA USA', 'clubs', 1],
  ['B', FIRST, 'MNE BIH MKD CRO SLO POL BRA ARG AUS CHN JPN KOR MEX', 'clubs', 2],
  ['B', WOMEN, 'SRB ESP FRA USA AUS JPN', 'women-clubs', 3],
  ['B', CUP, 'SRB ESP ITA', 'clubs', 2, { tag: 'CUP_WEEK' }],
  ['T', MEN_SINGLES, 'SRB ENG ESP ITA FRA AUS', 'players', 1],
  ['T', WOMEN_SINGLES, 'GER CZE CHN USA', 'women-players', 1],
  ['T', MEN_SINGLES, 'BRA CHI MEX KOR JPN TUR', 'players', 3],
  ['T', WOMEN_SINGLES, 'COL SVK ROU', 'women-players', 3],
  ['T', DOUBLES, 'ESP AUS USA', 'pairs', 3],
  ['H', FIRST, 'CZE SWE FIN USA', 'clubs', 1],
  ['H', FIRST, 'SVK GER SUI AUT NOR DEN', 'clubs', 2],
  ['H', SECOND, 'CZE SWE FIN USA', 'clubs', 3],
  ['HB', FIRST, 'SRB MKD GER FRA ESP DEN', 'clubs', 1],
  ['HB', FIRST, 'MNE BIH CRO SLO HUN POL NOR SWE', 'clubs', 2],
  ['V', FIRST, 'SRB ITA POL TUR', 'clubs', 1],
  ['V', FIRST, 'MNE SLO GER FRA GRE BRA JPN KOR', 'clubs', 2],
  ['V', WOMEN, 'SRB ITA TUR BRA JPN CHN', 'women-clubs', 2],
  ['TT', NON_STOP, 'CZE POL INT', 'players', 3, { isAroundTheClock: true }],
  ['TT', MASTERS, 'CHN GER', 'players', 2],
  ['ES', NON_STOP, 'INT ENG ESP ITA', 'nicknames', 3, { isAroundTheClock: true }],
  ['EB', NON_STOP, 'INT USA', 'nicknames', 3, { isAroundTheClock: true }],
  ['B3', MASTERS, 'INT SRB', 'clubs', 2, { isAroundTheClock: true }],
  ['FS', FIRST, 'SRB ESP ITA POR BRA CRO', 'clubs', 2],
  ['W', FIRST, 'SRB MNE CRO ITA GRE HUN', 'clubs', 1],
  ['BB', FIRST, 'USA JPN KOR', 'mascots', 1],
  ['BB', SECOND, 'USA', 'mascots', 3],
  ['FB', FIRST, 'USA', 'mascots', 1],
  ['FB', SECOND, 'USA GER', 'mascots', 3],
  ['BV', MASTERS, 'BRA AUS INT', 'pairs', 2, { isAroundTheClock: true }],
  ['BS', MASTERS, 'BRA POR INT', 'clubs', 3, { isAroundTheClock: true }],
  ['BD', OPEN, 'DEN CHN INT', 'players', 2],
  ['R', FIRST, 'ENG FRA IRL AUS', 'clubs', 2],
  ['D', MASTERS, 'ENG NED GER', 'players', 2],
  ['SN', OPEN, 'ENG CHN', 'players', 2],
  ['CT', FIRST, 'ENG AUS', 'clubs', 2],
  ['MM', FIGHT_NIGHT, 'INT USA', 'players', 2],
  ['F1', RACE, 'ITA ESP JPN', 'drivers', 1],
  ['CS', MASTERS, 'INT POL', 'esport-teams', 2, { isAroundTheClock: true }],
  ['LL', FIRST, 'INT KOR', 'esport-teams', 2, { isAroundTheClock: true }],
  ['D2', MASTERS, 'INT CHN', 'esport-teams', 2, { isAroundTheClock: true }],
];

/**
 * The basketball cup row with 'SRB ESP ITA' becomes three country codes, division 0 and the tag
 * CUP_WEEK. Where a row has no `more`, spreading `undefined` adds nothing, so the optional fields
 * are absent instead of false.
 */
export const COMPETITIONS: readonly Competition[] = ROWS.map(
  ([sport, name, countries, participants, tier, more]) => ({
    sport,
    name,
    countries: countries.split(' '),
    participants,
    tier,
    division: DIVISIONS.get(name) ?? 0,
    ...more,
  }),
);
