import { readFileSync } from 'node:fs';
import { relative } from 'node:path';
import { parseArgs } from 'node:util';
import { languageFaults, readLanguageFiles, sortLanguageFiles } from './texts/language-files.ts';
import { type TextUse, findTextUses } from './texts/text-uses.ts';

/**
 * Checks that every text that the client uses exists in every language, so that users never see a raw key.
 *
 * Keys that are built from parts are found if the parts have literal types. If the keys depend on data of the
 * platform, a comment lists them: `texts: user.ccy_* global.other`. Each entry must match a text. A component
 * that gets its keys from its callers says `texts: *`, and the callers mark each key with `_` of the translation
 * library.
 */
const { values } = parseArgs({
  options: {
    project: { type: 'string', default: 'tsconfig.app.json' },
    languages: { type: 'string', default: 'platform/texts/languages' },
    /** Sorts the language files first. */
    sort: { type: 'boolean', default: false },
  },
});

if (values.sort) sortLanguageFiles(values.languages);
const files = readLanguageFiles(values.languages);
const knownKeys = [...new Set(files.flatMap(({ keys }) => keys))];
const uses = findTextUses(values.project);
const faults = [...languageFaults(files), ...uses.flatMap(checkUse)];

faults.forEach((fault) => console.error(fault));
console.log(
  `${uses.length} uses of ${knownKeys.length} texts in ${files.length} languages: ${faults.length} faults`,
);
process.exitCode = faults.length || !uses.length || !knownKeys.length ? 1 : 0;

function checkUse(use: TextUse): string[] {
  const position = `${relative('', use.file)}:${use.line}`;
  const keys = use.keys ?? declaredKeys(use);
  if (!keys)
    return [
      `${position}  any text could be the key: give it a union type of string literals, or add a comment "texts: …"`,
    ];
  return keys.filter((key) => !isKnown(key)).map((key) => `${position}  there is no text "${key}"`);
}

function isKnown(key: string): boolean {
  return key.endsWith('*')
    ? knownKeys.some((text) => text.startsWith(key.slice(0, -1)))
    : knownKeys.includes(key);
}

/**
 * Finds the "texts:" comment for a use. It is in the same line or the one before; in a template, also in the
 * line before the tag. In the first line of a file, it applies to the whole file.
 */
function declaredKeys({ file, line, inTemplate }: TextUse): string[] | undefined {
  const lines = readFileSync(file, 'utf8').split('\n').slice(0, line);
  const tag = inTemplate ? lines.findLastIndex((text) => text.trimStart().startsWith('<')) : -1;
  for (const text of [lines.at(-1), lines.at(-2), lines[tag - 1], lines[0]]) {
    const declared = /(?:\/\/|\/\*|<!--)\s*texts: (.+?)\s*(?:\*\/|-->|$)/.exec(text ?? '');
    if (declared) return declared[1]!.split(/\s+/);
  }
  return undefined;
}
