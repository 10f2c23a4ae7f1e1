import { SourceMap } from 'node:module';
import type { OutputChunk } from 'rolldown';

/** Characters of the first script, by package or file of the project. */
export type Parts = Readonly<Record<string, number>>;

export function partsOf({ code, map }: Pick<OutputChunk, 'code' | 'map'>): Parts {
  const origins = new SourceMap(JSON.parse(map!.toString()));
  const parts: Record<string, number> = {};
  code.split('\n').forEach((text, line) => {
    for (let column = 0; column < text.length; column++) {
      const entry = origins.findEntry(line, column);
      const source = 'originalSource' in entry ? entry.originalSource : '';
      const [, part = 'all others'] =
        /^(src\/.*)|node_modules\/((?:@[^/]+\/)?[^/]+)/.exec(source)?.filter(Boolean) ?? [];
      parts[part] = (parts[part] ?? 0) + 1;
    }
  });
  return Object.fromEntries(Object.entries(parts).sort(([a], [b]) => (a < b ? -1 : 1)));
}

/** What weighs more than it did, the most first, as lines to read. */
export function grown(before: Parts, now: Parts): string[] {
  return Object.entries(now)
    .map(([part, size]) => ({ part, more: size - (before[part] ?? 0) }))
    .filter(({ more }) => more > 0)
    .sort((a, b) => b.more - a.more)
    .map(({ part, more }) => `${`+${more}`.padStart(8)}  ${part}`);
}
