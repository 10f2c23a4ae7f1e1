import { createHash } from 'node:crypto';
import { type Plugin, RolldownMagicString } from 'rolldown';

const EXPORTS = /^export \{ (.+) \};$/m;
const IMPORTS = /^import \{ (.+) \} from "\.\/main\.js";$/m;

/**
 * Later scripts call what they share with the first one by a few letters. These follow from its name: a release
 * that adds something leaves the scripts that don't ask for it as they were.
 */
export const shortNames: Plugin = {
  name: 'short-names',
  renderChunk(code, { isEntry }, _options, { chunks }) {
    const found = (isEntry ? EXPORTS : IMPORTS).exec(code);
    if (!found) return null;
    const [statement, names = ''] = found;
    const letters = lettersOf(chunks['main.js']!.exports);
    const pairs = names.split(', ').map((pair) => {
      const [theirs = '', ours = theirs] = pair.split(' as ');
      return isEntry ? `${theirs} as ${letters.get(ours)}` : `${letters.get(theirs)} as ${ours}`;
    });
    const short = statement.replace(names, () => pairs.join(', '));
    return new RolldownMagicString(code).replace(statement, short);
  },
};

function lettersOf(names: readonly string[]): ReadonlyMap<string, string> {
  const taken = new Set<string>();
  return new Map(
    names.toSorted().map((name) => {
      const digest = createHash('sha256')
        .update(name)
        .digest('base64')
        .replace(/[^a-z]/gi, '');
      let length = 3;
      while (taken.has(digest.slice(0, length))) length++;
      taken.add(digest.slice(0, length));
      return [name, digest.slice(0, length)];
    }),
  );
}
