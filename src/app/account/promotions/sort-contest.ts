/** Returns the list sorted by one field in descending order, then by another in ascending order. */
export function sortContest<T, K extends keyof T>(list: readonly T[], first: K, second: K): T[] {
  return list.toSorted(
    (a, b) => Number(b[first]) - Number(a[first]) || Number(a[second]) - Number(b[second]),
  );
}
