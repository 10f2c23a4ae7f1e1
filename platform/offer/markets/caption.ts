import { NO_LINE, specifiersOf } from './market.ts';

interface Sides {
  readonly home: string;
  readonly away: string;
  readonly league: string;
}

/** Placeholders for one specifier of the special value, with the functions that format its value. */
const PLACEHOLDERS: readonly (readonly [RegExp, (value: string, summand: string) => string])[] = [
  // "{total}", "{$event}", "{%player}": the value.
  [/\{[$%]?(\w+)\}/g, (value) => value],
  // "{(total+0.5)}": a sum.
  [/\{\((\w+)([+-][\d.]+)\)\}/g, (value, summand) => String(Number(value) + Number(summand))],
  // "{!part}": an ordinal, "1.".
  [/\{!(\w+)\}/g, (value) => `${value}.`],
  // "{+hcp}": a number with its sign, "+1.5".
  [/\{\+(\w+)\}/g, (value) => signed(Number(value))],
  // "{-hcp}": the same for the other side, "-1.5".
  [/\{-(\w+)\}/g, (value) => signed(-Number(value))],
  // "{hcp:}": a lead, "1:0".
  [/\{(\w+):\}/g, (value) => (Number(value) < 0 ? `0:${-Number(value)}` : `${value}:0`)],
];

/**
 * Fills in a caption template for one match and one special value. `$h`, `$a` and `$l` are the home side, the
 * away side and the league; `%s` is the whole special value.
 */
export function fillCaption(template: string, specialValue: string, { home, away, league }: Sides): string {
  const specifiers = specifiersOf(specialValue);
  const caption = template
    .replaceAll('$h', () => home)
    .replaceAll('$a', () => away)
    .replaceAll('$l', () => league)
    .replace('%s', () => (specialValue === NO_LINE ? '' : specialValue));
  return PLACEHOLDERS.reduce(
    (text, [placeholder, format]) =>
      text.replace(placeholder, (_, name: string, summand: string) =>
        format(specifiers.get(name) ?? '', summand),
      ),
    caption,
  );
}

const signed = (value: number) => (value > 0 ? `+${value}` : String(value));
