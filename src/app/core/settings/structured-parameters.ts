/**
 * Parsers for parameters that contain a structure in a single text: "#" separates items, ";" fields. All are
 * pure functions; the current time is passed as an argument.
 */

interface BonusTable {
  readonly maxMatches: number;
  readonly rows: readonly { readonly matches: number; readonly percent: number }[];
}

/** "3#1#5#2#7#3#10": bonuses for up to 3 matches: 5 % for 1 match, 7 % for 2, 10 % for 3. */
export function parseBonusTable(text: string): BonusTable {
  const [maxMatches = NaN, ...numbers] = text.split('#').map(Number);
  const rows = [];
  for (let i = 0; i + 1 < numbers.length; i += 2) {
    rows.push({ matches: numbers[i]!, percent: numbers[i + 1]! });
  }
  return { maxMatches, rows };
}

/** Percentages above 0 by number of matches. */
export function bonusPercents(text: string | null | undefined): Map<number, number> {
  if (!text?.includes('#')) return new Map();
  const rows = parseBonusTable(text).rows.filter((row) => row.percent > 0);
  return new Map(rows.map((row) => [row.matches, row.percent]));
}

/**
 * "1#0;18;20;10": enabled, and 10 % every day from 18:00 until 20:00. Day 0 means every day. There can be no
 * rule for Sundays alone, as Sunday is day 0 in JavaScript.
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

/** "1;5000#2;1000": maximum payout by risk level. */
export function parseRiskLevelPayouts(text: string): Map<number, number> {
  const items = text.split('#').map((item) => item.split(';'));
  const complete = items.filter((item) => item.length === 2);
  return new Map(complete.map(([level, amount]) => [Number(level), Number(amount)]));
}

/** "key@value@…;key@value@…". */
export function parseTokenMap(text: string): Map<string, string> {
  return new Map(tokenItems(text).map(([key, value]) => [key!, value ?? '']));
}

/** "key@value@sr->srp,en->eng;…": a provider's names for the languages, by key. */
export function parseTokenLanguageMap(text: string): Map<string, Map<string, string>> {
  const result = new Map<string, Map<string, string>>();
  for (const [key, , languages] of tokenItems(text)) {
    if (languages === undefined) continue;
    const withoutPadding = languages.replaceAll(/\s*(,|->)\s*/g, '$1');
    result.set(key!, parsePairs(withoutPadding, ',', '->'));
  }
  return result;
}

/** With the separators "#" and ":", reads "sr:Igra#en:Game". Leaves out pairs without a key or a value. */
export function parsePairs(text: string, pairSeparator: string, valueSeparator: string): Map<string, string> {
  const pairs = text.split(pairSeparator).map((pair) => pair.split(valueSeparator));
  return new Map(pairs.filter(([key, value]) => key && value) as [string, string][]);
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
    const [keys = '', ...rest] = item.split('@');
    const value = rest.join('@');
    if (!value) continue;
    for (const key of keys.split(',').filter(Boolean)) result.set(key.trim(), value);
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
