import { readFileSync } from 'node:fs';
import subsetFont from 'subset-font';

const ICON_PACKAGE = new URL('../../node_modules/@mdi/font/', import.meta.url);
const HEADER = '/* Written by `npm run icons` from tools/icons/icon-table.ts. */\n';

type Icons = Readonly<Record<string, string>>;

/**
 * Returns the style rules of a table's icons, one per line. The icons are characters of a font: browsers draw
 * these much faster than CSS masks, and a list has hundreds of icons.
 */
export function iconSheet(icons: Icons, fontFace = ''): string {
  const rules = Object.entries(icons).map(([icon, drawing]) => rule(icon, `'\\${codePointOf(drawing)}'`));
  return `${HEADER}${fontFace}${rules.join('')}`;
}

/** Returns a font with the icons of a table as a data URL, so that no icon needs a request of its own. */
export async function iconFont(icons: Icons): Promise<string> {
  const characters = Object.values(icons).map((drawing) =>
    String.fromCodePoint(parseInt(codePointOf(drawing), 16)),
  );
  const fullFont = readFileSync(new URL('fonts/materialdesignicons-webfont.ttf', ICON_PACKAGE));
  const data = await subsetFont(fullFont, characters.join(''), { targetFormat: 'woff2' });
  return `data:font/woff2;base64,${data.toString('base64')}`;
}

const codePoints = new Map(
  [...readFileSync(new URL('scss/_variables.scss', ICON_PACKAGE), 'utf8').matchAll(/"(.+)": (F\w+)/g)].map(
    ([, drawing, codePoint]) => [drawing!, codePoint!.toLowerCase()],
  ),
);

function codePointOf(drawing: string): string {
  const codePoint = codePoints.get(drawing);
  if (!codePoint) throw new Error(`@mdi/font has no icon "${drawing}"`);
  return codePoint;
}

/** The second `content` hides the icon from screen readers. Older browsers ignore it and use the first. */
function rule(name: string, letter: string): string {
  return `${selector(name)} { content: ${letter}; content: ${letter} / ''; }\n`;
}

function selector(name: string): string {
  const start = name.slice(0, -1);
  const element = name.endsWith('*') ? `:where([class^='${start}'], [class*=' ${start}'])` : `.${name}`;
  return `${element}::before`;
}
