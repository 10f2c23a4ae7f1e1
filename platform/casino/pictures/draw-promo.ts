import { art, stops, svg } from './art.ts';

/** Subject of a promotional picture. */
export type PromoMotif = 'jackpot' | 'cherries' | 'roulette' | 'fortune' | 'comet' | 'gems';

interface Promo {
  readonly width: number;
  readonly height: number;
  readonly motif: PromoMotif;
  readonly title: string;
  readonly text: string;
}

const GREENS = ['#1c9468', ['#07523a', 0.5], '#032a1e'] as const;
const BEAMS = 16;
/** Average width of a bold letter, relative to its height. */
const BOLD_LETTER = 0.6;

/** Draws a promotional picture: one motif on green, with the text beside it or, in tall pictures, below it. */
export function drawPromo({ width, height, motif, title, text }: Promo): string {
  const isTall = height > width * 0.7;
  const x = isTall ? width / 2 : width - height * 0.62;
  const y = isTall ? height * 0.36 : height / 2;
  const unit = isTall ? height / 14 : Math.min(height / 7.2, width / 19);
  const textX = isTall ? width / 2 : unit;
  const textY = isTall ? height * 0.8 : height * 0.5;
  const size = unit * 1.06;
  const room = isTall ? width : x - height * 0.6 - unit;
  const lines = title.length * BOLD_LETTER * size > room ? inTwoLines(title) : [title];
  const titles = lines.map((line, i) => {
    const lineY = textY - (lines.length - 1 - i) * size * 1.1;
    return `<text x="${textX}" y="${lineY}" font-size="${size}" font-weight="750" fill="#fff">${line}</text>`;
  });
  const beams = Array.from({ length: BEAMS }, (_, i) => {
    const turn = (360 / BEAMS) * i;
    return `<path d="M0 0L${width} ${-width * 0.1}V${width * 0.1}Z" transform="rotate(${turn})"/>`;
  });
  return svg(
    width,
    height,
    `<defs>
      <radialGradient id="ground" gradientUnits="userSpaceOnUse" cx="${x}" cy="${y}" r="${width * 0.85}">${stops(GREENS)}</radialGradient>
      <radialGradient id="light" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="${height * 1.15}"><stop stop-color="#b8ffdf" stop-opacity=".35"/><stop offset="1" stop-color="#b8ffdf" stop-opacity="0"/></radialGradient>
      <linearGradient id="shade" ${isTall ? 'x2="0" y2="1"' : 'x1="1" x2="0"'}><stop stop-color="#032a1e" stop-opacity="0"/><stop offset="1" stop-color="#032a1e" stop-opacity=".85"/></linearGradient>
    </defs>
    <rect width="${width}" height="${height}" fill="url(#ground)"/>
    <g transform="translate(${x} ${y})" fill="url(#light)">${beams.join('')}</g>
    <g transform="translate(${x} ${y}) scale(${height / (isTall ? 500 : 300)})">${art(`promo-${motif}`)}</g>
    <rect ${isTall ? `y="${height / 2}" width="${width}" height="${height / 2}"` : `width="${width * 0.7}" height="${height}"`} fill="url(#shade)"/>
    <g font-family="system-ui,sans-serif" text-anchor="${isTall ? 'middle' : 'start'}">
      ${titles.join('')}
      <text x="${textX}" y="${textY + unit * 1.2}" font-size="${unit * 0.66}" font-weight="500" fill="#ffd98a">${text}</text>
    </g>`,
  );
}

/** Splits the title so that the longer line is as short as possible. */
function inTwoLines(title: string): readonly string[] {
  const words = title.split(' ');
  const halves = words
    .slice(1)
    .map((_, i) => [words.slice(0, i + 1).join(' '), words.slice(i + 1).join(' ')] as const);
  const longer = ([first, second]: readonly [string, string]) => Math.max(first.length, second.length);
  return halves.sort((one, other) => longer(one) - longer(other))[0] ?? [title];
}
