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
  const filled = named.split('{').map((piece) => {
    const [token, text] = piece.split('}');
    return text === undefined ? piece : tokenText(token!, specifiers, dialect) + text;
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

  if (token.startsWith('+')) {
    const value = valueOf(token.slice(1));
    const number = parseDecimal(value);
    return (number === null ? dialect.plusBeforeText && value : number > 0) ? `+${value}` : value;
  }
  if (token.startsWith('-')) {
    const value = valueOf(token.slice(1));
    const number = parseDecimal(value);
    if (number === null) return value;
    return number < 0 ? `+${formatDecimal(-number)}` : formatDecimal(-number);
  }
  const sum = /^\((.*?)((?:[+-][\d.]+)*)\)$/.exec(token);
  if (sum) {
    const value = valueOf(sum[1]!);
    const number = value === '' ? 0 : parseDecimal(value);
    const terms = sum[2]!.match(/[+-][\d.]+/g);
    return number === null || !terms
      ? value
      : formatDecimal(terms.reduce((all, term) => all + Number(term), number));
  }
  return valueOf(token);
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
