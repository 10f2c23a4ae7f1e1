import { readFileSync, writeFileSync } from 'node:fs';
import { iconFont, iconSheet } from './icons/icon-sheet.ts';
import { FIRST_ICONS, MORE_ICONS } from './icons/icon-table.ts';

/** Writes the style sheets of the icons. With `--check`, only reports whether they match the icon table. */
const font = await iconFont(FIRST_ICONS);
const SHEETS = {
  'src/styles/icons/first-icons.css': iconSheet(
    FIRST_ICONS,
    `@font-face { font-family: first-icons; src: url('${font}'); }\n`,
  ),
  // Icons are often added to this sheet. Its font is therefore created by the build: two changed fonts could
  // never be merged.
  'src/styles/icons/more-icons.css': iconSheet(MORE_ICONS),
};
const check = process.argv.includes('--check');

for (const [file, sheet] of Object.entries(SHEETS)) {
  if (!check) writeFileSync(file, sheet);
  else if (readFileSync(file, 'utf8') !== sheet) {
    console.error(`${file} does not match the icon table: run "npm run icons"`);
    process.exitCode = 1;
  }
}
