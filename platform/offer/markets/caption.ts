import { NO_LINE } from './market.ts';

interface Sides {
  readonly home: string;
  readonly away: string;
  readonly league: string;
}

/** Writes out the template of a caption for one match and one special value. */
export function written(template: string, specialValue: string, { home, away, league }: Sides): string {
  const line = specialValue === NO_LINE ? '' : specialValue;
  const specifiers = new Map(line.split(',').map((pair) => pair.split('=') as [string, string]));
  return template
    .replaceAll('$h', () => home)
    .replaceAll('$a', () => away)
    .replaceAll('$l', () => league)
    .replace('%s', () => line)
    .replace(/\{([$%!+-]?)\(?(\w+)([+-][\d.]+)?\)?(:?)\}/g, (_, mark, name, more, colon) => {
      const value = specifiers.get(name) ?? '';
      if (mark === '!') return `${value}.`;
      if (mark === '+') return signed(Number(value));
      if (mark === '-') return signed(-Number(value));
      if (colon) return Number(value) < 0 ? `0:${-Number(value)}` : `${value}:0`;
      return more ? String(Number(value) + Number(more)) : value;
    });
}

const signed = (value: number) => (value > 0 ? `+${value}` : String(value));
