/**
 * Readers of parameters that hold a structure in one text: "#" separates items, ";" fields.
 * Each gives the same result for the same text; the clock comes in as an argument.
 */

interface BonusTable {
  readonly mostMatches: number;
  readonly rows: readonly { readonly matches: number; readonly percent: number }[];
}

/** "3#1#5#2#7#3#10": bonuses up to 3 matches; 1 match 5 %, 2 matches 7 %, 3 matches 10 %. */
export function parseBonusTable(text: string): BonusTable {
  const [mostMatches = NaN, ...numbers] = text.split('#').map(Number);
  const rows = [];
  for (let i = 0; i + 1 < numbers.length; i += 2) {
    rows.push({ matches: numbers[i]!, percent: numbers[i + 1]! });
  }
  return { mostMatches, rows };
}

/** Percents above 0 by number of matches. */
export function bonusPercents(text: string | null | undefined): Map<number, number> {
  if (!text?.includes('#')) return new Map();
  const rows = parseBonusTable(text).rows.filter((row) => row.percent > 0);
  return new Map(rows.map((row) => [row.matches, row.percent]));
}

/**
 * "1#0;18;20;10": switched on; every day from 18 to before 20 o'clock 10 %. Day 0 is every day,
 * which leaves Sunday (0 by the calendar) without a rule of its own.
 */
export function happyHourPercent(text: string, platformTime: Date): number {
  const [flag, ...rules] = text.split('#');
  if (Number(flag) === 0) return 0;
  const weekday = platformTime.getDay();
  const hour = platformTime.getHours();
  for (const rule of rules) {
    const [day, from, to, percent] = rule.split(';').map(Number);
    const dayMatches = day === 0 || day === weekday;
    if (dayMatches && from! <= hour && hour < to!) return percent!;
  }
  return 0;
}

/** "1;5000#2;1000": the maximum payout by risk level. */
export function parseRiskLevelPayouts(text: string): Map<number, number> {
  const items = text.split('#').map((item) => item.split(';'));
  return new Map(items.filter((item) => item.length === 2).map(([level, amount]) => [+level!, +amount!]));
}

/** "key@value@…;key@value@…". */
export function parseTokenMap(text: string): Map<string, string> {
  return new Map(tokenItems(text).map(([key, value]) => [key!, value ?? '']));
}

/** "key@value@sr->srp,en->eng;…": how a provider names the languages, by key. */
export function parseTokenLanguageMap(text: string): Map<string, Map<string, string>> {
  const result = new Map<string, Map<string, string>>();
  for (const [key, , languages] of tokenItems(text)) {
    if (languages === undefined) continue;
    const pairs = languages
      .split(',')
      .map((pair) => pair.split('->').map((code) => code.trim()))
      .filter(([from, to]) => from && to);
    result.set(key!, new Map(pairs as [string, string][]));
  }
  return result;
}

export interface JackpotBanner {
  readonly active: boolean;
  readonly orderNumber: number | null;
}

/** "EGT@true:2#FAZI@false:". */
export function parseJackpotBanners(text: string): Map<string, JackpotBanner> {
  const banners = new Map<string, JackpotBanner>();
  for (const item of text.split('#')) {
    const [name, setting] = item.split('@');
    if (setting === undefined) continue;
    const [flag, order] = setting.split(':');
    banners.set(name!, { active: flag !== 'false', orderNumber: order ? Number(order) : null });
  }
  return banners;
}

/** "7,8@addressA;9@addressB": one value for several keys. */
export function parseSharedValueMap(text: string): Map<string, string> {
  const result = new Map<string, string>();
  for (const item of text.split(';')) {
    const at = item.indexOf('@');
    const keys = item.slice(0, Math.max(at, 0)).split(',').filter(Boolean);
    const value = item.slice(at + 1);
    if (at > 0 && value) keys.forEach((key) => result.set(key.trim(), value));
  }
  return result;
}

function tokenItems(text: string): string[][] {
  return text
    .split(';')
    .map((item) => item.trim())
    .filter(Boolean)
    .map((item) => item.split('@').map((field) => field.trim()));
}
