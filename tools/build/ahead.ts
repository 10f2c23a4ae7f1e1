const STATIC_IMPORT = /(?:from|import)\s*["'`]\.\/([\w-]+\.js)["'`]/g;
const LATER_IMPORT = /import\(\s*(["'`])\.\/([\w-]+\.js)\1\s*\)/g;

/**
 * A browser remembers a module that did not arrive, and never asks for it again while the page stands. So
 * every `import()` of the built client first has `fetchAhead` bring its files, which can be tried again.
 * Takes and gives scripts by file name; what the page loads at once needs no bringing.
 */
export function fetchingAhead(scripts: ReadonlyMap<string, string>, first: string): Map<string, string> {
  const needs = (file: string, found = new Set<string>()): Set<string> => {
    if (found.has(file)) return found;
    found.add(file);
    for (const [, next] of (scripts.get(file) ?? '').matchAll(STATIC_IMPORT)) needs(next!, found);
    return found;
  };
  const atOnce = needs(first);
  const later = (call: string, file: string): string => {
    const files = [...needs(file)].filter((name) => !atOnce.has(name));
    return files.length ? `fetchAhead(${JSON.stringify(files)}).then(()=>${call})` : call;
  };
  return new Map(
    [...scripts].map(([name, text]) => [
      name,
      text.replace(LATER_IMPORT, (call: string, _quote, file: string) => later(call, file)),
    ]),
  );
}
