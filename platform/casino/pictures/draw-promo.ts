import { art, inTwoLines, stops, svg } from './art.ts';

/** Subject of a promotional picture. */
export type PromoMotif = 'jackpot' | 'cherries' | 'roulette' | 'fortune' | 'comet' | 'gems';

interface Promo {
  readonly width: number;
  readonly height: number;
  readonly motif: PromoMotif;
  readonly title: string;
  readonly text: string;
}

/** Positions and sizes within a picture. `unit` is the base of the font sizes. */
interface Layout {
  readonly x: number;
  readonly y: number;
  readonly scale: number;
  readonly unit: number;
  readonly textX: number;
  readonly textY: number;
  readonly textWidth: number;
  readonly textAnchor: 'start' | 'middle';
  /** Position and size of the dark area behind the text. */
  readonly shade: string;
  readonly shadeDirection: string;
}

const GREENS = ['#1c9468', ['#07523a', 0.5], '#032a1e'] as const;
const BEAMS = 16;
/** Average width of a bold letter, relative to its height. */
const BOLD_LETTER = 0.6;

/** Draws a promotional picture: one motif on green, with the text beside it or, in tall pictures, below it. */
export function drawPromo({ width, height, motif, title, text }: Promo): string {
  const layout = height > width * 0.7 ? tallLayout(width, height) : wideLayout(width, height);
  const { x, y, unit, textX, textY } = layout;
  const size = unit * 1.06;
  const lines = title.length * BOLD_LETTER * size > layout.textWidth ? inTwoLines(title) : [title];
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
      <radialGradient id="background" gradientUnits="userSpaceOnUse" cx="${x}" cy="${y}" r="${width * 0.85}">${stops(GREENS)}</radialGradient>
      <radialGradient id="light" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="${height * 1.15}"><stop stop-color="#b8ffdf" stop-opacity=".35"/><stop offset="1" stop-color="#b8ffdf" stop-opacity="0"/></radialGradient>
      <linearGradient id="shade" ${layout.shadeDirection}><stop stop-color="#032a1e" stop-opacity="0"/><stop offset="1" stop-color="#032a1e" stop-opacity=".85"/></linearGradient>
    </defs>
    <rect width="${width}" height="${height}" fill="url(#background)"/>
    <g transform="translate(${x} ${y})" fill="url(#light)">${beams.join('')}</g>
    <g transform="translate(${x} ${y}) scale(${layout.scale})">${art(`promo-${motif}`)}</g>
    <rect ${layout.shade} fill="url(#shade)"/>
    <g font-family="system-ui,sans-serif" text-anchor="${layout.textAnchor}">
      ${titles.join('')}
      <text x="${textX}" y="${textY + unit * 1.2}" font-size="${unit * 0.66}" font-weight="500" fill="#ffd98a">${text}</text>
    </g>`,
  );
}

/** Places the motif above the text. */
function tallLayout(width: number, height: number): Layout {
  return {
    x: width / 2,
    y: height * 0.36,
    scale: height / 500,
    unit: height / 14,
    textX: width / 2,
    textY: height * 0.8,
    textWidth: width,
    textAnchor: 'middle',
    shade: `y="${height / 2}" width="${width}" height="${height / 2}"`,
    shadeDirection: 'x2="0" y2="1"',
  };
}

/** Places the motif to the right of the text. */
function wideLayout(width: number, height: number): Layout {
  const x = width - height * 0.62;
  const unit = Math.min(height / 7.2, width / 19);
  return {
    x,
    y: height / 2,
    scale: height / 300,
    unit,
    textX: unit,
    textY: height * 0.5,
    textWidth: x - height * 0.6 - unit,
    textAnchor: 'start',
    shade: `width="${width * 0.7}" height="${height}"`,
    shadeDirection: 'x1="1" x2="0"',
  };
}
