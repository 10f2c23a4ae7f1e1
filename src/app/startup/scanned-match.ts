import type { ScannedEvent } from '../prematch-screens/snap-odds-service';

const OWN_DATA = 'korvan';

/** The running match that was scanned; other data than our own know it by the end of its outside id. */
export function scannedMatch<T extends { readonly id: number; readonly externalId?: string }>(
  { sportDataProviderCode, sportDataProviderMatchId }: ScannedEvent,
  running: readonly T[],
): T | undefined {
  const scanned = sportDataProviderMatchId?.split(':').at(-1);
  if (!scanned) return undefined;
  return running.find(({ id, externalId }) => {
    const known = sportDataProviderCode === OWN_DATA ? String(id) : externalId?.split('_').at(-1);
    return known === scanned;
  });
}
