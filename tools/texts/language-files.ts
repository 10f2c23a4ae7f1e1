import { readFileSync, readdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/** Each text is on a line of its own, so that files can be compared, sorted and merged line by line. */
const TEXT_LINE = /^\s*("(?:[^"\\]|\\.)*"): ("(?:[^"\\]|\\.)*"),?$/gm;

export interface LanguageFile {
  readonly name: string;
  /** All keys in the order of the file, including duplicates. */
  readonly keys: readonly string[];
  readonly texts: Readonly<Record<string, string>>;
}

export function readLanguageFiles(folder: string): LanguageFile[] {
  return languageFileNames(folder).map((name) => {
    const lines = [...readFileSync(join(folder, name), 'utf8').matchAll(TEXT_LINE)];
    const entries = lines.map(([, key, text]): [string, string] => [JSON.parse(key!), JSON.parse(text!)]);
    return { name, keys: entries.map(([key]) => key), texts: Object.fromEntries(entries) };
  });
}

/**
 * Sorts the texts after a merge that has kept the lines of both sides. If a key has two different texts, both
 * stay, so that someone can choose.
 */
export function sortLanguageFiles(folder: string): void {
  for (const name of languageFileNames(folder)) {
    const path = join(folder, name);
    const lines = [...readFileSync(path, 'utf8').matchAll(TEXT_LINE)].map(
      ([, key, text]) => [key!, text!] as const,
    );
    const sorted = lines.sort(([a], [b]) => (JSON.parse(a) < JSON.parse(b) ? -1 : 1));
    const unique = new Set(sorted.map(([key, text]) => `  ${key}: ${text}`));
    writeFileSync(path, `{\n${[...unique].join(',\n')}\n}\n`);
  }
}

/** Returns missing texts, duplicate keys and placeholders that differ between the languages. */
export function languageFaults(files: readonly LanguageFile[]): string[] {
  const allKeys = [...new Set(files.flatMap(({ keys }) => keys))];
  const faults = files.flatMap(({ name, keys, texts }) => {
    const missing = allKeys.filter((key) => !(key in texts)).map((key) => `${name} lacks "${key}"`);
    const twice = keys.filter((key, i) => keys.indexOf(key) < i).map((key) => `${name} has "${key}" twice`);
    return [...missing, ...twice];
  });
  const [first, ...others] = files;
  for (const { name, texts } of others) {
    for (const [key, text] of Object.entries(texts)) {
      const here = placeholders(text);
      const there = placeholders(first!.texts[key] ?? text);
      if (here !== there)
        faults.push(
          `"${key}" takes ${here || 'nothing'} in ${name}, ${there || 'nothing'} in ${first!.name}`,
        );
    }
  }
  return faults;
}

function languageFileNames(folder: string): string[] {
  return readdirSync(folder).filter((name) => name.endsWith('.json'));
}

/** Returns the placeholders of a text, such as "{{minutes}}" and "{0}". */
function placeholders(text: string): string {
  const found = text.match(/\{\{.*?\}\}|\{\d+\}/g) ?? [];
  return [...new Set(found.map((placeholder) => placeholder.replaceAll(' ', '')))].sort().join(' and ');
}
