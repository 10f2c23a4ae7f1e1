/** The highest first by one field, and where that is equal the lowest first by another. */
export function sortContest<T, K extends keyof T>(list: readonly T[], first: K, second: K): T[] {
  return list.toSorted(
    (a, b) => Number(b[first]) - Number(a[first]) || Number(a[second]) - Number(b[second]),
  );
}
