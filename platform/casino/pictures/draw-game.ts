import { art, inTwoLines, stops, svg } from './art.ts';
import { FONTS, type Lettering, THEMES, type Theme, type ThemeName } from './themes.ts';
import { rotateHue } from './rotate-hue.ts';

const [WIDTH, HEIGHT] = [300, 400];
const NAME_BASELINE = 352;
const NAME_WIDTH = 262;
/** Height of two lines, including margins. */
const NAME_HEIGHT = 150;
const GOLDEN = ['#fff', '#ffe28a', '#f39a12'] as const;
/** Letters with a mark on top, which need more space above them. */
const WITH_DIACRITIC = /[ČĆŠŽ]/;

/** Draws the picture of a game: its theme, and its name below. `hue` turns the background colours (degrees). */
export function drawGame(theme: ThemeName, name: string, hue = 0): string {
  const { middle, foot, name: lettering }: Theme = THEMES[theme];
  const [light, mid, dark] = backgroundOf(theme, hue);
  return svg(
    WIDTH,
    HEIGHT,
    `<defs>
      <radialGradient id="background" gradientUnits="userSpaceOnUse" cx="150" cy="${middle}" r="290">${stops([light!, [mid!, 0.42], dark!])}</radialGradient>
      <linearGradient id="foot" x2="0" y2="1"><stop stop-color="${rotateHue(foot, hue)}" stop-opacity="0"/><stop offset=".62" stop-color="${rotateHue(foot, hue)}" stop-opacity=".82"/><stop offset="1" stop-color="${rotateHue(foot, hue)}"/></linearGradient>
      <linearGradient id="face" x2="0" y2="1">${stops(lettering.face ?? GOLDEN)}</linearGradient>
    </defs>
    <rect width="${WIDTH}" height="${HEIGHT}" fill="url(#background)"/>
    ${art(theme)}
    <rect y="210" width="${WIDTH}" height="190" fill="url(#foot)"/>
    ${letters(name, lettering)}`,
  );
}

/** Draws only the name, in the same lettering as in the picture. */
export function drawName(theme: ThemeName, name: string): string {
  const { name: lettering }: Theme = THEMES[theme];
  const face = `<linearGradient id="face" x2="0" y2="1">${stops(lettering.face ?? GOLDEN)}</linearGradient>`;
  const above = NAME_BASELINE - NAME_HEIGHT + 30;
  return svg(
    WIDTH,
    NAME_HEIGHT,
    `<defs>${face}</defs><g transform="translate(0 ${-above})">${letters(name, lettering)}</g>`,
  );
}

/** Returns the background colours of a game, from the centre to the edges. */
export const backgroundOf = (theme: ThemeName, hue: number) =>
  THEMES[theme].background.map((colour) => rotateHue(colour, hue));

function letters(name: string, { font, size, edge, turn = 0 }: Lettering): string {
  const lines = inTwoLines(name.toUpperCase());
  const { family, width } = FONTS[font];
  const texts = lines.map((line, i) => {
    const below = lines[i + 1];
    const room = below && WITH_DIACRITIC.test(below) ? 1.1 : 0.98;
    const y = NAME_BASELINE + (lines.length > 1 ? 12 : 0) - (below ? size * room : 0);
    const position = `x="150" y="${y}" font-size="${Math.min(size, NAME_WIDTH / (line.length * width)).toFixed(1)}"`;
    return `<text ${position} dy="4" fill="${edge}" stroke="${edge}" stroke-width="13" stroke-linejoin="round" opacity=".92">${line}</text>
      <text ${position} fill="url(#face)" stroke="#fff" stroke-opacity=".28">${line}</text>`;
  });
  return `<g transform="rotate(${turn} 150 ${NAME_BASELINE})" text-anchor="middle" font-weight="800" font-family="${family}">${texts.join('')}</g>`;
}
