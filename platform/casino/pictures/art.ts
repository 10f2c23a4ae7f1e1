import { readFileSync } from 'node:fs';

const drawn = new Map<string, string>();

/** Returns the content of a drawing in the folder `art`, for use within another SVG. */
export function art(name: string): string {
  if (!drawn.has(name)) {
    const file = readFileSync(new URL(`./art/${name}.svg`, import.meta.url), 'utf8');
    drawn.set(name, file.slice(file.indexOf('>') + 1, file.lastIndexOf('</svg>')));
  }
  return drawn.get(name)!;
}

export const svg = (width: number, height: number, body: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">${body}</svg>`;

/**
 * Splits a text with several words into two lines, so that the longer one is as short as possible. A single word
 * stays on one line.
 */
export function inTwoLines(text: string): readonly string[] {
  const words = text.split(' ');
  const splits = words
    .slice(1)
    .map((_, i) => [words.slice(0, i + 1).join(' '), words.slice(i + 1).join(' ')]);
  const longest = (lines: readonly string[]) => Math.max(...lines.map(({ length }) => length));
  return splits.sort((one, other) => longest(one) - longest(other))[0] ?? [text];
}

/** Returns the stops of a gradient. Colours are distributed evenly, unless they come with an offset. */
export const stops = (colours: readonly (string | readonly [string, number])[]) =>
  colours
    .map((colour, i) => {
      const [name, offset] = typeof colour === 'string' ? [colour, i / (colours.length - 1)] : colour;
      return `<stop offset="${offset}" stop-color="${name}"/>`;
    })
    .join('');
