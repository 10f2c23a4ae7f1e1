/**
 * Compares versions by their numbers, so 11.2.3 comes before 11.10. If all common parts are equal, the version
 * with more parts is later. Parts that are not numbers are ignored.
 */
export function compareVersions(a: string, b: string): 1 | 0 | -1 {
  const left = a.split('.');
  const right = b.split('.');
  for (let i = 0; i < Math.min(left.length, right.length); i++) {
    const difference = parseInt(left[i]!, 10) - parseInt(right[i]!, 10);
    if (difference) return difference > 0 ? 1 : -1;
  }
  return Math.sign(left.length - right.length) as 1 | 0 | -1;
}
