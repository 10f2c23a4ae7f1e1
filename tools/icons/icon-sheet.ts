import { readFileSync } from 'node:fs';
import subsetFont from 'subset-font';

const SET = new URL('../../node_modules/@mdi/font/', import.meta.url);
const HEADER = '/* Written by `npm run icons` from tools/icons/icon-table.ts. */\n';

/**
 * The style rules of a table's icons, with their drawings inside as the letters of a font: no icon waits for
 * a request of its own, and browsers draw letters far faster than masks, of which a list has hundreds.
 */
export async function iconSheet(font: string, icons: Readonly<Record<string, string>>): Promise<string> {
  const places = new Map(
    [...readFileSync(new URL('scss/_variables.scss', SET), 'utf8').matchAll(/"(.+)": (F\w+)/g)].map(
      ([, drawing, place]) => [drawing!, place!.toLowerCase()],
    ),
  );
  const placeOf = (drawing: string) => {
    const place = places.get(drawing);
    if (!place) throw new Error(`There is no drawing "${drawing}"`);
    return place;
  };
  const letters = Object.values(icons).map((drawing) => String.fromCodePoint(parseInt(placeOf(drawing), 16)));
  const whole = readFileSync(new URL('fonts/materialdesignicons-webfont.ttf', SET));
  const data = await subsetFont(whole, letters.join(''), { targetFormat: 'woff2' });
  const face = `@font-face {
  font-family: ${font};
  src: url('data:font/woff2;base64,${data.toString('base64')}');
}
`;
  const rules = Object.entries(icons).map(([name, drawing]) => rule(name, `'\\${placeOf(drawing)}'`));
  return HEADER + [face, ...rules].join('\n');
}

/** An icon says nothing to a screen reader; older browsers don't know how to tell them. */
function rule(name: string, letter: string): string {
  return `${selector(name)} {\n  content: ${letter};\n  content: ${letter} / '';\n}\n`;
}

function selector(name: string): string {
  const start = name.slice(0, -1);
  const element = name.endsWith('*') ? `:where([class^='${start}'], [class*=' ${start}'])` : `.${name}`;
  return `${element}::before`;
}
