import { type Plugin, RolldownMagicString } from 'rolldown';

const LATER_IMPORT = /import\("(\.\/[^"]+)"\)/g;

/**
 * A browser remembers a module that did not arrive, and never asks for it again while the page stands. So
 * every `import()` of the built client first has `fetchAhead` bring its files, which can be tried again; what
 * the page loads at once needs no bringing.
 */
export const fetchingAhead: Plugin = {
  name: 'fetching-ahead',
  renderChunk(code, _chunk, _options, { chunks }) {
    const needs = (file: string, found = new Set<string>()): Set<string> => {
      if (found.has(file)) return found;
      found.add(file);
      chunks[file]?.imports.forEach((next) => needs(next, found));
      return found;
    };
    const first = Object.values(chunks).find(({ isEntry }) => isEntry)!;
    const atOnce = needs(first.fileName);
    const text = new RolldownMagicString(code);
    for (const { 0: call, 1: file, index } of code.matchAll(LATER_IMPORT)) {
      const files = [...needs(file!.slice('./'.length))].filter((name) => !atOnce.has(name));
      if (!files.length) continue;
      text.appendLeft(index, `fetchAhead(${JSON.stringify(files.map((name) => `./${name}`))}).then(()=>`);
      text.appendRight(index + call.length, ')');
    }
    return text;
  },
};
