/** The line of a market that has none. */
export const NO_LINE = 'NULL';

/** A line is a plain value, or specifiers: pairs of a name and a value, as "from=1,to=15". */
export function hasSpecifiers(line: string | null | undefined): boolean {
  return !!line?.includes('=');
}

export function specifiersOf(line: string): Map<string, string> {
  const pairs = line.split(',').filter((pair) => pair !== '');
  return new Map(pairs.map((pair) => pair.split('=') as [string, string]));
}

/** The value of the first specifier, by which the lines of a market are ordered. */
export function firstSpecifierValue(line: string): string | null {
  return line.split(',')[0]?.split('=')[1] ?? null;
}

/** Rounds the numbers of a text that have decimals to one decimal. */
export function roundDecimals(text: string): string {
  return text.replace(/\d+\.\d+/g, (number) => Number(number).toFixed(1));
}
