import { readFileSync } from 'node:fs';

const DRAWINGS = new URL('../../node_modules/@mdi/svg/svg/', import.meta.url);

/** The style rules of a table's icons, each with its drawing inside: no icon waits for a request of its own. */
export function iconSheet(icons: Readonly<Record<string, string>>): string {
  const rules = Object.entries(icons).map(
    ([name, drawing]) => `${selector(name)}::before {\n  mask-image: url("${dataAddress(drawing)}");\n}\n`,
  );
  return `/* Written by \`npm run icons\` from tools/icons/icon-table.ts. */\n${rules.join('\n')}`;
}

function selector(name: string): string {
  const start = name.slice(0, -1);
  return name.endsWith('*') ? `:where([class^='${start}'], [class*=' ${start}'])` : `.${name}`;
}

function dataAddress(drawing: string): string {
  const path = / d="([^"]+)"/.exec(readFileSync(new URL(`${drawing}.svg`, DRAWINGS), 'utf8'))?.[1];
  if (!path) throw new Error(`The drawing "${drawing}" has no path`);
  return `data:image/svg+xml,%3Csvg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 24 24'%3E%3Cpath d='${path}'/%3E%3C/svg%3E`;
}
