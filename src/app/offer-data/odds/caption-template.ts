import { hasSpecifiers, specifiersOf } from './special-value';

export interface CaptionNames {
  readonly home?: string | null;
  readonly away?: string | null;
  readonly league?: string | null;
}

/** Differences between the captions of the pre-match offer and those of the live offer. */
export interface CaptionDialect {
  /** "{:hcp}" and "{hcp:}" show a handicap as a score, such as "0:1". */
  readonly scores: boolean;
  /** "{+x}" adds a "+" to text too, not only to positive numbers. */
  readonly plusBeforeText: boolean;
  /** "%s" inserts specifiers too, unformatted: "total=2.5". */
  readonly rawSpecifiers: boolean;
}

export const PREMATCH_CAPTIONS: CaptionDialect = {
  scores: true,
  plusBeforeText: false,
  rawSpecifiers: true,
};
export const LIVE_CAPTIONS: CaptionDialect = { scores: false, plusBeforeText: true, rawSpecifiers: false };

/**
 * Fills in a template. Without a line, only the names are filled in. Only the first occurrence of each
 * placeholder for a name is replaced.
 */
export function fillCaption(
  template: string | null | undefined,
  line: string | null | undefined,
  { home, away, league }: CaptionNames,
  dialect: CaptionDialect,
): string | null {
  if (!template) return null;
  // Most captions are plain text, and a list has thousands of them, so skip the rest for those.
  if (!/[$%{}(]/.test(template)) return template;
  const named = replaceFirst(template, [
    ['$h', home],
    ['$a', away],
    ['{$competitor1}', home],
    ['{$competitor2}', away],
    ['$l', league],
  ]);
  if (!line) return named;

  const specifiers = specifiersOf(line);
  const filled = named.split('{').map((part) => {
    const [token, text] = part.split('}');
    return text === undefined ? part : tokenText(token!, specifiers, dialect) + text;
  });
  return replaceFirst(filled.join(''), [
    ['%s', hasSpecifiers(line) && !dialect.rawSpecifiers ? '' : line],
    ['()', ''],
  ]);
}

function replaceFirst(
  text: string,
  values: readonly (readonly [string, string | null | undefined])[],
): string {
  return values.reduce((filled, [token, value]) => filled.replace(token, () => value ?? ''), text);
}

function tokenText(token: string, specifiers: Map<string, string>, dialect: CaptionDialect): string {
  const valueOf = (name: string) => specifiers.get(name) ?? '';
  if (token === '$event') return valueOf('event');
  if (token === '%player') return valueOf('player');
  if (token.startsWith('!')) return `${valueText(token.slice(1), valueOf, dialect)}.`;
  return valueText(token, valueOf, dialect);
}

function valueText(token: string, valueOf: (name: string) => string, dialect: CaptionDialect): string {
  if (dialect.scores && token.startsWith(':')) return scoreText(valueOf(token.slice(1)), 'away');
  if (dialect.scores && token.endsWith(':')) return scoreText(valueOf(token.slice(0, -1)), 'home');
  if (token.startsWith('+')) return withPlus(valueOf(token.slice(1)), dialect.plusBeforeText);
  if (token.startsWith('-')) return negatedText(valueOf(token.slice(1)));
  const sum = /^\((.*?)((?:[+-][\d.]+)*)\)$/.exec(token);
  return sum ? sumText(valueOf(sum[1]!), sum[2]!.match(/[+-][\d.]+/g) ?? []) : valueOf(token);
}

function withPlus(value: string, plusBeforeText: boolean): string {
  const number = parseDecimal(value);
  const hasPlus = number === null ? plusBeforeText && value !== '' : number > 0;
  return hasPlus ? `+${value}` : value;
}

function negatedText(value: string): string {
  const number = parseDecimal(value);
  return number === null ? value : withPlus(formatDecimal(-number), false);
}

/** Adds terms such as "+1" to a value. An empty value counts as 0. */
function sumText(value: string, terms: readonly string[]): string {
  const number = value === '' ? 0 : parseDecimal(value);
  if (number === null || !terms.length) return value;
  return formatDecimal(terms.reduce((sum, term) => sum + Number(term), number));
}

/** Shows a handicap as the score at the start. If it is positive, `side` has the goals, else the other side. */
function scoreText(handicap: string, side: 'home' | 'away'): string {
  const number = parseDecimal(handicap);
  if (number === null) return handicap;
  const goals = number < 0 ? formatDecimal(-number) : handicap;
  return (side === 'home') === number >= 0 ? `${goals}:0` : `0:${goals}`;
}

function parseDecimal(text: string): number | null {
  return /^[+-]?(\d+\.?\d*|\.\d+)$/.test(text) ? Number(text) : null;
}

/** Leaves out trailing zeros and floating-point errors such as in 0.30000000000000004. */
function formatDecimal(number: number): string {
  return String(Number(number.toFixed(6)));
}
