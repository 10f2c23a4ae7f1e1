import { readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';

export interface LanguageFile {
  readonly name: string;
  /** The keys as the file lists them: twice, when one stands there twice. */
  readonly keys: readonly string[];
  readonly texts: Readonly<Record<string, string>>;
}

export function readLanguageFiles(folder: string): LanguageFile[] {
  const names = readdirSync(folder).filter((name) => name.endsWith('.json'));
  return names.map((name) => {
    const content = readFileSync(join(folder, name), 'utf8');
    const keys = [...content.matchAll(/^\s*("(?:[^"\\]|\\.)*"):/gm)].map(([, key]) => JSON.parse(key!));
    return { name, keys, texts: JSON.parse(content) };
  });
}

/** What keeps the files from being one set of texts in several languages. */
export function languageFaults(files: readonly LanguageFile[]): string[] {
  const allKeys = [...new Set(files.flatMap(({ keys }) => keys))];
  const faults = files.flatMap(({ name, keys, texts }) => {
    const missing = allKeys.filter((key) => !(key in texts)).map((key) => `${name} lacks "${key}"`);
    const late = keys.find((key, i) => i > 0 && key <= keys[i - 1]!);
    return late === undefined ? missing : [...missing, `${name}: "${late}" stands twice or out of order`];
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

/** The places in a text that the program fills: "{{minutes}}" and "{0}". */
function placeholders(text: string): string {
  const found = text.match(/\{\{.*?\}\}|\{\d+\}/g) ?? [];
  return [...new Set(found.map((place) => place.replaceAll(' ', '')))].sort().join(' and ');
}
