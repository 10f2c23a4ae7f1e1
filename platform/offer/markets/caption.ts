import { NO_LINE } from './market.ts';

interface Sides {
  readonly home: string;
  readonly away: string;
  readonly league: string;
}

/**
 * Fills in a caption template for one match and one special value.
 * `$h`, `$a` and `$l` are the home side, the away side and the league; `%s` is the whole special value.
 * `{total}`, `{$event}` and `{%player}` are single specifiers of it; `{(total+0.5)}` is a sum, `{!part}` an
 * ordinal ("1."), `{+hcp}` a number with its sign ("+1.5"), `{-hcp}` the same for the other side, `{hcp:}` a
 * lead ("1:0").
 */
export function fillCaption(template: string, specialValue: string, { home, away, league }: Sides): string {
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
