/** Key of the odds in a market without lines. */
export const NO_LINE = 'NULL';

/** Tells whether a line consists of specifiers, such as "from=1,to=15". Otherwise it is a plain value. */
export function hasSpecifiers(line: string | null | undefined): boolean {
  return !!line?.includes('=');
}

export function specifiersOf(line: string): Map<string, string> {
  const pairs = line.split(',').filter((pair) => pair !== '');
  return new Map(pairs.map((pair) => pair.split('=') as [string, string]));
}

/** Returns the value of the first specifier, by which the lines of a market are sorted. */
export function firstSpecifierValue(line: string): string | null {
  return line.split(',')[0]?.split('=')[1] ?? null;
}

/** Rounds all numbers with decimals in a text to one decimal. */
export function roundDecimals(text: string): string {
  return text.replace(/\d+\.\d+/g, (number) => Number(number).toFixed(1));
}
