/*
 * Holds the fixed table of sports and their display texts in several languages. Each entry ties a
 * short code to a name, and the rest of the offer refers to a sport by that code alone: the rows
 * in competitions.ts begin with it. No competition row uses PL or ST, so these two entries have no
 * leagues of their own there. The table offers no lookup by code, so a reader has to search the
 * array.
 */
import type { LocalizedText } from '../texts/localized-text.ts';

/**
 * Codes must be distinct and compared as a whole, because some begin with others: B, B3, BB, BD,
 * BS and BV are six separate sports. The type is a plain string, so the compiler doesn't notice
 * when a code changes here but not in competitions.ts.
 */
export interface Sport {
  /** Code of the sport in all records of the offer. */
  readonly code: string;
  /**
   * The `ijekavian` text is added where that form differs from `sr`, as in "Odbojka na pesku" and
   * "Odbojka na pijesku". When a sport with such a name also has a `shortName`, both carry the
   * extra text.
   */
  readonly name: LocalizedText;
  /** For narrow columns, if the name is long. */
  readonly shortName?: LocalizedText;
}

/** Sports in display order. */
export const SPORTS: readonly Sport[] = [
  { code: 'S', name: { sr: 'Fudbal', en: 'Football', mk: 'Фудбал' } },
  { code: 'B', name: { sr: 'Košarka', en: 'Basketball', mk: 'Кошарка' } },
  { code: 'T', name: { sr: 'Tenis', en: 'Tennis', mk: 'Тенис' } },
  {
    code: 'H',
    name: { sr: 'Hokej na ledu', en: 'Ice hockey', mk: 'Хокеј на мраз' },
    shortName: { sr: 'Hokej', en: 'Hockey', mk: 'Хокеј' },
  },
  { code: 'HB', name: { sr: 'Rukomet', en: 'Handball', mk: 'Ракомет' } },
  { code: 'V', name: { sr: 'Odbojka', en: 'Volleyball', mk: 'Одбојка' } },
  {
    code: 'TT',
    name: { sr: 'Stoni tenis', en: 'Table tennis', mk: 'Пинг-понг' },
    shortName: { sr: 'St. tenis', en: 'T. tennis', mk: 'Пинг-понг' },
  },
  {
    code: 'ES',
    name: { sr: 'E-fudbal', en: 'E-football', mk: 'Е-фудбал' },
  },
  {
    code: 'EB',
    name: { sr: 'E-košarka', en: 'E-basketball', mk: 'Е-кошарка' },
  },
  {
    code: 'B3',
    name: { sr: 'Basket 3x3', en: 'Basketball 3x3', mk: 'Баскет 3x3' },
    shortName: { sr: 'Basket', en: '3x3', mk: 'Баскет' },
  },
  { code: 'FS', name: { sr: 'Futsal', en: 'Futsal', mk: 'Футсал' } },
  {
    code: 'W',
    name: { sr: 'Vaterpolo', en: 'Water polo', mk: 'Ватерполо' },
  },
  { code: 'BB', name: { sr: 'Bejzbol', en: 'Baseball', mk: 'Бејзбол' } },
  {
    code: 'FB',
    name: { sr: 'Američki fudbal', en: 'American football', mk: 'Американски фудбал' },
    shortName: { sr: 'Am. fudbal', en: 'Am. football', mk: 'Ам. фудбал' },
  },
  {
    code: 'BV',
    name: {
      sr: 'Odbojka na pesku',
      en: 'Beach volleyball',
      mk: 'Одбојка на песок',
      ijekavian: 'Odbojka na pijesku',
    },
    shortName: {
      sr: 'Odb. na pesku',
      en: 'Beach volley',
      mk: 'Одб. на песок',
      ijekavian: 'Odb. na pijesku',
    },
  },
  {
    code: 'BS',
    name: {
      sr: 'Fudbal na pesku',
      en: 'Beach soccer',
      mk: 'Фудбал на песок',
      ijekavian: 'Fudbal na pijesku',
    },
    shortName: {
      sr: 'Fud. na pesku',
      en: 'Beach soccer',
      mk: 'Фуд. на песок',
      ijekavian: 'Fud. na pijesku',
    },
  },
  { code: 'BD', name: { sr: 'Badminton', en: 'Badminton', mk: 'Бадминтон' } },
  { code: 'R', name: { sr: 'Ragbi', en: 'Rugby', mk: 'Рагби' } },
  { code: 'D', name: { sr: 'Pikado', en: 'Darts', mk: 'Пикадо' } },
  { code: 'SN', name: { sr: 'Snuker', en: 'Snooker', mk: 'Снукер' } },
  { code: 'CT', name: { sr: 'Kriket', en: 'Cricket', mk: 'Крикет' } },
  { code: 'MM', name: { sr: 'MMA', en: 'MMA', mk: 'ММА' } },
  { code: 'F1', name: { sr: 'Formula 1', en: 'Formula 1', mk: 'Формула 1' } },
  {
    code: 'CS',
    name: { sr: 'Counter-Strike', en: 'Counter-Strike', mk: 'Counter-Strike' },
    shortName: { sr: 'CS', en: 'CS', mk: 'CS' },
  },
  {
    code: 'LL',
    name: { sr: 'League of Legends', en: 'League of Legends', mk: 'League of Legends' },
    shortName: { sr: 'LoL', en: 'LoL', mk: 'LoL' },
  },
  { code: 'D2', name: { sr: 'Dota 2', en: 'Dota 2', mk: 'Dota 2' } },
  { code: 'PL', name: { sr: 'Igrači', en: 'Players', mk: 'Играчи' } },
  { code: 'ST', name: { sr: 'Statistika', en: 'Statistics', mk: 'Статистика' } },
];
