import { readFileSync } from 'node:fs';

const DRAWINGS = new URL('../../node_modules/@mdi/svg/svg/', import.meta.url);
const HEADER = '/* Written by `npm run icons` from tools/icons/icon-table.ts. */\n';
const SIZE = 24;

type Icons = Readonly<Record<string, string>>;

/** The style rules of a table's icons, each with its drawing inside: no icon waits for a request of its own. */
export function iconSheet(icons: Icons): string {
  const rules = Object.entries(icons).map(([name, drawing]) =>
    rule([name], { image: image([drawing]), position: 'center', size: 'contain' }),
  );
  return HEADER + rules.join('\n');
}

/** The same with all drawings side by side in one image: each image costs a browser some time of its own. */
export function stripSheet(icons: Icons): string {
  const drawings = [...new Set(Object.values(icons))];
  const strip = rule(Object.keys(icons), { image: image(drawings), size: 'auto 100%' });
  const places = Object.entries(icons).map(([name, drawing]) => {
    const place = (100 * drawings.indexOf(drawing)) / (drawings.length - 1);
    return rule([name], { position: `${Number(place.toFixed(4))}% 0` });
  });
  return HEADER + [strip, ...places].join('\n');
}

function rule(names: readonly string[], mask: Readonly<Record<string, string>>): string {
  const lines = Object.entries(mask).map(([property, value]) => `  mask-${property}: ${value};\n`);
  return `${names.map(selector).join(',\n')} {\n${lines.join('')}}\n`;
}

function selector(name: string): string {
  const start = name.slice(0, -1);
  const element = name.endsWith('*') ? `:where([class^='${start}'], [class*=' ${start}'])` : `.${name}`;
  return `${element}::before`;
}

/** An image that is written out in its own address. */
function image(drawings: readonly string[]): string {
  const paths = drawings.map((drawing, index) => {
    const move = index ? ` transform='translate(${index * SIZE})'` : '';
    return `%3Cpath${move} d='${pathOf(drawing)}'/%3E`;
  });
  const box = `0 0 ${drawings.length * SIZE} ${SIZE}`;
  return `url("data:image/svg+xml,%3Csvg xmlns='http://www.w3.org/2000/svg' viewBox='${box}'%3E${paths.join('')}%3C/svg%3E")`;
}

function pathOf(drawing: string): string {
  const path = / d="([^"]+)"/.exec(readFileSync(new URL(`${drawing}.svg`, DRAWINGS), 'utf8'))?.[1];
  if (!path) throw new Error(`The drawing "${drawing}" has no path`);
  return path;
}
