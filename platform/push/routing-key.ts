/**
 * Returns whether a routing key matches the pattern of a subscription. Words are separated by ".", "*" stands
 * for one word, "#" for any number of words. "?" is not a wildcard: results are published with it as a word of
 * the key.
 */
export function matchesRoutingKey(pattern: string, key: string): boolean {
  return matches(pattern.split('.'), key.split('.'));
}

function matches([wanted, ...pattern]: readonly string[], words: readonly string[]): boolean {
  if (wanted === undefined) return words.length === 0;
  if (wanted === '#')
    return matches(pattern, words) || (words.length > 0 && matches(['#', ...pattern], words.slice(1)));
  const [word, ...rest] = words;
  return word !== undefined && (wanted === '*' || wanted === word) && matches(pattern, rest);
}
