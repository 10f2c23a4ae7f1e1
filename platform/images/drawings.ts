import { svg } from '../casino/pictures/art.ts';
import { MOTIFS, type Motif } from './motifs.ts';

const BASE = '#06402d';
const BASE_STRONG = '#042c1f';
const LIGHT = '#f2f7f4';
const ACCENT = '#f5b335';
const GREY = '#778780';

interface Banner {
  readonly width: number;
  readonly height: number;
  readonly motif: Motif;
  readonly title: string;
  readonly text: string;
}

/** Draws a banner. Wide banners have the motif beside the text, narrow ones above it. */
export function drawBanner({ width, height, motif, title, text }: Banner): string {
  const isWide = width > height * 1.6;
  const size = isWide ? height * 0.52 : Math.min(width * 0.5, height * 0.44);
  const motifX = isWide ? width - size * 1.3 : (width - size) / 2;
  const motifY = isWide ? (height - size) / 2 : height * 0.11;
  const unit = isWide ? Math.min(height / 9, width / 22) : width / 16;
  const textX = isWide ? unit : width / 2;
  const textY = isWide ? height / 2 : height * 0.74;
  return svg(
    width,
    height,
    `
    <defs>
      <linearGradient id="ground" x2="1" y2="1">
        <stop stop-color="${BASE}" /><stop offset="1" stop-color="${BASE_STRONG}" />
      </linearGradient>
    </defs>
    <rect width="${width}" height="${height}" fill="url(#ground)" />
    <circle cx="${motifX + size / 2}" cy="${motifY + size / 2}" r="${size * 0.78}" fill="${LIGHT}" opacity=".06" />
    <g transform="translate(${motifX} ${motifY}) scale(${size / 100})" color="${ACCENT}">${MOTIFS[motif]}</g>
    <g font-family="system-ui, sans-serif" text-anchor="${isWide ? 'start' : 'middle'}">
      <text x="${textX}" y="${textY}" font-size="${unit * 1.3}" font-weight="700" fill="${LIGHT}">${title}</text>
      <text x="${textX}" y="${textY + unit * 1.4}" font-size="${unit * 0.85}" fill="${ACCENT}">${text}</text>
    </g>`,
  );
}

/** Draws an icon in a grey that is visible in light and dark menus. */
export function drawIcon(motif: Motif): string {
  return svg(100, 100, `<g color="${GREY}">${MOTIFS[motif]}</g>`);
}

/** The letters of the logo as SVG strokes, with their widths. */
const LETTERS: readonly (readonly [strokes: string, width: number])[] = [
  ['M0 0v40M0 25L22 0M9 15l15 25', 24],
  ['M14 0h4a14 14 0 0 1 14 14v12a14 14 0 0 1-14 14h-4A14 14 0 0 1 0 26V14A14 14 0 0 1 14 0z', 32],
  ['M0 40V0h13a11.5 11.5 0 0 1 0 23H0M13 23l12 17', 25],
  ['M0 0l14 40L28 0', 28],
  ['M0 40L14 0l14 40M5 28h18', 28],
  ['M0 40V0l24 40V0', 24],
];

/** Draws the logo in light letters with one accent, for dark headers and the loading screen. */
export function drawLogo(): string {
  const gap = 13;
  const edge = 6;
  let x = edge;
  const letters = LETTERS.map(([strokes, width], i) => {
    const letter = `<path d="${strokes}" transform="translate(${x} ${edge})" stroke="${i ? LIGHT : ACCENT}" />`;
    x += width + gap;
    return letter;
  });
  const shape = 'fill="none" stroke-width="7" stroke-linecap="round" stroke-linejoin="round"';
  return svg(x - gap + edge, 40 + 2 * edge, `<g ${shape}>${letters.join('')}</g>`);
}

/** Draws a flag with three stripes. Colours and direction depend on the id of the country or region. */
export function drawFlag(id: string): string {
  const colours = ['#c0392b', '#f4f4f0', '#1f4e8c', '#2e8b57', '#f2c230', '#22282b'];
  const seed = [...id].reduce((sum, character) => sum * 31 + character.charCodeAt(0), 7);
  const stripes = [0, 1, 2].map((i) => {
    const colour = colours[(seed + i * (1 + (seed % 5))) % colours.length];
    const position =
      seed % 2 ? `x="${i * 20}" width="20" height="40"` : `y="${i * 13.4}" width="60" height="13.4"`;
    return `<rect ${position} fill="${colour}" />`;
  });
  return svg(60, 40, stripes.join(''));
}
