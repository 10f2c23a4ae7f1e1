import { readFileSync } from 'node:fs';
import { relative } from 'node:path';
import { parseArgs } from 'node:util';
import { languageFaults, readLanguageFiles, sortLanguageFiles } from './texts/language-files.ts';
import { type TextUse, findTextUses } from './texts/text-uses.ts';

/**
 * No user ever reads a raw key: every text that the client asks for stands in every language.
 *
 * A key built from parts is known when its parts have literal types. Where the platform names the rest, a
 * comment says what can come: `texts: user.ccy_* global.other`; each entry must fit a text. A component
 * whose callers name its texts says `texts: *`, and they mark each key with `_` of the translation library.
 */
const { values } = parseArgs({
  options: {
    project: { type: 'string', default: 'tsconfig.app.json' },
    languages: { type: 'string', default: 'platform/texts/languages' },
    /** Puts the language files in order first. */
    sort: { type: 'boolean', default: false },
  },
});

if (values.sort) sortLanguageFiles(values.languages);
const files = readLanguageFiles(values.languages);
const known = [...new Set(files.flatMap(({ keys }) => keys))];
const uses = findTextUses(values.project);
const faults = [...languageFaults(files), ...uses.flatMap(useFaults)];

faults.forEach((fault) => console.error(fault));
console.log(
  `${uses.length} uses of ${known.length} texts in ${files.length} languages: ${faults.length} faults`,
);
process.exitCode = faults.length || !uses.length || !known.length ? 1 : 0;

function useFaults(use: TextUse): string[] {
  const place = `${relative('', use.file)}:${use.line}`;
  const keys = use.keys ?? declaredKeys(use);
  if (!keys)
    return [`${place}  any text could be the key: give it a type of fixed texts or a comment "texts: …"`];
  return keys.filter((key) => !isKnown(key)).map((key) => `${place}  there is no text "${key}"`);
}

function isKnown(key: string): boolean {
  return key.endsWith('*') ? known.some((text) => text.startsWith(key.slice(0, -1))) : known.includes(key);
}

/**
 * The comment stands in the line of the place or the one before; in a template also before the tag. In
 * the first line of a file it speaks for the whole file.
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
