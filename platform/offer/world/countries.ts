/*
 * Lists the countries of the offer with their names, region and time offset. Short rows are turned
 * into objects once, when the module loads. The region links a country to the name lists in
 * regions.ts, and sides.ts reads the list both to find countries of the same region and to collect
 * the regions in use. INT is an entry like the others, with a region and an offset, but
 * createSides treats its clubs differently.
 */
import type { LocalizedText } from '../../texts/localized-text.ts';
import type { RegionName } from './regions.ts';

export interface Country {
  /** Three letters. The short names of its leagues begin with them. */
  readonly code: string;
  readonly name: LocalizedText;
  /**
   * Several countries can share a region and thus its towns and people: POR and BRA both use
   * 'portuguese'. Their clubs are kept apart by the rank that createSides computes.
   */
  readonly region: RegionName;
  /** Offset from UTC in hours, used to avoid kick-offs at night. */
  readonly hours: number;
}

/**
 * `ijekavian` comes last so that a row can leave it out; GER has it, because "Njemačka" differs
 * from "Nemačka".
 */
type Row = readonly [
  code: string,
  region: RegionName,
  hours: number,
  sr: string,
  en: string,
  mk: string,
  ijekavian?: string,
];

/** In display order. */
const ROWS: readonly Row[] = [
  ['SRB', 'balkan', 1, 'Srbija', 'Serbia', 'Србија'],
  ['ENG', 'english', 0, 'Engleska', 'England', 'Англија'],
  ['ESP', 'spanish', 1, 'Španija', 'Spain', 'Шпанија'],
  ['ITA', 'italian', 1, 'Italija', 'Italy', 'Италија'],
  ['GER', 'german', 1, 'Nemačka', 'Germany', 'Германија', 'Njemačka'],
  ['FRA', 'french', 1, 'Francuska', 'France', 'Франција'],
  ['MNE', 'balkan', 1, 'Crna Gora', 'Montenegro', 'Црна Гора'],
  ['BIH', 'balkan', 1, 'Bosna i Hercegovina', 'Bosnia and Herzegovina', 'Босна и Херцеговина'],
  ['MKD', 'balkan', 1, 'Severna Makedonija', 'North Macedonia', 'Северна Македонија', 'Sjeverna Makedonija'],
  ['CRO', 'balkan', 1, 'Hrvatska', 'Croatia', 'Хрватска'],
  ['SLO', 'balkan', 1, 'Slovenija', 'Slovenia', 'Словенија'],
  ['GRE', 'hellenic', 2, 'Grčka', 'Greece', 'Грција'],
  ['CYP', 'hellenic', 2, 'Kipar', 'Cyprus', 'Кипар'],
  ['TUR', 'anatolian', 3, 'Turska', 'Türkiye', 'Турција'],
  ['POR', 'portuguese', 0, 'Portugal', 'Portugal', 'Португалија'],
  ['NED', 'german', 1, 'Holandija', 'Netherlands', 'Холандија'],
  ['BEL', 'french', 1, 'Belgija', 'Belgium', 'Белгија'],
  ['AUT', 'german', 1, 'Austrija', 'Austria', 'Австрија'],
  ['SUI', 'german', 1, 'Švajcarska', 'Switzerland', 'Швајцарија', 'Švicarska'],
  ['SCO', 'english', 0, 'Škotska', 'Scotland', 'Шкотска'],
  ['IRL', 'english', 0, 'Irska', 'Ireland', 'Ирска'],
  ['POL', 'slavic', 1, 'Poljska', 'Poland', 'Полска'],
  ['CZE', 'slavic', 1, 'Češka', 'Czechia', 'Чешка'],
  ['SVK', 'slavic', 1, 'Slovačka', 'Slovakia', 'Словачка'],
  ['HUN', 'carpathian', 1, 'Mađarska', 'Hungary', 'Унгарија'],
  ['ROU', 'carpathian', 2, 'Rumunija', 'Romania', 'Романија'],
  ['BUL', 'carpathian', 2, 'Bugarska', 'Bulgaria', 'Бугарија'],
  ['SWE', 'nordic', 1, 'Švedska', 'Sweden', 'Шведска'],
  ['NOR', 'nordic', 1, 'Norveška', 'Norway', 'Норвешка'],
  ['DEN', 'nordic', 1, 'Danska', 'Denmark', 'Данска'],
  ['FIN', 'nordic', 2, 'Finska', 'Finland', 'Финска'],
  ['BRA', 'portuguese', -3, 'Brazil', 'Brazil', 'Бразил'],
  ['ARG', 'spanish', -3, 'Argentina', 'Argentina', 'Аргентина'],
  ['CHI', 'spanish', -3, 'Čile', 'Chile', 'Чиле'],
  ['COL', 'spanish', -5, 'Kolumbija', 'Colombia', 'Колумбија'],
  ['MEX', 'spanish', -6, 'Meksiko', 'Mexico', 'Мексико'],
  ['USA', 'english', -6, 'SAD', 'USA', 'САД'],
  ['JPN', 'oriental', 9, 'Japan', 'Japan', 'Јапонија'],
  ['KOR', 'oriental', 9, 'Južna Koreja', 'South Korea', 'Јужна Кореја'],
  ['CHN', 'oriental', 8, 'Kina', 'China', 'Кина'],
  ['AUS', 'english', 10, 'Australija', 'Australia', 'Австралија'],
  ['INT', 'balkan', 1, 'Međunarodni', 'International', 'Меѓународни'],
];

/**
 * The order affects more than the display. createSides takes the position of a country among those
 * of its region, so moving BRA before POR would change the club names of both. It finds the
 * position by identity, so it needs the objects from this array; a copy would give -1.
 */
export const COUNTRIES: readonly Country[] = ROWS.map(([code, region, hours, sr, en, mk, ijekavian]) => ({
  code,
  region,
  hours,
  name: { sr, en, mk, ijekavian },
}));
